import { view } from '@/runtime/view'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import SocialNetwork from '@/ui/verify/SocialNetwork.view'
import { LoginValidationStage6 } from './LoginValidationStage6'
import { Progress, Stage } from './Stage'

export default view(LoginValidationStage6, screen => {
  if (screen.SocialMedia !== 0) {
    if (!screen.HasStopped) return null
    const intro = <p>You are not signed in yet, but there is nothing left to answer.</p>
    return <Stage signIn={screen.signIn} title="Almost there" intro={intro} action="Try again" onSubmit={screen.OnClickSkip} />
  }
  return (
    <Page actions={<Progress signIn={screen.signIn} />}>
      <Heading title="Link an account">With a linked Google account you sign in without typing your password.</Heading>
      <SocialNetwork OnClickFB={screen.OnClickFB} OnClickGoogle={screen.OnClickGoogle} OnClickSkip={screen.OnClickSkip} />
    </Page>
  )
})
