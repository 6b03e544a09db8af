// What the player has seen of his gifts for purchases, on this device.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/fields/fields.h"

namespace Zal {

struct FtciCache {
  void Describe(Engine::Fields& fields);
  static FtciCache Load();
  void Save() const;

  int64_t LastSeenPopupTimestamp = 0;  // the server's time in milliseconds since 1970
  bool PopupSeenAfterGiftGranted = false;
  std::vector<int32_t> UnlockedRewardSeen;  // of the running gift, by their indexes
};

}  // namespace Zal
