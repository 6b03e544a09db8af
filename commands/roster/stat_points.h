// The tokens that an omega creature earns with its levels: the player spends them on its stats, takes all of them back
// at a price, or leaves it to the server.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

struct AttributeDistributionCommandParameters {
  static constexpr const char* CREATURE = "c";
  static constexpr const char* CREATURE_UNIQUE_ID = "cuid";  // the species' GUID, as a text
  static constexpr const char* STAT_ATRRIBUTES = "atr";
  static constexpr const char* UNASSIGNED_STAT_POINTS = "uapts";
  static constexpr const char* STAT_OFFSET_MAP = "som";  // StatOffsets
  static constexpr const char* RESET_ALL_COST = "rac";
  static constexpr const char* RESET_ALL_COST_STRING = "racs";
  static constexpr const char* AUTO_ASSIGN_ENABLED = "aae";  // bool
  // For analytics
  static constexpr const char* DELTA_STAT_TOKENS = "dst";
  static constexpr const char* USED_AUTO_ASSIGN = "uaa";

  static constexpr const char* ATTRIBUTE_DISTRIBUTION_POPUP = "PopupCreatureStatDistribution";
  static constexpr const char* RESET_ALL_STATS_CONFIRM_POPUP = "PopupResetALLStat";
  static constexpr const char* LEAVE_STAT_INCREASE_POPUP = "PopupLeaveStatIncrease";
  static constexpr const char* STAT_BAR_GRAPH_TOOLTIP = "PopupStatBarGraphInfo";
};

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

class SetCreatureStatsLevel_Request : public SfcRequestFor<SetCreatureStatsLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  StatOffsets StatOffsetsMap;
  int64_t OperationUID = 0;
};

class SetCreatureStatsLevel_Dispatcher : public NetworkCommand<SetCreatureStatsLevel_Request> {
 public:
  explicit SetCreatureStatsLevel_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_CREATURE_STATS_LEVEL, SHEET_COMMAND) {}

 protected:
  void Fill(SetCreatureStatsLevel_Request& request) override;
  void CommandCallBack(const Ptr<SetCreatureStatsLevel_Response>& response) override;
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

class ResetCreatureStatsLevels_Request : public SfcRequestFor<ResetCreatureStatsLevels_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUniqueID;
  int64_t OperationUID = 0;
};

class ResetCreatureStatsLevels_Dispatcher : public NetworkCommand<ResetCreatureStatsLevels_Request> {
 public:
  explicit ResetCreatureStatsLevels_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RESET_CREATURE_STAT_LEVELS, SHEET_COMMAND) {}

 protected:
  void Fill(ResetCreatureStatsLevels_Request& request) override;
  void CommandCallBack(const Ptr<ResetCreatureStatsLevels_Response>& response) override;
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

class SetCreatureAutoAssign_Dispatcher : public NetworkCommand<SetCreatureAutoAssign_Request> {
 public:
  explicit SetCreatureAutoAssign_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_CREATURE_AUTO_ASSIGN, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(SetCreatureAutoAssign_Request& request) override;
  void CommandCallBack(const Ptr<SetCreatureAutoAssign_Response>& response) override;
};

}  // namespace Zal
