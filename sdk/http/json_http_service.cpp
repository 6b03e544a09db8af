#include "sdk/http/json_http_service.h"

#include "sdk/logging/logger_manager.h"

namespace Kestova {

IFuture<HttpResponse> JsonHttpService::Send(HttpRequest request) const {
  request.Headers.AddMissing("Accept", "application/json");
  return _service->Request(std::move(request));
}

Orvex::JsonValue JsonHttpService::Read(const HttpResponse& response) {
  if (!response.IsSuccessful() || response.Body.empty()) return nullptr;
  try {
    return Orvex::JsonValue::Parse(response.Body);
  } catch (const Engine::FormatError& error) {
    Refuse(response, error);
  }
}

void JsonHttpService::Refuse(const HttpResponse& response, const Engine::FormatError& error) {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.JsonHttpService");
  constexpr size_t SHOWN = 500;
  log.Error("An error occurred deserializing JSON: " + response.Body.substr(0, SHOWN),
            std::current_exception());
  throw HttpServiceException(error.what(), std::current_exception());
}

}  // namespace Kestova
