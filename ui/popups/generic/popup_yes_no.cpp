#include "ui/popups/generic/popup_yes_no.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/records/resources/resource_type_data.h"

namespace Zal {

namespace {

std::string IdOf(const Ref<Button>& button) {
  return std::to_string(reinterpret_cast<uintptr_t>(button.Get()));
}

}  // namespace

void PopupYesNo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_message", _message);
  fields("_secondMessage", _secondMessage);
  fields("_yesButton", _yesButton);
  fields("_noButton", _noButton);
  fields("_acceptButton", _acceptButton);
}

void PopupYesNo::OnEnabled() {
  Popup::OnEnabled();
  AnswerByItself([this] { _yesButton->Clicked.Raise(); });
}

void PopupYesNo::SetPopupParameters(const Parameters& parameters) {
  const bool isAccept = parameters.getParam(PARAM_IS_ACCEPTCLOSE);
  _title->SetText(parameters.getParam(PARAM_TXT_TITLE));
  _message->SetText(parameters.getParam(PARAM_TXT_MSG1));
  _picture->ShowOrHide(parameters.getParam(PARAM_PICTURE));
  _secondMessage->SetText(isAccept ? parameters.getParam(PARAM_TXT_MSG2) : "");
  _secondMessage->Owner().SetActive(isAccept);
  _yesButton->Owner().SetActive(!isAccept);
  _noButton->Owner().SetActive(!isAccept);
  _acceptButton->Owner().SetActive(isAccept);
  SetButton(_yesButton, parameters, PARAM_TXT_YES, "IDS_YES", PARAM_ACT_YES);
  SetButton(_noButton, parameters, PARAM_TXT_NO, "IDS_NO", PARAM_ACT_NO);
  SetButton(_acceptButton, parameters, PARAM_TXT_ACCEPT, "IDS_YES", PARAM_ACT_ACCEPT);
  if (const auto escape = parameters.getParam(PARAM_ACT_ESC)) SetBackAction(escape);
  if (isAccept) SetBackAction([] {});
  const auto tellIds = parameters.getParam(PARAM_ACT_BTN_IDS);
  if (tellIds) tellIds(IdOf(_yesButton), IdOf(_noButton));
}

void PopupYesNo::SetButton(const Ref<Button>& button, const Parameters& parameters,
                           const Key<std::string>& textKey, std::string_view defaultText,
                           const Key<Callback<>>& actionKey) {
  const bool hasText = parameters.hasParam(textKey);
  SetLabel(*button, hasText ? parameters.getParam(textKey) : Localize(defaultText));
  CloseOnClick(button, parameters.getParam(actionKey));
}

}  // namespace Zal
