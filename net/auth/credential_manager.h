// Knows the login methods, and remembers on the device with which of them the player reaches his account: one
// is the primary one, with which he logs in. Main thread only.
#pragma once
#include "engine/core/listeners.h"
#include "engine/scene/routine.h"
#include "net/auth/credentials.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/sfc_connectivity.h"

namespace OrvexNet {

class IGameServer;
class LoginService;
class Preferences;

class AllCredentialRemovedException : public DisconnectionException {
 public:
  AllCredentialRemovedException()
      : DisconnectionException("There is no login method left. Disconnect the game server.") {}
};

class CredentialManager {
 public:
  using Identifiers = std::vector<std::string>;

  CredentialManager(Engine::Ptr<Preferences> preferences, Engine::Ptr<SfcConnectivity> connectivity,
                    Engine::Ptr<IGameServer> gameServer, Engine::Ptr<CredentialSecurity> security);

  // --- The methods
  // With which the player is logged in, or about to; none at first.
  LoginService* CurrentLoginMethod = nullptr;
  void AddLoginMethod(LoginService& method) { _loginMethods.push_back(&method); }
  void RemoveLoginMethod(LoginService& method) { std::erase(_loginMethods, &method); }
  const std::vector<LoginService*>& LoginMethods() const { return _loginMethods; }
  // Those that can be used on this device; the first with this identifier, or none.
  std::vector<LoginService*> GetAvailableLoginMethods() const;
  LoginService* GetLoginMethod(std::string_view identifier) const;
  // What to try without asking the player, or none. Each method is tried once on a device; the visitor's only
  // when nothing was tried before.
  LoginService* GetAutoLoginMethod() const;
  void RememberAttempt(const LoginService& method);
  // When the device has lost what it remembers of the methods, but still knows its visitor: that one. Else none.
  LoginService* GetSurvivingMethod() const;
  // From now on, the player is asked how he logs in whenever there is no primary method, also after a restart.
  void TryNothingUnasked();
  // The same for whoever comes next: the device forgets the methods, but for the way back to the present account.
  void LeaveChoiceToPlayer();
  // That way, for who has left the choice to the next player. None when the device knows of nobody.
  std::optional<std::string> GetWayBack() const;
  // Saved with the next change.
  void SetWayBack(std::string_view identifier);

  // --- What the device remembers; each change is saved at once
  std::optional<std::string> GetPrimaryMethod() const;
  void SetPrimaryMethod(std::string_view identifier);
  // The player goes to the account of this method, and the others come along: the next login there links them.
  void MoveAllTo(std::string_view identifier);
  Identifiers GetSecondaryMethods() const;
  void AddSecondaryMethod(std::string_view identifier);
  // The primary one first.
  Identifiers GetAllMethods() const;
  // Whether the device's visitor leads to an account that is found again by signing in, too.
  bool IsVisitorLinked() const;
  void ClearPrimaryMethodAndSecondaryCredentials();
  // The first secondary method takes the place of a primary one. Without any left the session is closed.
  void RemoveCredential(std::string_view identifier);

  // --- What the account has
  // Asks the server, and tells the methods. The outcome stands in LastGetCredentials.
  Engine::Routine GetCredentials();
  const Engine::Ptr<GetCredentialsRequest>& LastGetCredentials() const { return _lastGetCredentials; }
  // The services to which the player is signed in, and which lead back to the present account from any device.
  std::vector<LoginService*> GetSignedInLinks() const;
  // After a login: links what is mandatory or has come along, signs in where it can, and forgets what no longer fits.
  Engine::Routine LogSecondaryCredentials();

 private:
  Engine::Routine AskWebServices(Engine::Ptr<GetCredentialsRequest> request);
  void SetSecondaryMethods(const Identifiers& identifiers);
  void OnConnectivityChanged(const SfcConnectivityStateArgs& change);

  const Engine::Ptr<Preferences> _preferences;
  const Engine::Ptr<SfcConnectivity> _connectivity;
  const Engine::Ptr<IGameServer> _gameServer;
  const Engine::Ptr<CredentialSecurity> _security;
  std::vector<LoginService*> _loginMethods;
  Engine::Ptr<GetCredentialsRequest> _lastGetCredentials;
  Engine::Listeners _listeners;
};

// Sends a request and waits for its end, which the request tells.
Engine::Routine SendAndWait(Engine::Ptr<IGameServer> gameServer, Engine::Ptr<SfcRequest> request);

}  // namespace OrvexNet
