// For those who develop what the game reports: sends each event to a service that looks at it, too, and logs what it
// finds. What goes to the collector stays as it is.
#pragma once
#include "engine/core/listeners.h"
#include "engine/core/ptr.h"
#include "sdk/analytics/records/values.h"
#include "sdk/analytics/validator_results.h"
#include "sdk/http/json_http_service.h"

namespace Kestova::Analytics {

class AnalyticsService;

class EventValidator {
 public:
  // The service stands on this address, whatever its path.
  EventValidator(AnalyticsService& service, Engine::Ptr<IHttpService> http, const std::string& endpoint);

 private:
  void Validate(const std::string& subject, const Bytes& event, int32_t schemaId);

  const JsonHttpService _http;
  const std::string _uri;
  // Once is enough while it is away. Answers may come when this is gone.
  const std::shared_ptr<bool> _mayWarn = std::make_shared<bool>(true);
  Engine::Listeners _listeners;
};

}  // namespace Kestova::Analytics
