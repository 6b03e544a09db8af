#include "platform/accounts/popup_multilog.h"

#include "base/values/text.h"
#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/credential_listener.h"
#include "session/login/login_manager.h"
#include "session/login/login_method_name.h"
#include "session/time/time_util.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/let_read.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Ptr;
using OrvexNet::CollisionArgs;
using OrvexNet::CollisionResolution;
using OrvexNet::ConflictArgs;
using OrvexNet::ConflictResolution;

namespace {

// What an account has, so that the player knows it again. Without details only the title stands there.
std::string Summarize(const std::string& title, const AccountDetails* details) {
  std::string text = "<b>" + title + "</b>";
  if (!details) return text;
  const auto add = [&text](const char* key, const std::string& value) {
    text += "\n" + Localize(key, {value});
  };
  if (!details->PlayerName.empty()) text += "\n" + details->PlayerName;
  const auto lastLogin = TimeUtil::TimestampToDateTime(details->LastLoginDate, true);
  add("IDS_LAST_LOGGED_TIME", LocalizationLoader::GetLocalizedShortDate(lastLogin));
  add("IDS_ACCOUNT_LEVEL", TextOfNumber(details->PlayerLvl));
  add("IDS_DINOSAURS_COLLECTED", TextOfNumber(details->DinoAmount));
  add("IDS_ACCOUNT_GEMS", TextOfNumber(details->HardCash));
  add("IDS_ACCOUNT_COINS", TextOfNumber(details->SoftCash));
  add("IDS_SUPPORT_KEY", details->CustomerKey);
  return text;
}

// What becomes of the present game when he takes the other one. A link to which he isn't signed in may never lead back.
std::string WarningFor(ConflictResolution resolution) {
  std::vector<std::string> links;
  for (const auto* const method :
       OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetSignedInLinks())
    links.push_back(NameOfLoginMethod(method->Identifier()));
  if (links.empty()) return Localize("IDS_MULTILOG_WARNING");
  return resolution == ConflictResolution::RemoteAccount
             ? Localize("IDS_MULTILOG_WARNING_LINKS", {Orvex::Join(links, ", ")})
             : "";
}

std::string TitleOf(const ConflictArgs& conflict) {
  return Localize("IDS_MULTILOG_OTHER", {NameOfLoginMethod(conflict.Service.Identifier())});
}

}  // namespace

// --- Which progress to keep

void TwoGamesPopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_localSave", _localSave);
  fields("_remoteSave", _remoteSave);
}

void TwoGamesPopup::OnEnabled() {
  Popup::OnEnabled();
  RequireAnswer();
}

void TwoGamesPopup::ShowGames(const Ptr<ConflictArgs>& conflict) {
  _conflict = conflict;
  _title->SetText(Localize("IDS_MULTILOG_TITLE"));
  _message->SetText(Localize("IDS_MULTILOG_CONFLICT", {NameOfLoginMethod(_conflict->Service.Identifier())}));
  ShowSaves(nullptr, nullptr);
  Start(FetchDetails());
}

void TwoGamesPopup::ShowSaves(const AccountDetails* local, const AccountDetails* remote) {
  _localSave->SetText(Summarize(Localize("IDS_MULTILOG_PRESENT"), local));
  _remoteSave->SetText(Summarize(TitleOf(*_conflict), remote));
}

Engine::Routine TwoGamesPopup::FetchDetails() {
  GetAccountInfo_Request request;
  request.AccountIds = {LoginManager::Instance().AccountId(), _conflict->OtherAccountId};
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer)) co_return;
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  Ptr<AccountDetails> own;
  for (const Ptr<AccountDetails>& details : answer->AccountDetails)
    (details->CustomerKey == session->CustomerId() ? own : _details) = details;
  ShowSaves(own.Get(), _details.Get());
  const GamerIdProvider& players = GamerIdProvider::Instance();
  const auto ownName = players.GetPseudo(LoginManager::Instance().AccountId());
  const auto otherName = players.GetPseudo(_conflict->OtherAccountId);
  if (own) own->PlayerName = co_await ownName;
  if (_details) _details->PlayerName = co_await otherName;
  ShowSaves(own.Get(), _details.Get());
}

void TwoGamesPopup::Confirm(ConflictResolution resolution) {
  ClosePopup();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TwoGamesParameters::CONFLICT, _conflict);
  parameters->addParam(TwoGamesParameters::RESOLUTION, resolution);
  parameters->addParam(PopupMultilogConfirmation::DETAILS, _details);
  PopupManager::Instance().Show(PopupMultilogConfirmation::POPUP_ID, parameters);
}

void PopupMultilogSwitch::Describe(Fields& fields) {
  TwoGamesPopup::Describe(fields);
  fields("_switchButton", _switchButton);
  fields("_cancelButton", _cancelButton);
}

void PopupMultilogSwitch::OnEnabled() {
  TwoGamesPopup::OnEnabled();
  SetLabel(*_switchButton, Localize("IDS_MULTILOG_SWITCH"));
  _listeners.Add(_switchButton->Clicked, [this] { Confirm(_resolution); });
  _listeners.Add(_cancelButton->Clicked, [this] {
    ClosePopup();
    EventDelegate::FireCredentialConflictResolved(ConflictResolution::Cancel);
  });
}

void PopupMultilogSwitch::SetPopupParameters(const Parameters& parameters) {
  _resolution = parameters.getParam(TwoGamesParameters::RESOLUTION);
  const auto conflict = parameters.getParam(TwoGamesParameters::CONFLICT);
  const std::string name = NameOfLoginMethod(conflict->Service.Identifier());
  SetLabel(*_cancelButton, Localize("IDS_MULTILOG_KEEP_UNLINKED", {name}));
  ShowGames(conflict);
}

void PopupMultilogConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_saveDescription", _saveDescription);
  fields("_visitorWarning", _visitorWarning);
  fields("_confirmButton", _confirmButton);
  fields("_cancelButton", _cancelButton);
}

void PopupMultilogConfirmation::OnEnabled() {
  Popup::OnEnabled();
  RequireAnswer();
  _title->SetText(Localize("IDS_MULTILOG_SURE"));
  SetLabel(*_confirmButton, Localize("IDS_MULTILOG_SWITCH"));
  SetLabel(*_cancelButton, Localize("IDS_MULTILOG_BACK"));
  Start(LetReadFirst(_confirmButton));  // a game is given up by it
}

void PopupMultilogConfirmation::SetPopupParameters(const Parameters& parameters) {
  const auto conflict = parameters.getParam(TwoGamesParameters::CONFLICT);
  const auto resolution = parameters.getParam(TwoGamesParameters::RESOLUTION);
  const auto details = parameters.getParam(DETAILS);
  _saveDescription->SetText(Summarize(TitleOf(*conflict), details.Get()));
  _visitorWarning->SetText(WarningFor(resolution));
  _listeners.Add(_confirmButton->Clicked, [this, resolution] {
    ClosePopup();
    EventDelegate::FireCredentialConflictResolved(resolution);
  });
  _listeners.Add(_cancelButton->Clicked, [this, conflict, resolution] {
    const auto again = Engine::New<Parameters>();
    again->addParam(TwoGamesParameters::CONFLICT, conflict);
    again->addParam(TwoGamesParameters::RESOLUTION, resolution);
    again->addParam(TwoGamesParameters::CONFLICT_WITH_CHOICE, conflict);
    ClosePopup();
    PopupManager::Instance().Show(
        conflict->HasSeveralWays() ? PopupCredentialConflict::POPUP_ID : PopupMultilogSwitch::POPUP_ID,
        again);
  });
}

// --- All answers that there are

void PopupCredentialConflict::Describe(Fields& fields) {
  TwoGamesPopup::Describe(fields);
  fields("_keepLocalButton", _keepLocalButton);
  fields("_keepRemoteButton", _keepRemoteButton);
  fields("_switchAccountButton", _switchAccountButton);
  fields("_cancelButton", _cancelButton);
}

void PopupCredentialConflict::SetPopupParameters(const Parameters& parameters) {
  const auto conflict = parameters.getParam(TwoGamesParameters::CONFLICT_WITH_CHOICE);
  ShowGames(conflict);
  const std::string name = NameOfLoginMethod(conflict->Service.Identifier());
  const auto offer = [&](const Ref<Button>& button, const char* text, ConflictResolution resolution) {
    button->Owner().SetActive(conflict->IsAvailable(resolution));
    SetLabel(*button, Localize(text, {name}));
    _listeners.Add(button->Clicked, [this, resolution] {
      // Then nothing leads back to the present game.
      if (resolution == ConflictResolution::RemoteAccount) return Confirm(resolution);
      ClosePopup();
      EventDelegate::FireCredentialConflictResolved(resolution);
    });
  };
  offer(_keepLocalButton, "IDS_MULTILOG_KEEP_AND_LINK", ConflictResolution::LocalAccount);
  offer(_keepRemoteButton, "IDS_MULTILOG_TAKE_AND_LINK", ConflictResolution::RemoteAccount);
  offer(_switchAccountButton, "IDS_MULTILOG_SWITCH", ConflictResolution::SwitchAccount);
  offer(_cancelButton, "IDS_MULTILOG_KEEP_UNLINKED", ConflictResolution::Cancel);
}

// --- Another account of the same kind

void PopupMultilogCollision::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_switchButton", _switchButton);
  fields("_cancelButton", _cancelButton);
}

void PopupMultilogCollision::OnEnabled() {
  Popup::OnEnabled();
  RequireAnswer();
  SetLabel(*_switchButton, Localize("IDS_MULTILOG_SWITCH"));
  SetLabel(*_cancelButton, Localize("IDS_MULTILOG_KEEP"));
  const auto answer = [this](const Ref<Button>& button, CollisionResolution resolution) {
    _listeners.Add(button->Clicked, [this, resolution] {
      ClosePopup();
      EventDelegate::FireCredentialCollisionResolved(resolution);
    });
  };
  answer(_switchButton, CollisionResolution::SwitchAccount);
  answer(_cancelButton, CollisionResolution::Logout);
}

void PopupMultilogCollision::SetPopupParameters(const Parameters& parameters) {
  const auto collision = parameters.getParam(TwoGamesParameters::COLLISION);
  const bool hasGame = collision->HasGame;
  _title->SetText(Localize(hasGame ? "IDS_MULTILOG_TITLE" : "IDS_ADDCREDENTIAL_ERROR_POPUP_TITLE"));
  _message->SetText(Localize(hasGame ? "IDS_MULTILOG_COLLISION" : "IDS_MULTILOG_COLLISION_NO_GAME",
                             {NameOfLoginMethod(collision->Service.Identifier())}));
  _switchButton->Owner().SetActive(hasGame);
}

// --- It didn't work

void PopupAddCredentialError::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_confirmButton", _confirmButton);
}

void PopupAddCredentialError::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_ADDCREDENTIAL_ERROR_POPUP_TITLE"));
  _message->SetText(Localize("IDS_ADDCREDENTIAL_ERROR_POPUP_BODY_ANDROID"));
  SetLabel(*_confirmButton, Localize("IDS_ADDCREDENTIAL_ERROR_POPUP_BUTTON"));
  CloseOnClick(_confirmButton);
}

}  // namespace Zal
