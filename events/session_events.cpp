#include "events/session_events.h"

#include "core/logging/log_wrapper.h"
#include "engine/fields/enumeration_names.h"
#include "engine/scene/world.h"
#include "events/network_error_popup_type.h"

namespace Zal::EventDelegate {

namespace {

// One for the world, which ends with it.
struct GameEnd {
  bool HasBegun = false;
};

}  // namespace

void FireGameCloses() {
  Engine::World::Current().Get<GameEnd>().HasBegun = true;
  GameCloses.Raise();
}

bool IsGameClosing() {
  Engine::World& world = Engine::World::Current();
  return !world.IsRunning() || world.Get<GameEnd>().HasBegun;
}

void FireUserTryingToReconnect(bool silentRelogin, NetworkErrorPopupType errorType) {
  LogWrapper::LogFormat(LogGroup::All, "FireUserTryingToReconnect(silentRelogin = {0}, errorType = {1})",
                        silentRelogin, Engine::NameOf(errorType));
  UserTryingToReconnect.Raise(silentRelogin, errorType);
}

}  // namespace Zal::EventDelegate
