// A way to log in: with the device's own visitor account, or with an account of a platform. Derive from this
// for each one, as visitor.h does. It registers itself with the credential manager and lives as long as the
// framework. Main thread only.
#pragma once
#include "engine/core/listeners.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/auth/credentials.h"
#include "net/protocol/sfc_connectivity.h"

namespace OrvexNet {

class AddCredentialTask;
class BaseLoginRequest;
class CredentialManager;
class IGameServer;
class LoginTask;
class SteppedTask;
class ThirdPartyBumpResponse;

// How the method stands to the account that is logged in.
enum class CredentialState : int32_t {
  Unknown,
  Connected,     // the platform's user is the one linked to the account
  Bindable,      // the account has no identity of this kind
  Disconnected,  // it has one, and the platform has no user
  Unbindable,    // it has another one than the platform's user
  NotAvailable   // on this device
};

// What every method needs.
struct LoginMethodServices;

class LoginService {
 public:
  explicit LoginService(Engine::Ptr<LoginMethodServices> services);
  virtual ~LoginService();
  LoginService(const LoginService&) = delete;

  // Under which the device remembers it.
  virtual std::string_view Identifier() const = 0;
  // Whether it can be used on this device now.
  virtual bool IsValid() const = 0;
  // Whether it may be tried without asking the player.
  virtual bool CanAutoLogin() const = 0;
  // Whether every account must have it.
  virtual bool IsMandatory() const { return false; }
  // Whether the platform has a user.
  virtual bool IsConnected() const = 0;
  virtual bool IsFound(const GetCredentialsResponse& account) = 0;
  virtual bool IsSameAccount(const GetCredentialsResponse& account) const = 0;
  virtual void ThirdPartyLogout() = 0;

  // The platform's sign-in, or none.
  virtual Engine::Ptr<SteppedTask> AuthenticationTask() const { return nullptr; }
  virtual Engine::Task<Engine::Ptr<BaseLoginRequest>> GetLoginRequestAsync(
      Engine::CancellationToken token) = 0;
  // One with an AddCredentialBaseResponse.
  virtual Engine::Task<Engine::Ptr<SfcRequest>> GetAddCredentialRequestAsync(
      Engine::CancellationToken token) = 0;
  // The game server took the login.
  virtual void OnLoggedIn() {}
  // It doesn't take what the method proves itself with, or has no game for it. Answers whether there is more to try.
  virtual bool OnRefused() { return false; }
  // The player leaves the present account for another one of his; 0 when it isn't known which.
  virtual void OnLeftFor(int64_t /*account*/) {}

  const Engine::Ptr<OrvexNet::LoginTask>& LoginTask() const { return _loginTask; }
  const Engine::Ptr<OrvexNet::AddCredentialTask>& AddCredentialTask() const { return _addCredentialTask; }

  void DetectCredentialState(const GetCredentialsResponse& account);
  // Of the platform, and forgets the method on this device.
  void Logout();

  OrvexNet::CredentialState CredentialState = OrvexNet::CredentialState::Unknown;

 private:
  void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
  void OnBumped(const Engine::Ptr<ThirdPartyBumpResponse>&) { ThirdPartyLogout(); }
  void ForgetConnection();

  const Engine::Ptr<LoginMethodServices> _services;
  const Engine::Ptr<OrvexNet::LoginTask> _loginTask;
  const Engine::Ptr<OrvexNet::AddCredentialTask> _addCredentialTask;
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
