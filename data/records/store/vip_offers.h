// When the game proposes its subscription. A day counts as active when the player was there.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct BonusDNAByLevel : Record {
  int32_t Level = 0;  // for readers of the data; the place in the list is what counts
  int32_t BonusDNA = 0;

  void Describe(Fields& fields) override;
};

struct BonusDNARarity : Record {
  DataLink<RarityStaticData> Rarity;
  std::vector<BonusDNAByLevel> DNAByLevel;  // from level 1 on

  void Describe(Fields& fields) override;
};

// After a flight with the drone: the DNA that a player gets on top for subscribing. The numbers of days hold before the nest
// of the day, too.
struct DroneVIPUpsellConfig : Record {
  int32_t NumberOfActiveDayBeforeProposing = 6;
  int32_t NumberOfDayBetweenRefusal = 5;
  DataLink<RarityStaticData> SameDayRarity;     // proposed again one day after a refusal
  DataLink<RarityStaticData> AllTheTimeRarity;  // proposed every time
  std::vector<DataLink<RarityStaticData>> EligibleRarities;
  std::vector<BonusDNARarity> DNAByLevelList;

  bool IsEligible(const RarityStaticData& rarity) const;
  // At the player's level; 0, and a message, when the data has nothing for it.
  int32_t GetBonusDNA(const RarityStaticData& rarity) const;

  void Describe(Fields& fields) override;
};
using DroneVIPUpsellConfigWrapper = AuthoredObjectWrapper<DroneVIPUpsellConfig>;

// Nobody reads it.
struct FreeTrialSubscriptionConfig : Record {
  int32_t NumberOfActiveDayBeforeProposing = 6;
  int32_t NumberOfDayBetweenRefusal = 2;
  int32_t NumberOfDaySubscriptionTrialLast = 7;

  void Describe(Fields& fields) override;
};
using FreeTrialSubscriptionConfigWrapper = AuthoredObjectWrapper<FreeTrialSubscriptionConfig>;

}  // namespace Zal
