// Begins the player's new week of gifts while he plays: what he has asked for and given counts anew from then on.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class ResetWeeklyGiftSaveController : public ComponentSingleton<ResetWeeklyGiftSaveController> {
 private:
  void OnFrame() override;
  static Engine::Routine Reset();

  int64_t _toldOffset = 0;  // of the player's clock, as the server goes by it
  bool _isWaiting = false;
};

}  // namespace Zal
