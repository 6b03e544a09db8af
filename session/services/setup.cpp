#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/session/new_session.h"
#include "commands/session/ping.h"
#include "commands/session/tracking_save.h"
#include "core/setup/definitions.h"
#include "events/analytics_events.h"
#include "events/start_up_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/services/gtss_controller.h"
#include "session/services/kill_switch_manager.h"
#include "session/services/play_sessions.h"

namespace Zal {

namespace {

KillSwitchConfig SwitchedOff() {
  return KillSwitchManager::IsValid() ? KillSwitchManager::Instance().GetConfig() : KillSwitchConfig();
}

void TakeOver(const NewSession_Response& answer) {
  PlayerSave::Instance().SessionCount = answer.SessionCount;
  EventDelegate::FireNewSessionResponse();
}

void TakeOver(const GetTrackingSave_Response& answer) {
  PlayerSave& save = PlayerSave::Instance();
  save.Get<TrackingSave>() = answer.Save;
  save.IsSampleUser = answer.Save.IsSampleUser;
}

}  // namespace

const Setup SESSION_SERVICES([](Engine::World& world) {
  DefineCommand<NewSession_Request>(world, &TakeOver);
  DefineCommand<GetTrackingSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetTrackingSave_Request>(world, &EventDelegate::FireTrackingSaveLoaded);
  FetchAtStartUp<GetTrackingSave_Request>(world, StartUpSave::MayFail);
  DefineCommand<Ping_Request>(world);
  DefineManager<KillSwitchManager>(world);
  DefineManager<FacebookConnectivityManager>(world);
  DefineManager<PlaySessions>(world);
  DefineManager<GtssController>(world);
  Answer<&RunningGame::AreSkinsSwitchedOff>([] { return SwitchedOff().SkinCreature; });
  Answer<&RunningGame::AreReleaseDatesSwitchedOff>([] { return SwitchedOff().CreatureReleaseDate; });
  Answer<&RunningGame::IsSwitchedOff>(
      [](std::string_view part) { return OrvexNet::SfcSerializer::ToMap(SwitchedOff())->Get<bool>(part); });
});

}  // namespace Zal
