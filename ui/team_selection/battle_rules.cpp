#include "ui/team_selection/battle_rules.h"

#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

namespace {

const char* KeyOf(const IAEPModifier& boost) {
  using Attribute = AepTierData::AttributeType;
  return boost.GetAEP() == Attribute::Attack   ? "IDS_PVE_CLAMPED_ATTACK"
         : boost.GetAEP() == Attribute::Health ? "IDS_PVE_CLAMPED_HEALTH"
                                               : "IDS_PVE_CLAMPED_SPEED";
}

}  // namespace

std::vector<std::string> DescribeRules(const IPveBattleData& battle) {
  std::vector<std::string> lines;
  if (!battle.HasRuleModifiers()) return lines;
  const auto modifiers = battle.GetModifiersData()->GetAllModifiers();
  for (const auto& modifier : modifiers) {
    if (const auto* const level = dynamic_cast<const ILevelModifier*>(modifier.Get()))
      lines.push_back(Localize("IDS_RR_LEVEL_CLAMP", {level->GetMaxLevel()}) + " " +
                      Localize("IDS_RULE_LEVEL_TOO_HIGH"));
    if (const auto* const boost = dynamic_cast<const IAEPModifier*>(modifier.Get()))
      lines.push_back(Localize(KeyOf(*boost), {boost->GetMaxLevel()}));
  }
  return lines;
}

}  // namespace Zal
