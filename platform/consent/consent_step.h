// A step of the main menu's start: whoever has yet to be asked for his consent is asked once he has seen the map. The
// other steps don't wait for that.
#pragma once
#include "features/unlocks/free_screen.h"
#include "platform/consent/legislation_util.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class ConsentState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override {
    if (LegislationUtil::ShouldCollectConsent()) Engine::World::Current().Routines.Start(AskLater());
    Done();
  }
  static Engine::Routine AskLater() {
    co_await WaitForFreeScreen(FIRST_LOOK);
    LegislationUtil::TryShowConsentPopup();
  }
};

}  // namespace Zal
