// What an incubator may give, item by item: rewards with their amounts, and DNA that is spread over several
// creatures of a rarity.
#pragma once
#include "data/records/record.h"
#include "data/records/resources/quantity.h"

namespace Zal {

struct CurrencyItemBase : Record {
  DataLink<RewardData> Reward;

  void Describe(Fields& fields) override;
};

struct CurrencyItemProbability : CurrencyItemBase {
  float Probability = 0;  // 1 is always
  Ptr<Quantity> Amount;

  bool IsCertain() const { return Probability >= 1; }

  void Describe(Fields& fields) override;
};

// An item that always comes.
struct ByLevelCurrencyItem : CurrencyItemBase {
  DataLink<ByPlayerLevel> Amount;

  void Describe(Fields& fields) override;
};

struct GeneratorItemBase : Record {
  int32_t MinCreatureVariance = 0;  // over how many creatures the DNA is spread
  int32_t MaxCreatureVariance = 0;
  DataLink<RewardListWeight> CreatureList;
  DataLink<RarityStaticData> Rarity;

  void Describe(Fields& fields) override;
};

struct ByLevelGeneratorItem : GeneratorItemBase {
  DataLink<ByPlayerLevel> Quantity;
  DataLink<ByPlayerLevel> Extension;  // comes on top, with the probability below
  float ExtensionProbability = 0;

  void Describe(Fields& fields) override;
};

struct GeneratorItem : GeneratorItemBase {
  int32_t MinAmount = 0;
  int32_t ExtensionAmount = 0;
  float ExtensionProbability = 0;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
