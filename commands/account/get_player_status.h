// Fetches the player's status. Tells the answer, or that there was none, as EventDelegate::PlayerStatusRetrieved. When
// the connection was lost meanwhile, the start-up fetches it again after the reconnection.
#pragma once
#include <functional>

#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class GetPlayerStatus_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
  int64_t MembershipEnd = 0;  // in milliseconds since 1970; 0 for who isn't a member
};

class GetPlayerStatus_Request : public SfcRequestFor<GetPlayerStatus_Response> {
 public:
  // Whether the player is being shown rewards: his trophies count up only afterwards. Answered by the folder that
  // shows them.
  static inline std::function<bool()> IsCollectingRewards;
};

}  // namespace Zal
