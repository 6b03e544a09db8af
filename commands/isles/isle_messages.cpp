/*
 * Ties the requests about the trial isles to their command ids and names the fields of each
 * message by the short keys that travel on the line. A request's base class says which response
 * answers it. Several requests share IOTSave_Response, which has room for the whole save under
 * "iot", while others answer with the parts that concern them. Each request and response describes
 * its own fields first and then calls its base, without which the fields of the base would be left
 * out. Both sides must agree on the keys, so a key can't be renamed on one side alone.
 */
#include "commands/isles/isle_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

// Nothing here uses these constants by name: their effect lies in being constructed at start-up,
// which joins a request type to its id. A new request needs a line here, too.
const SfcCommand<GetIOTSave_Request> GET_SAVE(CommandIds::GET_IOT_SAVE);
const SfcCommand<IOTRestoreCreature_Request> RESTORE(CommandIds::IOT_RESTORE_CREATURE);
const SfcCommand<IOTCompleteReviveNode_Request> REVIVE(CommandIds::IOT_COMPLETE_REVIVE_NODE);
const SfcCommand<IOTDroneStart_Request> START_HUNT(CommandIds::IOT_DRONE_START);
// The end of a hunt is the one command here that sets a critical level of its own.
const SfcCommand<IOTDroneCompleted_Request> END_HUNT(CommandIds::IOT_DRONE_COMPLETED,
                                                     {.Critical = CriticalLevel::Low});
const SfcCommand<IOTSaveDialogProgress_Request> SAVE_DIALOGS(CommandIds::IOT_SAVE_DIALOG_PROGRESS);
const SfcCommand<IOTUpdateNarrative_Request> UPDATE_NARRATIVE(CommandIds::IOT_UPDATE_NARRATIVE);
const SfcCommand<IOTUpdateTicketResetSeen_Request> SEE_TICKETS(CommandIds::IOT_UPDATE_TICKET_RESET_SEEN);
const SfcCommand<IOTSetPopupStartEndTimer_Request> SET_TIMES(CommandIds::IOT_SET_POPUP_START_END_TIMER);
const SfcCommand<CheatIotSetCreatureDeadOrAlive_Request> SET_CREATURE(
    CommandIds::CHEAT_IOT_SET_CREATURE_DEAD_OR_ALIVE);
const SfcCommand<CheatIotSetNodeState_Request> SET_NODE(CommandIds::CHEAT_IOT_SET_NODE_STATE);
const SfcCommand<CheatResetIOTProgress_Request> RESET(CommandIds::CHEAT_RESET_IOT_PROGRESS);

}  // namespace

void IOTSave_Response::Describe(Fields& fields) {
  fields("iot", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

// No save comes with this answer. It has the new resource values and, under the same keys as the
// request, the creature, event and isle, so that the receiver can tell which entry of its own save
// is meant.
void IOTRestoreCreature_Response::Describe(Fields& fields) {
  fields("res", NewResourceValues, Optional{});
  fields("cid", CreatureGuid);
  fields("ioteid", IOTEventId);
  fields("iguid", IsleId);
  Command_Response_Results::Describe(fields);
}
void IOTRestoreCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureGuid);
  fields("ioteid", IOTEventId);
  fields("iguid", IsleId);
  OperationRequest::Describe(fields);
}

void IOTCompleteReviveNode_Request::Describe(Fields& fields) {
  fields("rcl", CreatureGuidList);
  fields("ioteid", IOTEventId);
  fields("iguid", IsleId);
  fields("iotnguid", IsleNodeId);
  OperationRequest::Describe(fields);
}

// The creature's key "idcg" is optional here but not in the request, so an answer may come without
// it.
void IOTDroneStart_Response::Describe(Fields& fields) {
  fields("idcg", CreatureGuid, Optional{});
  fields("idcd", NewCreatureDiscovered, Optional{});
  Command_Response_Results::Describe(fields);
}
void IOTDroneStart_Request::Describe(Fields& fields) {
  fields("ioteid", EventId);
  fields("iguid", IsleId);
  fields("iotnguid", NodeGuid);
  fields("idcg", CreatureGuid);
  SfcRequestFor::Describe(fields);
}

void IOTDroneCompleted_Response::Describe(Fields& fields) {
  fields("idpw", PlayerWon, Optional{});
  fields("iot", Save, Optional{});
  fields("iotnguid", NodeGuid, Optional{});
  fields("irntu", RequiredNodesToUnlock, Optional{});
  fields("tmrd", TotalMissedResourceDarts, Optional{});
  Reward_Response::Describe(fields);
}
void IOTDroneCompleted_Request::Describe(Fields& fields) {
  fields("ioteid", EventId);
  fields("iguid", IsleId);
  fields("iotnguid", NodeGuid);
  fields("idou", OperationId);
  fields("idcg", CreatureGuid);
  // The counts overlap and mustn't be added up. For 10 darts with 7 hits, 3 of them direct, "iddu"
  // is 10, "idhc" is 7 and "iddhc" is 3; 2 premium darts among them leave "iddu" at 10.
  fields("idda", DnaAmount);
  fields("iddu", DartsUsed);
  fields("idhc", HitCount);
  fields("iddhc", DirectHitCount);
  fields("idcdh", ConsecutiveDirectHits);
  // One number for each objective: 0 and 4 mean that the first wasn't met and that the second took
  // four darts.
  fields("iddwm", DartsWhenMet, Optional{});
  fields("idpdu", PremiumDartsUsed, Optional{});
  CriticalRequest::Describe(fields);
}

void IOTSaveDialogProgress_Response::Describe(Fields& fields) {
  // Save for NodeId, the members are std::optional, so a list that didn't come can be told from an
  // empty one.
  fields("fds", FtueDialogsSeen, Optional{});
  fields("ip", Progression, Optional{});
  fields("iotnguid", NodeId, Optional{});
  Command_Response_Results::Describe(fields);
}
void IOTSaveDialogProgress_Request::Describe(Fields& fields) {
  // With every field optional, a message can report a trigger seen at a node, or dialogs that
  // belong to no node.
  fields("iguid", IsleId, Optional{});
  fields("iotnguid", IsleNodeId, Optional{});
  fields("ts", TriggerSeen, Optional{});
  fields("fds", FtueDialogsSeen, Optional{});
  SfcRequestFor::Describe(fields);
}

void IOTUpdateNarrative_Response::Describe(Fields& fields) {
  fields("ip", Progression, Optional{});
  fields("nut", NarrativeUpdateType, Optional{});
  Command_Response_Results::Describe(fields);
}
void IOTUpdateNarrative_Request::Describe(Fields& fields) {
  fields("ioteid", EventId, Optional{});
  fields("iguid", IsleId, Optional{});
  fields("nut", NarrativeUpdateType, Optional{});
  fields("ine", IsNarrativeEnabled, Optional{});
  SfcRequestFor::Describe(fields);
}

void IOTUpdateTicketResetSeen_Request::Describe(Fields& fields) {
  // Here "iguid" holds a list of isles, while the other messages use the same key for a single
  // one.
  fields("iguid", IsleIds, Optional{});
  fields("hsltr", HasSeenLastTicketReset, Optional{});
  SfcRequestFor::Describe(fields);
}

void IOTSetPopupStartEndTimer_Request::Describe(Fields& fields) {
  // Both times are std::optional, so that one can be reported without a value for the other. The
  // save keeps them under the same two keys.
  fields("lspst", LastStartPopupSeenTimestamp, Optional{});
  fields("lepst", LastEndPopupSeenTimestamp, Optional{});
  SfcRequestFor::Describe(fields);
}

void CheatIotSetCreatureDeadOrAlive_Request::Describe(Fields& fields) {
  fields("ioteid", EventId);
  fields("iguid", IsleId);
  fields("cid", CreatureGuid);
  fields("ia", IsAlive);
  // The meaning of a key depends on its message: "rc" is a number here, but a list of requirement
  // indices in IOTMatchResult.
  fields("rc", RestoreCount, Optional{});
  SfcRequestFor::Describe(fields);
}
void CheatIotSetNodeState_Request::Describe(Fields& fields) {
  fields("ioteid", EventId);
  fields("iguid", IsleId);
  fields("iotnguid", NodeGuid);
  fields("ins", NodeState);
  SfcRequestFor::Describe(fields);
}
void CheatResetIOTProgress_Request::Describe(Fields& fields) {
  fields("iguid", IsleId);
  fields("rt", ResetType);
  SfcRequestFor::Describe(fields);
}

// Has no base fields to add, as it is an object within another message and no answer itself. Just
// the account is required. The opened nodes go by "rntu" here, but by "irntu" at the end of a
// hunt.
void IOTMatchResult::Describe(Fields& fields) {
  fields("aid", AccountId);
  fields("ioteid", IOTEventId, Optional{});
  fields("iguid", IsleGuid, Optional{});
  fields("iotnguid", IOTNodeGuid, Optional{});
  fields("iotpc", PlayerCreatures, Optional{});
  fields("rc", CompletedRequirementIndices, Optional{});
  fields("iot", IOTSaveProgress, Optional{});
  fields("iw", IsWinner, Optional{});
  fields("rntu", RequiredNodesToUnlock, Optional{});
  fields("res", Tickets, Optional{});
}

}  // namespace Zal
