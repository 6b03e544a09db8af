// The achievements that the device's platform shows of all its games. Here it keeps what it gets. Main thread only.
#pragma once
#include <algorithm>
#include <cstdint>
#include <map>
#include <string>

namespace Engine {

class PlatformAchievements {
 public:
  struct Achievement {
    int64_t Steps = 0;
    bool IsUnlocked = false;
  };

  // Steps are never taken back, whoever tells them late or twice.
  void SetStepsAtLeast(const std::string& id, int64_t steps) {
    _all[id].Steps = std::max(_all[id].Steps, steps);
  }
  void Unlock(const std::string& id) { _all[id].IsUnlocked = true; }
  const std::map<std::string, Achievement>& All() const { return _all; }

 private:
  std::map<std::string, Achievement> _all;
};

}  // namespace Engine
