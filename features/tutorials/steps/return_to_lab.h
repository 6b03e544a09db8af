// Reminds new players of the creatures that they could create, once these would make their collection large enough.
#pragma once
#include "core/singleton/component_singleton.h"
#include "ui/popups/popup.h"

namespace Zal {

// After a game with the drone, when the player is back on the map and has seen what he got. There once, and in every scene.
class CallToActionReturnLab : public ComponentSingleton<CallToActionReturnLab> {
 public:
  // Each account sees it only so many times on a device.
  static void ShowPopup();

 private:
  void OnEnabled() override;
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
