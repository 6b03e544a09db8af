// How a battle ended for the player of this client.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

enum class BattleOutcome : int32_t { Victory, Defeat, Draw, TimeOut };

inline std::string NameOf(BattleOutcome outcome) {
  constexpr const char* NAMES[] = {"Victory", "Defeat", "Draw", "TimeOut"};
  return NAMES[static_cast<int32_t>(outcome)];
}

}  // namespace Zal
