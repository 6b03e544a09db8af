#include "creatures/abilities/behavior_multipliers.h"

#include "base/values/text.h"
#include "core/util/percent.h"

namespace Zal {

LocValues GetBehaviorMultipliers(const Ptr<BehaviorData>& behavior) {
  LocValues values;
  if (const auto damage = behavior.As<BehaviorDamageBasicData>())
    values.emplace("damage", LocProcessorUtils::FormatMultiplier(damage->DamageMultiplier));
  if (const auto devour = behavior.As<BehaviorDamageMetabolizeData>()) {
    values.emplace("devourpercent", Orvex::Format("{0:0.##}", devour->MetabolizePercentage));
    values.emplace("devourduration", Orvex::ToText(devour->MetabolizeDuration));
  }
  if (const auto heal = behavior.As<BehaviorHealPercentageData>())
    values.emplace("percent", InPercent(LocProcessorUtils::FormatPercent(heal->Percentage)));
  return values;
}

}  // namespace Zal
