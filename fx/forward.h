#pragma once
#include <cstdint>

namespace Zal {

class VfxInterfaceListener;
enum class SpeedTransferType : int32_t;
enum class VfxFadeType : int32_t;

}  // namespace Zal
