import { Waiting } from '../../runtime/Layer'
import { view } from '../../runtime/view'
import { Spinner } from './Spinner'

export default view(Spinner, spinner => spinner.show && <Waiting text={spinner.text} />)
