// The account of the device: a name and a secret that the client makes up, so that playing needs no sign-in.
// Every account must have one, but where the player logs in to another account, the device keeps the one that it
// has: nothing else may lead to that game. Only who has left it for the other account gets a new one.
#pragma once
#include <utility>

#include "net/auth/login_service.h"

namespace OrvexNet {

class LoginRequestHelper;
class Preferences;
class SessionInformation;

struct LoginVisitorHelper {
  // 24 characters that nobody can guess.
  static std::string GetRandomName();
  // A check byte and the key, six bits to a symbol of the visitors' own alphabet.
  static std::string EncodeSecretKey(std::string_view key);
};

class Visitor : public LoginService {
 public:
  static constexpr std::string_view IDENTIFIER = "Visitor";

  Visitor(const Engine::Ptr<LoginMethodServices>& services, Engine::Ptr<Preferences> preferences,
          Engine::Ptr<LoginRequestHelper> requests, Engine::Ptr<SessionInformation> session);
  // Whether the device leads to an account.
  static bool IsKnown(const Preferences& preferences);

  std::string_view Identifier() const override { return IDENTIFIER; }
  bool IsValid() const override { return true; }
  bool CanAutoLogin() const override { return false; }
  bool IsMandatory() const override { return true; }
  bool IsConnected() const override { return true; }
  // Takes over what the server knows, if it may.
  bool IsFound(const GetCredentialsResponse& account) override;
  bool IsSameAccount(const GetCredentialsResponse& account) const override;
  void ThirdPartyLogout() override {}

  Engine::Task<Engine::Ptr<BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken token) override;
  Engine::Task<Engine::Ptr<SfcRequest>> GetAddCredentialRequestAsync(
      Engine::CancellationToken token) override;
  void OnLoggedIn() override;
  // From now on, the player begins a new game as a guest.
  bool OnRefused() override { return !std::exchange(_isRefused, true); }
  void OnLeftFor(int64_t account) override;

  // The device had an account, and nothing that can be read says which: the player begins a new one.
  bool HasLostAccount() const { return _hasLostAccount; }
  // Of the game that the device leads to; 0 when it isn't known. None when the next visitor begins a new one.
  std::optional<int64_t> KnownAccount() const;
  // Nothing on this device leads there any more.
  void Forget();
  // Somebody else sits down: that the last one was leaving for another game says nothing about his.
  void OnHandedOver();

 private:
  VisitorIdentity Load();
  void Save(const VisitorIdentity& identity);
  void KeepAccount();
  bool MayBeReplaced() const;

  const Engine::Ptr<CredentialManager> _credentials;
  const Engine::Ptr<Preferences> _preferences;
  const Engine::Ptr<LoginRequestHelper> _requests;
  const Engine::Ptr<SessionInformation> _session;
  // Goes to the device as soon as the server knows it. Until then it stays the same, so that a login that is
  // repeated makes no second account.
  VisitorIdentity _newIdentity;
  bool _hasLostAccount = false;
  bool _isRefused = false;  // what the device has
};

}  // namespace OrvexNet
