// What the popups of expeditions are told.
#pragma once
#include <functional>
#include <string>

#include "core/params/parameter_key.h"

namespace Zal {

struct ExpeditionDroneInputCommandParameters {
  static constexpr Key<std::string> CREATURE_ID = "cid";  // the species' GUID
  static constexpr Key<bool> IS_BATTLE_PASS_SLOT = "ibp";
  static constexpr Key<int64_t> SLOT_INDEX = "si";
  static constexpr Key<std::string> PRICE = "bt";  // what the button says
  static constexpr Key<std::function<bool()>> CAN_PAY = "can_pay";
};

}  // namespace Zal
