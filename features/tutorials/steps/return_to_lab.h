// Reminds new players of the creatures that they could create, once these would make their collection large enough.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

struct CallToActionReturnLab {
  // Each account sees it only so many times on a device.
  static void ShowPopup();
  // After a game with the drone, when the player is back on the map and has seen what he got.
  static void ShowWhenBack();
};

class PopupCallToActionReturnLab : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCallToActionReturnLab";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _message;
  Ref<Button> _collectionButton, _closeButton;
};

}  // namespace Zal
