// Reports how much the player has spent in the store. A command whose answer matters even if the connection
// is lost: it is saved, sent again after the reconnection, and applied once.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class SetTotalSpent_Response : public Command_Response_Results {};

class SetTotalSpent_Request : public CriticalRequest<SetTotalSpent_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TotalSpent = 0;
};

class SetTotalSpent_Dispatcher : public NetworkCommand<SetTotalSpent_Request> {
 public:
  explicit SetTotalSpent_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_TOTAL_SPENT,
                       {.Repeated = RepeatedAnswers::HandleAfterStartUp}) {}

 protected:
  void Fill(SetTotalSpent_Request& request) override;
  void CommandCallBack(const Ptr<SetTotalSpent_Response>& response) override;
};

}  // namespace Zal
