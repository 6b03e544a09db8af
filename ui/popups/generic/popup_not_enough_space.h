// The device has no room for a download. What the button does next is up to the opener.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupNotEnoughSpace : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupNotEnoughSpace";
  static constexpr Key<std::string> MESSAGE_KEY = "Message";
  static constexpr Key<Callback<>> OK_ACTION_KEY = "OkButtonAction";  // run once the popup is closed

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _body;
  Ref<Button> _okButton;
};

}  // namespace Zal
