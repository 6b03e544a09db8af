#include "ui/results/result_texts.h"

#include <algorithm>

#include "commands/battle/brawl_coins.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_node_data.h"
#include "engine/core/contains.h"
#include "features/node_map/popup_mission_objective.h"
#include "ui/results/mode_rules.h"

namespace Zal {

namespace {

// What the place of an isle asks for, a line each: how its battle is won and lost, and what else it wants. Who has won the
// battle has met the first two, also when the place asks for more.
std::string DescribeObjectives(const IOTMatchResult& result, bool isBattleWon) {
  std::string lines;
  const auto add = [&lines](bool isMet, const std::string& goal) {
    lines += (isMet ? "\n✓ " : "\n✗ ") + goal;
  };
  const auto node = DataLink<IsleNodeData>(result.IOTNodeGuid).GetNoWarning().As<FightIsleNodeData>();
  const auto battle = node ? node->BattleData.GetNoWarning() : nullptr;
  if (node.As<BossIsleNodeData>()) {
    add(isBattleWon, Localize("IDS_TTE_DEFEAT_THE_BOSS"));
  } else if (battle) {
    add(isBattleWon, PopupMissionObjective::DescribeWinCount(battle->GetBattleWinCount()));
    add(isBattleWon, PopupMissionObjective::DescribeLoseCount(battle->GetBattleLoseCount()));
  }
  const auto more = node.As<BattleIsleNodeData>();
  int32_t index = 0;
  for (const auto& objective : more ? more->BattleRequirements : decltype(more->BattleRequirements)()) {
    const bool isMet = Engine::Contains(result.CompletedRequirementIndices, index++);
    if (objective) add(isMet, objective->GetDynamicDescription());
  }
  return lines;
}

// Who still has creatures doesn't see by himself why he has lost, and where there is no score, nobody does.
std::string DescribeLosses(const BattleResult& result) {
  if (result.Outcome != BattleOutcome::Defeat || result.HasSurrendered) return "";
  int32_t fallen = 0, left = 0;
  for (const auto& unit : result.Units)
    if (result.IsMine(*unit)) ++(unit->Hp < 1 ? fallen : left);
  if (fallen > 0 && left > 0) return Localize("IDS_RESULT_TOO_MANY_FALLEN", {fallen});
  return fallen > 0 && !ModeRules::Of(result.Mode).HasScore ? Localize("IDS_RESULT_NOBODY_LEFT") : "";
}

bool IsTowerClosed(const BattleResult& result) {
  const auto tower = result.Challenge
                         ? DataManager::Instance().GetPVEChallenge(result.Challenge->ChallengeDataGuid)
                         : nullptr;
  return tower && result.Outcome != BattleOutcome::Victory &&
         result.Challenge->LossCounter >= tower->GetNumberOfLosses();
}

// By the best of each side. Where a rule keeps the player's levels low, higher ones wouldn't help him.
bool AreOpponentsStronger(const BattleResult& result) {
  int32_t mine = 0, theirs = 0;
  for (const auto& unit : result.Units) {
    if (result.IsMine(*unit) && unit->LevelBeenClamped) return false;
    int32_t& best = result.IsMine(*unit) ? mine : theirs;
    best = std::max(best, unit->Level);
  }
  return theirs > mine;
}

// A side had no creature left, although the score doesn't show that it has lost.
bool IsNobodyLeft(const BattleResult& result) {
  const bool isDecided = result.Outcome == BattleOutcome::Victory || result.Outcome == BattleOutcome::Defeat;
  if (!isDecided || result.HasSurrendered || !ModeRules::Of(result.Mode).HasScore) return false;
  int32_t fallen = 0, fallenOfWinner = 0;
  for (const auto& unit : result.Units) {
    const bool isLoser = result.IsMine(*unit) == (result.Outcome == BattleOutcome::Defeat);
    if (isLoser && unit->Hp > 0) return false;
    if (unit->Hp < 1) ++(isLoser ? fallen : fallenOfWinner);
  }
  return fallen > 0 && fallen <= fallenOfWinner;
}

std::string DescribeRaid(const BattleResult& result, const RaidData& raid) {
  const std::string text =
      Localize(result.HasSurrendered ? "IDS_RESULT_RAID_GIVEN_UP" : "IDS_RESULT_RAID", {Localize(raid.Name)});
  const bool isVotedOn = result.CanRetry || result.IsRecap;
  return result.Outcome == BattleOutcome::Defeat && !isVotedOn ? text + "\n" + Localize("IDS_RAID_NO_RETRY")
                                                               : text;
}

// Empty when there is nothing to say that isn't seen.
std::string DescribePurpose(const BattleResult& result, bool isHighScore) {
  const bool isWon = result.Outcome == BattleOutcome::Victory;
  if (const auto raid = RaidOf(result)) return DescribeRaid(result, *raid);
  if (result.Mode == GameMode::FriendlyChallenge) return Localize("IDS_RESULT_FRIENDLY");
  if (result.IsIncubatorLost) return Localize("IDS_RESULT_INCUBATORS_FULL");
  if (result.IsFallPrevented) return Localize("IDS_RESULT_FLOOR");
  if (result.Tour && !isWon) return DescribeLosses(result) + "\n" + Localize("IDS_RESULT_TOUR_LOST");
  if (result.Isle) {
    const bool isUnmet = !result.Isle->IsWinner && isWon;
    return (isUnmet ? Localize("IDS_RESULT_ISLE_UNMET") : DescribeLosses(result)) +
           DescribeObjectives(*result.Isle, isWon);
  }
  if (IsTowerClosed(result)) return Localize("IDS_RESULT_TOWER_CLOSED");
  return isHighScore ? Localize("IDS_RESULT_HIGH_SCORE") : "";
}

std::string DescribeCrests(const BattleResult& result, int64_t shown) {
  const int64_t most = BrawlUtils::GetDailyBrawlCoinsLimit();
  const bool wasReached = result.Outcome == BattleOutcome::Victory && result.CrestsBefore() >= most;
  return wasReached ? Localize("IDS_CREST_DAILY_CAP_REACHED", {most})
                    : Localize("IDS_CREST_DAILY_CAP_COUNTER", {shown, most});
}

}  // namespace

std::string DescribeResult(const BattleResult& result, const ShownResult& shown) {
  std::string text = result.IsRecap ? Localize("IDS_RESULT_MISSED") + "\n" : "";
  text += DescribePurpose(result, shown.IsHighScore);
  if (result.BrawlsWonToday > 0) text += "\n" + DescribeCrests(result, shown.Crests);
  if (IsNobodyLeft(result)) text += "\n" + Localize("IDS_RESULT_NOBODY_LEFT");
  if (result.TimeOutCode != 0)
    text += "\n" + Localize("IDS_TIME_OUT_DESC_" + std::to_string(result.TimeOutCode));
  const bool isLost = result.Outcome == BattleOutcome::Defeat && ModeRules::Of(result.Mode).HasScore;
  if (text.empty() && isLost && !shown.HasMission && AreOpponentsStronger(result))
    return Localize("IDS_CAMPAIGN_TIP_LEVEL");
  return text.starts_with('\n') ? text.substr(1) : text;
}

Ptr<RaidData> RaidOf(const BattleResult& result) {
  return DataLink<RaidData>(RaidData::GetRaidDataIdFromRaidId(result.RaidId)).GetNoWarning();
}

}  // namespace Zal
