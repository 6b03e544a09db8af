// Finds the game server on which friends play together.
#pragma once
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct LoopTokenRedirectBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string LoopToken;
};
struct LoopTokenRedirectResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  // Opens a session there.
  std::string Token;
  std::string GameServerFqdn;
};

class LoopTokenRedirect : public WebServiceCall<LoopTokenRedirectBody, LoopTokenRedirectResponse> {
 public:
  LoopTokenRedirect() : WebServiceCall(Routes::Status, HttpMethod::Post, "loopTokenRedirect") {}
};

}  // namespace OrvexNet
