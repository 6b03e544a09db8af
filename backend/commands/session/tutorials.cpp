// How far players are in the tutorials.

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/framework/login.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/ftue.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/framework/command_ids.h"
#include "commands/tutorials/tutorial_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/tutorials/tutorial_step.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// What the client last said about one tutorial. KeepTutorial stores the step and its version as
// they come, checking only their length.
struct TutorialState {
  void Describe(Engine::Fields& fields) {
    fields("lcs", LastCompletedStepId);
    fields("lcsv", LastCompletedStepVersion);
    fields("tc", IsCompleted);
  }
  std::string LastCompletedStepId, LastCompletedStepVersion;
  bool IsCompleted = false;
};
// Kept apart from Ftue: the client reports these states by itself, while Ftue holds the steps of
// the first tutorial. The keys of the map are ids chosen by the client, which is why KeepTutorial
// limits their length and number.
struct Tutorials {
  static constexpr const char* KIND = "tutorials";
  void Describe(Engine::Fields& fields) {
    fields("disabled", AreAllDisabled);
    fields("states", States);
  }
  bool AreAllDisabled = false;
  std::map<std::string, TutorialState> States;
};

void StartFtue(Session& session, const StartFtue_Request& request, StartFtue_Response& answer) {
  // Checked before anything is changed, so an unknown guid leaves the present progress as it was.
  if (!DataLink<FTUEData>(request.GUID).GetNoWarning()) throw Refused(CommandResults::INVALID_ID);
  Ftue& ftue = session.Player->Get<Ftue>();
  ftue.FtueDataGuid = request.GUID;
  // Only the progress starts over. Gifts already taken stay taken, as tutorials_test.cpp checks,
  // and IsAssignmentTold stays as it is, so TellBirth doesn't report the player again.
  ftue.CompletedSteps.clear();
  ftue.IsComplete = false;
  answer.Progress = ftue;
}

void CompleteStep(Session& session, const CompleteFtueStep_Request& request, CompleteFtueStep_Response&) {
  if (!DataLink<FTUEStep>(request.GUID).GetNoWarning()) throw Refused(CommandResults::INVALID_ID);
  std::vector<std::string>& steps = session.Player->Get<Ftue>().CompletedSteps;
  // A step that is sent twice is stored once, and the repetition is answered like the first.
  if (!Engine::Contains(steps, request.GUID)) steps.push_back(request.GUID);
}

void GiveGift(Session& session, const RewardFtueGift_Request& request, RewardFtueGift_Response& answer) {
  const auto reward = DataLink<RewardData>(request.RewardId).GetNoWarning();
  if (!reward) throw Refused(CommandResults::INVALID_ID);
  // The gift is taken before it is paid out. Only a true answer leads to the payout, so asking
  // again gives nothing more. The reward's record is looked up earlier, so that an id without one
  // is refused before anything is marked.
  if (!TakeTutorialGift(*session.Player, request.RewardId))
    throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  Payout payout(*session.Player);
  payout.Give(reward);
  payout.Tell(answer);
}

void TellTutorials(Session& session, const GetTutorials_Request&, GetTutorials_Response& answer) {
  const Tutorials& tutorials = session.Player->Get<Tutorials>();
  answer.AllTutorialsDisabled = tutorials.AreAllDisabled;
  // The stored states are const here, and Describe isn't a const method, so each is copied into
  // the one state that the loop reuses, and the map is made from that copy.
  for (TutorialState state; const auto& [id, kept] : tutorials.States) {
    state = kept;
    answer.Tutorials[id] = OrvexNet::SfcSerializer::ToMap(state);
  }
}

void KeepTutorial(Session& session, const SetTutorialState_Request& request, SetTutorialState_Response&) {
  Tutorials& tutorials = session.Player->Get<Tutorials>();
  // The common switch is set by each request, with or without a tutorial. An empty id therefore
  // means that only the switch was meant.
  tutorials.AreAllDisabled = request.AllTutorialDisabled;
  if (request.TutorialId.empty()) return;
  // Sizes are in bytes: 200 pass, 201 don't. With 1000 tutorials stored, one more id is refused,
  // but a known id can still be updated, since that doesn't make the map grow.
  constexpr size_t MOST = 1000, LONGEST_ID = 200;
  if (request.TutorialId.size() > LONGEST_ID || request.LastCompletedStepId.size() > LONGEST_ID ||
      request.LastCompletedStepVersion.size() > LONGEST_ID ||
      (tutorials.States.size() >= MOST && !tutorials.States.contains(request.TutorialId)))
    throw BadRequest("There are no such tutorials.");
  tutorials.States[request.TutorialId] = {request.LastCompletedStepId, request.LastCompletedStepVersion,
                                          request.TutorialCompleted};
}

// A new player, and the tutorial that he has got.
void TellBirth(Account& player, GetFtue_Response& answer) {
  Ftue& ftue = player.Get<Ftue>();
  // The exchange comes first and marks the player as told whatever the second condition says. So a
  // second request in the first session ends here, and so does the first request of somebody who
  // is already in a later session.
  if (std::exchange(ftue.IsAssignmentTold, true) || player.Get<Login>().SessionCount != 1) return;
  Track(answer, &TrackingConfiguration::Born,
        {{"game_context", "new_account"},
         {"game_sub_context", "new_account"},
         {"server_api", CommandIds::GET_FTUE}});
  const auto tutorial = DataLink<FTUEData>(ftue.FtueDataGuid).GetNoWarning();
  // The birth has been reported by now in any case; the assignment is added only if the tutorial's
  // record exists and isn't already complete, as it is for players who start without the tutorial.
  if (tutorial && !ftue.IsComplete)
    Track(answer, &TrackingConfiguration::FtueAssigned,
          {{"Ftue Name", tutorial->TrackingKey}, {"ftue_data_guid", ftue.FtueDataGuid}});
}

}  // namespace

const Area TUTORIALS([](CommandTable& commands) {
  commands.Add<GetFtue_Request>([](Session& session, const GetFtue_Request&, GetFtue_Response& answer) {
    answer.Progress = session.Player->Get<Ftue>();
    TellBirth(*session.Player, answer);
  });
  commands.Add<StartFtue_Request>(&StartFtue);
  commands.Add<CompleteFtueStep_Request>(&CompleteStep);
  commands.Add<CompleteFtue_Request>(
      [](Session& session, const CompleteFtue_Request& request, CompleteFtue_Response& answer) {
        // The request can also set this back to false. It is stored before the deed is told, so
        // that whoever listens finds the new value, and the progress is read again afterwards,
        // with whatever the listeners changed in it.
        session.Player->Get<Ftue>().IsComplete = request.IsComplete;
        session.Player->Did(HoldingsChanged());
        answer.Progress = session.Player->Get<Ftue>();
      });
  commands.Add<RewardFtueGift_Request>(&GiveGift);
  commands.Add<GetTutorials_Request>(&TellTutorials);
  commands.Add<SetTutorialState_Request>(&KeepTutorial);
  commands.Add<SetRaidTutorialDone_Request>(
      [](Session& session, const SetRaidTutorialDone_Request& request, SetRaidTutorialDone_Response& answer) {
        // This one is kept in Status, so the ProfileReset handler below doesn't forget it.
        session.Player->Get<Status>().IsRaidTutorialCompleted = request.IsRaidTutorialDone;
        answer.IsRaidTutorialDone = request.IsRaidTutorialDone;
      });
});

const Area TUTORIAL_DEEDS([](Deeds& deeds) {
  // Both go together, or the steps and the client's own states would contradict each other after a
  // reset. The session count in Login isn't touched here, so TellBirth stays silent for players
  // who are past their first session.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Ftue, Tutorials>(); });
});

}  // namespace Backend
