#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/game_answers.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/services/kill_switch_manager.h"
#include "session/services/play_sessions.h"

namespace Zal {

namespace {

KillSwitchConfig SwitchedOff() {
  return KillSwitchManager::IsValid() ? KillSwitchManager::Instance().GetConfig() : KillSwitchConfig();
}

}  // namespace

const Setup SESSION_SERVICES([](Engine::World& world) {
  DefineManager<KillSwitchManager>(world);
  DefineManager<FacebookConnectivityManager>(world);
  DefineManager<PlaySessions>(world);
  Answer<&RunningGame::AreSkinsSwitchedOff>([] { return SwitchedOff().SkinCreature; });
  Answer<&RunningGame::AreReleaseDatesSwitchedOff>([] { return SwitchedOff().CreatureReleaseDate; });
  Answer<&RunningGame::IsSwitchedOff>(
      [](std::string_view part) { return OrvexNet::SfcSerializer::ToMap(SwitchedOff())->Get<bool>(part); });
});

}  // namespace Zal
