// Asks the player whether he likes the game enough to rate it.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupRateThisApp : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRateThisApp";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _body;
  Ref<Button> _acceptToRateButton, _laterToRateButton, _noThanksButton;
};

}  // namespace Zal
