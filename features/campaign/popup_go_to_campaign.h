// Asks the player whether he wants to leave for the campaign, where an objective is to be reached, until he says that
// it needn't.
#pragma once
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupDailyMissionGoToCampaignConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupDailyMissionGoToCampaign";
  static constexpr Key<Callback<>> OK_CALLBACK = "OkCallback";  // goes there

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnContinue();

  Ref<Text> _title, _message;
  Ref<Engine::Toggle> _dontAskAgainToggle;
  Ref<Button> _confirmButton, _closeButton;
  Action _continueAction;
};

}  // namespace Zal
