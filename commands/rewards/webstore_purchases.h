// What the player has bought in the web: the server hands it over when the client asks. It counts as yet to be seen from then
// on (missed_rewards.h).
#pragma once
#include "commands/rewards/missed_rewards.h"

namespace Zal {

class GetWebstorePurchases_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<MissedRewards> Purchases;  // none when there is nothing new
  std::string NameKey;           // of what he had ordered
  bool IsWorth = false;          // he gets its worth in gems, since it is over, or his already
};
class GetWebstorePurchases_Request : public OperationRequest<GetWebstorePurchases_Response> {};

// He has seen them.
class CollectWebstorePurchases_Response : public Command_Response_Results {};
class CollectWebstorePurchases_Request : public SfcRequestFor<CollectWebstorePurchases_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> RewardIds;
  std::vector<std::string> OrdersInMailbox;  // as in MissedRewards
};
// None tells nothing.
void TellThatPurchasesAreSeen(const MissedRewards& purchases);

}  // namespace Zal
