/*
 * Builds the battle of a tour node out of its authored enemy team and the wounds kept in the
 * player's save. EnemiesOf settles who takes part and in which order, and NamesOfOpponents derives
 * from that the keys under which the wounds are found. Make puts the whole team together, and
 * MakeNext takes the fallen out of it again.
 */
#include "commands/tours/tour_battle.h"

#include <algorithm>
#include <map>

namespace Zal {

using Engine::New;

namespace {

std::vector<DataLink<CreatureStaticData>> EnemiesOf(const TourBattleNodeObject& node) {
  if (!node.BattleData || !node.BattleData->EnemyTeam) return {};
  auto enemies = node.BattleData->EnemyTeam->CreatureStaticData;
  // Works on a copy, so the authored team stays whole. Links that lead nowhere go before the cut
  // to MAX_SIZE, or they would take places from real opponents: of six with one missing, five
  // remain and the first four fight.
  std::erase_if(enemies, [](const auto& species) { return !species.GetNoWarning(); });
  if (std::ssize(enemies) > TourBattles::MAX_SIZE) enemies.resize(TourBattles::MAX_SIZE);
  return enemies;
}

}  // namespace

std::vector<std::string> TourBattles::NamesOfOpponents(const TourBattleNodeObject& node) {
  std::vector<std::string> names;
  std::map<std::string, int> counts;
  for (const auto& species : EnemiesOf(node)) {
    // Counts per species, beginning at 1. A team of A, B, A gets the names A, B and A#2, so a
    // change of the order also changes whose wounds are whose.
    const int number = ++counts[species.Guid];
    names.push_back(species.Guid + (number > 1 ? "#" + std::to_string(number) : ""));
  }
  return names;
}

Ptr<PVEBattleData> TourBattles::Make(const TourBattleNodeObject& node, const TourSave& save) {
  const auto battle = New<PVEBattleData>();
  battle->PlayerCreatureLimit = MAX_SIZE;
  if (!node.BattleData) return battle;
  battle->WinCondition = node.BattleData->WinCondition;
  battle->LoseCondition = node.BattleData->LoseCondition;
  const TourBattleNodeProgress* const progress = save.GetNode(node.NodeIndex);
  // Has to live as long as the reference below, which points to it when the node has no scaling of
  // its own.
  const OpponentScalingObject usual;
  const OpponentScalingObject& scaling = node.ScalingObject ? *node.ScalingObject : usual;
  const std::vector<std::string> names = NamesOfOpponents(node);
  for (const auto& species : EnemiesOf(node)) {
    const auto creature = New<PVEBattleCreature>();
    creature->CreatureStaticData = species;
    creature->Level = scaling.GetOpponentCreatureLevel(save.ScalingLevel);
    creature->AepAttackTier = scaling.AttackAeps;
    creature->AepHealthTier = scaling.HealthAeps;
    creature->AepSpeedTier = scaling.SpeedAeps;
    // The size of the team before the push is the index of this opponent, and names has the same
    // order because both lists come from EnemiesOf. The state is copied, so the battle doesn't
    // write into the save.
    if (const auto* const state =
            progress ? progress->GetCreatureHpState(names[battle->Team.size()]) : nullptr)
      creature->CreatureHpState = New<CreatureHpState>(*state);
    battle->Team.push_back(creature);
  }
  // Nobody can be asked to beat more opponents than there are: 4 wanted with a team of 3 becomes
  // 3.
  const auto beaten = std::min(static_cast<int32_t>(battle->WinCondition), int32_t(std::ssize(battle->Team)));
  battle->WinCondition = static_cast<KillCount>(beaten);
  return battle;
}

Ptr<PVEBattleData> TourBattles::MakeNext(const TourBattleNodeObject& node, const TourSave& save) {
  auto battle = Make(node, save);
  const int32_t wins = battle->GetBattleWinCount();
  const auto fallen = static_cast<int32_t>(
      std::erase_if(battle->Team, [](const auto& creature) { return creature->CreatureHpState->IsDead; }));
  // Those beaten earlier are taken off the goal: 3 wins with 1 fallen leave 2. At least 1 remains,
  // even for 2 wins with 2 fallen.
  battle->WinCondition = static_cast<KillCount>(std::max(wins - fallen, 1));
  return battle;
}

// Checks the range before the cast, since -1 as a size_t would be a huge index.
Ptr<TourBattleNodeObject> TourBattles::NodeOf(const TourBattleEvent& tour, int32_t index) {
  const bool isThere = index >= 0 && index < std::ssize(tour.BattleNodeList);
  return isThere ? tour.BattleNodeList[static_cast<size_t>(index)] : nullptr;
}

}  // namespace Zal
