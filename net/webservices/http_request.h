// What a web service is asked, and what it answers, before and after they are put into HTTP. A request
// doesn't change once it is sent.
#pragma once
#include <map>
#include <typeinfo>

#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "net/webservices/route.h"

namespace OrvexNet {

enum class HttpMethod : int32_t { Get, Put, Post, Delete, Patch };
// In capitals.
std::string_view NameOf(HttpMethod method);

struct HeaderNameOrder {
  bool operator()(const std::string& a, const std::string& b) const {
    return Orvex::ToLower(a) < Orvex::ToLower(b);
  }
};
// Names in any case.
using HttpHeaderMap = std::map<std::string, std::string, HeaderNameOrder>;

// Says of a class that an answer is whole without any data of it.
template <class T>
concept IsNullableData = requires(T data) { data.NULLABLE_PAYLOAD_DATA; };

// The class of the data that a service answers with.
struct ResponseType {
  template <class T>
  static constexpr ResponseType Of() {
    return {&typeid(T), [] { return Engine::Ptr<Engine::Object>(Engine::New<T>()); }, IsNullableData<T>};
  }

  const std::type_info* Type;
  Engine::Ptr<Engine::Object> (*New)();
  bool IsNullable;
};

struct HttpRequest {
  const OrvexNet::Route* Route;
  HttpMethod Method;
  // The path below the route.
  std::string Command;
  // Without its question mark.
  std::string Query;
  HttpHeaderMap Headers;
  // None for a request without a body.
  Engine::Ptr<Engine::Object> Body;
  ResponseType Response;
  // Cancelled where it would have to wait, for its command's next call or an earlier request of the command.
  bool CancelInsteadOfQueue = false;
};

struct HttpResponse {
  HttpHeaderMap Headers;
  // Of the class that the service's dialect answers with; none when the body of a failure can't be read.
  Engine::Ptr<Engine::Object> Body;
};

// A value as it stands in an address.
struct UrlParameter {
  template <class T>
    requires std::convertible_to<T, Orvex::FormatArgument>
  UrlParameter(const T& value) : UrlParameter(Orvex::FormatArgument(value)) {}
  UrlParameter(const Orvex::FormatArgument& value);
  // The same moment in UTC.
  UrlParameter(const Orvex::DateTime& value);
  std::string Text;
};

// Builds the requests to the environment's services.
class HttpRequestBuilder {
 public:
  enum class Lists { Joined, Repeated };  // "ids=1,2" or "ids=1&ids=2"

  HttpRequestBuilder& SetRoute(const Route& route);
  HttpRequestBuilder& SetMethod(HttpMethod method);
  HttpRequestBuilder& SetCommand(std::string command);
  // The format's {0} is the argument.
  HttpRequestBuilder& SetCommand(std::string_view format, const UrlParameter& argument);
  HttpRequestBuilder& AddQueryParameter(const std::string& name, const std::vector<UrlParameter>& values,
                                        Lists lists = Lists::Joined);
  HttpRequestBuilder& SetBody(Engine::Ptr<Engine::Object> body);

  // Throws InvalidOperation when the route, the method or the command was never set.
  template <class Response>
  Engine::Ptr<const HttpRequest> Build() const {
    return Build(ResponseType::Of<Response>());
  }

 private:
  Engine::Ptr<const HttpRequest> Build(const ResponseType& response) const;

  const Route* _route = nullptr;
  std::optional<HttpMethod> _method;
  std::optional<std::string> _command;
  std::string _query;
  Engine::Ptr<Engine::Object> _body;
};

}  // namespace OrvexNet
