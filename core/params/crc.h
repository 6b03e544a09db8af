// The keys of the game's parameter bags: CRCs of short names. A constexpr key of a fixed name costs nothing
// at run time.
#pragma once
#include "base/support/crc.h"

namespace Zal {

class Crc {
 public:
  static constexpr uint32_t ToUInt(std::string_view name) { return Orvex::Crc::Calculate(name); }
};

}  // namespace Zal
