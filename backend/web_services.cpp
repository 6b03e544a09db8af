#include "backend/web_services.h"

#include "base/json/json_value.h"

namespace Backend {

namespace {

using Orvex::JsonValue;

JsonValue::Object Status(const Settings& settings, uint16_t gamePort) {
  return {{"Status", settings.IsOnline},
          {"Message", settings.IsOnline ? "" : "The servers are being looked after. Please come back later."},
          {"State", settings.State},
          {"TosUrl", "https://localhost/terms/1"},
          {"Country", "CA"},
          {"AssetsVersion", "1"},
          {"Fqdn", "localhost"},
          {"Port", int64_t(gamePort)},
          {"DisableServices", JsonValue::Array()}};
}

// The answer to a command that has nothing to tell.
JsonValue::Object Envelope(const std::string& path, JsonValue::Object data) {
  return {{"uri", path}, {"data", std::move(data)}, {"nextCallTimeMillis", int64_t(0)}};
}

}  // namespace

WebAnswer AnswerWebService(const Settings& settings, uint16_t gamePort, const WebRequest& request) {
  const std::string& path = request.Path;
  if (path == "/status/v3") return {200, JsonValue(Status(settings, gamePort)).ToJson()};
  if (path.starts_with("/assets/")) return {200, "[]"};
  if (path.ends_with("/rateLimiterStateEntries")) {
    return {200, JsonValue(Envelope(path, {{"collectionData", JsonValue::Array()}})).ToJson()};
  }
  if (path.find("/command/") != path.npos) return {200, JsonValue(Envelope(path, {})).ToJson()};
  return {404, "{}"};
}

}  // namespace Backend
