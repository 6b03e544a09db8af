// How far the player is in the challenges on the map. PlayerSave keeps it.
#pragma once
#include "commands/framework/messages.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

class GetPVEChallengeProgressions_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<PVEChallengeProgression>> Progressions;
};
class GetPVEChallengeProgressions_Request : public SfcRequestFor<GetPVEChallengeProgressions_Response> {};
}  // namespace Zal
