#include "session/start_up/remaining_time.h"

#include <cmath>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"

namespace Zal {

std::optional<std::string> RemainingTime::Update(int64_t downloaded, int64_t total) {
  constexpr float INTERVAL = 30;
  _seconds += Engine::World::Current().Clock.Delta();
  if (_seconds < INTERVAL) return std::nullopt;
  const float speed = static_cast<float>(downloaded - _downloaded) / _seconds;
  _seconds = 0;
  _downloaded = downloaded;
  if (speed <= 0) return std::nullopt;
  const float minutes = static_cast<float>(total - downloaded) / speed / 60;
  return Localize("IDS_BOOTSTRAP_DOWNLOAD_TIME", {static_cast<int64_t>(std::ceil(minutes))});
}

}  // namespace Zal
