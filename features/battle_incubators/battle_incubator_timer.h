// The small timer over the tab of battles: how long the incubator still takes that the player has started, and then that
// one can be opened. It is only to be seen while there is one.
#pragma once
#include "ui/widgets/overhead_timer.h"

namespace Zal {

class BattleIncubatorTimer : public OverheadTimer {
 public:
  static constexpr float WIDTH = 160, HEIGHT = 40;

  void ArrangeTemplate() override;

 private:
  void OnFirstFrame() override;
  void OnFrame() override;
};

}  // namespace Zal
