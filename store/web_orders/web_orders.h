// Shows the player what he has bought in the web: when the main menu opens, and while he is there or in a sanctuary.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/tasks/task.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class WebstorePurchasesController : public ComponentSingleton<WebstorePurchasesController> {
 public:
  // Ends when there is nothing new, or when he has seen it.
  static Engine::Task<> Show();

 private:
  void OnFrame() override;
  double _nextLook = 0;
};

class WebstorePurchasesState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
