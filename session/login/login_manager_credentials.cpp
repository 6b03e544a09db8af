// The login methods of an account: adding, listing and forgetting them.
#include "base/values/text.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_preferences.h"
#include "net/auth/visitor.h"
#include "net/runtime/cache_library.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/credential_listener.h"
#include "session/login/end_session.h"
#include "session/login/login_manager.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Routine;
using OrvexNet::CredentialState;
using OrvexNet::LoginService;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");

std::string_view NameOf(CredentialState state) {
  static constexpr std::string_view NAMES[] = {"Unknown",      "Connected",  "Bindable",
                                               "Disconnected", "Unbindable", "NotAvailable"};
  return NAMES[static_cast<size_t>(state)];
}

void LogOutcome(const LoginService& method) {
  const std::string name(method.Identifier());
  if (method.CredentialState == CredentialState::Disconnected)
    Logger.LogInfo("Credential successfully disconnected: " + name);
  if (method.CredentialState == CredentialState::Bindable)
    Logger.LogInfo("Add credential was canceled: " + name);
  if (method.CredentialState == CredentialState::Connected)
    Logger.LogInfo("Credential successfully added: " + name);
}

}  // namespace

Routine LoginManager::AddCredential(LoginService& method) {
  const int64_t account = AccountId();
  if (method.CredentialState == CredentialState::Connected) {
    LogOutOf(method);
  } else {
    co_await Link(method);
  }
  LogOutcome(method);
  if (method.AddCredentialTask()->IsError()) {
    EventDelegate::FireAddCredentialErrorEvent();
    PopupManager::Instance().Show("PopupAddCredentialError");
  }
  if (AccountId() != account) ReloadGame();
}

// The game is linked, and found again by signing in. Nothing else on this device leads there from now on: others play
// on it, too.
void LoginManager::LogOutOf(LoginService& method) {
  Logger.LogInfo("Explicitly logging out of " + std::string(method.Identifier()) + " ! Must reload the game");
  OrvexNetWrapper::GetService<OrvexNet::Visitor>()->Forget();
  for (LoginService* const linked :
       OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->LoginMethods())
    if (linked->CredentialState == CredentialState::Connected) linked->ThirdPartyLogout();
  method.Logout();
  LetOthersPlay();
}

Routine LoginManager::Link(LoginService& method) {
  Logger.LogInfo("Trying to add credential " + std::string(method.Identifier()));
  IsLoginInProgress = true;
  const auto& task = method.AddCredentialTask();
  if (task->IsRunning()) {
    Logger.LogDebug("Canceling previous add credential");
    task->Cancel();
    if (method.AuthenticationTask()) method.AuthenticationTask()->Cancel();
    method.LoginTask()->Cancel();
  }
  task->Listener = _credentialListener;
  _linked = &method;
  co_await OrvexNet::SteppedTask::Run(task);
  if (!std::exchange(_linked, nullptr)) co_return;  // with the session, which the player is offered again

  // The player may have moved to another account, whose session has yet to begin.
  if (!IsConnected()) co_await RunAuthentication(nullptr, false);
  IsLoginInProgress = false;
  if (IsConnected()) co_await OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetCredentials();
  const Engine::Ptr<LoginService> added(OrvexNetWrapper::GetService<OrvexNet::CredentialManager>(), &method);
  EventDelegate::FireCredentialAdded(added);
}

// Nobody is left to tell the answer.
void LoginManager::EndLinking() {
  if (!_linked) return;
  std::exchange(_linked, nullptr)->AddCredentialTask()->Cancel();
  IsLoginInProgress = false;
  _credentialListener->CloseQuestion();
}

std::string LoginManager::GetCredentials() const {
  const auto credentials = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>();
  const auto& asked = credentials->LastGetCredentials();
  if (asked && asked->IsError()) return "An error occured: " + Engine::Describe(asked->Error());
  std::string lines;
  for (const LoginService* method : credentials->LoginMethods()) {
    lines += Orvex::Format("{0}: {1}\n", method->Identifier(), NameOf(method->CredentialState));
  }
  return lines;
}

// The player deletes his account: nothing of it stays on the device.
void LoginManager::OnRevokePermissionsAndPurgeCredentials() {
  Logger.LogInfo("Delete Account Request - Clearing preferences and cache.");
  OrvexNetWrapper::GetService<OrvexNet::Visitor>()->Forget();
  OrvexNetWrapper::GetService<OrvexNet::Preferences>()->Reset();
  OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Forget();
  OrvexNetWrapper::GetService<OrvexNet::CacheLibrary>()->Purge(OrvexNet::CachePurge::Everything);
  OrvexNetWrapper::GetService<OrvexNet::LoginPreferences>()->SaveLastAccountId(0);
  Disconnect();
  ReloadGame(ReloadPopup::Hidden, ReloadReason::UNKNOWN, LoginChoice::Anew);
}

}  // namespace Zal
