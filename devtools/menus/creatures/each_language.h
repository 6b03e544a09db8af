// Does something in the languages that the game is there in, to see how its texts read in each.
#pragma once
#include <functional>
#include <vector>

#include "content/localization/device_language.h"

namespace Zal {

struct EachLanguage {
  static std::vector<DeviceLanguage> All();
  static DeviceLanguage Present();

  // One after the other, and then the game speaks its own again, whatever is shown meanwhile. A language whose texts don't
  // come is left out, and said so in the log. Answers false, and does nothing, while an earlier call still runs.
  static bool Run(const std::vector<DeviceLanguage>& languages, std::function<void()> act);
  static bool IsRunning();
};

}  // namespace Zal
