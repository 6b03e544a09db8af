// Takes back what tokens bought for a creature's stats, or the player's whole progress. Others send these;
// here is what they say.
#pragma once
#include <vector>

#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

class ResetCreatureStatsLevels_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  int32_t UnassignedPoints = 0;
  bool AutoAssignEnabled = false;
  std::vector<TypeAmount> Modified_Resources;
};
class ResetCreatureStatsLevels_Request : public SfcRequestFor<ResetCreatureStatsLevels_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  int64_t OperationUID = 0;
};

class ResetSaveResponse : public SfcResponse {};
class ResetSave : public SfcRequestFor<ResetSaveResponse> {
 public:
  void Describe(Fields& fields) override;
};

}  // namespace Zal
