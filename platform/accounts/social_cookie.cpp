#include "platform/accounts/social_cookie.h"

#include "base/json/json_value.h"
#include "base/values/text.h"
#include "net/auth/credentials.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/network_behavior.h"
#include "net/runtime/network_information.h"
#include "net/webservices/http_protocol.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using Orvex::JsonValue;

Engine::Task<std::string> ExchangeForCookie(std::string credentialId, std::string credentialToken) {
  if (!OrvexNetWrapper::GetService<OrvexNet::CredentialSecurity>()->Enabled()) co_return std::string();
  OrvexNet::RawHttpRequest request;
  request.Method = OrvexNet::HttpMethod::Post;
  request.Url = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl +
                "outsideservices/command/socialNetworkData";
  request.Body =
      JsonValue(JsonValue::Object{{"credentialId", credentialId}, {"credentialToken", credentialToken}})
          .ToJson();
  const auto timeout = OrvexNetWrapper::GetService<OrvexNet::NetworkBehaviorInformation>()->HttpTimeout;
  const OrvexNet::RawHttpResponse response =
      co_await OrvexNetWrapper::GetService<OrvexNet::IHttpProtocol>()->SendAsync(
          std::move(request), Engine::CancellationToken(), timeout);
  if (response.Code != 200)
    throw OrvexNet::NetworkException(Orvex::Format("Unexpected response code {0}.", response.Code));
  const JsonValue answer = JsonValue::Parse(response.Body);
  const JsonValue* const data = answer.Find("data");
  if (!data) throw OrvexNet::NetworkException("The exchange of a token has no data.");
  const JsonValue* const uuid = data->Find("uuid");
  const std::string* const cookie = uuid ? uuid->As<std::string>() : nullptr;
  co_return cookie ? *cookie : std::string();
}

}  // namespace Zal
