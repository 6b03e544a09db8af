#include "data/records/battles/passive_behavior.h"

#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/battles/passive_static_data.h"

namespace Zal {

PassiveReaction FindReaction(const Ptr<PassiveStaticData>& passive) {
  const Ptr<BehaviorData> behavior = passive ? passive->Behavior.GetNoWarning() : nullptr;
  if (behavior.As<BehaviorEffectDurationCounterAttackData>()) return PassiveReaction::CounterAttack;
  if (behavior.As<BehaviorEffectDurationOnOpponentEscapeData>()) return PassiveReaction::OnOpponentEscape;
  return PassiveReaction::None;
}

}  // namespace Zal
