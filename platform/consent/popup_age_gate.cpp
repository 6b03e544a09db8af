#include "platform/consent/popup_age_gate.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/layout_group.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/terms_gate.h"
#include "ui/popups/let_read.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Key<Callback<>> WHEN_DONE = "WhenDone";
constexpr const char* KEYS[] = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "C", "0", "←"};
constexpr float KEY_WIDTH = 190, KEY_HEIGHT = 110, GAP = 14;

}  // namespace

void PopupAgeGate::OpenPopup(Callback<> whenDone) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(WHEN_DONE, std::move(whenDone));
  PopupManager::Instance().Close(POPUP_ID);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupAgeGate::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_question", _question);
  fields("_ageText", _ageText);
  fields("_keypad", _keypad);
  fields("_buttons", _buttons, Engine::Count{std::size(KEYS)});
  fields("_proceedButton", _proceedButton);
}

void PopupAgeGate::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(_keypad->Owner(), {KEY_WIDTH, KEY_HEIGHT}, {GAP, GAP}, 3,
                                 Engine::TextAlignment::Centre);
  for (const auto& button : _buttons) {
    button->Owner().SetParent(&_keypad->Owner(), Engine::KeepPlace::Local);
    LeaveToGroup(button->Owner());
  }
  _ageText->FontSize = 90;
  _proceedButton->Clicked.Wire(*this, &PopupAgeGate::OnProceed);
}

void PopupAgeGate::OnEnabled() {
  Popup::OnEnabled();
  RequireAnswer();
  _title->SetText(Localize("IDS_AGE_GATE_TITLE"));
  SetLabel(*_proceedButton, Localize("IDS_AGE_GATE_PROCEED"));
  for (size_t i = 0; i < _buttons.size(); i++) SetLabel(*_buttons[i], KEYS[i]);
  for (int32_t digit = 0; digit < 10; digit++)
    _listeners.Add(_buttons[digit == 0 ? 10 : digit - 1]->Clicked,
                   [this, digit] { OnNumberButtonClicked(digit); });
  _listeners.Add(_buttons[9]->Clicked, this, &PopupAgeGate::OnClearButtonClicked);
  _listeners.Add(_buttons[11]->Clicked, this, &PopupAgeGate::OnBackButtonClicked);
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(GetWorld());
  _listeners.Add(input.TextTyped, this, &PopupAgeGate::OnTyped);
  _listeners.Add(input.BackspacePressed, this, &PopupAgeGate::OnBackButtonClicked);
  Select(0);
}

void PopupAgeGate::SetPopupParameters(const Parameters& parameters) {
  _whenDone = parameters.getParam(WHEN_DONE);
}

// Who has read what he mistyped begins anew.
void PopupAgeGate::OnNumberButtonClicked(int32_t digit) {
  if (_isAskedAgain) return Select(digit);
  if (_ageSelected < 100) Select(std::min(_ageSelected * 10 + digit, MAX_AGE));
}

void PopupAgeGate::OnTyped(const std::string& text) {
  for (const char key : text)
    if (key >= '0' && key <= '9') OnNumberButtonClicked(key - '0');
}

void PopupAgeGate::Select(int32_t age) {
  StopRoutines();
  _ageSelected = age;
  _isAskedAgain = false;
  _question->SetText(Localize("IDS_AGE_GATE_QUESTION"));
  // Empty, it would take no room, and the keys would move under the finger.
  _ageText->SetText(age > 0 ? std::to_string(age) : "–");
  _proceedButton->SetInteractable(age > 0);
}

// "3" instead of "35" couldn't be put right later.
void PopupAgeGate::OnProceed() {
  if (LegislationUtil::AgeGate::WouldBeChild(_ageSelected) && !std::exchange(_isAskedAgain, true)) {
    _question->SetText(Localize("IDS_AGE_GATE_CONFIRM", {_ageSelected}));
    Start(LetReadFirst(_proceedButton));
    return;
  }
  LegislationUtil::AgeGate::SetAgeFromAgeGate(_ageSelected);
  const Action whenDone = _whenDone;
  ClosePopup();
  TermsGate::Pass(whenDone);
}

}  // namespace Zal
