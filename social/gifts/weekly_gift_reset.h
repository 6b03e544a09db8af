// Begins the player's new week of gifts while he plays: what he has asked for and given counts anew from then on.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class ResetWeeklyGiftSaveController : public ComponentSingleton<ResetWeeklyGiftSaveController> {
 private:
  void OnFrame() override;
  static Engine::Routine Reset();

  // Of the player, as the server goes by it.
  struct Clock {
    int64_t Account = 0, Offset = 0;
    bool operator==(const Clock&) const = default;
  };
  Clock _told;
  bool _isWaiting = false;
};

}  // namespace Zal
