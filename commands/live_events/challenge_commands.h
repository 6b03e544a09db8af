// How far the player is in the challenges of live events. PlayerSave keeps it.
#pragma once
#include "commands/framework/network_command.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

// Always ends with EventDelegate::PVEChallengeProgressionsReceivedEvent.
class GetPVEChallengeProgressions_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<PVEChallengeProgression>> Progressions;
};
class GetPVEChallengeProgressions_Request : public SfcRequestFor<GetPVEChallengeProgressions_Response> {};
class GetPVEChallengeProgressions_Dispatcher : public NetworkCommand<GetPVEChallengeProgressions_Request> {
 public:
  explicit GetPVEChallengeProgressions_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS) {}

 protected:
  void CommandCallBack(const Ptr<GetPVEChallengeProgressions_Response>& response) override;
};

}  // namespace Zal
