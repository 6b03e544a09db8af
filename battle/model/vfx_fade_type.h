// How quickly a creature dissolves, or comes back.
#pragma once
#include <cstdint>

namespace Zal {

enum class VfxFadeType : int32_t { Normal, Instant, Shorter };

}  // namespace Zal
