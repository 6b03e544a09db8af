#include "features/sanctuaries/popups/popup_sanctuary_tutorial.h"

#include "commands/framework/ask.h"
#include "commands/sanctuaries/save_messages.h"
#include "core/util/localize.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"

namespace Zal {

void PopupSanctuaryTutorial::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_nyssaDescription", _nyssaDescription);
  fields("_okButton", _okButton);
}

void PopupSanctuaryTutorial::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_SANCTUARY_NAME"));
  _nyssaDescription->FindSibling<Text>()->SetText("");
  SetLabel(*_okButton, Localize("IDS_OK"));
  _listeners.Add(_okButton->Clicked, this, &PopupSanctuaryTutorial::OkButtonAction);
}

void PopupSanctuaryTutorial::SetPopupParameters(const Parameters& parameters) {
  _firstTime = parameters.getParam(SanctuaryParameters::IS_TUTORIAL);
}

void PopupSanctuaryTutorial::OnFirstFrame() {
  if (_firstTime) {
    Start(OnEnter());
  } else {
    _nyssaDescription->FindSibling<Text>()->SetText(Localize("IDS_SANCTUARY_TUT_DESC1"));
  }
}

Engine::Routine PopupSanctuaryTutorial::OnEnter() {
  co_await Engine::Seconds(0.75);
  _nyssaDescription->StartTypingText(Localize("IDS_SANCTUARY_TUT_DESC1"));
  SetSanctuaryTutorialDone_Request request;
  request.IsCompleted = true;
  Ask(std::move(request)).Forget();
}

void PopupSanctuaryTutorial::OkButtonAction() {
  if (_nyssaDescription->IsTyping()) {
    _nyssaDescription->Skip();
  } else {
    ClosePopup();
  }
}

}  // namespace Zal
