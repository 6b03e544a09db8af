/*
 * Ties the shared battle pass settings to their data keys and works out the points that a
 * subscriber gets from a reward.
 */
#include "data/records/events/battle_pass_config.h"

#include "base/values/numbers.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/perk_data.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

int64_t BattlePassConfig::PointsWithPerk(int64_t points) {
  const auto config = GetConfiguration<BattlePassConfig>();
  const auto perk = config ? config->BonusXpPerk.GetNoWarning() : nullptr;
  // Without a configuration, a perk or an active subscription the points stay as they are.
  if (!perk || !RunningGame::Current().HasActiveSubscription()) return points;
  // Halves go to the even number: with a bonus of 50, 3 points make 4.5 and so 4, while 5 make 7.5
  // and so 8.
  return static_cast<int64_t>(Orvex::RoundHalfToEven(double(points) * (100 + perk->PercentageBonus) / 100));
}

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
