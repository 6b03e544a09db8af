// Puts a badge on the store's tab while something there is free, and asks whoever has taken it whether his device shall tell
// him of the next. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class FreeItemNotifier : public ComponentSingleton<FreeItemNotifier> {
 private:
  void OnEnabled() override;
  void OnFrame() override;

  double _nextLook = 0;
  bool _hasTakenTimedItem = false;  // and hasn't seen it yet
};

}  // namespace Zal
