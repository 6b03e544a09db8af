// Judges creatures by what a slot of the player's team asks for. Main thread only.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/cards/creature_card.h"
#include "features/constraints/constraints.h"

namespace Zal {

// A creature judged by one slot.
struct CreatureValidity {
  Ptr<Zal::Creature> Creature;
  bool IsCreatureValid = true;
  // It is the player's, and has the level that the slot asks for.
  bool IsLevelValid = true;
};

// What counts for screens that offer to raise a creature's level.
enum class WrongLevel { IsInvalid, IsValid };

class SlotValidator {
 public:
  using Constraints = std::vector<Ptr<IConstraint>>;

  SlotValidator() = default;
  explicit SlotValidator(Constraints constraints) : _constraints(std::move(constraints)) {}

  const Constraints& GetConstraints() const { return _constraints; }
  bool IsEmpty() const { return _constraints.empty(); }
  CreatureValidity GetCreatureValidity(const Ptr<Creature>& creature, WrongLevel wrongLevel) const;
  // The same constraints in the same order.
  bool HasSameConstraintAs(const SlotValidator& other) const;
  // The level that the first constraint of that kind names; 1 without one.
  int32_t GetRequiredLevel() const;
  bool ShowStatsWithAEPs(StatConstraint::StatType stat) const;
  // Where a slot asks for a stat without boosts, cards that show the stat by which the list is sorted leave them out,
  // too.
  void ShowSortedStat(CreatureCard& card, const Creature& creature, RosterSortingType sorting) const;

 private:
  Constraints _constraints;
};

}  // namespace Zal
