// A question with the answers yes and no, or a longer message that can only be accepted.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupYesNo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupYesNo", POPUP_PERMISSION_ID = "PopupPermissionYesNo";
  // What callers pass. Texts are shown as they are; buttons without one say yes and no.
  static constexpr std::string_view PARAM_TXT_TITLE = "Title", PARAM_TXT_MSG1 = "Message1";
  static constexpr std::string_view PARAM_TXT_YES = "YesButtonText", PARAM_ACT_YES = "YesButtonAction";
  static constexpr std::string_view PARAM_TXT_NO = "NoButtonText", PARAM_ACT_NO = "NoButtonAction";
  static constexpr std::string_view PARAM_ACT_ESC = "EscapeAction";  // else the back button closes
  // With true there is one button, a second text, and no way back.
  static constexpr std::string_view PARAM_IS_ACCEPTCLOSE = "IsAccept&Close", PARAM_TXT_MSG2 = "Message2";
  static constexpr std::string_view PARAM_TXT_ACCEPT = "AcceptButtonText",
                                    PARAM_ACT_ACCEPT = "AcceptButtonAction";
  // Told by which ids clicks of the yes and the no button are reported.
  static constexpr std::string_view PARAM_ACT_BTN_IDS = "SetButtonId";
  using ButtonIdsAction = std::function<void(const std::string& yes, const std::string& no)>;

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void SetButton(const Ref<Button>& button, const Parameters& parameters, std::string_view textKey,
                 std::string_view defaultText, std::string_view actionKey);

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Text> _secondMessage;
  Ref<Button> _yesButton;
  Ref<Button> _noButton;
  Ref<Button> _acceptButton;
};

}  // namespace Zal
