// How developers want single fusions to go on creatures' sheets, until the game ends. Several at once go on as usual.
// Players' clients never look at it.
#pragma once
#include "core/developers/debug_options.h"
#include "data/records/creatures/win_tier_table.h"

namespace Zal {

struct FusionDebugValues {
  // Nothing is fused then, but the sheet shows how a fusion succeeds, or fails.
  static inline bool DryRunSuccess = false, DryRunFailure = false;
  // Every win is celebrated as one of this tier.
  static inline bool IsVfxTierEnabled = false;
  static inline BigWinVfxTier VfxTier = BigWinVfxTier::Tier_01;

  static bool IsDryRun() { return DebugOptions::IsCheatEnabled() && (DryRunSuccess || DryRunFailure); }
  static int64_t TierFor(int64_t won) {
    return DebugOptions::IsCheatEnabled() && IsVfxTierEnabled ? static_cast<int64_t>(VfxTier) : won;
  }
};

}  // namespace Zal
