// Which of the sanctuaries that the alliance shares the player has looked at on this device, until their sharing ends.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Zal {

class SharedSanctuaryData;

struct SharedSanctuarySaveContent {
  static constexpr const char* SAVE_SANCTUARY_KEY = "savedSharedSanctuaries";

  int64_t AccountId = 0;  // the player's: several may use the device
  std::string PointId;
  int64_t TimestampEnd = 0;  // milliseconds since 1970

  // Forgets those whose time is over.
  static std::vector<SharedSanctuarySaveContent> GetSeenSanctuaries();
  // All that are shared now.
  static void SetSeenSanctuaries();
};

}  // namespace Zal
