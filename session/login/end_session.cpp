#include "session/login/end_session.h"

#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/states/game_state_controller.h"

namespace Zal {

void EndSessionAndReload(ReloadReason reason) {
  LoginManager& manager = LoginManager::Instance();
  manager.Disconnect();
  EventDelegate::FireUserDisconnected();
  manager.ReloadGame(LoginManager::ReloadPopup::Shown, reason);
}

void LetOthersPlay() {
  OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->ClearPrimaryMethodAndSecondaryCredentials();
  LoginManager& manager = LoginManager::Instance();
  manager.Disconnect();
  EventDelegate::FireUserDisconnected();
  if (GameStateController::Instance().IsInCurrentState(GameState::Bootstrap)) return;
  manager.ReloadGame(LoginManager::ReloadPopup::Hidden, ReloadReason::UNKNOWN,
                     LoginManager::LoginChoice::Anew);
}

}  // namespace Zal
