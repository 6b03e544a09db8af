#include "events/session_events.h"

#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/network_error_popup_type.h"

namespace Zal::EventDelegate {

namespace {

std::string NameOf(NetworkErrorPopupType type) {
  for (const Engine::EnumerationName& name : NamesOf(type)) {
    if (name.Number == static_cast<int32_t>(type)) return std::string(name.Name);
  }
  return std::to_string(static_cast<int32_t>(type));
}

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
                        silentRelogin, NameOf(errorType));
  UserTryingToReconnect.Raise(silentRelogin, errorType);
}

}  // namespace Zal::EventDelegate
