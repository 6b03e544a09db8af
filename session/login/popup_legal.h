// Shows the terms of service until the player agrees. The login waits for it.
#pragma once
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

  Ref<Text> _terms;
  Ref<Button> _proceedButton;
};

}  // namespace Zal
