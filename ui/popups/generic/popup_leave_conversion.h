// Before the player leaves the sheet while he turns DNA of a rarity into that of a creature.
#pragma once
#include "core/params/callback.h"
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

// Asks whether the player gives up what he has yet to confirm. Yes raises EventDelegate::LeaveGenericDnaConversion.
class PopupLeaveConversion : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLeaveConversion";
  static constexpr Key<bool> SHOW_TOGGLE = "show_toggle";    // he can choose not to be asked again
  static constexpr Key<Callback<>> WHEN_LEFT = "when_left";  // takes him to where he wanted to go

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Toggle> _dontAskAgainToggle;
  Ref<Button> _confirmButton;
  Ref<Button> _closeButton;
  Callback<> _whenLeft;
};

}  // namespace Zal
