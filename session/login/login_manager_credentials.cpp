// The login methods of an account: adding and listing them.
#include "base/values/text.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/credential_listener.h"
#include "session/login/login_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/server_wait.h"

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

// While nobody asks the player anything, he waits for the server.
Routine ShowWait(Engine::Ptr<CredentialListener> listener) {
  const Engine::SystemQuestions& questions = Engine::World::Current().Get<Engine::Device>().Questions;
  std::optional<ServerWait> wait;
  while (true) {
    if (questions.Current() || listener->IsAsking()) {
      wait.reset();
    } else if (!wait) {
      wait.emplace();
    }
    co_await Engine::NextFrame();
  }
}

}  // namespace

Routine LoginManager::AddCredential(LoginService& method) {
  if (method.CredentialState == CredentialState::Connected) co_return ChangePlayer();
  co_await Link(method);
  LogOutcome(method);
  if (method.AddCredentialTask()->IsError()) {
    EventDelegate::FireAddCredentialErrorEvent();
    PopupManager::Instance().Show("PopupAddCredentialError");
  }
}

Routine LoginManager::Link(LoginService& method) {
  Logger.LogInfo("Trying to add credential " + std::string(method.Identifier()));
  const int64_t account = AccountId();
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
  Engine::RoutineHandle wait = Start(ShowWait(_credentialListener));
  co_await OrvexNet::SteppedTask::Run(task);
  wait.Stop();
  // It has ended with the session, which the player is offered again, or he is linking another one by now.
  if (_linked != &method) co_return;
  _linked = nullptr;

  IsLoginInProgress = false;
  // Who has changed his mind plays on, also while the line is away.
  if (task->IsCancelled() && !IsConnected()) co_return;
  // The player has moved to another account, whose game begins as each does.
  if (!IsConnected() || AccountId() != account) co_return ReloadGame();
  co_await OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetCredentials();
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

}  // namespace Zal
