// The step of the main menu that lets the points of a battle arrive in the incubator of the day before anything covers it.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class PointsArrivalState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
