#include "creatures/abilities/targeting_icon.h"

#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_data.h"

namespace Zal {

namespace {

using Rule = BehaviorData::TargetRuleType;
using Group = BehaviorData::TargetGroupType;

const char* IconOf(Rule rule) {
  switch (rule) {
    case Rule::Random:
      return "Icon_Aimrandom";
    case Rule::LowestHP:
    case Rule::LowestHPIgnoringMaxHP:
      return "Icon_Aimweakest";
    case Rule::HighestHP:
      return "Icon_Aimhealthiest";
    case Rule::LowestDamage:
      return "Icon_Aimmildest";
    case Rule::HighestDamage:
      return "Icon_Aimfiercest";
    case Rule::LowestSpeed:
      return "Icon_Aimslowest";
    case Rule::HighestSpeed:
      return "Icon_Aimfastest";
    case Rule::LowestCrit:
      return "Icon_Aimclumsiest";
    case Rule::HighestCrit:
      return "Icon_Aimdeadliest";
    case Rule::MostBuffed:
      return "Icon_Aimbuffed";
    case Rule::MostDebuffed:
      return "Icon_Aimdebuffed";
    case Rule::None:
      break;
  }
  return "";
}

}  // namespace

std::string TargetingIconOf(const AbilityStaticData& ability) {
  const BehaviorItem* const shown = ability.GetShownOnAbilityIconBehavior();
  const auto behavior = shown ? shown->Behavior.GetNoWarning() : nullptr;
  if (!behavior) return "";
  const bool isOwnSide = behavior->TargetGroup == Group::Self || behavior->TargetGroup == Group::Ally;
  if (behavior->TargetGroup != Group::Self && behavior->IsAOE())
    return isOwnSide ? "Icon_Aimteam" : "Icon_Aimall";
  if (behavior->TargetRule != Rule::None) return IconOf(behavior->TargetRule);
  return isOwnSide ? "Icon_Aimself" : "Icon_Aimone";
}

}  // namespace Zal
