// Asks the player whether he wants to leave the team selection of a mission to make a creature stronger, until he says that it
// needn't.
//
//   PopupCampaignShortcutConfirmation::Ask(goToCollection);
#pragma once
#include "core/params/callback.h"
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupCampaignShortcutConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupShortcutConfirmation";

  // The action runs at once when he needn't be asked.
  static void Ask(const Callback<>& continueAction);

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Report(const char* answer) const;

  Ref<Text> _title, _message;
  Ref<Engine::Toggle> _doNotShowAgain;
  Ref<Button> _continueButton, _closeButton;
  Action _continueAction;
};

}  // namespace Zal
