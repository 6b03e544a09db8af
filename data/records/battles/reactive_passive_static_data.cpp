#include "data/records/battles/reactive_passive_static_data.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_triggers.h"

namespace Zal {

void ReactivePassiveStaticData::Describe(Fields& fields) {
  fields("n", Name);
  fields("dn", DebugName);
  fields("d", Description);
  fields("i", Icon);
  fields("ai", Ability);
  fields("ptl", PassiveTriggerList);
  fields("anim_id", AnimationAbilityIndex);
  fields("ucid", UseCustomAbilityIndex);
  fields("c_id", CustomAbilityIndex);
}

int32_t ReactivePassiveStaticData::GetAnimationAbilityIndex() const {
  return UseCustomAbilityIndex ? CustomAbilityIndex + REACTIVE_PASSIVE_INDEX_OFFSET : AnimationAbilityIndex;
}

std::string ReactivePassiveStaticData::GetReactivePassiveConditionText() const {
  if (PassiveTriggerList.empty() || !PassiveTriggerList.front()) return "";
  const PassiveAbilityTriggerData& trigger = *PassiveTriggerList.front();
  return Localize(trigger.GetEvaluatingTimeLocString()) + " (" + trigger.GetDynamicDescription() + ") ";
}

std::string ReactivePassiveStaticData::GetReactivePassiveDescription(float attackAmount,
                                                                     float healthAmount) const {
  const Ptr<AbilityStaticData> ability = Ability ? Ability->Ability.GetNoWarning() : nullptr;
  if (!ability) return "";
  return GetReactivePassiveConditionText() +
         RunningGame::Current().DescribeAbility(*ability, attackAmount, healthAmount);
}

}  // namespace Zal
