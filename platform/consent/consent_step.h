// A step of the main menu's start: whoever has yet to be asked for his consent is asked.
#pragma once
#include "platform/consent/legislation_util.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class ConsentState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override {
    const auto goOn = [self = weak_from_this()] {
      if (const auto step = self.lock()) static_cast<ConsentState&>(*step).Done();
    };
    if (!LegislationUtil::ShouldCollectConsent() || !LegislationUtil::TryShowConsentPopup(goOn)) Done();
  }
};

}  // namespace Zal
