// Paying for a challenge on the map: to begin it, and to go on after too many lost battles.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

class BuyChallenge_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<PVEChallengeProgression> UpdatedProgression;
  std::vector<TypeAmount> NewResourcesValues;
};

template <class Response>
class BuyChallenge_Request : public OperationRequest<Response, CriticalRequest<Response>> {
 public:
  void Describe(Fields& fields) override {
    fields("etid", EventTrackingId);
    OperationRequest<Response, CriticalRequest<Response>>::Describe(fields);
  }
  std::string EventTrackingId;
};

class BuyEnterChallenge_Response : public BuyChallenge_Response {};
class BuyEnterChallenge_Request : public BuyChallenge_Request<BuyEnterChallenge_Response> {};

class BuyContinueChallenge_Response : public BuyChallenge_Response {};
class BuyContinueChallenge_Request : public BuyChallenge_Request<BuyContinueChallenge_Response> {};

}  // namespace Zal
