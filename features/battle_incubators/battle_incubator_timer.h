// Over the tab of battles: how long the incubator still takes that the player has started. Who sees it become ready
// hears it, too.
#pragma once
#include "ui/main_menu/tab_timer.h"

namespace Zal {

class BattleIncubatorTimer : public TabTimer {
 public:
  // Until he can open the first one that he has started; none without any.
  static std::optional<int64_t> SecondsUntilReady();

 private:
  CallToActionId::IdType Category() const override { return CallToActionId::Battle; }
  std::optional<int64_t> SecondsLeft() override;

  bool _isWaiting = false;
};

}  // namespace Zal
