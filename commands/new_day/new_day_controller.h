// Asks the server to begin a new day when the last one is over, so that the player's daily limits are those of today while
// he plays on through the night. EventDelegate::DawnOfANewDay tells of it. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class NewDayController : public ComponentSingleton<NewDayController> {
 private:
  void OnEnabled() override;
  void OnFrame() override;

  bool _isWaitingForNewDay = false;
  double _nextRequest = 0;  // it may refuse at first, or not have midnight yet
};

}  // namespace Zal
