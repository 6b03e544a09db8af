#include "social/names/popup_rename.h"

#include "analytics/hub/analytics_utilities.h"
#include "base/values/text.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "events/name_events.h"
#include "events/session_events.h"
#include "social/names/name_elsewhere.h"
#include "social/names/name_refusal.h"
#include "social/names/popup_choose_picture.h"
#include "social/typed_name.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using OrvexNet::ChangeGamerIdBody;

namespace {

std::string OwnGamerId() { return GamerIdProvider::Instance().MyGamerInfo().GamerId; }
std::string OwnPseudo() { return GamerIdProvider::GetPseudoFromGamerId(OwnGamerId()); }

// Whether he has written over the name that the game has suggested, where it has.
void TrackName(const char* isOverwritten) {
  const std::string tag = GamerIdProvider::GetTagFromGamerId(OwnGamerId());
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::GamerId, OwnPseudo());
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::GamerIdTag, tag);
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::GamerIdChanged,
      {{"gamer_id", OwnPseudo()}, {"gamer_id_tag", tag}, {"overwrited", std::string(isOverwritten)}});
  EventDelegate::OnGamerIdChanged(OwnGamerId(), std::string_view(isOverwritten) == "false");
}

// He may keep what the game has given him. On a slow line, that comes only now.
std::string SuggestedName() {
  const std::string elsewhere = NameElsewhere();
  return !elsewhere.empty() || OwnGamerId().empty() ? elsewhere : OwnPseudo();
}

constexpr Key<bool> IN_TUTORIAL = "IsInTutorial", LATE_NAME = "IsLateName";
constexpr Key<PopupRename::Reporter> REPORTER = "Reporter";

void OpenFor(const Key<bool>& occasion, const PopupRename::Reporter& report = nullptr) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(occasion, true);
  if (report) parameters->addParam(REPORTER, report);
  PopupManager::Instance().Show(PopupRename::POPUP_ID, parameters);
}

}  // namespace

void PopupRename::Open() { PopupManager::Instance().Show(POPUP_ID); }
void PopupRename::OpenInTutorial(Reporter report) { OpenFor(IN_TUTORIAL, report); }
void PopupRename::OpenForLateName() { OpenFor(LATE_NAME); }

void PopupRename::SetPopupParameters(const Parameters& parameters) {
  if (parameters.getParam(LATE_NAME)) return Show(NameOutcome::Accepted);
  _isInTutorial = parameters.getParam(IN_TUTORIAL);
  if (!_isInTutorial) return;
  _report = parameters.getParam(REPORTER);
  ShowInput("IDS_GAMER_ID_FTUE_POPUP");
  RequireAnswer();
  SuggestName();
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PopupRename::SuggestName);
}

void PopupRename::SuggestName() {
  const std::string name = SuggestedName();
  if (name.empty() || !_playerInput->GetText().empty()) return;
  _playerInput->SetText(name);
  _suggested = name;
}

// Who begins to type wants another name, and needn't delete the suggested one letter by letter.
std::string PopupRename::WithoutSuggestion(const std::string& text) {
  const std::string suggested = std::exchange(_suggested, "");
  if (suggested.empty()) return text;
  if (text.starts_with(suggested)) return text.substr(suggested.size());
  return suggested.starts_with(text) ? "" : text;
}

void PopupRename::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_playerInput", _playerInput);
  fields("_errorMessage", _errorMessage);
  fields("_confirmButton", _confirmButton);
  fields("_continueButton", _continueButton);
  fields("_closeButton", _closeButton);
}

void PopupRename::OnEnabled() {
  Popup::OnEnabled();
  using State = GamerIdProvider::NameState;
  _listeners.Add(_playerInput->Changed, this, &PopupRename::OnTyped);
  _listeners.Add(_confirmButton->Clicked, this, &PopupRename::Confirm);
  CloseOnClick(_continueButton, [this] { Continue(); });
  CloseOnClick(_closeButton);
  SetLabel(*_confirmButton, Localize("IDS_CONFIRM"));
  SetLabel(*_continueButton, Localize("IDS_RETURN_TO_GAME"));
  switch (GamerIdProvider::Instance().MyNameState()) {
    case State::PendingValidation:
      return Show(NameOutcome::Pending);
    case State::Refused:
      if (NameRefusal::MustBeTold()) return TellRefusal();
      return ShowInput("IDS_GAMER_ID_ENTER_NEW_NAME_TITLE");
    case State::Reset:
      return ShowInput("IDS_YOUR_NAME_MODERATED_TITLE", "IDS_YOUR_NAME_MODERATED_DESC");
    default:
      return ShowInput("IDS_GAMER_ID_ENTER_NEW_NAME_TITLE");
  }
}

// What goes with the game was read by nobody.
void PopupRename::OnDisabled() {
  if (_tellsRefusal && !EventDelegate::IsGameClosing()) NameRefusal::RememberThatItIsTold();
}

// --- What is seen

void PopupRename::TellRefusal() {
  _tellsRefusal = true;
  ShowInput("IDS_GAMER_ID_NAME_NOT_APPROVED_TITLE", "IDS_GAMER_ID_NAME_NOT_APPROVED_DESC");
  _errorMessage->SetText(Localize("IDS_GAMER_ID_NAME_NOT_APPROVED_DESC", {OwnPseudo()}));
}

void PopupRename::ShowInput(const std::string& title, const std::string& error) {
  _title->SetText(Localize(title));
  _description->SetText(Localize("IDS_GAMER_ID_RULES"));
  _playerInput->SetTextSilently("");
  if (const auto hint = _playerInput->Placeholder)
    hint->Owner().Get<Text>()->SetText(Localize("IDS_GAMER_ID_NICKNAME"));
  _playerInput->Owner().SetActive(true);
  _playerInput->SetInteractable(true);
  _confirmButton->Owner().SetActive(true);
  _confirmButton->SetInteractable(false);
  _continueButton->Owner().SetActive(false);
  _closeButton->Owner().SetActive(!_isInTutorial);
  ShowError(error);
}

void PopupRename::ShowEnd(const std::string& title, const std::string& text) {
  _title->SetText(Localize(title));
  _description->SetText(text);
  _playerInput->Owner().SetActive(false);
  _confirmButton->Owner().SetActive(false);
  _continueButton->Owner().SetActive(true);
  _closeButton->Owner().SetActive(false);
  ShowError("");
}

void PopupRename::ShowError(const std::string& key) {
  _errorMessage->Owner().SetActive(!key.empty());
  if (!key.empty()) _errorMessage->SetText(Localize(key));
}

// What he has typed still stands there.
void PopupRename::LetTryAgain() {
  const std::string typed = _playerInput->GetText();
  ShowInput("IDS_CONNECTION_ISSUE_TITLE", "IDS_CONNECTION_ISSUE_DESC");
  _playerInput->SetTextSilently(typed);
  _confirmButton->SetInteractable(true);
}

// --- What the player does

void PopupRename::Continue() {
  if (_report) _report("name_confirmation");
  if (_isInTutorial) PopupChoosePicture::Open(PictureTab::ForEverybody);
}

void PopupRename::OnTyped(const std::string& typed) {
  const auto [allowed, complaint] = MendName(WithoutSuggestion(typed));
  if (allowed != typed) _playerInput->SetTextSilently(allowed);
  ShowError(complaint);
  _confirmButton->SetInteractable(allowed.size() >= ChangeGamerIdBody::SHORTEST);
}

void PopupRename::Confirm() {
  if (_report) _report("name_pick");
  const std::string& name = _playerInput->GetText();
  if (Orvex::EqualsIgnoringCase(name, OwnPseudo())) {
    if (!_isInTutorial) return ShowError("IDS_GAMER_ID_FTUE_TAKEN");
    TrackName("false");
    return ShowEnd("IDS_GAMER_ID_FTUE_ID_CONFIRMED", OwnGamerId());
  }
  Start(Send(name));
}

Engine::Routine PopupRename::Send(std::string name) {
  _playerInput->SetInteractable(false);
  _confirmButton->SetInteractable(false);
  _title->SetText(Localize(_isInTutorial ? "IDS_GAMER_ID_FTUE_POPUP" : "IDS_GAMER_ID_ENTER_NEW_NAME_TITLE"));
  _description->SetText(Localize("IDS_GAMER_ID_BEING_CHECKED"));
  ShowError("");
  const bool hasReadRefusal =
      GamerIdProvider::Instance().MyNameState() == GamerIdProvider::NameState::Refused;
  NameRefusal::Forget();
  _tellsRefusal = false;
  const NameOutcome outcome = co_await GamerIdProvider::ChangeName(name);
  // As far as he knows, the server has never heard of this one.
  if (outcome == NameOutcome::NotConnected && hasReadRefusal) NameRefusal::RememberThatItIsTold();
  Show(outcome);
}

void PopupRename::Show(NameOutcome outcome) {
  if (outcome == NameOutcome::Pending || outcome == NameOutcome::TooManyChanges ||
      outcome == NameOutcome::NotConnected)
    EventDelegate::OnGamerIdPending();
  switch (outcome) {
    case NameOutcome::Accepted:
      TrackName(!_isInTutorial ? "na" : _suggested.empty() ? "true" : "false");
      return ShowEnd("IDS_GAMER_ID_NAME_CHANGE_SUCCESS_TITLE", OwnGamerId());
    case NameOutcome::Pending:
      return ShowEnd("IDS_NAME_CHANGE_REQUEST", Localize("IDS_GAMER_ID_NAME_CHANGE_PENDING_APPROVAL"));
    case NameOutcome::TooManyChanges:
      return ShowEnd("IDS_GAMER_ID_CHANGE_NAME_TITLE", Localize("IDS_GAMER_ID_CHANGE_NAME_DESC2"));
    case NameOutcome::Refused:
      NameRefusal::RememberThatItIsTold();
      return ShowInput("IDS_GAMER_ID_ENTER_NEW_NAME_TITLE", "IDS_GAMER_ID_FTUE_NOT_PERMITTED");
    case NameOutcome::Taken:
      return ShowInput("IDS_GAMER_ID_ENTER_NEW_NAME_TITLE", "IDS_GAMER_ID_FTUE_TAKEN");
    case NameOutcome::NotConnected:
      return LetTryAgain();
  }
}

}  // namespace Zal
