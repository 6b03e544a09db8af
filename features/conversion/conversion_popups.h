// Popups about DNA that fits any creature of a rarity.
#pragma once
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

// Explains what it is good for.
class PopupGenericDnaInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGenericDnaInfo";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _okButton;
};

// Asks whether the player gives up what he has yet to confirm. Yes raises EventDelegate::LeaveGenericDnaConversion.
class PopupLeaveConversion : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLeaveConversion";
  static constexpr std::string_view SHOW_TOGGLE = "show_toggle";  // bool: he can choose not to be asked again

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Toggle> _dontAskAgainToggle;
  Ref<Button> _confirmButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
