#include "session/login/end_session.h"

#include "events/session_events.h"

namespace Zal {

void EndSessionAndReload(ReloadReason reason) {
  LoginManager& manager = LoginManager::Instance();
  manager.Disconnect();
  EventDelegate::FireUserDisconnected();
  manager.ReloadGame(LoginManager::ReloadPopup::Shown, reason);
}

}  // namespace Zal
