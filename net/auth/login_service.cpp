#include "net/auth/login_service.h"

#include "net/auth/credential_manager.h"
#include "net/auth/login_tasks.h"
#include "net/protocol/errors.h"
#include "net/protocol/game_server.h"
#include "net/protocol/messages.h"

namespace OrvexNet {

LoginService::LoginService(Engine::Ptr<LoginMethodServices> services)
    : _services(std::move(services)),
      _loginTask(Engine::New<OrvexNet::LoginTask>(*_services, *this)),
      _addCredentialTask(Engine::New<OrvexNet::AddCredentialTask>(*_services, *this)) {
  _listeners.Add(_services->GameServer->Pushed().Of<ThirdPartyBumpResponse>(), this, &LoginService::OnBumped);
  _listeners.Add(_services->Connectivity->ConnectivityChanged, this, &LoginService::OnConnectivityChanged);
  _services->Credentials->AddLoginMethod(*this);
}

LoginService::~LoginService() { _services->Credentials->RemoveLoginMethod(*this); }

void LoginService::DetectCredentialState(const GetCredentialsResponse& account) {
  using State = OrvexNet::CredentialState;
  CredentialState = !IsValid()               ? State::NotAvailable
                    : !IsFound(account)      ? State::Bindable
                    : !IsConnected()         ? State::Disconnected
                    : IsSameAccount(account) ? State::Connected
                                             : State::Unbindable;
}

void LoginService::Logout() {
  ThirdPartyLogout();
  _services->Credentials->RemoveCredential(Identifier());
  ForgetConnection();
}

void LoginService::ForgetConnection() {
  using State = OrvexNet::CredentialState;
  if (CredentialState == State::Unbindable || CredentialState == State::Connected)
    CredentialState = State::Disconnected;
}

void LoginService::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
  const bool hasLoggedOut = change.State == SfcConnectivityState::Disconnected &&
                            Is<DisconnectionManualException>(change.Exception);
  if (!hasLoggedOut) return;
  ThirdPartyLogout();
  ForgetConnection();
}

}  // namespace OrvexNet
