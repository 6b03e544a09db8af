// The amount for one rarity in a live event.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct FixedByRarityObject : Orvex::GlimraObject {
  DataLink<RarityStaticData> Rarity;
  int32_t Value = 0;  // for each dart

  void Describe(Fields& fields) override;
};

}  // namespace Zal
