// Amounts that differ by the rarity of a creature. A rarity without an entry has 0.
#pragma once
#include "data/records/resources/quantity.h"

namespace Zal {

struct FixedByRarity : Record {
  struct AmountByRarity : Record {
    DataLink<RarityStaticData> Rarity;
    int32_t Value = 0;

    void Describe(Fields& fields) override;
  };

  std::vector<AmountByRarity> FixedByRarityList;

  // Rarities are told apart by their ordering priority here.
  int32_t GetValue(int32_t rarityOrderingPriority) const;

  void Describe(Fields& fields) override;
};

struct RangeByRarity : Record {
  struct RangeAmountByRarity : Record {
    DataLink<RarityStaticData> Rarity;
    Range Value;

    void Describe(Fields& fields) override;
  };

  std::vector<RangeAmountByRarity> RangeByRarityList;

  int32_t GetRangeMin(const Ptr<RarityStaticData>& rarity) const { return Find(rarity).Min; }
  int32_t GetRangeMax(const Ptr<RarityStaticData>& rarity) const { return Find(rarity).Max; }

  void Describe(Fields& fields) override;

 private:
  Range Find(const Ptr<RarityStaticData>& rarity) const;
};

}  // namespace Zal
