#include "session/login/credential_listener.h"

#include "base/values/text.h"
#include "core/logging/log_handler.h"
#include "events/session_events.h"
#include "net/auth/login_service.h"
#include "session/login/change_player.h"
#include "session/login/login_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;
using OrvexNet::CollisionArgs;
using OrvexNet::CollisionResolution;
using OrvexNet::ConflictArgs;
using OrvexNet::ConflictResolution;

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");
}

CredentialListener::CredentialListener() {
  _listeners.Add(EventDelegate::CredentialConflictResolved, this, &CredentialListener::ConflictHandled);
  _listeners.Add(EventDelegate::CredentialCollisionResolved, this, &CredentialListener::CollisionHandled);
}

void CredentialListener::OnConflict(const ConflictArgs& args) {
  _conflictArgs = New<ConflictArgs>(args);
  Logger.LogWarning(Orvex::Format("MultiLogin conflict with:{0}, localAccountId: {1} and otherAccountId: {2}",
                                  args.Service.Identifier(), LoginManager::Instance().AccountId(),
                                  args.OtherAccountId));
  EventDelegate::FireMultiLoginConflictEvent(_conflictArgs);

  for (const auto resolution : {ConflictResolution::RemoteAccount, ConflictResolution::SwitchAccount}) {
    if (!args.IsAvailable(resolution)) continue;
    auto parameters = New<Parameters>();
    if (args.HasSeveralWays()) {
      parameters->addParam(TwoGamesParameters::CONFLICT_WITH_CHOICE, _conflictArgs);
      return PopupManager::Instance().Show("PopupCredentialConflict", parameters);
    }
    parameters->addParam(TwoGamesParameters::CONFLICT, _conflictArgs);
    parameters->addParam(TwoGamesParameters::RESOLUTION, resolution);
    return PopupManager::Instance().Show("PopupMultilogSwitch", parameters);
  }
  EventDelegate::FireCredentialConflictResolved(ConflictResolution::Cancel);
}

void CredentialListener::ConflictHandled(ConflictResolution resolution) {
  EventDelegate::FireMultiLoginConflictActionEvent(resolution);
  const auto args = std::exchange(_conflictArgs, nullptr);
  if (args) LetPlayerLeave([args, resolution] { args->Resolve(resolution); });
}

void CredentialListener::OnCollision(const CollisionArgs& args) {
  EventDelegate::FireMultiloginCollisionEvent();
  _collisionArgs = New<CollisionArgs>(args);
  Logger.LogInfo("MultiLogin collision with:" + std::string(args.Service.Identifier()));
  auto parameters = New<Parameters>();
  parameters->addParam(TwoGamesParameters::COLLISION, _collisionArgs);
  PopupManager::Instance().Show("PopupMultilogCollision", parameters);
}

// His pages close while his session still lives.
void CredentialListener::OnLeaving(const std::function<void()>&) { LoginManager::Instance().ReloadGame(); }

void CredentialListener::CloseQuestion() {
  _conflictArgs = nullptr;
  _collisionArgs = nullptr;
  PopupManager::Instance().ClosePopups({"PopupMultilogSwitch", "PopupMultilogConfirmation",
                                        "PopupCredentialConflict", "PopupMultilogCollision"});
}

void CredentialListener::CollisionHandled(CollisionResolution resolution) {
  EventDelegate::FireMultiloginCollisionActionEvent(resolution);
  const auto args = std::exchange(_collisionArgs, nullptr);
  if (args) LetPlayerLeave([args, resolution] { args->Resolve(resolution); });
}

}  // namespace Zal
