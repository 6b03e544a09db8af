#include "net/protocol/session_login.h"

#include "engine/fields/fields.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/messages.h"
#include "net/runtime/build_information.h"
#include "net/runtime/device_information.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/preferences.h"

namespace OrvexNet {

using Engine::Optional;
using Engine::Ptr;
using Engine::Task;

namespace {

constexpr const char* PROTOCOL_VERSION = "0.19";
constexpr const char* TOKEN = "TokenHash";
constexpr const char* TOKEN_EXPIRATION = "TokenExpiration";
constexpr const char* LAST_ACCOUNT_ID = "LastAccountId";

}  // namespace

// --- The messages

void BaseLoginResponse::Describe(Engine::Fields& fields) {
  fields("r", Result);
  fields("na", NewAccount, Optional{});
  fields("t", Time, Optional{});
  fields("ll", LastLoginDate, Optional{});
  fields("a", AccountId, Optional{});
  fields("sa", Salt, Optional{});
  fields("c", CustomerId, Optional{});
  fields("oo", OnlineOptionsVersion, Optional{});
  fields("as", AgeStatus, Optional{});
  fields("pl", ProgressionLevel, Optional{});
  fields("ts", TotalSpent, Optional{});
  fields("ld", LastDeviceUid, Optional{});
  fields("ns", SessionCount, Optional{});
  fields("si", SessionId, Optional{});
  fields("bs", BanStartTime, Optional{});
  fields("be", BanEndTime, Optional{});
  fields("br", BanReason, Optional{});
  SfcResponse::Describe(fields);
}

bool BaseLoginResponse::IsValid() {
  if (const std::exception_ptr error = FindError()) {
    Error = error;
    return false;
  }
  return SfcResponse::IsValid();
}

std::exception_ptr BaseLoginResponse::FindError() const {
  switch (Result) {
    case LoginResult::Success:
      if (const char* missing = FindMissing()) {
        return std::make_exception_ptr(
            LoginResponseMissingDataException(std::string("Response missing ") + missing));
      }
      return nullptr;
    case LoginResult::InvalidVersion:
      return std::make_exception_ptr(LoginOutOfDateException("Game version is invalid"));
    case LoginResult::ProtocolError:
      return std::make_exception_ptr(LoginOutOfDateException("Network protocol is invalid"));
    case LoginResult::CredentialError:
      return std::make_exception_ptr(LoginInternalException("Invalid credentials"));
    case LoginResult::GameKeyError:
      return std::make_exception_ptr(LoginUnavailableException("The game key is invalid"));
    case LoginResult::Banned:
      return std::make_exception_ptr(LoginBannedException(*this));
    case LoginResult::Merged:
      return std::make_exception_ptr(LoginInternalException("Account merged"));
    case LoginResult::NoGame:
      return std::make_exception_ptr(LoginNoGameException("There is no game yet"));
  }
  return nullptr;
}

const char* BaseLoginResponse::FindMissing() const {
  const std::pair<bool, const char*> NEEDED[] = {{NewAccount.has_value(), "New Account"},
                                                 {Time.has_value(), "Time"},
                                                 {LastLoginDate.has_value(), "Last Login Date"},
                                                 {!Salt.empty(), "Salt"},
                                                 {OnlineOptionsVersion.has_value(), "Online Options Version"},
                                                 {ProgressionLevel.has_value(), "Progression Level"},
                                                 {TotalSpent.has_value(), "Total Spent"},
                                                 {!LastDeviceUid.empty(), "Last Device Uid"},
                                                 {SessionCount.has_value(), "Session Count"},
                                                 {SessionId.has_value(), "Session Id"},
                                                 {AccountId != 0, "Account Id"},
                                                 {!CustomerId.empty(), "Customer Id"}};
  for (const auto& [isThere, name] : NEEDED) {
    if (!isThere) return name;
  }
  return nullptr;
}

LoginBannedException::LoginBannedException(const BaseLoginResponse& response)
    : LoginException("The user is banned."),
      BanStart(Orvex::DateTime::FromUnixMilliseconds(response.BanStartTime)),
      BanEnd(response.BanEndTime ? std::optional(Orvex::DateTime::FromUnixMilliseconds(*response.BanEndTime))
                                 : std::nullopt),
      BanReason(response.BanReason),
      CustomerId(response.CustomerId) {}

void LoginThirdPartyIdentifiers::Adjust::Describe(Engine::Fields& fields) { fields("aid", Id); }
void LoginThirdPartyIdentifiers::Describe(Engine::Fields& fields) { fields("ad", Attribution, Optional{}); }

void BaseLoginRequest::Describe(Engine::Fields& fields) {
  fields("ai", SuggestedAccountId);
  fields("du", DeviceUid);
  fields("de", Device);
  fields("os", Os);
  fields("ca", Carrier);
  fields("v", GameVersion);
  fields("lv", OrvexNetVersion);
  fields("ev", EngineVersion);
  fields("pv", ProtocolVersion);
  fields("gk", GameKey);
  fields("sg", SubGameKey);
  fields("l", LanguageCode);
  fields("gpsadid", AndroidAdvertisingId, Optional{});
  fields("idfa", AppleAdvertisingId, Optional{});
  fields("idfv", AppleVendorId, Optional{});
  fields("tpi", ThirdPartyIdentifiers, Optional{});
  fields("si", AV2SessionUUID, Optional{});
  fields("ng", BeginsNoGame, Optional{});
  SfcRequest::Describe(fields);
}

bool BaseLoginRequest::IsValid() {
  const auto answered = GetResponse().As<BaseLoginResponse>();
  return (!answered || answered->Result == LoginResult::Success) && SfcRequest::IsValid();
}

LoginRequestHelper::LoginRequestHelper(Ptr<BuildInformation> build, Ptr<DeviceInformation> device,
                                       Ptr<LanguageInformation> language, Ptr<NetworkInformation> network,
                                       Ptr<Preferences> preferences)
    : _build(std::move(build)),
      _device(std::move(device)),
      _language(std::move(language)),
      _network(std::move(network)),
      _preferences(std::move(preferences)) {}

void LoginRequestHelper::Fill(BaseLoginRequest& request) const {
  request.Os = _device->OperatingSystem();
  request.SuggestedAccountId = _preferences->TryGet<int64_t>(LAST_ACCOUNT_ID).value_or(0);
  request.EngineVersion = _device->EngineVersion();
  request.OrvexNetVersion = _build->FrameworkVersion;
  request.Device = _device->DeviceModel();
  request.DeviceUid = _device->DeviceUid();
  request.Carrier = _device->NetworkProvider();
  request.ProtocolVersion = PROTOCOL_VERSION;
  request.LanguageCode = _language->GetLoginCountryCode();
  request.GameKey = _build->GameKey;
  request.SubGameKey = _build->SubGameKey;
  request.GameVersion = _network->BuildCode;
  request.AndroidAdvertisingId = _device->AdvertisingId();
}

// --- Opening a session

SessionOpener::SessionOpener(Ptr<AccountInformation> account, Ptr<NetworkTimeManager> time,
                             Ptr<SessionInformation> session, Ptr<SfcProtocolDecorator> decorator,
                             Ptr<SfcRequestManager> requests)
    : _account(std::move(account)),
      _time(std::move(time)),
      _session(std::move(session)),
      _decorator(std::move(decorator)),
      _requests(std::move(requests)) {}

Task<> SessionOpener::Open(std::shared_ptr<SessionOpener> self, Ptr<BaseLoginRequest> login) {
  co_await self->_time->InitializeAsync();
  const Ptr<BaseLoginResponse> response =
      (co_await self->_requests->SendAsync(Ptr<SfcRequest>(login))).As<BaseLoginResponse>();
  if (response && response->Result == LoginResult::CredentialError)
    throw LoginInternalException("The user credentials are invalid.");
  if (response && response->Error) std::rethrow_exception(response->Error);
  if (login->IsError()) std::rethrow_exception(login->Error());
  if (!response) throw LoginException("The login has no answer.");

  self->_account->Update(response->AccountId);
  self->_session->Update({.NewAccount = response->NewAccount,
                          .Time = response->Time,
                          .LastLoginDate = response->LastLoginDate,
                          .Salt = response->Salt,
                          .CustomerId = response->CustomerId,
                          .OnlineOptionsVersion = response->OnlineOptionsVersion,
                          .AgeStatus = response->AgeStatus,
                          .ProgressionLevel = response->ProgressionLevel,
                          .TotalSpent = response->TotalSpent,
                          .LastDeviceUid = response->LastDeviceUid,
                          .SessionCount = response->SessionCount,
                          .SessionId = response->SessionId});
  self->_decorator->SetSalt(response->Salt);
}

// --- The token

SfcTokenController::SfcTokenController(Ptr<NetworkBehaviorInformation> behavior, Ptr<Preferences> preferences,
                                       Ptr<SfcConnectivity> connectivity, Ptr<SfcProtocolDecorator> decorator,
                                       Ptr<SocketManager> sockets, Ptr<SfcToken> token)
    : _behavior(std::move(behavior)),
      _preferences(std::move(preferences)),
      _sockets(std::move(sockets)),
      _token(std::move(token)) {
  _token->Set(_preferences->TryGet<std::string>(TOKEN).value_or(""),
              _preferences->TryGet<int64_t>(TOKEN_EXPIRATION).value_or(0));
  _listeners.Add(connectivity->ConnectivityChanged, this, &SfcTokenController::OnConnectivityChanged);
  _listeners.Add(decorator->Pushed().Of<GameUpdateToken>(), this, &SfcTokenController::OnToken);
  _listeners.Add(decorator->Pushed().Of<ThirdPartyBumpResponse>(), this,
                 &SfcTokenController::OnThirdPartyBump);
}

void SfcTokenController::Dispose() {
  _listeners.Clear();
  _timeOut.Cancel();
  _waiting.SetCancelled();
}

Task<TokenResult> SfcTokenController::WaitForTokenAsync() {
  const Task<TokenResult> waiting = _waiting.GetTask();
  if (_behavior->SfcWaitForTokenTimeout && !waiting.IsDone()) {
    _timeOut.Cancel();
    _timeOut = Engine::CancellationSource();
    Expire(_sockets->Delay(*_behavior->SfcWaitForTokenTimeout, _timeOut.Token()), _waiting).WhenDone([] {});
  }
  return waiting;
}

Task<> SfcTokenController::Expire(Task<> delay, Engine::TaskSource<TokenResult> waiting) {
  co_await delay;
  waiting.SetCancelled();
}

void SfcTokenController::SetToken(const std::string& token) {
  _token->Set(token);
  _preferences->Set(TOKEN, _token->Token());
  _preferences->Set(TOKEN_EXPIRATION, _token->Expiration());
  _preferences->SaveToDisk();
}

void SfcTokenController::OnConnectivityChanged(const SfcConnectivityStateArgs& args) {
  if (args.State == SfcConnectivityState::Connecting) {
    // A wait that an earlier session left open is nobody's any more.
    _timeOut.Cancel();
    _waiting.SetCancelled();
    _waiting = {};
  } else if (args.State == SfcConnectivityState::Disconnected) {
    try {
      if (args.Exception) std::rethrow_exception(args.Exception);
    } catch (const DisconnectionBumpException&) {
      return;
    } catch (...) {
    }
    _timeOut.Cancel();
    _waiting.SetCancelled();
  }
}

void SfcTokenController::OnToken(const Ptr<GameUpdateToken>& token) {
  // A message that brings none doesn't take the one that is there.
  if (token->Token.empty()) return;
  SetToken(token->Token);
  _timeOut.Cancel();
  _waiting.SetResult(TokenResult{.TokenUpdated = true});
}

void SfcTokenController::OnThirdPartyBump(const Ptr<ThirdPartyBumpResponse>&) {
  _timeOut.Cancel();
  _waiting.SetResult(TokenResult{.ThirdPartyBumped = true});
}

}  // namespace OrvexNet
