// Asks the backend whether the client may play, and with which servers, as the start-up does before its login. Main
// thread only.
#pragma once
#include <set>

#include "base/values/dictionary.h"
#include "engine/core/event.h"
#include "net/protocol/sfc_limiter.h"
#include "net/runtime/network_information.h"
#include "net/runtime/stepped_task.h"

namespace OrvexNet {

class IDnsResolver;
class IHttpProtocol;
class LanguageInformation;
class SfcToken;

// The answer, a JSON object. Its members may be written in any case.
struct StatusStruct {
  void Describe(Engine::Fields& fields);

  // Whether the servers are online, and if not, what to tell the player.
  bool Status = false;
  std::string Message;
  // "RETIRED" for a build that is too old.
  std::string State;
  // What is switched off: the keys of routes, and names that other services ask for.
  std::vector<std::string> DisableServices;
  // The game server.
  std::string Fqdn;
  int32_t Port = 0;
  std::string MatchmakingFqdn, PresenceFqdn, ChatFqdn;
  int32_t MatchmakingPort = 0, PresencePort = 0, ChatPort = 0;
  std::string ApiGatewayFqdn;
  // Of the content.
  std::string AssetsVersion;
  std::string TosUrl;
  // Up to which age the law protects players, by country.
  std::optional<Orvex::Dictionary<std::string, int32_t>> CoppaCountries, GdprCountries;
  // Where the client is.
  std::string Continent, Country, City, Subdivision1, Subdivision2, Postal;
  // For people who read the answer.
  int64_t Timestamp = 0;
  std::string Hostname, TrelmFqdn;
  int32_t TrelmPort = 0;
};

// The switchboard: names in any case.
class DisabledServices : public IDisabledServices {
 public:
  bool IsDisabled(const std::string& serviceName) const override;
  // Replaces the whole list.
  void Set(const std::vector<std::string>& services);

 private:
  std::set<std::string> _services;
};

// Holds the last answer, and keeps the switchboard in step with it.
class StatusInfo {
 public:
  explicit StatusInfo(Engine::Ptr<DisabledServices> disabled) : _disabled(std::move(disabled)) {}
  // None before the first answer, and after a failure to get one.
  const std::optional<StatusStruct>& Info() const { return _info; }
  void Set(std::optional<StatusStruct> info);
  void Reset() { Set(std::nullopt); }
  Engine::Event<> Changed;

 private:
  const Engine::Ptr<DisabledServices> _disabled;
  std::optional<StatusStruct> _info;
};

// Its error is one of the exceptions below, a TaskTimeoutException, or a FormatError for an answer that can't
// be read. What the answer says about servers counts also when they are offline or the build is retired.
class Status : public AsyncTask {
 public:
  Status(Engine::Ptr<IHttpProtocol> protocol, Engine::Ptr<IDnsResolver> dns,
         Engine::Ptr<LanguageInformation> language, const Engine::Ptr<NetworkBehaviorInformation>& behavior,
         Engine::Ptr<NetworkInformation> network, Engine::Ptr<SfcToken> token, Engine::Ptr<StatusInfo> info);

  // "ROOTstatus/v3?lang=en&buildKey=KEY&platform=unused", with "&token=TOKEN" once there is one.
  std::string Url() const;

 protected:
  Engine::Task<> RunImplAsync(Engine::CancellationToken token) override;

 private:
  Engine::Task<std::string> Ask(Engine::CancellationToken token);
  Engine::Task<> Diagnose(std::exception_ptr networkFailure);
  Engine::Task<bool> IsKnown(std::string host) const;
  void Take(const StatusStruct& status);

  const Engine::Ptr<IHttpProtocol> _protocol;
  const Engine::Ptr<IDnsResolver> _dns;
  const Engine::Ptr<LanguageInformation> _language;
  const std::optional<Orvex::TimeSpan> _timeOut;
  const Engine::Ptr<NetworkInformation> _network;
  const Engine::Ptr<SfcToken> _token;
  const Engine::Ptr<StatusInfo> _info;
};

class StatusException : public Engine::Error {
  using Error::Error;
};
class StatusOfflineException : public StatusException {
 public:
  explicit StatusOfflineException(const std::string& message)
      : StatusException("Server is offline with reason: " + message), OfflineMessage(message) {}
  const std::string OfflineMessage;
};
class StatusRetiredException : public StatusException {
  using StatusException::StatusException;
};
class StatusUnknownBuildKeyException : public StatusException {
  using StatusException::StatusException;
};
class StatusConnectivityException : public StatusException {
 public:
  explicit StatusConnectivityException(std::exception_ptr cause) : StatusException("No Internet", cause) {}
};
class StatusSslCertificateException : public StatusException {
  using StatusException::StatusException;
};
class StatusFailedException : public StatusException {
 public:
  explicit StatusFailedException(int64_t code)
      : StatusException("HTTP/1.1 " + std::to_string(code)), ResponseCode(code) {}
  const int64_t ResponseCode;
};

}  // namespace OrvexNet
