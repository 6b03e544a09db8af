// A question with the answers yes and no, or a longer message that can only be accepted.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupYesNo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupYesNo", POPUP_PERMISSION_ID = "PopupPermissionYesNo";
  // What callers pass. Texts are shown as they are; buttons without one say yes and no.
  static constexpr Key<std::string> PARAM_TXT_TITLE = "Title", PARAM_TXT_MSG1 = "Message1";
  // What it is about; else there is no picture.
  static constexpr Key<Engine::Ptr<ResourceTypeData>> PARAM_PICTURE = "Picture";
  static constexpr Key<std::string> PARAM_TXT_YES = "YesButtonText";
  static constexpr Key<Callback<>> PARAM_ACT_YES = "YesButtonAction";
  static constexpr Key<std::string> PARAM_TXT_NO = "NoButtonText";
  static constexpr Key<Callback<>> PARAM_ACT_NO = "NoButtonAction";
  static constexpr Key<Callback<>> PARAM_ACT_ESC = "EscapeAction";  // else the back button closes
  // With true there is one button, a second text, and no way back.
  static constexpr Key<bool> PARAM_IS_ACCEPTCLOSE = "IsAccept&Close";
  static constexpr Key<std::string> PARAM_TXT_MSG2 = "Message2";
  static constexpr Key<std::string> PARAM_TXT_ACCEPT = "AcceptButtonText";
  static constexpr Key<Callback<>> PARAM_ACT_ACCEPT = "AcceptButtonAction";
  // Told an id of the yes and of the no button.
  using ButtonIdsAction = std::function<void(const std::string& yes, const std::string& no)>;
  static constexpr Key<ButtonIdsAction> PARAM_ACT_BTN_IDS = "SetButtonId";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void SetButton(const Ref<Button>& button, const Parameters& parameters, const Key<std::string>& textKey,
                 std::string_view defaultText, const Key<Callback<>>& actionKey);

  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _picture;
  Ref<Text> _message;
  Ref<Text> _secondMessage;
  Ref<Button> _yesButton;
  Ref<Button> _noButton;
  Ref<Button> _acceptButton;
};

}  // namespace Zal
