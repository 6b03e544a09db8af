#pragma once
#include <cstdint>

namespace Zal {

enum class UiDebugId : int32_t;

}  // namespace Zal
