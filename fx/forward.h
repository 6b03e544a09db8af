#pragma once
#include <cstdint>

namespace Zal {

class VfxInterfaceListener;
enum class SpeedTransferType : int32_t;  // VfxSpeedTransfer::TransferType
enum class VfxFadeType : int32_t;

}  // namespace Zal
