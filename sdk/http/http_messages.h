// What a web service is asked, and what it answers.
//
//   const HttpRequest request = HttpRequestBuilder::Post(uri).Header("X-Game", "5").Body(record).Build();
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "base/json/json_mapper.h"
#include "sdk/http/http_headers.h"

namespace Kestova {

struct HttpRequest {
  std::string Method = "GET";
  std::string Uri;
  HttpHeaders Headers = {};
  std::string Body = {};
  // For the whole exchange, in milliseconds. Without one, that of all requests counts.
  std::optional<int32_t> Timeout = {};
  // Is sent although the network seems to be away.
  bool IgnoreNetworkState = false;
  // The service that knows the network logs nothing of it, nor of its answer. Others may, such as JsonHttpService when it
  // can't read one.
  bool LoggingDisabled = false;
};

struct HttpResponse {
  int32_t StatusCode = 0;
  HttpHeaders Headers = {};
  std::string Body = {};

  bool IsSuccessful() const { return StatusCode >= 200 && StatusCode < 300; }
  // Empty when there is none.
  std::string Header(const std::string& name) const;
};

// What all requests share.
struct HttpGlobals {
  HttpHeaders Headers = {};
  int32_t Timeout = 10'000;
};

class HttpRequestBuilder {
 public:
  static HttpRequestBuilder Get(std::string uri) { return {"GET", std::move(uri)}; }
  static HttpRequestBuilder Head(std::string uri) { return {"HEAD", std::move(uri)}; }
  static HttpRequestBuilder Post(std::string uri) { return {"POST", std::move(uri)}; }
  static HttpRequestBuilder Put(std::string uri) { return {"PUT", std::move(uri)}; }
  static HttpRequestBuilder Patch(std::string uri) { return {"PATCH", std::move(uri)}; }
  static HttpRequestBuilder Delete(std::string uri) { return {"DELETE", std::move(uri)}; }

  HttpRequestBuilder& Header(const std::string& name, std::string value) {
    return _request.Headers[name] = std::move(value), *this;
  }
  // Only POST, PUT and PATCH carry one.
  HttpRequestBuilder& Body(std::string bytes) { return _request.Body = std::move(bytes), *this; }
  // As JSON, by its fields.
  template <Engine::Describable T>
  HttpRequestBuilder& Body(const T& record) {
    _request.Headers.AddMissing("Content-Type", "application/json");
    return Body(Orvex::JsonMapper::From(record).ToJson());
  }
  HttpRequestBuilder& Timeout(int32_t milliseconds) { return _request.Timeout = milliseconds, *this; }
  HttpRequestBuilder& IgnoreNetworkState() { return _request.IgnoreNetworkState = true, *this; }
  HttpRequestBuilder& DisableLogging() { return _request.LoggingDisabled = true, *this; }

  HttpRequest Build() const;

 private:
  HttpRequestBuilder(std::string method, std::string uri) : _request{std::move(method), std::move(uri)} {}
  HttpRequest _request;
};

// For traces: with its headers, but for the values of those that prove who somebody is, and its whole body when that is
// text. Secrets in the address or the body stay in.
std::string ToReadable(const HttpRequest& request);
std::string ToReadable(const HttpResponse& response);

// How messages are kept on the disk: a line of JSON, and the body as it is.
std::string ToStored(const Orvex::JsonValue::Object& head, const std::string& body);
struct StoredMessage {
  Orvex::JsonValue Head;
  std::string Body;
};
// Throws FormatError.
StoredMessage FromStored(const std::string& stored);
Orvex::JsonValue ToJson(const HttpHeaders& headers);
HttpHeaders HeadersFrom(const Orvex::JsonValue* json);

}  // namespace Kestova
