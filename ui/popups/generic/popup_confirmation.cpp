/*
 * Asks the player to confirm something, unless he has chosen not to be asked again. Ask either
 * runs Confirm at once or packs the question into parameters, from which SetPopupParameters sets
 * up texts, buttons and actions. The stored choice links the two: the confirm button writes it and
 * the next Ask reads it.
 */
#include "ui/popups/generic/popup_confirmation.h"

#include "base/localisation/dynamic_text.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "engine/core/error.h"
#include "ui/popups/always_usable.h"
#include "ui/popups/let_read.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

std::string TextOf(const Parameters& parameters, const Key<std::string>& key) {
  // Translates only what is marked, so "loc:IDS_GIFT" becomes the text of IDS_GIFT.
  return Orvex::ReplaceWords(parameters.getParam(key), "loc:", "",
                             [](const std::string& name) { return Localize(name); });
}

}  // namespace

void PopupConfirmation::Ask(const Question& question) {
  const std::string& preference = question.DontAskAgainKey;
  // A missing entry counts as true, which means ask. Only a stored false skips the popup.
  if (!preference.empty() && !LocalDataManager::Instance().LoadBoolEntry(preference, true))
    return question.Confirm();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupExtension::PopupTagId, question.Tag);
  parameters->addParam(MODE_KEY, question.Buttons);
  parameters->addParam(TITLE_KEY, question.Title);
  parameters->addParam(MESSAGE_KEY, question.Message);
  parameters->addParam(CONFIRM_TEXT_KEY, question.ConfirmText);
  parameters->addParam(DENY_TEXT_KEY, question.DenyText);
  parameters->addParam(CONFIRM_ACTION_KEY, question.Confirm);
  parameters->addParam(DENY_ACTION_KEY, question.Deny);
  parameters->addParam(BACK_ACTION_KEY, question.Back);
  parameters->addParam(DONT_ASK_AGAIN_KEY, preference);
  parameters->addParam(FORCE_INTERACTABLE_KEY, question.IsAlwaysUsable);
  parameters->addParam(MUST_BE_READ_KEY, question.MustBeRead);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_dontAskAgain", _dontAskAgain);
  fields("_confirmButton", _confirmButton);
  fields("_denyButton", _denyButton);
  fields("_closeButton", _closeButton);
}

void PopupConfirmation::SetPopupParameters(const Parameters& parameters) {
  const Mode mode = parameters.getParam(MODE_KEY);
  // Checked before anything is changed, so a wrong mode leaves the popup untouched.
  if (mode != Mode::Confirm && mode != Mode::YesNo)
    throw Engine::ArgumentError("A confirmation has one button or two.");
  Sibling<PopupExtension>().Tag = parameters.getParam(PopupExtension::PopupTagId);
  if (parameters.getParam(FORCE_INTERACTABLE_KEY)) Owner().Add<AlwaysUsable>();
  _title->SetText(TextOf(parameters, TITLE_KEY));
  _message->SetText(TextOf(parameters, MESSAGE_KEY));
  _localDataKey = parameters.getParam(DONT_ASK_AGAIN_KEY);
  // Without a key there is nowhere to store the choice, so it isn't offered.
  _dontAskAgain->Owner().SetActive(!_localDataKey.empty());
  SetLabel(*_dontAskAgain, Localize("IDS_DONT_ASK_AGAIN"));

  const bool isQuestion = mode == Mode::YesNo;
  _denyButton->Owner().SetActive(isQuestion);
  // The deny and close buttons replace each other, and both run the deny action.
  _closeButton->Owner().SetActive(!isQuestion);
  const std::string confirmText = TextOf(parameters, CONFIRM_TEXT_KEY);
  const std::string denyText = TextOf(parameters, DENY_TEXT_KEY);
  // An empty text falls back to a default: yes for a question, OK for a single button.
  SetLabel(*_confirmButton, confirmText.empty() ? Localize(isQuestion ? "IDS_YES" : "IDS_OK") : confirmText);
  SetLabel(*_denyButton, denyText.empty() ? Localize("IDS_NO") : denyText);
  if (parameters.getParam(MUST_BE_READ_KEY)) Start(LetReadFirst(_confirmButton));

  const auto confirm = parameters.getParam(CONFIRM_ACTION_KEY);
  const auto deny = parameters.getParam(DENY_ACTION_KEY);
  CloseOnClick(_confirmButton, [this, confirm] {
    if (_dontAskAgain->IsOn() && !_localDataKey.empty()) {
      // Stored only on confirming; otherwise a refusal would make later questions confirm
      // themselves. It precedes the callback, so asking again from there already finds it.
      LocalDataManager::Instance().SaveSingleEntry(_localDataKey, false);
    }
    confirm();
  });
  CloseOnClick(_denyButton, deny);
  CloseOnClick(_closeButton, deny);
  const auto back = parameters.getParam(BACK_ACTION_KEY);
  // Without an action of its own, going back denies.
  SetBackAction([this, action = back ? back : deny] {
    action();
    ClosePopup();
  });
}

}  // namespace Zal
