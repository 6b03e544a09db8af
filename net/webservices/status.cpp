#include "net/webservices/status.h"

#include "engine/fields/fields.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/language_information.h"
#include "net/transport/dns_resolver.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/web_service_json.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::Format;

namespace {

std::string HostOf(const std::string& url) {
  const size_t begin = url.find("://") + 3;
  return url.substr(begin, url.find_first_of(":/", begin) - begin);
}

}  // namespace

void StatusStruct::Describe(Engine::Fields& fields) {
  fields("Timestamp", Timestamp);
  fields("Message", Message);
  fields("Status", Status);
  fields("Continent", Continent);
  fields("Country", Country);
  fields("City", City);
  fields("Subdivision1", Subdivision1);
  fields("Subdivision2", Subdivision2);
  fields("Postal", Postal);
  fields("DisableServices", DisableServices);
  fields("Hostname", Hostname);
  fields("Port", Port);
  fields("Fqdn", Fqdn);
  fields("ApiGatewayFqdn", ApiGatewayFqdn);
  fields("State", State);
  fields("TrelmFqdn", TrelmFqdn);
  fields("TrelmPort", TrelmPort);
  fields("AssetsVersion", AssetsVersion);
  fields("TosUrl", TosUrl);
  fields("PresenceFqdn", PresenceFqdn);
  fields("PresencePort", PresencePort);
  fields("MatchmakingFqdn", MatchmakingFqdn);
  fields("MatchmakingPort", MatchmakingPort);
  fields("ChatFqdn", ChatFqdn);
  fields("ChatPort", ChatPort);
  fields("CoppaCountries", CoppaCountries);
  fields("GdprCountries", GdprCountries);
}

bool DisabledServices::IsDisabled(const std::string& serviceName) const {
  return _services.contains(Orvex::ToUpper(serviceName));
}

void DisabledServices::Set(const std::vector<std::string>& services) {
  _services.clear();
  for (const std::string& service : services) _services.insert(Orvex::ToUpper(service));
}

void StatusInfo::Set(std::optional<StatusStruct> info) {
  _info = std::move(info);
  _disabled->Set(_info ? _info->DisableServices : std::vector<std::string>());
  Changed.Raise();
}

Status::Status(Ptr<IHttpProtocol> protocol, Ptr<IDnsResolver> dns, Ptr<LanguageInformation> language,
               const Ptr<NetworkBehaviorInformation>& behavior, Ptr<NetworkInformation> network,
               Ptr<SfcToken> token, Ptr<StatusInfo> info)
    : _protocol(std::move(protocol)),
      _dns(std::move(dns)),
      _language(std::move(language)),
      _timeOut(behavior->HttpTimeout),
      _network(std::move(network)),
      _token(std::move(token)),
      _info(std::move(info)) {}

std::string Status::Url() const {
  const std::string url = Format("{0}status/v3?lang={1}&buildKey={2}&platform=unused", _network->RootUrl,
                                 _language->GetLanguageTag(), _network->BuildKey);
  return _token->IsValid() ? url + "&token=" + _token->Token() : url;
}

Task<> Status::RunImplAsync(Engine::CancellationToken token) {
  const std::string answer = co_await Ask(token);
  const auto record = answer.empty() ? Orvex::JsonValue() : Orvex::JsonValue::Parse(answer);
  if (record.IsNull()) {
    _info->Reset();
    throw Engine::FormatError("The status service answered nothing.");
  }
  StatusStruct status;
  AnswerJson().Read(record, {&status, Engine::TypeOf<StatusStruct>()});
  Take(status);
}

Task<std::string> Status::Ask(Engine::CancellationToken token) {
  std::exception_ptr networkFailure;
  try {
    const RawHttpResponse answer = co_await _protocol->SendAsync({HttpMethod::Get, Url()}, token, _timeOut);
    if (answer.Code < 400 || answer.Code > 599) co_return answer.Body;
    _info->Reset();
    throw StatusFailedException(answer.Code);
  } catch (const Engine::TimeoutError&) {
    _info->Reset();
    throw TaskTimeoutException(typeid(Status), std::current_exception());
  } catch (const NetworkException&) {
    _info->Reset();
    networkFailure = std::current_exception();
  }
  co_await Diagnose(networkFailure);
  co_return "";
}

Task<bool> Status::IsKnown(std::string host) const {
  const Task<std::vector<std::string>> resolved = _dns->ResolveAsync(host);
  try {
    co_await resolved;
    co_return true;
  } catch (const Engine::Error&) {
    co_return false;
  }
}

// Without an answer, the device may be offline, a certificate may be bad, the service may be down, or nobody
// knows this build.
Task<> Status::Diagnose(std::exception_ptr networkFailure) {
  std::string reason;
  try {
    std::rethrow_exception(networkFailure);
  } catch (const NetworkException& failure) {
    if (failure.Cause()) reason = Engine::Describe(failure.Cause());
  }
  using Orvex::ContainsIgnoringCase;
  if (ContainsIgnoringCase(reason, "ssl") &&
      (ContainsIgnoringCase(reason, "cert") || ContainsIgnoringCase(reason, "connection")))
    throw StatusSslCertificateException(reason, networkFailure);

  // Each build has an address of its own. When there is none, and others are found, there is no such build.
  const Task<bool> service = IsKnown(HostOf(_network->RootUrl)),
                   others = IsKnown(_network->ConnectivityCheckHost);
  const bool isBuildKnown = co_await service;
  const bool isOnline = co_await others;
  if (isBuildKnown || !isOnline) throw StatusConnectivityException(networkFailure);
  throw StatusUnknownBuildKeyException(Format("Build key \"{0}\" doesn't exist.", _network->BuildKey),
                                       networkFailure);
}

void Status::Take(const StatusStruct& status) {
  _info->Set(status);
  _network->SetEnvironmentUrl(status.ApiGatewayFqdn);
  _network->SetGameServer(AddressInformation{status.Fqdn, status.Port, false});
  // These hear the session's token, too, which must be as safe with them as with the game server.
  const bool isSecure = _network->GameServerSecure.value_or(false);
  _network->Matchmaking = AddressInformation{status.MatchmakingFqdn, status.MatchmakingPort, isSecure};
  _network->Presence = AddressInformation{status.PresenceFqdn, status.PresencePort, isSecure};
  _network->Chat = AddressInformation{status.ChatFqdn, status.ChatPort, isSecure};
  if (!status.Status) throw StatusOfflineException(status.Message);
  if (status.State == "RETIRED")
    throw StatusRetiredException(Format("Build key \"{0}\" has been retired.", _network->BuildKey));
}

}  // namespace OrvexNet
