// Puts a badge on the store's tab while something there is free, and asks whoever has taken it whether his device shall tell
// him of the next. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"

namespace Zal {

class FreeItemNotifier : public ComponentSingleton<FreeItemNotifier> {
 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  double _nextLook = 0;
  bool _hasTakenTimedItem = false;  // and hasn't seen it yet
  Engine::Listeners _listeners;
};

}  // namespace Zal
