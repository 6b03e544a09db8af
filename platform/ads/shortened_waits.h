// Advertisements for those who wait. One spares them AdPlacementData::SECONDS_SPARED; when no more is left, it ends the wait,
// which the command for what they wait for says.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

struct ShortenedWaits {
  static bool EndsWait(int64_t secondsLeft);
  static std::string TextForWait(int64_t secondsLeft);
  // Answers whether it has been shortened.
  static Engine::Task<bool> ShortenWait(std::string placement, std::string purpose);
};

}  // namespace Zal
