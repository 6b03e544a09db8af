// The two things that each login method does with the game server: log in, and link its identity to the
// account that is logged in.
#pragma once
#include <functional>

#include "base/support/guid.h"
#include "net/auth/credentials.h"
#include "net/auth/forward.h"
#include "net/protocol/disconnection.h"
#include "net/runtime/forward.h"
#include "net/runtime/stepped_task.h"

namespace OrvexNet {

class BaseLoginRequest;
class BaseLoginResponse;
class CredentialManager;
class IGameServer;
class SfcConnectivity;
class Status;
class StatusInfo;
struct LoginThirdPartyIdentifiers;

// What every login method needs.
struct LoginMethodServices {
  LoginMethodServices(Engine::Ptr<CredentialManager> credentials, Engine::Ptr<CredentialSecurity> security,
                      Engine::Ptr<IGameServer> gameServer, Engine::Ptr<NetworkInformation> network,
                      Engine::Ptr<SfcConnectivity> connectivity, Engine::Ptr<OrvexNet::Status> status);
  // At the address that the launch arguments, the configuration document or the backend's status give.
  Engine::Task<> ConnectGameServer(const Engine::Ptr<BaseLoginRequest>& login) const;

  const Engine::Ptr<CredentialManager> Credentials;
  const Engine::Ptr<CredentialSecurity> Security;
  const Engine::Ptr<IGameServer> GameServer;
  const Engine::Ptr<NetworkInformation> Network;
  const Engine::Ptr<SfcConnectivity> Connectivity;
  const Engine::Ptr<OrvexNet::Status> Status;
};

// Signs in with the platform, and connects the game server with the method's request.
class LoginTask : public SteppedTask {
 public:
  LoginTask(const LoginMethodServices& services, LoginService& method)
      : _services(services), _method(method) {}

  void Cancel() override;
  // Whether the server refused or wasn't reached: the same method may succeed another time.
  bool Retriable() const;
  // None before the server has answered.
  Engine::Ptr<BaseLoginResponse> LastResponse() const;
  // The server's answer was that no game belongs to the method's account.
  bool HasNoGame() const;

  // Of the analytics; sent along.
  std::optional<Orvex::Guid> AV2SessionId;
  // Adds by which names other services know the device. May be none, and may fail: the login goes on without them.
  std::function<void(LoginThirdPartyIdentifiers&)> IdentifierProvider;
  // Asks the player before a new game begins. None: it begins unasked.
  std::function<void(std::function<void(bool begins)> answer)> AskForNewGame;

 protected:
  void Initialize() override;
  Engine::Routine RunImpl() override;

 private:
  Engine::Routine Connect(bool mayBeginGame);
  const LoginMethodServices& _services;
  LoginService& _method;
  Engine::CancellationSource _building;
  Engine::Ptr<BaseLoginRequest> _request;
};

// --- Linking

enum class ConflictResolution : int32_t {
  Invalid,
  LocalAccount,   // takes the identity over, and leaves the other account without any
  RemoteAccount,  // brings this device's identities over to the other account
  SwitchAccount,  // plays on with the other account
  Cancel
};
enum class CollisionResolution : int32_t { Invalid, SwitchAccount, Logout };

// The identity belongs to another account.
class ConflictArgs {
 public:
  LoginService& Service;
  int64_t OtherAccountId;
  std::vector<ConflictResolution> AvailableResolutions;
  bool IsAvailable(ConflictResolution resolution) const;
  // Whether the player can have the identity in more than one way.
  bool HasSeveralWays() const;
  void Resolve(ConflictResolution resolution) const;
};
// The account has another identity of the same kind.
class CollisionArgs {
 public:
  LoginService& Service;
  // Whether this one leads to a game, too: without it, there is none to switch to.
  bool HasGame;
  void Resolve(CollisionResolution resolution) const;
};

// Asks the player. The task waits for the answer as long as it takes.
class ICredentialListener {
 public:
  virtual ~ICredentialListener() = default;
  virtual void OnConflict(const ConflictArgs& args) = 0;
  virtual void OnCollision(const CollisionArgs& args) = 0;
  // He goes to the other account for certain. `leave` ends his session in the present one; whoever ends the whole game after his
  // last words there needn't call it.
  virtual void OnLeaving(const std::function<void()>& leave) { leave(); }
};

class AddCredentialTask : public SteppedTask {
 public:
  AddCredentialTask(const LoginMethodServices& services, LoginService& method)
      : _services(services), _method(method) {}

  void Cancel() override;

  // Who is asked. To be set before each run, since a login may take it away. Without one, conflicts are errors.
  Engine::Ptr<ICredentialListener> Listener;
  ConflictResolution SelectedConflictResolution = ConflictResolution::Invalid;
  CollisionResolution SelectedCollisionResolution = CollisionResolution::Invalid;

 protected:
  Engine::Routine RunImpl() override;

 private:
  Engine::Routine SendRequest();
  Engine::Routine TakeSuccess();
  Engine::Routine HandleCollision();
  Engine::Routine HandleConflict(int64_t otherAccount);
  // Of the account that is logged in, beside this identity: as the server names them.
  std::vector<std::string> KeysOfOtherLinks() const;
  Engine::Routine FindSharedCredentials(int64_t otherAccount, const std::vector<std::string>& keys,
                                        bool& areShared);
  Engine::Routine KeepLocalAccount();
  Engine::Routine KeepRemoteAccount();
  // These throw when they fail.
  Engine::Routine CheckStatus();
  Engine::Routine SwitchAccount(LoginService& method);
  Engine::Routine DisableAllCredentials();
  void TellOfLeaving(int64_t otherAccount);
  Engine::Routine LeaveToOtherAccount();
  void FailBinding(const std::string& message, CredentialResult result);

  const LoginMethodServices& _services;
  LoginService& _method;
  Engine::CancellationSource _building;
  Engine::Ptr<AddCredentialBaseResponse> _response;
};

class AddCredentialException : public Engine::Error {
  using Error::Error;
};
class AddCredentialInvalidServiceException : public AddCredentialException {
 public:
  AddCredentialInvalidServiceException()
      : AddCredentialException("The service being added is currently invalid.") {}
};
class AddCredentialStatusException : public AddCredentialException {
 public:
  explicit AddCredentialStatusException(std::exception_ptr cause)
      : AddCredentialException("Status server is not online.", cause) {}
};
class AddCredentialAccountSwitchException : public AddCredentialException {
 public:
  explicit AddCredentialAccountSwitchException(std::exception_ptr cause)
      : AddCredentialException("An error occurred when switching account.", cause) {}
};
class AddCredentialDisableCredentialsException : public AddCredentialException {
 public:
  explicit AddCredentialDisableCredentialsException(std::exception_ptr cause)
      : AddCredentialException("An error occurred while disabling credentials.", cause) {}
};
class AddCredentialRequestException : public AddCredentialException {
 public:
  explicit AddCredentialRequestException(std::exception_ptr cause)
      : AddCredentialException("An error occurred with the add credential request.", cause) {}
};
class AddCredentialBindingException : public AddCredentialException {
 public:
  AddCredentialBindingException(const std::string& message, CredentialResult result)
      : AddCredentialException(message), Result(result) {}
  const CredentialResult Result;
};

}  // namespace OrvexNet
