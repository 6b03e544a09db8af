// Shows where to read the terms of service and all else that holds, until the player agrees. The login waits for it.
#pragma once
#include "platform/consent/legal_panel.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupLegal : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLegal";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override { _proceedButton->Clicked.Wire(*this, &PopupLegal::OnProceed); }

 protected:
  void OnEnabled() override;

 private:
  void OnProceed();

  Ref<Text> _title;
  Ref<Button> _proceedButton;
  Ref<OrvexLegal> _orvex;
  Ref<HalvernLegal> _halvern;
  Ref<GoogleLegal> _google;
};

}  // namespace Zal
