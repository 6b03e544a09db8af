#include "backend/battle/wounds.h"

#include <algorithm>
#include <numeric>

#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

void BringWounds(const Team& team, const CreatureHpStates& wounds) {
  for (const auto& creature : team) {
    const CreatureHpState* const state = wounds.Find(creature->CreatureDataId);
    if (state && state->IsDead) throw Refused(CommandResults::INVALID_PVE_CREATURES);
    if (RunningGame::Current().IsInSanctuary(creature->CreatureDataId))
      throw Refused(CommandResults::CREATURE_IN_SANCTUARY);
    creature->CreatureHpState = state ? New<CreatureHpState>(*state) : New<CreatureHpState>();
  }
}

void KeepWounds(const Match& match, int32_t side, CreatureHpStates& wounds) {
  for (const auto& fighter : match.Field().Fighters) {
    if (fighter->Side == side)
      KeepHealth(wounds[fighter->Creature->CreatureDataId], fighter->Hp, fighter->MaxHp());
  }
}

void KeepWounds(const Battlefield& field, int32_t side, std::vector<std::string> names,
                CreatureHpStates& wounds) {
  std::erase_if(names, [&wounds](const std::string& name) {
    const CreatureHpState* const state = wounds.Find(name);
    return state && state->IsDead;
  });
  for (const auto& fighter : field.Fighters) {
    if (fighter->Side != side) continue;
    const std::string& species = fighter->Creature->CreatureDataId;
    const auto name = std::ranges::find_if(names, [&species](const std::string& one) {
      return one == species || one.starts_with(species + "#");
    });
    if (name == names.end()) continue;
    KeepHealth(wounds[*name], fighter->Hp, fighter->MaxHp());
    names.erase(name);
  }
}

void Revive(Payout& payout, const RestoreCosts& costs, const std::string& species, CreatureHpStates& wounds) {
  CreatureHpState* const state = wounds.Find(species);
  const auto record = DataLink<CreatureStaticData>(species).GetNoWarning();
  const auto rarity = record ? record->Rarity() : nullptr;
  const auto cost = state && rarity ? NextRestoreCost(costs, *state, *rarity) : nullptr;
  if (!cost) throw Refused(CommandResults::INVALID_CREATURE);
  payout.Take(cost->GetResourceTypeData()->TypeId, cost->GetValue(rarity->OrderingPriority));
  Heal(*state);
}

int32_t ScalingLevelOf(const Team& creatures, int32_t count) {
  std::vector<int32_t> levels;
  for (const auto& creature : creatures) levels.push_back(creature->Level);
  std::ranges::sort(levels, std::greater());
  levels.resize(std::min<size_t>(levels.size(), std::max(count, 1)));
  if (levels.empty()) return 1;
  return std::accumulate(levels.begin(), levels.end(), 0) / static_cast<int32_t>(levels.size());
}

}  // namespace Backend
