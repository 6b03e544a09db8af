#include "session/login/login_buttons.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "session/framework/login_gates.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/login_method_name.h"
#include "ui/popups/let_read.h"

namespace Zal {

using OrvexNet::LoginService;

void LoginMethodButton::Describe(Fields& fields) {
  fields("_button", _button, Engine::OnSameObject{});
  fields("_method", Method);
}

void LoginMethodButton::OnCreated() {
  _listeners.Add(EventDelegate::UserReconnected, this, &LoginMethodButton::Refresh);
  _listeners.Add(_button->Clicked, [this] { LoginManager::Instance().Start(Change()); });
  Refresh();
}

LoginService* LoginMethodButton::Service() const {
  return OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod(Method);
}

void LoginMethodButton::Refresh() {
  const LoginService* service = Service();
  const bool isConnected = service && service->CredentialState == OrvexNet::CredentialState::Connected;
  // Who links a game takes it with him.
  const LoginGates& gates = GetWorld().Get<LoginGates>();
  const bool isAnothers = gates.IsAtOthersAccount && gates.IsAtOthersAccount();
  Owner().SetActive(service && !RunningGame::Current().IsChild() && !isAnothers);
  SetLabel(*_button,
           Localize(isConnected ? "IDS_LOGIN_DISCONNECT" : "IDS_LOGIN_CONNECT", {NameOfLoginMethod(Method)}));
}

Engine::Routine LoginMethodButton::Change() {
  const Engine::Ref<LoginMethodButton> self = *this;
  LoginService* const service = Service();
  if (!service) co_return;
  co_await LoginManager::Instance().AddCredential(*service);
  if (!self) co_return;
  self->Refresh();
  // Who taps it once more after he has connected his game would be logged out.
  if (service->CredentialState == OrvexNet::CredentialState::Connected)
    self->Start(LetReadFirst(self->_button));
}

}  // namespace Zal
