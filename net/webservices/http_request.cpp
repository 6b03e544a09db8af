#include "net/webservices/http_request.h"

#include "base/support/url_utility.h"

namespace OrvexNet {

std::string_view NameOf(HttpMethod method) {
  static constexpr std::string_view NAMES[] = {"GET", "PUT", "POST", "DELETE", "PATCH"};
  return NAMES[static_cast<size_t>(method)];
}

UrlParameter::UrlParameter(const Orvex::FormatArgument& value)
    : Text(Orvex::UrlUtility::Encode(value.Text())) {}

UrlParameter::UrlParameter(const Orvex::DateTime& value)
    : Text(Orvex::UrlUtility::Encode(Orvex::Format("{0}.{1:D7}Z",
                                                   value.ToUniversal().ToText("yyyy-MM-ddTHH:mm:ss"),
                                                   value.Ticks() % Orvex::TimeSpan::TICKS_PER_SECOND))) {}

HttpRequestBuilder& HttpRequestBuilder::SetRoute(const Route& route) {
  _route = &route;
  return *this;
}

HttpRequestBuilder& HttpRequestBuilder::SetMethod(HttpMethod method) {
  _method = method;
  return *this;
}

HttpRequestBuilder& HttpRequestBuilder::SetCommand(std::string command) {
  _command = std::move(command);
  return *this;
}

HttpRequestBuilder& HttpRequestBuilder::SetCommand(std::string_view format, const UrlParameter& argument) {
  return SetCommand(Orvex::Format(format, argument.Text));
}

HttpRequestBuilder& HttpRequestBuilder::AddQueryParameter(const std::string& name,
                                                          const std::vector<UrlParameter>& values,
                                                          Lists lists) {
  bool isFirst = true;
  for (const UrlParameter& value : values) {
    if (isFirst || lists == Lists::Repeated) {
      _query += (_query.empty() ? "" : "&") + name + "=" + value.Text;
    } else {
      _query += "," + value.Text;
    }
    isFirst = false;
  }
  return *this;
}

HttpRequestBuilder& HttpRequestBuilder::SetBody(Engine::Ptr<Engine::Object> body) {
  _body = std::move(body);
  return *this;
}

Engine::Ptr<const HttpRequest> HttpRequestBuilder::Build(const ResponseType& response) const {
  const auto check = [](bool isSet, std::string_view what) {
    if (!isSet) throw Engine::InvalidOperation(Orvex::Format("The {0} of the request was not set.", what));
  };
  check(_route != nullptr, "route");
  check(_method.has_value(), "method");
  check(_command.has_value(), "command");
  return Engine::New<HttpRequest>(HttpRequest{_route, *_method, *_command, _query, {}, _body, response});
}

}  // namespace OrvexNet
