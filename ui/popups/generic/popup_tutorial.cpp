#include "ui/popups/generic/popup_tutorial.h"

#include "commands/framework/ask.h"
#include "commands/tutorials/tutorial_messages.h"
#include "core/util/localize.h"
#include "events/lobby_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupTutorial::OpenRaidPopupTutorial() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE, "IDS_RAID_POPUP_TITLE");
  parameters->addParam(BODY, "IDS_RAID_POPUP_DESC");
  parameters->addParam(CHARACTER, MovieCharacter::Corvin);
  parameters->addParam(TYPE_WRITE, true);
  parameters->addParam(WITHOUT_RAID_HINT, true);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupTutorial::SetRaidTutoDone(bool isDone) {
  SetRaidTutorialDone_Request request;
  request.IsRaidTutorialDone = isDone;
  Ask(std::move(request)).Forget();
}

void PopupTutorial::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_corvinAvatar", _corvin);
  fields("_nyssaAvatar", _nyssa);
  fields("_body", _body);
  fields("_raidTutoDescription", _raidTutoDescription);
  fields("_continueButton", _continueButton);
}

void PopupTutorial::OnEnabled() {
  Popup::OnEnabled();
  _raidTutoDescription->SetText(Localize("IDS_RAID_TUTORIAL_HINT"));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  _listeners.Add(_continueButton->Clicked, [this] { ClosePopup(); });
  _listeners.Add(EventDelegate::LobbyPopupClosedEvent, [this] { Popup::ClosePopup(); });
  SetBackAction([this] { ClosePopup(); });
}

void PopupTutorial::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(Localize(parameters.getParam(TITLE)));
  const std::string body = Localize(parameters.getParam(BODY));
  // At once, so that nobody sees a popup without words.
  if (parameters.getParam(TYPE_WRITE))
    _body->StartTypingText(body);
  else
    _body->Sibling<Text>().SetText(body);
  _raidTutoDescription->Owner().SetActive(!parameters.getParam(WITHOUT_RAID_HINT));

  const auto character = parameters.getParam(CHARACTER);
  _corvin->Owner().SetActive(character == MovieCharacter::Corvin);
  _nyssa->Owner().SetActive(character == MovieCharacter::Nyssa);
}

void PopupTutorial::ClosePopup() { _body->IsTyping() ? _body->Skip() : Popup::ClosePopup(); }

}  // namespace Zal
