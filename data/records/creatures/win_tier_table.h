// One win that a fusion may bring: its DNA, how likely it is, and the effect that shows it.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class BigWinVfxTier { Tier_01, Tier_02, Tier_03, FusionResult };

struct WinTierTable : Record {
  int32_t DnaAmount = 0;
  int32_t OddsWeight = 0;
  BigWinVfxTier VfxTier = BigWinVfxTier::Tier_01;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
