#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "net/protocol/sfc_serializer.h"
#include "net/runtime/session_information.h"
#include "session/login/orvex_net_wrapper.h"
#include "session/player/game_answers.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/services/kill_switch_manager.h"

namespace Zal {

namespace {

KillSwitchConfig SwitchedOff() {
  return KillSwitchManager::IsValid() ? KillSwitchManager::Instance().GetConfig() : KillSwitchConfig();
}

bool IsUnderage() {
  return OrvexNetWrapper::IsUsable() &&
         OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AgeStatus() ==
             OrvexNet::LegislationState::Underage;
}

}  // namespace

const Setup SESSION_SERVICES([](Engine::World& world) {
  DefineManager<KillSwitchManager>(world);
  DefineManager<FacebookConnectivityManager>(world);
  Answer<&RunningGame::AreSkinsSwitchedOff>([] { return SwitchedOff().SkinCreature; });
  Answer<&RunningGame::AreReleaseDatesSwitchedOff>([] { return SwitchedOff().CreatureReleaseDate; });
  Answer<&RunningGame::IsSwitchedOff>(
      [](std::string_view part) { return OrvexNet::SfcSerializer::ToMap(SwitchedOff())->Get<bool>(part); });
  Answer<&RunningGame::IsChild>(&IsUnderage);
});

}  // namespace Zal
