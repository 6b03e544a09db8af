/*
 * Makes the copy of a creature that a battle's rules allow. The rules are first asked about the
 * creature as a whole; then their modifiers are sorted by TurnOf and applied to the copy one by
 * one. A failed check gives null, and ClampCreatures leaves such creatures out.
 */
#include "commands/creatures/clamped_creature.h"

#include <algorithm>

namespace Zal {

namespace {

// Clamps come first, and apply to everybody; what the other rules ask is asked of the clamped creature.
enum class Turn { LevelClamp, AttackClamp, HealthClamp, SpeedClamp, Condition };

Turn TurnOf(const ICreatureModifier& modifier) {
  using enum AepTierData::AttributeType;
  // Asked first, so a modifier that is also a boost still counts as a level clamp.
  if (dynamic_cast<const ILevelModifier*>(&modifier)) return Turn::LevelClamp;
  const auto* const boost = dynamic_cast<const IAEPModifier*>(&modifier);
  if (!boost) return Turn::Condition;
  // Any boost other than attack and health takes the speed turn.
  return boost->GetAEP() == Attack   ? Turn::AttackClamp
         : boost->GetAEP() == Health ? Turn::HealthClamp
                                     : Turn::SpeedClamp;
}

}  // namespace

Ptr<Creature> ClampCreature(const Creature& creature, const Ptr<IClampingRulesData>& rules) {
  const auto copy = Engine::New<Creature>(creature);
  copy->Initialize();
  if (!rules || !rules->HasModifiers()) return copy;
  if (!rules->IsValidForModifiers(*copy)) return nullptr;
  std::vector<Ptr<ICreatureModifier>> modifiers = rules->GetAllModifiers();
  // The sort is stable, so modifiers with the same turn keep the order the rules gave them.
  std::ranges::stable_sort(modifiers, {}, [](const auto& modifier) { return TurnOf(*modifier); });
  for (const auto& modifier : modifiers) {
    const bool isClamp = TurnOf(*modifier) != Turn::Condition;
    // A rarity has been looked at already.
    if (dynamic_cast<const RarityModifierData*>(modifier.Get())) continue;
    // Clamps skip this check; a condition that doesn't hold rules the creature out.
    if (!isClamp && !modifier->CheckIfCanApply(*copy)) return nullptr;
    modifier->Apply(*copy);
  }
  return copy;
}

std::vector<Ptr<Creature>> ClampCreatures(const std::vector<Ptr<Creature>>& creatures,
                                          const Ptr<IClampingRulesData>& rules) {
  std::vector<Ptr<Creature>> clamped;
  for (const Ptr<Creature>& creature : creatures) {
    if (const Ptr<Creature> copy = ClampCreature(*creature, rules)) clamped.push_back(copy);
  }
  return clamped;
}

bool IsCreatureLevelClamped(const Creature& creature) {
  // With an entry of 25, a creature at level 10 counts as clamped, and one at 25 doesn't.
  return creature.Level < creature.Metadata.Get<int32_t>("LevelClamped");
}

}  // namespace Zal
