#include "ui/popups/generic/popup_yes_no.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

std::string IdOf(const Ref<Button>& button) {
  return std::to_string(reinterpret_cast<uintptr_t>(button.Get()));
}

// A test laboratory plays by itself, and agrees to everything.
Engine::Routine SayYesSoon(Ref<Button> yesButton) {
  co_await Engine::Seconds(2);
  yesButton->Clicked.Raise();
}

}  // namespace

void PopupYesNo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_secondMessage", _secondMessage);
  fields("_yesButton", _yesButton);
  fields("_noButton", _noButton);
  fields("_acceptButton", _acceptButton);
}

void PopupYesNo::OnEnabled() {
  Popup::OnEnabled();
  if (GetWorld().Get<Engine::Device>().TestLab.IsRunning()) Start(SayYesSoon(_yesButton));
}

void PopupYesNo::SetPopupParameters(const Parameters& parameters) {
  const bool isAccept = parameters.getParam<bool>(PARAM_IS_ACCEPTCLOSE);
  _title->SetText(parameters.getParam<std::string>(PARAM_TXT_TITLE));
  _message->SetText(parameters.getParam<std::string>(PARAM_TXT_MSG1));
  _secondMessage->SetText(isAccept ? parameters.getParam<std::string>(PARAM_TXT_MSG2) : "");
  _secondMessage->Owner().SetActive(isAccept);
  _yesButton->Owner().SetActive(!isAccept);
  _noButton->Owner().SetActive(!isAccept);
  _acceptButton->Owner().SetActive(isAccept);
  SetButton(_yesButton, parameters, PARAM_TXT_YES, "IDS_YES", PARAM_ACT_YES);
  SetButton(_noButton, parameters, PARAM_TXT_NO, "IDS_NO", PARAM_ACT_NO);
  SetButton(_acceptButton, parameters, PARAM_TXT_ACCEPT, "IDS_YES", PARAM_ACT_ACCEPT);
  if (const auto escape = parameters.getParam<Callback<>>(PARAM_ACT_ESC)) SetBackAction(escape);
  if (isAccept) SetBackAction([] {});
  const auto tellIds = parameters.getParam<ButtonIdsAction>(PARAM_ACT_BTN_IDS);
  if (tellIds) tellIds(IdOf(_yesButton), IdOf(_noButton));
}

void PopupYesNo::SetButton(const Ref<Button>& button, const Parameters& parameters, std::string_view textKey,
                           std::string_view defaultText, std::string_view actionKey) {
  const bool hasText = parameters.hasParam(textKey);
  SetLabel(button, hasText ? parameters.getParam<std::string>(textKey) : Localize(defaultText));
  CloseOnClick(button, parameters.getParam<Callback<>>(actionKey));
}

}  // namespace Zal
