// An effect that is in force on a creature of a battle, in the numbers by which the server counts. What clients are told
// of it is a record of its own (battle/model/battle_effect.h), made anew each time.
#pragma once
#include <optional>

#include "battle/model/battle_effect.h"
#include "data/records/abilities/behavior_duration_data.h"

namespace Backend {

// When in a turn an effect does what it is there for.
enum class Moment { Start, Order, OwnAction, OpponentsAction };

struct ActiveEffect {
  Zal::EffectKind Kind{};
  int32_t Id = 0;      // given anew with each application
  int32_t Target = 0;  // units
  int32_t Caster = 0;

  int32_t Duration = 0;  // turns that are left in which it can have its effect
  bool IsPassive = false;
  bool IsBrawlPerk = false;
  // That are left, for an effect that counts them.
  std::optional<int32_t> Attacks;
  std::optional<int32_t> Activations;
  Zal::DurationHandlingOverride Handling = Zal::DurationHandlingOverride::NONE;
  bool EndsWithCaster = false;  // when he falls or leaves the board
  bool IsNew = false;           // it came in this turn, and couldn't do anything yet: the turn doesn't count

  float Percentage = 0;  // what the kind is about: a buff, a chance, a share
  float Reduction = 0;   // of damage, of a dodged attack
  float NextAttack = 1;  // by what a cloak multiplies it
  int32_t Amount = 0;    // of health, each turn or attack
  bool IsCumulative = false;
  bool IsConstant = false;
  Zal::AfflictionResistance Resistance = Zal::AfflictionResistance::All;

  // What a behaviour would put on a creature; none for a behaviour that puts nothing there. Who puts it on whom, and the
  // amounts that depend on them, are the caller's.
  static std::optional<ActiveEffect> Of(const Zal::BehaviorData& behavior);

  bool Is(Zal::EffectKind kind) const { return Kind == kind; }
  Moment ActsAt() const;
  bool IsDebuff() const { return Zal::TraitsOf(Kind).Nature == Zal::EffectNature::Debuff; }
  bool IsOver() const { return !IsPassive && (Duration < 1 || Attacks == 0 || Activations == 0); }
  Engine::Ptr<Zal::BattleEffect> ToRecord() const;
};

}  // namespace Backend
