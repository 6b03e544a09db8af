// Tells the game server that a player's session begins, and learns how many he had. Ends with
// EventDelegate::StartBootstrap, whatever the server says: the start-up goes on.
#pragma once
#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"
#include "core/params/parameter_key.h"

namespace Zal {

class StartBootstrap_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool IsSampleUser = false;
  bool IsNewUser = false;
  bool HasFtueRestart = false;  // the tutorial begins anew
  int64_t SessionCount = 0;
  int64_t PlayedDayCount = 0;
};

class StartBootstrap_Request : public CriticalRequest<StartBootstrap_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CustomerKey;
  std::string DeviceUniqueIdentifier;
};

// Whether the server has begun the player's tutorial anew, and nobody has told him yet: world.Get<FtueRestart>().
struct FtueRestart {
  bool IsNews = false;
};

class StartBootstrap_Dispatcher : public NetworkCommand<StartBootstrap_Request> {
 public:
  static constexpr Key<std::string> CUSTOMER_ID_KEY = "CustomerId";

  explicit StartBootstrap_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::START_BOOTSTRAP, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void Fill(StartBootstrap_Request& request) override;
  void CommandCallBack(const Ptr<StartBootstrap_Response>& response) override;
};

}  // namespace Zal
