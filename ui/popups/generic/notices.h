// Popups that only show something: whoever opens them also closes them.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

// Players are being moved to another lobby. The back button doesn't close it.
class PopupLobbyTransfer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobbyTransfer";
  static constexpr Key<std::string> PARAM_TXT_MSG = "Message";  // without it there is none

  void Describe(Fields& fields) override { fields("_message", _message); }

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _message;
};

// The back button closes it.
class PopupOkAnnoying : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOkAnnoying";
  static constexpr Key<std::string> TITLE_KEY = "Title", MESSAGE_KEY = "Message";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<Text> _message;
};

}  // namespace Zal
