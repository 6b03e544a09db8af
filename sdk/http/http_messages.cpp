/*
 * Builds requests, makes messages readable for the log, and turns them into stored text and back.
 * A stored message is split at its first line break, so the head has to stay on one line while the
 * body may hold any bytes.
 */
#include "sdk/http/http_messages.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/core/contains.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

using Orvex::JsonValue;

std::string HttpResponse::Header(const std::string& name) const {
  const std::string* const found = Headers.Find(name);
  return found ? *found : "";
}

HttpRequest HttpRequestBuilder::Build() const {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.HttpRequestBuilder");
  HttpRequest request = _request;
  // Among the methods the builder offers, just POST, PUT and PATCH start with P. The body is
  // cleared in a copy, so the builder can be used again.
  const bool mayHaveBody = request.Method.starts_with('P');
  if (!request.Body.empty() && !mayHaveBody) {
    log.Warn(request.Method + " HttpRequests cannot have a Body. The Body will be ignored.");
    request.Body.clear();
  }
  return request;
}

namespace {

std::string ToReadable(const HttpHeaders& headers) {
  std::string text;
  for (const auto& [name, value] : headers) {
    const std::string lower = Orvex::ToLower(name);
    // Looks for parts of names: "auth" also covers Proxy-Authorization, and "cookie" Set-Cookie.
    const bool isSecret = Engine::Contains(lower, "auth") || Engine::Contains(lower, "cookie") ||
                          Engine::Contains(lower, "token") || Engine::Contains(lower, "api-key");
    text += "\n" + name + ": " + (isSecret ? "..." : value);
  }
  return text;
}

// Pictures and the like would fill the log with signs that nobody can read.
std::string ToReadable(const std::string& body) {
  // As signed char, the bytes of UTF-8 letters would be negative, lie below the blank and make "ä"
  // look like no text.
  const bool isText = std::ranges::none_of(body, [](unsigned char letter) {
    return letter < ' ' && letter != '\n' && letter != '\r' && letter != '\t';
  });
  return isText ? body : "(" + std::to_string(body.size()) + " bytes)";
}

}  // namespace

std::string ToReadable(const HttpRequest& request) {
  return request.Method + " " + request.Uri + ToReadable(request.Headers) + "\n\n" + ToReadable(request.Body);
}
std::string ToReadable(const HttpResponse& response) {
  return std::to_string(response.StatusCode) + ToReadable(response.Headers) + "\n\n" +
         ToReadable(response.Body);
}

std::string ToStored(const JsonValue::Object& head, const std::string& body) {
  return JsonValue(head).ToJson() + "\n" + body;
}

StoredMessage FromStored(const std::string& stored) {
  const size_t end = stored.find('\n');
  if (end == stored.npos) throw Engine::FormatError("A stored message breaks off.");
  return {JsonValue::Parse(std::string_view(stored).substr(0, end)), stored.substr(end + 1)};
}

JsonValue ToJson(const HttpHeaders& headers) {
  JsonValue::Object json;
  for (const auto& [name, value] : headers) json[name] = value;
  return json;
}

HttpHeaders HeadersFrom(const JsonValue* json) {
  HttpHeaders headers;
  // Null, or JSON that is no object, gives no headers rather than a failure.
  if (const auto* const values = json ? json->As<JsonValue::Object>() : nullptr) {
    for (const auto& [name, value] : *values) headers[name] = value.ToText();
  }
  return headers;
}

}  // namespace Kestova
