// Explains how omega creatures or grown ones become stronger: one popup for each.
#pragma once
#include "core/params/callback.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupGrowthInfo : public Popup {
 public:
  static constexpr std::string_view OMEGA_ID = "PopupOmegaInfo", PRESTIGE_ID = "PopupPrestigeInfo";
  // What callers pass. Without an escape action the back button closes it as the close button does.
  static constexpr Key<Callback<>> CLOSE_BUTTON = "CloseButton", ESCAPE_ACTION = "EscapeAction";

  // Runs the action once the player has closed it.
  static void Open(std::string_view id, Callback<> afterwards = nullptr);

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _okButton;
};

}  // namespace Zal
