#include "commands/roster/stat_points.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<SetCreatureStatsLevel_Request> SET_STATS(CommandIds::SET_CREATURE_STATS_LEVEL);
const SfcCommand<ResetCreatureStatsLevels_Request> RESET_STATS(CommandIds::RESET_CREATURE_STAT_LEVELS);
const SfcCommand<SetCreatureAutoAssign_Request> SET_AUTO_ASSIGN(CommandIds::SET_CREATURE_AUTO_ASSIGN);

}  // namespace

// --- Raising stats

void SetCreatureStatsLevel_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("atr", Attributes, Optional{});
  fields("uapts", UnassignedPoints, Optional{});
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCreatureStatsLevel_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("som", StatOffsetsMap);
  OperationRequest::Describe(fields);
}

// --- Taking all tokens back

void ResetCreatureStatsLevels_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("uapts", UnassignedPoints, Optional{});
  fields("aae", AutoAssignEnabled, Optional{});
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResetCreatureStatsLevels_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  OperationRequest::Describe(fields);
}

// --- Leaving it to the server

void SetCreatureAutoAssign_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("aae", AutoAssignEnabled, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCreatureAutoAssign_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("aae", AutoAssignEnabled);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
