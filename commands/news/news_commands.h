// Keeps on the server which news the player has read, and when he last looked at them.
#pragma once
#include <string>
#include <vector>

#include "commands/framework/network_command.h"
#include "commands/player/player_status.h"

namespace Zal {

// Marks events and offers as read: their ids stand under "ree" in the arguments.
class AddReadEvent_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EventIds;  // all that were ever read
};
class AddReadEvent_Request : public CriticalRequest<AddReadEvent_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> EventIds;
};
class AddReadEvent_Dispatcher : public NetworkCommand<AddReadEvent_Request> {
 public:
  explicit AddReadEvent_Dispatcher(const CommandServices& services);

 protected:
  void Fill(AddReadEvent_Request& request) override;
  void CommandCallBack(const Ptr<AddReadEvent_Response>& response) override;
};

class UpdateSeenNewsTimestamp_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class UpdateSeenNewsTimestamp_Request : public SfcRequestFor<UpdateSeenNewsTimestamp_Response> {};
class UpdateSeenNewsTimestamp_Dispatcher : public NetworkCommand<UpdateSeenNewsTimestamp_Request> {
 public:
  explicit UpdateSeenNewsTimestamp_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UPDATE_SEEN_NEWS_TIMESTAMP) {}
  static void Dispatch();

 protected:
  void CommandCallBack(const Ptr<UpdateSeenNewsTimestamp_Response>& response) override;
};

}  // namespace Zal
