#include "commands/live_events/challenge_commands.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/challenge_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {
const SfcCommand<GetPVEChallengeProgressions_Request> GET_PROGRESSIONS(
    CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS);
}

void GetPVEChallengeProgressions_Response::Describe(Fields& fields) {
  fields("pvecpl", Progressions);
  Command_Response_Results::Describe(fields);
}

// --- What the answer changes

namespace {

void TakeOver(const Ptr<GetPVEChallengeProgressions_Response>& response) {
  PlayerSave& save = PlayerSave::Instance();
  save.PVEChallengeProgressions.clear();
  if (response && response->Ok) {
    for (const auto& progression : response->Progressions) {
      save.PVEChallengeProgressions[progression->TrackingEventId] = progression;
      for (const auto& timer : progression->MapObjectTimers) save.MapObjectTimeSaves[timer->Id] = timer;
    }
  }
  EventDelegate::FirePVEChallengeProgressionsReceivedEvent();
}

}  // namespace

const Setup CHALLENGES([](Engine::World& world) {
  DefineCommand<GetPVEChallengeProgressions_Request>(world, &TakeOver);
  FetchAtStartUp<GetPVEChallengeProgressions_Request>(world);
});

}  // namespace Zal
