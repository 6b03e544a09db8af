// Logging a session in: what all login commands share, why a login fails, and the token that follows a
// successful one. Each kind of account derives its command from BaseLoginRequestFor. Main thread.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "base/services/service_provider.h"
#include "base/support/guid.h"
#include "net/protocol/network_time_manager.h"
#include "net/protocol/sfc_protocol_decorator.h"
#include "net/protocol/sfc_request_manager.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

class BuildInformation;
class DeviceInformation;
class GameUpdateToken;
class LanguageInformation;
class NetworkInformation;
class Preferences;
class ThirdPartyBumpResponse;

enum class LoginResult : int32_t {
  Success,
  InvalidVersion,
  ProtocolError,
  CredentialError,
  GameKeyError,
  Banned,
  Merged,
  NoGame  // only for who has asked to be told
};
inline constexpr std::array<Engine::EnumerationName, 8> LOGIN_RESULTS = {
    {{0, "S"}, {1, "V"}, {2, "P"}, {3, "C"}, {4, "G"}, {5, "B"}, {6, "M"}, {7, "N"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(LoginResult) { return LOGIN_RESULTS; }

class BaseLoginResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  // Only a success with all that a session needs is valid. Error tells what was wrong: a LoginException, unless the
  // server names an error of its own.
  bool IsValid() override;

  LoginResult Result = LoginResult::Success;
  std::optional<bool> NewAccount;
  std::optional<int64_t> Time, LastLoginDate;
  int64_t AccountId = 0;
  std::string Salt;
  std::string CustomerId;
  std::optional<int64_t> OnlineOptionsVersion;
  LegislationState AgeStatus = LegislationState::Unknown;
  std::optional<int64_t> ProgressionLevel, TotalSpent;
  std::string LastDeviceUid;
  std::optional<int64_t> SessionCount, SessionId;
  // In milliseconds since 1970.
  int64_t BanStartTime = 0;
  std::optional<int64_t> BanEndTime;
  std::string BanReason;

 private:
  std::exception_ptr FindError() const;
  // What a success lacks, or none.
  const char* FindMissing() const;
};

// The identifiers that other services gave to the device.
struct LoginThirdPartyIdentifiers {
  struct Adjust {
    void Describe(Engine::Fields& fields);
    std::string Id;
  };
  void Describe(Engine::Fields& fields);
  std::optional<Adjust> Attribution;
};

class BaseLoginRequest : public SfcRequest, public ILoginRequest {
 public:
  void Describe(Engine::Fields& fields) override;
  bool RequiresLogin() const override { return false; }
  // A login that was refused isn't sent again.
  bool IsValid() override;

  int64_t SuggestedAccountId = 0;
  std::string DeviceUid, Device, Os, Carrier;
  std::string GameVersion, OrvexNetVersion, EngineVersion, ProtocolVersion;
  std::string GameKey, SubGameKey, LanguageCode;
  std::string AndroidAdvertisingId, AppleAdvertisingId, AppleVendorId;
  std::optional<LoginThirdPartyIdentifiers> ThirdPartyIdentifiers;
  std::optional<Orvex::Guid> AV2SessionUUID;
  // Only to a game that is there already. Other servers don't know this, and begin one.
  std::optional<bool> BeginsNoGame;
};
template <class Response>
using BaseLoginRequestFor = SfcRequestFor<Response, BaseLoginRequest>;

// Fills what every login tells of the build, the device and the player's language.
class LoginRequestHelper {
 public:
  LoginRequestHelper(Engine::Ptr<BuildInformation> build, Engine::Ptr<DeviceInformation> device,
                     Engine::Ptr<LanguageInformation> language, Engine::Ptr<NetworkInformation> network,
                     Engine::Ptr<Preferences> preferences);
  void Fill(BaseLoginRequest& request) const;

 private:
  const Engine::Ptr<BuildInformation> _build;
  const Engine::Ptr<DeviceInformation> _device;
  const Engine::Ptr<LanguageInformation> _language;
  const Engine::Ptr<NetworkInformation> _network;
  const Engine::Ptr<Preferences> _preferences;
};

// Logs in right after the handshake: asks for the time, sends the login, and takes over what it brings.
class SessionOpener : public std::enable_shared_from_this<SessionOpener> {
 public:
  SessionOpener(Engine::Ptr<AccountInformation> account, Engine::Ptr<NetworkTimeManager> time,
                Engine::Ptr<SessionInformation> session, Engine::Ptr<SfcProtocolDecorator> decorator,
                Engine::Ptr<SfcRequestManager> requests);

  // Fails unless the login succeeds: no other session is opened.
  Engine::Task<> OpenAsync(Engine::Ptr<BaseLoginRequest> login) {
    return Open(shared_from_this(), std::move(login));
  }

 private:
  static Engine::Task<> Open(std::shared_ptr<SessionOpener> self, Engine::Ptr<BaseLoginRequest> login);

  const Engine::Ptr<AccountInformation> _account;
  const Engine::Ptr<NetworkTimeManager> _time;
  const Engine::Ptr<SessionInformation> _session;
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  const Engine::Ptr<SfcRequestManager> _requests;
};

struct TokenResult {
  bool TokenUpdated = false;
  bool ThirdPartyBumped = false;
};

// Keeps the token that the server pushes after a login, also across restarts.
class SfcTokenController : public Orvex::IDisposable {
 public:
  SfcTokenController(Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<Preferences> preferences,
                     Engine::Ptr<SfcConnectivity> connectivity, Engine::Ptr<SfcProtocolDecorator> decorator,
                     Engine::Ptr<SocketManager> sockets, Engine::Ptr<SfcToken> token);

  // After a login. A token that has come already counts. Cancelled when the time is up or the session is lost, but
  // not when it is lost to another device.
  Engine::Task<TokenResult> WaitForTokenAsync();
  // Takes a token that came another way, and saves it.
  void SetToken(const std::string& token);
  void Dispose() override;

 private:
  static Engine::Task<> Expire(Engine::Task<> delay, Engine::TaskSource<TokenResult> waiting);
  void OnConnectivityChanged(const SfcConnectivityStateArgs& args);
  void OnToken(const Engine::Ptr<GameUpdateToken>& token);
  void OnThirdPartyBump(const Engine::Ptr<ThirdPartyBumpResponse>&);

  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<Preferences> _preferences;
  const Engine::Ptr<SocketManager> _sockets;
  const Engine::Ptr<SfcToken> _token;
  // One per connection attempt.
  Engine::TaskSource<TokenResult> _waiting;
  Engine::CancellationSource _timeOut;
  Engine::Listeners _listeners;
};

class LoginException : public Engine::Error {
  using Error::Error;
};
class LoginInvalidException : public LoginException {
 public:
  LoginInvalidException(Engine::Ptr<SfcRequest> request, const std::string& message)
      : LoginException(message), Request(std::move(request)) {}
  const Engine::Ptr<SfcRequest> Request;
};
class LoginRequestException : public LoginException {
 public:
  LoginRequestException(Engine::Ptr<SfcRequest> request, std::exception_ptr cause)
      : LoginException("An error occurred with the login request.", cause), Request(std::move(request)) {}
  const Engine::Ptr<SfcRequest> Request;
};
class LoginBannedException : public LoginException {
 public:
  explicit LoginBannedException(const BaseLoginResponse& response);
  const Orvex::DateTime BanStart;
  const std::optional<Orvex::DateTime> BanEnd;
  const std::string BanReason, CustomerId;
};
class LoginOutOfDateException : public LoginException {
  using LoginException::LoginException;
};
class LoginNoGameException : public LoginException {
  using LoginException::LoginException;
};
class LoginUnavailableException : public LoginException {
  using LoginException::LoginException;
};
class LoginResponseMissingDataException : public LoginException {
  using LoginException::LoginException;
};
class LoginInternalException : public LoginException {
  using LoginException::LoginException;
};

}  // namespace OrvexNet
