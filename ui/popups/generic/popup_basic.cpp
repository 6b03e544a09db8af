/*
 * Shows a message with one button and passes the popup to the callback of that button, which has
 * to close it. Open packs its arguments into parameters, and SetPopupParameters spreads them over
 * the fields.
 */
#include "ui/popups/generic/popup_basic.h"

#include "creatures/figure/mascot.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

void PopupBasic::Open(const Message& message, const std::string& buttonText, Callback buttonCallback,
                      AfterClick button) {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE_KEY, message.Title);
  parameters->addParam(BODY_KEY, message.Body);
  parameters->addParam(BUTTON_KEY, buttonText);
  parameters->addParam(CALLBACK_KEY, std::move(buttonCallback));
  parameters->addParam(DISABLE_KEY, button == AfterClick::IsDisabled);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupBasic::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_button", _button);
  fields("_spinningWheel", _spinningWheel);
}

void PopupBasic::ArrangeTemplate() {
  _button->Clicked.Wire(*this, &PopupBasic::OnButtonClicked);
  SetSpinningWheelActive(false);
}

void PopupBasic::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _body->SetText(parameters.getParam(BODY_KEY));
  SetLabel(*_button, parameters.getParam(BUTTON_KEY));
  _callback = parameters.getParam(CALLBACK_KEY);
  _disablesOnClick = parameters.getParam(DISABLE_KEY);
  // Without the popup the player would be left with nothing to press.
  RequireAnswer();
  Mascot::SitOn(*this, "Stun");
  // Takes the same path as a tap, so the button is disabled here too if that was asked for.
  AnswerByItself([this] { OnButtonClicked(); });
}

void PopupBasic::OnButtonClicked() {
  // Must come before the callback, which may enable the button again with SetButtonActive;
  // afterwards it would undo that choice.
  if (_disablesOnClick) SetButtonActive(false);
  _callback(*this);
}

void PopupBasic::OnFrame() {
  // Repeated in each frame, so blocks added while the popup is open don't last either. Without a
  // UIManager there is nothing to clear.
  if (UIManager::IsValid() && UIManager::Instance().HasBlocks())
    UIManager::Instance().ClearAllBlockedInputs();
}

}  // namespace Zal
