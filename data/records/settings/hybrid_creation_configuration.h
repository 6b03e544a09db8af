// When the game tells the player that a new hybrid can be created.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RarityCounter : Record {
  DataLink<RarityStaticData> Rarity;
  int32_t Count = 0;

  void Describe(Fields& fields) override;
};

struct HybridCreationConfiguration : Record {
  int32_t LastRollMaxValue = 70;         // the most DNA that the last fusion is expected to bring
  std::vector<RarityCounter> MaxRarity;  // how often the player is told, by rarity
  std::vector<DataLink<Recipe>> RecipesToTrack;

  void Describe(Fields& fields) override;
};
using HybridCreationConfigurationWrapper = AuthoredObjectWrapper<HybridCreationConfiguration>;

}  // namespace Zal
