#include "platform/support/delete_account_controller.h"

#include "base/values/text.h"
#include "commands/support/support_messages.h"
#include "core/util/localize.h"
#include "engine/core/log.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "platform/support/support_desk.h"
#include "session/login/login_manager.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using State = AccountDeletionState;

void DeleteAccountController::OnCreated() {
  _listeners.Add(EventDelegate::HelpShiftUserReply, this, &DeleteAccountController::OnUserReply);
  _listeners.Add(EventDelegate::HelpShiftSessionEnded, this, &DeleteAccountController::OnSessionEnded);
}

void DeleteAccountController::Begin() {
  _state = State::RequestInitiated;
  PopupConfirmation::Ask({.Title = "loc:IDS_DELETE_ACCOUNT",
                          .Message = "loc:IDS_DELETE_ACCOUNT_SIMPLE",
                          .Confirm = {this, [this] { AskAgain(); }},
                          .Deny = {this, [this] { _state = State::Done; }},
                          .ConfirmText = "loc:IDS_DELETE_ACCOUNT",
                          .DenyText = "loc:IDS_DELETE_ACCOUNT_KEEP",
                          .MustBeRead = true});
}

void DeleteAccountController::AskAgain() {
  PopupConfirmation::Ask({.Title = "loc:IDS_DELETE_ACCOUNT_SURE",
                          .Message = "loc:IDS_DELETE_ACCOUNT_CONFIRMATION",
                          .Confirm = {this, [this] { OpenConversation(); }},
                          .Deny = {this, [this] { _state = State::Done; }},
                          .ConfirmText = "loc:IDS_CONTINUE",
                          .DenyText = "loc:IDS_DELETE_ACCOUNT_KEEP",
                          .MustBeRead = true});
}

void DeleteAccountController::OpenConversation() {
  _state = State::ConsentReceived;
  const std::string account = std::to_string(LoginManager::Instance().AccountId());
  SupportDesk::Instance().ShowConversation(Localize("IDS_DELETE_ACCOUNT_MSG", {account}),
                                           WriteToSupport_Request::DELETE_ACCOUNT);
}

void DeleteAccountController::OnDeleted() {
  Engine::LogInfo("Account", "Delete Account Request - Confirming the user desire to delete their account.");
  _state = State::Done;
  PopupManager::Instance().CloseAllPopup();
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
}

void DeleteAccountController::OnUserReply(const std::string& text) {
  if (_state == State::ConsentReceived && text == Localize(SupportAnswers::KEEP_ACCOUNT)) Cancel();
}

void DeleteAccountController::OnSessionEnded(const std::string&) {
  if (_state == State::ConsentReceived) Cancel();
}

void DeleteAccountController::Cancel() {
  Engine::LogInfo("Account", "Delete Account Request - Cancelling process.");
  _state = State::Done;
  PopupInfo::Tell(Localize("IDS_DELETE_ACCOUNT_CANCELLED"), Localize("IDS_DELETE_ACCOUNT_CANCELLED_DESC"));
}

}  // namespace Zal
