// The keys of the bags that events about a creature's growth carry (creature_upgrade_events.h).
#pragma once
#include <functional>

#include "core/params/parameter_key.h"

namespace Zal {

// StartLerpUp and StartLerpDown: from where to where the DNA bar moves.
struct DnaBarParameters {
  static constexpr Key<int32_t> START = "start", END = "end", MAX = "max";
  static constexpr Key<std::function<void()>> WHEN_DONE = "callback";  // may be missing
};

// StartDnaConversionFlowEvent and what follows from it.
struct FusionParameters {
  static constexpr Key<int32_t> TIER = "VfxTier";           // how large the gain is
  static constexpr Key<bool> IS_SUCCEEDED = "isSucceeded";  // it is, when this is missing
  static constexpr Key<int32_t> RESULT_TIER = "Tier";       // in FusionResultComplete
};

}  // namespace Zal
