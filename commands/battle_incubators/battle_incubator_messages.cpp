/*
 * Binds the incubator commands to their ids and describes their messages. Reading, unlocking and
 * opening name the incubator by "biid", and their answers share BattleIncubator_Response, which
 * brings back one incubator under "bi". Opening adds the rewards to that.
 */
#include "commands/battle_incubators/battle_incubator_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<BattleIncubatorList_Request> GET_LIST(CommandIds::GET_BATTLE_INCUBATOR_LIST);
// The three commands that act on a single incubator set Critical to Low; asking for the list keeps
// the default.
const SfcCommand<ReadBattleIncubator_Request> READ(CommandIds::READ_BATTLE_INCUBATOR,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<UnlockBattleIncubator_Request> UNLOCK(CommandIds::UNLOCK_BATTLE_INCUBATOR,
                                                       {.Critical = CriticalLevel::Low});
const SfcCommand<OpenBattleIncubator_Request> OPEN(CommandIds::OPEN_BATTLE_INCUBATOR,
                                                   {.Critical = CriticalLevel::Low});

}  // namespace

void BattleIncubator_Response::Describe(Fields& fields) {
  fields("bi", Incubator, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- All of them

void BattleIncubatorList_Response::Describe(Fields& fields) {
  // Called directly rather than under a key, so the list and the two last ids lie at the top level
  // of the answer.
  Incubators.Describe(fields);
  Command_Response_Results::Describe(fields);
}

// --- A new one was seen

void ReadBattleIncubator_Request::Describe(Fields& fields) {
  fields("biid", IncubatorId);
  CriticalRequest::Describe(fields);
}

// --- Starting one

void UnlockBattleIncubator_Request::Describe(Fields& fields) {
  fields("biid", IncubatorId);
  fields("su", IsSubscribed);
  CriticalRequest::Describe(fields);
}

// --- Opening one

void OpenBattleIncubator_Response::Describe(Fields& fields) {
  // Both bases have a Describe, so each is called by name; leaving one out would lose either the
  // rewards or the incubator.
  RewardAnswer::Describe(fields);
  BattleIncubator_Response::Describe(fields);
}

void OpenBattleIncubator_Request::Describe(Fields& fields) {
  fields("biid", IncubatorId);
  fields("bisc", SkipCost, Optional{});
  fields("bicre", PvPIncubatorCostReductionEvent, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
