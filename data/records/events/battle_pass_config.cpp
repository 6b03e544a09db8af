#include "data/records/events/battle_pass_config.h"

#include "data/records/resources/resource_cost.h"

namespace Zal {

void BattlePassConfig::Describe(Fields& fields) {
  fields("xpps", XpPerStep);
  fields("ep", EndPeriod);
  fields("cps", CostPerStep);
  fields("xperk", BonusXpPerk);
  fields("epc", EndPopupCooldown);
  fields("estbgp", EndingSoonTimerBeforeGracePeriod);
  fields("gpsb", GrandPremiumExperienceBonus);
  fields("ppcta", PremiumPassCTACooldown);
  fields("bprc", BattlePassRewardCard);
}

void BattlePassXpData::Describe(Fields& fields) {
  fields("i", Icon);
  fields("ln", LocalizedName);
}

}  // namespace Zal
