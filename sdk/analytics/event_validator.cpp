/*
 * Posts each event that the analytics service announces to a validation endpoint and logs the
 * findings that come back. The constructor works out the address and subscribes Validate to
 * EventSent; Validate sends the request, and the answer goes to Tell, or to TellOfSilence when
 * nothing usable came. The callbacks share one flag, which lets a single warning through for each
 * spell of silence.
 */
#include "sdk/analytics/event_validator.h"

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "engine/core/log.h"
#include "sdk/analytics/analytics_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {

namespace {

constexpr const char* CATEGORY = "Kestova.AnalyticsSdk.EventValidator";

// "https://host:9443" of any address there.
std::string RootOf(const std::string& address) {
  const size_t host = address.find("://");
  return address.substr(0, address.find('/', host == address.npos ? 0 : host + 3));
}

LogLevel LevelOf(const std::string& severity) {
  // The name must match exactly; an unknown severity is taken as Info.
  for (const Engine::EnumerationName& name : LOG_LEVEL_NAMES) {
    if (name.Name == severity) return static_cast<LogLevel>(name.Number);
  }
  return LogLevel::Info;
}

void Tell(const std::string& subject, const ValidatorResults& found) {
  static const Logger& log = LoggerManager::GetLogger(CATEGORY);
  for (const ValidatorResult& result : found.Results) {
    log.Log(LevelOf(result.Severity), "Event Validation " + result.Severity + ": " + subject + "\n" +
                                          Orvex::JsonMapper::From(result).ToJson());
  }
}

void TellOfSilence(bool& mayWarn, const std::string& reason) {
  // The first failure clears the flag and warns; later ones return here until an answer with a
  // body sets it again.
  if (!std::exchange(mayWarn, false)) return;
  Engine::LogWarning(CATEGORY, "Analytics event validation service is not responding: " + reason);
}

}  // namespace

EventValidator::EventValidator(AnalyticsService& service, Engine::Ptr<IHttpService> http,
                               const std::string& endpoint)
    : _http(std::move(http)), _uri(RootOf(endpoint) + ValidatorResults::PATH) {
  // All that it finds is wanted, unless somebody has said something else.
  if (!LoggerManager::Categories().contains(CATEGORY)) LoggerManager::AddCategory(CATEGORY, LogLevel::Debug);
  _listeners.Add(service.EventSent, this, &EventValidator::Validate);
}

void EventValidator::Validate(const std::string& subject, const Bytes& event, int32_t schemaId) {
  constexpr int32_t LONGEST_MS = Orvex::MS_PER_MINUTE;
  HttpRequestBuilder request = HttpRequestBuilder::Post(_uri);
  request.Header("Content-Type", "x-kestova-avro/" + std::to_string(schemaId))
      .Body({event.begin(), event.end()})
      .Timeout(LONGEST_MS);
  // The callbacks own copies of the subject and the shared flag and do not capture this, since
  // they can run after Validate's arguments are gone.
  _http.Request<ValidatorResults>(request.Build())
      .Then([subject, mayWarn = _mayWarn](const TypedHttpResponse<ValidatorResults>& answer) {
        if (!answer.Body) return TellOfSilence(*mayWarn, std::to_string(answer.StatusCode()));
        *mayWarn = true;
        if (answer.Body->Total < 1) return;
        Tell(subject, *answer.Body);
      })
      .Catch([mayWarn = _mayWarn](std::exception_ptr failure) {
        TellOfSilence(*mayWarn, Engine::Describe(failure));
      });
}

}  // namespace Kestova::Analytics
