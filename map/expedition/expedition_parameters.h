// What the popups of expeditions are told.
#pragma once

namespace Zal {

struct ExpeditionDroneInputCommandParameters {
  static constexpr const char* CREATURE_ID = "cid";          // std::string, the species' GUID
  static constexpr const char* IS_BATTLE_PASS_SLOT = "ibp";  // bool
  static constexpr const char* SLOT_INDEX = "si";            // int64_t
};

}  // namespace Zal
