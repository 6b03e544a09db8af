// Whether the web services take the player for a cheater. Those meet only each other, in modes whose rules say so.
#pragma once
#include "engine/tasks/task.h"
#include "net/webservices/web_service_request.h"

namespace Zal {

struct CheaterResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  bool IsCheater = false;
};

class GetCheaterStatus : public OrvexNet::WebServiceCall<OrvexNet::NoBody, CheaterResponse> {
 public:
  GetCheaterStatus()
      : WebServiceCall(OrvexNet::Routes::OutsideServices, OrvexNet::HttpMethod::Get, "cheater") {}
};

// What was answered last, in the player's save.
struct CheaterFlag {
  static constexpr int64_t HOURS = 1;

  bool IsCheater = false;
  int64_t NextRequest = 0;  // in the server's time
};

// Brings the flag up to date, unless it was asked for within the last hour. Without an answer, he is none.
Engine::Task<> UpdateCheaterFlag();

}  // namespace Zal
