#include "commands/session/reset_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<ResetCreatureStatsLevels_Request> RESET_STATS(CommandIds::RESET_CREATURE_STAT_LEVELS);
const SfcCommand<ResetSave> RESET_SAVE("j.d.rs", {.Critical = CriticalLevel::Low});
}  // namespace

void ResetCreatureStatsLevels_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("uapts", UnassignedPoints, Optional{});
  fields("aae", AutoAssignEnabled, Optional{});
  fields("res", Modified_Resources, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResetCreatureStatsLevels_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

void ResetSave::Describe(Fields& fields) { SfcRequestFor::Describe(fields); }

}  // namespace Zal
