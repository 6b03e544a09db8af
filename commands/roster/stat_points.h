// The tokens that an omega creature earns with its levels: the player spends them on its stats, takes all of them back
// at a price, or leaves it to the server.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

// By how many levels each stat is raised, by its name, such as "Health".
using StatOffsets = std::unordered_map<std::string, int32_t>;

// Ends with EventDelegate::CreatureAttributeStatLevelChanged, also when it was refused.
class SetCreatureStatsLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  OrvexNet::GameServerMap Attributes;  // how often each stat was raised, by its name
  int32_t UnassignedPoints = 0;
  std::vector<TypeAmount> ModifiedResources;
};

class SetCreatureStatsLevel_Request : public OperationRequest<SetCreatureStatsLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  StatOffsets StatOffsetsMap;
  bool IsSpread = false;  // the game has chosen the stats: for analytics, and not sent
};

// Ends with EventDelegate::CreatureAttributeResetAll, also when it was refused.
class ResetCreatureStatsLevels_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  int32_t UnassignedPoints = 0;
  bool AutoAssignEnabled = false;
  std::vector<TypeAmount> ModifiedResources;
};

class ResetCreatureStatsLevels_Request : public OperationRequest<ResetCreatureStatsLevels_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  bool IsForSpreading = false;  // the game is to choose anew: not sent either
};

// Lets the server spend the tokens of future levels. Ends with EventDelegate::CreatureAutoAssignUpdatedEvent.
class SetCreatureAutoAssign_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueId;
  bool AutoAssignEnabled = false;
};

class SetCreatureAutoAssign_Request : public SfcRequestFor<SetCreatureAutoAssign_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  bool AutoAssignEnabled = false;
};

}  // namespace Zal
