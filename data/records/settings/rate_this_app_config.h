// When players are asked how they like the game.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RateThisAppConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "RATE_THIS_APP_CFG";

  int32_t WaitingDaysToRemind = 7;                             // after "later"
  std::vector<DataLink<RarityStaticData>> LootCreatureRarity;  // whoever unlocks such a creature may be asked

  void Describe(Fields& fields) override;
};

}  // namespace Zal
