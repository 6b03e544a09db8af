// Keeps on the server which news the player has read, and when he last looked at them.
#pragma once
#include <string>
#include <vector>

#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

// Marks events and offers as read.
class AddReadEvent_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EventIds;  // all that count as read
};
class AddReadEvent_Request : public CriticalRequest<AddReadEvent_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EventIds;
};

class UpdateSeenNewsTimestamp_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class UpdateSeenNewsTimestamp_Request : public SfcRequestFor<UpdateSeenNewsTimestamp_Response> {};

}  // namespace Zal
