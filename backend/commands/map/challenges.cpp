// Challenges on the map: what the player pays to begin one, and to go on after too many lost battles.
#include "backend/player/challenges.h"

#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/goals/play_deeds.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/live_events/challenge_commands.h"
#include "commands/map/challenge_messages.h"
#include "data/records/resources/resource_type_data.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;

namespace {

void Pay(Session& session, const Ptr<IResourceCost>& cost, BuyChallenge_Response& answer) {
  Payout payout(*session.Player);
  if (cost) payout.Take(cost->GetResourceTypeData()->TypeId, cost->GetValue(0));
  answer.NewResourcesValues = payout.Totals();
}

void Enter(Session& session, const BuyEnterChallenge_Request& request, BuyEnterChallenge_Response& answer) {
  const Ptr<IPveChallengeData> challenge = ChallengeOf(*session.World, request.EventTrackingId);
  PVEChallengeProgression& progress = ProgressOf(*session.Player, request.EventTrackingId);
  if (progress.Status == PVEChallengeProgression::EntryStatus::Paid)
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  Pay(session, challenge->GetEntryCost(), answer);
  progress.Status = PVEChallengeProgression::EntryStatus::Paid;
  answer.UpdatedProgression =
      New<PVEChallengeProgression>(ProgressOf(*session.Player, request.EventTrackingId));
}

void Continue(Session& session, const BuyContinueChallenge_Request& request,
              BuyContinueChallenge_Response& answer) {
  const Ptr<IPveChallengeData> challenge = ChallengeOf(*session.World, request.EventTrackingId);
  PVEChallengeProgression& progress = ProgressOf(*session.Player, request.EventTrackingId);
  if (progress.LossCounter < challenge->GetNumberOfLosses()) throw Refused(CommandResults::INPUT_INVALID);
  Pay(session, challenge->GetContinueCost(static_cast<int32_t>(progress.ContinueCounter)), answer);
  progress.ContinueCounter++;
  progress.LossCounter--;
  answer.UpdatedProgression =
      New<PVEChallengeProgression>(ProgressOf(*session.Player, request.EventTrackingId));
}

// Those whose live event is over are forgotten. Analytics hear how far he had come.
void ForgetOldOnes(Account& player, GetPVEChallengeProgressions_Response& answer) {
  OrvexNet::SessionList expired;
  std::vector<std::string> old;
  for (auto& [id, progress] : player.Get<Challenges>().Progress) {
    if (FindChallenge(player.World, id)) continue;
    old.push_back(id);
    if (progress.WinCounter + progress.LossCounter > 0)
      expired.emplace_back(OrvexNet::SfcSerializer::ToMap(progress));
  }
  for (const std::string& id : old) player.Get<Challenges>().Progress.Remove(id);
  if (!expired.empty())
    Track(answer, &TrackingConfiguration::PVEChallengesExpired,
          {{"PVEChallengesExpired", std::move(expired)}});
}

void EndBattle(Account& player, const BattleEnded& battle) {
  const MatchSetup& setup = battle.Match.Setup;
  const std::string& id = setup.Subject->PveEventId;
  if (battle.Mode != GameMode::PvEChallenge || id.empty()) return;
  const auto tower = ChallengeOf(player.World, id);
  battle.Pay->Incubators = CollectingIncubatorRequirement::IncubatorType::PveChallenge;
  for (const auto& reward : EndBattleOf(player, id, setup.MapObjectId, battle.IsWon))
    battle.Pay->Give(reward);
  const bool isTowerWon =
      battle.IsWon && player.Get<Challenges>().Of(id).WinCounter >= std::ssize(tower->GetSteps());
  player.Did(TowerBattleEnded{tower, battle.IsWon, isTowerWon});
  const auto progress = New<MatchPveProgress>();
  progress->AccountId = player.Id;
  progress->Progression = New<PVEChallengeProgression>(ProgressOf(player, id));
  battle.End->PveProgress.push_back(progress);
}

}  // namespace

const Area CHALLENGES([](CommandTable& commands) {
  commands.Add<GetPVEChallengeProgressions_Request>([](Session& session,
                                                       const GetPVEChallengeProgressions_Request&,
                                                       GetPVEChallengeProgressions_Response& answer) {
    ForgetOldOnes(*session.Player, answer);
    for (const auto& [id, _] : session.Player->Get<Challenges>().Progress)
      answer.Progressions.push_back(New<PVEChallengeProgression>(ProgressOf(*session.Player, id)));
  });
  commands.Add<BuyEnterChallenge_Request>(&Enter);
  commands.Add<BuyContinueChallenge_Request>(&Continue);
});
const Area CHALLENGE_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Challenges>(); });
  deeds.On<BattleEnded>(&EndBattle);
});

}  // namespace Backend
