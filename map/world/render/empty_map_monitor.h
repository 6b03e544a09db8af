// Looks after a while whether there are creatures and objects on the map, and loads it anew when either are missing: a few
// times after each start. Part of the map.
#pragma once
#include "engine/core/listeners.h"
#include "engine/scene/component.h"

namespace Zal {

class EmptyMapMonitor : public Engine::Component {
 public:
  void StopMonitor() { SetEnabled(false); }
  // With each start of the game, there are new attempts.
  static void ResetRetries() { _reloadRetries = 0; }

 private:
  void OnFirstFrame() override;
  void OnFrame() override;
  static std::string Report();

  static inline int32_t _reloadRetries = 0;
  double _timeToMonitor = 0;
};

}  // namespace Zal
