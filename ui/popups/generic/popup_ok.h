// A message with one button. Popups that ask for more of the player build on it.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupOk : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOk";
  // Localisation keys, unless DoNotLocalizeId is true: then the texts themselves.
  static constexpr Key<std::string> TitleId = "Title", BodyId = "Body", OkId = "Ok";
  static constexpr Key<bool> DoNotLocalizeId = "DoNotLocalize";
  static constexpr Key<Callback<>> OkCallbackId = "OkCallback";
  // Also PopupExtension::PopupTagId.

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override { _okButton->Clicked.Wire(*this, &PopupOk::Ok); }

  virtual void Ok();
  void ClosePopup() override;
  // Raised by ClosePopup, as after a tap on the button. The usual back button closes without it.
  Engine::Event<> OnClose;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Button> _okButton;

 private:
  Ref<Text> _title;
  Ref<Text> _body;
  Action _okAction;
};

}  // namespace Zal
