import { view } from '@/runtime/view'
import { WaitingOverlay } from '@/ui/kit/Waiting'
import { Spinner } from './Spinner'

export default view(Spinner, spinner => spinner.show && <WaitingOverlay text={spinner.text} />)
