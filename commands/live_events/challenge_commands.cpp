#include "commands/live_events/challenge_commands.h"

#include "events/challenge_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<GetPVEChallengeProgressions_Request> GET_PROGRESSIONS(
    CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS);
}

void GetPVEChallengeProgressions_Response::Describe(Fields& fields) {
  fields("pvecpl", Progressions);
  Command_Response_Results::Describe(fields);
}

void GetPVEChallengeProgressions_Dispatcher::CommandCallBack(
    const Ptr<GetPVEChallengeProgressions_Response>& response) {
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

}  // namespace Zal
