/*
 * Fits the opponents of a trial isle battle to the player's scaling level, and tells whether a
 * species may fight in it.
 */
#include "commands/isles/isle_battle.h"

#include <algorithm>

namespace Zal {

std::vector<Ptr<IBattleCreatureData>> ScaledIsleBattle::GetTeam() const {
  auto team = IsleBattleData::GetTeam();
  const auto usual = OpponentScalingData.GetNoWarning();
  for (const auto& one : team) {
    const auto creature = one.As<IsleBattleCreature>();
    auto& scaling = creature->OverrideScalingData;
    // A creature's own scaling goes before that of the battle. With neither, the scaling level
    // itself becomes its level: 12 gives level 12.
    if (!scaling) scaling = usual;
    creature->Level = scaling ? scaling->GetOpponentCreatureLevel(_scalingLevel) : _scalingLevel;
  }
  return team;
}

// A species on one of the linked lists is enough; a list that can't be found is passed over.
bool ScaledIsleBattle::Allows(const std::string& species) const {
  return std::ranges::any_of(PlayerAllowedCreature, [&](const auto& link) {
    const auto list = link.GetNoWarning();
    return list && std::ranges::any_of(list->CreatureList,
                                       [&](const auto& creature) { return creature.Guid == species; });
  });
}

}  // namespace Zal
