// Tours: each week a chain of battles, which the player fights one after the other with creatures that keep their wounds.
#include "backend/tours/tours.h"

#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/battle/wounds.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/live_events.h"
#include "backend/goals/play_deeds.h"
#include "commands/tours/tour_messages.h"
#include "commands/tours/tour_rules.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/tour_config.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

void TellSave(Session& session, const GetTourSave_Request&, GetTourSave_Response& answer) {
  const TourSave& save = TourOf(*session.Player);
  Tours& tours = session.Player->Get<Tours>();
  answer.ExpiredTour = std::exchange(tours.MissedEnd, "");
  if (save.Expired && !std::exchange(tours.IsEndTold, true)) answer.ExpiredTour = save.EventId;
  answer.NewlyExpired = !answer.ExpiredTour.empty();
  answer.Save = save;
}

Ptr<TourBattleEvent> TourToPayFor(Account& player, TourBattleEvent::ReplayReviveSetting way) {
  const auto tour = RunningTour(player.World);
  if (!tour || TourOf(player).EventId != tour->TrackingId || tour->ReplayRevive != way)
    throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  return tour;
}

void Replay(Session& session, const ReplayTour_Request&, ReplayTour_Response& answer) {
  Account& player = *session.Player;
  const auto tour = TourToPayFor(player, TourBattleEvent::ReplayReviveSetting::Replay);
  // He couldn't make use of it any more.
  const auto seasons = EventsNow<TourEvent>(player.World);
  if (!TourRules::IsLongEnough(*tour, seasons.empty() ? nullptr : seasons.front().Get()))
    throw Refused(CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME);
  const auto pool = PoolOf(player, *tour);
  const bool doAllRest = std::ranges::all_of(
      pool, [](const auto& owned) { return RunningGame::Current().IsInSanctuary(owned->CreatureDataId); });
  if (std::ssize(pool) < TourRules::CREATURES_FOR_REPLAY || doAllRest)
    throw Refused(CommandResults::NOT_ENOUGH_CREATURE);
  const auto cost = TourRules::ReplayCostOf(*tour);
  if (!cost) throw Refused(CommandResults::FAILED);
  Payout payout(player);
  payout.Take(cost->GetResourceTypeData()->TypeId, cost->GetValue(0));
  ++player.Get<Tours>().Save.ReplayCount;
  BeginTour(player, *tour);
  answer.Save = player.Get<Tours>().Save;
  answer.NewResourcesValues = payout.Totals();
}

void RestoreCreature(Session& session, const TourRestoreCreature_Request& request,
                     TourRestoreCreature_Response& answer) {
  Account& player = *session.Player;
  TourToPayFor(player, TourBattleEvent::ReplayReviveSetting::Revive);
  const auto config = GetConfiguration<TourConfig>();
  if (!config) throw Refused(CommandResults::FAILED);
  Payout payout(player);
  TourSave& save = player.Get<Tours>().Save;
  Revive(payout, config->RestoreCost, request.CreatureGuid, save.MyCreatureHps);
  answer.CreatureGuid = request.CreatureGuid;
  answer.Save = save;
  answer.NewResourcesValues = payout.Totals();
}

// --- The end of a battle

// Each pays once, however often the tour is played.
void WinNode(const BattleEnded& battle, const TourBattleNodeObject& node, TourSave& save) {
  TourBattleNodeProgress& progress = save.BattleNodeProgressList[static_cast<size_t>(node.NodeIndex)];
  progress.Status = NodeStatus::Complete;
  progress.OpponentCreaturesMap.clear();
  if (!std::exchange(progress.IsRewardCollected, true)) {
    for (const auto& reward : node.RewardObject)
      if (reward) battle.Pay->Give(reward->RewardData.GetNoWarning());
  }
  const auto next = static_cast<size_t>(node.NodeIndex) + 1;
  if (next < save.BattleNodeProgressList.size()) {
    save.BattleNodeProgressList[next].Status = NodeStatus::InProgress;
  } else {
    ++save.CompletionCount;
  }
}

void EndBattle(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::Tour && battle.Mode != GameMode::TourRaid) return;
  const MatchData& about = *battle.Match.Setup.Subject;
  const auto tour = FindTour(player.World, about.PveEventId);
  const auto index = static_cast<int32_t>(about.TourBattleNodeIndex);
  const auto node = tour ? TourBattles::NodeOf(*tour, index) : nullptr;
  TourSave& save = player.Get<Tours>().Save;
  if (!node || save.EventId != about.PveEventId || save.GetNodeStatus(index) != NodeStatus::InProgress)
    return;
  TourMatchResult result;
  result.AccountId = player.Id;
  result.NodeIndex = index;
  TourBattleNodeProgress& progress = save.BattleNodeProgressList[static_cast<size_t>(index)];
  result.IsRewardCollected = progress.IsRewardCollected;
  for (const auto& reward : node->RewardObject)
    if (reward) result.BattleNodeRewards.push_back(reward->RewardData.Guid);
  for (const auto& fighter : battle.Match.Field().Fighters)
    if (fighter->Side == battle.Side) result.PlayerCreatures.push_back(fighter->Creature->CreatureDataId);
  KeepWounds(battle.Match, battle.Side, save.MyCreatureHps);
  KeepWounds(battle.Match.Field(), 1 - battle.Side, TourBattles::NamesOfOpponents(*node),
             progress.OpponentCreaturesMap);
  const int32_t before = save.CompletionCount;
  if (battle.IsWon) WinNode(battle, *node, save);
  result.TourSaveProgress = save;
  battle.End->TourMatchResults.push_back(OrvexNet::SfcSerializer::ToMap(result));
  player.Did(TourBattleEnded{battle.IsWon, save.CompletionCount > before});
}

// --- For developers

TourSave& SaveForDevelopers(const Session& session) {
  RequireDeveloper(session);
  return TourOf(*session.Player);
}

void SetHealth(Session& session, const CheatSetTourCreatureHP_Request& request, CheatTour_Response& answer) {
  TourSave& save = SaveForDevelopers(session);
  CreatureHpStates* states = &save.MyCreatureHps;
  if (const auto node = request.OpponentCreatureNodeIndex) {
    if (!save.GetNode(*node)) throw Refused(CommandResults::INPUT_INVALID);
    states = &save.BattleNodeProgressList[static_cast<size_t>(*node)].OpponentCreaturesMap;
  }
  CreatureHpState& state = (*states)[request.CreatureGuid];
  state.IsDead = request.IsDead;
  state.MissingHp = static_cast<int32_t>(std::clamp<int64_t>(request.MissingHp, 0, INT32_MAX));
  state.NumberOfRestoresUsed =
      static_cast<int32_t>(std::clamp<int64_t>(request.NumberOfRestoresUsed, 0, INT32_MAX));
  answer.Save = save;
  answer.IsCreatureOpponentUpdate = request.OpponentCreatureNodeIndex.has_value();
}

void SetProgress(Session& session, const CheatSetTourNodeProgress_Request& request,
                 CheatTour_Response& answer) {
  TourSave& save = SaveForDevelopers(session);
  for (int32_t index = 0; TourBattleNodeProgress & node : save.BattleNodeProgressList) {
    node.Status = index < request.NodeIndex    ? NodeStatus::Complete
                  : index == request.NodeIndex ? NodeStatus::InProgress
                                               : NodeStatus::Locked;
    ++index;
  }
  answer.Save = save;
}

template <class Request>
auto Reset(int32_t TourSave::* count) {
  return [count](Session& session, const Request&, CheatTour_Response& answer) {
    TourSave& save = SaveForDevelopers(session);
    save.*count = 0;
    answer.Save = save;
  };
}

}  // namespace

const Area TOURS([](CommandTable& commands) {
  commands.Add<GetTourSave_Request>(&TellSave);
  commands.Add<ReplayTour_Request>(&Replay);
  commands.Add<TourRestoreCreature_Request>(&RestoreCreature);
  commands.Add<TourExpired_Request>(
      [](Session& session, const TourExpired_Request&, TourExpired_Response& answer) {
        const bool isExpired = TourOf(*session.Player).Expired;
        Tours& tours = session.Player->Get<Tours>();
        answer.IsTourExpired = tours.IsEndTold = isExpired;
        tours.MissedEnd.clear();
      });
  commands.Add<CheatSetTourCreatureHP_Request>(&SetHealth);
  commands.Add<CheatSetTourNodeProgress_Request>(&SetProgress);
  commands.Add<CheatResetTourCompletionCount_Request>(
      Reset<CheatResetTourCompletionCount_Request>(&TourSave::CompletionCount));
  commands.Add<CheatResetTourReplayBoughtCount_Request>(
      Reset<CheatResetTourReplayBoughtCount_Request>(&TourSave::ReplayCount));
});
const Area TOUR_DEEDS([](Deeds& deeds) {
  deeds.On<BattleEnded>(&EndBattle);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Tours>(); });
});

}  // namespace Backend
