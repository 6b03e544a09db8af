#include "data/records/store/vip_offers.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void BonusDNAByLevel::Describe(Fields& fields) {
  fields("l", Level);
  fields("bd", BonusDNA);
}

void BonusDNARarity::Describe(Fields& fields) {
  fields("bdr", Rarity);
  fields("dbl", DNAByLevel);
}

void DroneVIPUpsellConfig::Describe(Fields& fields) {
  fields("adba", NumberOfActiveDayBeforeProposing);
  fields("dbrl", NumberOfDayBetweenRefusal);
  fields("sdr", SameDayRarity);
  fields("attrar", AllTheTimeRarity);
  fields("rl", EligibleRarities);
  fields("dbll", DNAByLevelList);
}

void FreeTrialSubscriptionConfig::Describe(Fields& fields) {
  fields("adba", NumberOfActiveDayBeforeProposing);
  fields("dbrl", NumberOfDayBetweenRefusal);
  fields("dtl", NumberOfDaySubscriptionTrialLast);
}

namespace {

bool LeadsTo(const DataLink<RarityStaticData>& link, const RarityStaticData& rarity) {
  const Ptr<RarityStaticData> target = link.GetNoWarning();
  return target && target->DevName == rarity.DevName;
}

}  // namespace

bool DroneVIPUpsellConfig::IsEligible(const RarityStaticData& rarity) const {
  return std::ranges::any_of(EligibleRarities, [&](const auto& link) { return LeadsTo(link, rarity); });
}

int32_t DroneVIPUpsellConfig::GetBonusDNA(const RarityStaticData& rarity) const {
  const int32_t level = RunningGame::Current().PlayerLevel();
  for (const BonusDNARarity& bonus : DNAByLevelList) {
    const bool hasLevel = level >= 1 && static_cast<size_t>(level) <= bonus.DNAByLevel.size();
    if (hasLevel && LeadsTo(bonus.Rarity, rarity))
      return bonus.DNAByLevel[static_cast<size_t>(level) - 1].BonusDNA;
  }
  LogWrapper::LogErrorFormat("Error when fetching the bonus DNA for this Rarity {0} at this level {1}",
                             rarity.DevName, level);
  return 0;
}

}  // namespace Zal
