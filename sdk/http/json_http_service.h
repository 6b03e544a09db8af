// Asks services that speak JSON:
//
//   const auto response = co_await json.Request<Forecast>(HttpRequestBuilder::Get(uri).Build());
//   if (response.Body) Show(*response.Body);
#pragma once
#include "sdk/http/http_service.h"

namespace Kestova {

template <class T>
struct TypedHttpResponse {
  HttpResponse Raw;
  // None for an answer outside 200 to 299, or without a body.
  std::optional<T> Body;
  int32_t StatusCode() const { return Raw.StatusCode; }
};

class JsonHttpService {
 public:
  explicit JsonHttpService(Engine::Ptr<IHttpService> service) : _service(std::move(service)) {}

  // Fails with an HttpServiceException for an answer that isn't a T.
  template <Engine::Describable T>
  IFuture<TypedHttpResponse<T>> Request(HttpRequest request) const {
    return Send(std::move(request)).Then([](const HttpResponse& response) {
      TypedHttpResponse<T> typed{response, {}};
      const Orvex::JsonValue json = Read(response);
      if (json.IsNull()) return typed;
      try {
        typed.Body = Orvex::JsonMapper::To<T>(json);
      } catch (const Engine::FormatError& error) {
        Refuse(response, error);
      }
      return typed;
    });
  }
  // For who needs nothing of the answer's body.
  IFuture<HttpResponse> Send(HttpRequest request) const;

 private:
  static Orvex::JsonValue Read(const HttpResponse& response);
  [[noreturn]] static void Refuse(const HttpResponse& response, const Engine::FormatError& error);

  const Engine::Ptr<IHttpService> _service;
};

}  // namespace Kestova
