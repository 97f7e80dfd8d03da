import { view } from '../../runtime/view'
import { Popup } from '../../ui/shell/Popup'
import SocialNetwork from '../../ui/verify/SocialNetwork.view'
import { LoginValidationStage6 } from './LoginValidationStage6'
import { Stage, StageHead } from './Stage'

export default view(LoginValidationStage6, screen => {
  if (screen.SocialMedia !== 0) {
    if (!screen.HasStopped) return null
    const intro = <p>You are not signed in yet, but there is nothing left to answer.</p>
    return <Stage signIn={screen.signIn} title="Almost there" intro={intro} action="Try again" onSubmit={screen.OnClickSkip} />
  }
  return (
    <div className="stage">
      <SocialNetwork OnClickFB={screen.OnClickFB} OnClickGoogle={screen.OnClickGoogle} OnClickSkip={screen.OnClickSkip}>
        <StageHead signIn={screen.signIn} title="Link an account">
          <p>With a linked Google account you sign in without typing your password.</p>
        </StageHead>
      </SocialNetwork>
      <Popup popup={screen.Popup} OnOk={screen.ClosePopup} />
      <Popup popup={screen.PopupConfirm} OnOk={screen.CloseConfirmPopup} OnConfirm={screen.SocialLinking} />
    </div>
  )
})
