// Asks before something that can't be undone. Callers may let the player say that he doesn't want to be asked
// again: they name an entry of the local data, which then holds false, and look at it before they ask.
#pragma once
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupConfirmation";
  // One button, or two.
  enum class Mode : int32_t { Confirm, YesNo };

  // What callers pass. Texts may name others, as in "loc:IDS_GIFT".
  static constexpr std::string_view MODE_KEY = "PopupMode";
  static constexpr std::string_view TITLE_KEY = "TitleText", MESSAGE_KEY = "MessageText";
  static constexpr std::string_view CONFIRM_TEXT_KEY = "ConfirmText", DENY_TEXT_KEY = "DenyText";
  static constexpr std::string_view CONFIRM_ACTION_KEY = "ConfirmCallback", DENY_ACTION_KEY = "DenyCallback";
  static constexpr std::string_view DONT_ASK_AGAIN_KEY = "ShowPopupLocalDataKey";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void Confirm();

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Engine::Toggle> _dontAskAgain;
  Ref<Button> _confirmButton;
  Ref<Button> _denyButton;
  Ref<Button> _closeButton;
  std::string _localDataKey;
};

}  // namespace Zal
