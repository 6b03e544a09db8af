/*
 * Ties the requests about expedition drones to their command ids and lays out their fields and
 * those of the answers. Answers that bring the whole save share one base, which writes it under
 * "exdrs" and then calls the general base. The classes built on it add their own fields and pass
 * control up that chain, so a Describe that left out its base would lose the save and the general
 * results.
 */
#include "commands/expeditions/expedition_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetExpeditionDroneSave_Request> GET_SAVE(CommandIds::GET_EXPEDITION_DRONE_SAVE);
const SfcCommand<SendExpeditionDrone_Request> SEND_DRONE(CommandIds::SEND_EXPEDITION_DRONE);
const SfcCommand<CollectExpeditionDrone_Request> COLLECT_DRONE(CommandIds::COLLECT_EXPEDITION_DRONE);
const SfcCommand<PurchaseExpeditionDroneSlot_Request> PURCHASE_SLOT(CommandIds::PURCHASE_ED_SLOT);
const SfcCommand<SetHasSeenEdInfo_Request> SEEN_INFO(CommandIds::SET_HAS_SEEN_ED_INFO);
const SfcCommand<UpdateEventsInEdSave_Request> UPDATE_EVENT(CommandIds::UPDATE_ED_EVENT);

}  // namespace

void ExpeditionDroneSave_Response::Describe(Fields& fields) {
  // The save is optional, so an answer without one can be told from one whose save is empty.
  fields("exdrs", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Sending

void SendExpeditionDrone_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("res", ModifiedResources, Optional{});
  ExpeditionDroneSave_Response::Describe(fields);
}

void SendExpeditionDrone_Request::Describe(Fields& fields) {
  // None of these is marked Optional, unlike the fields of the answers. The keys for the creature,
  // event, membership and battle pass slot are the same as in the trip's record.
  fields("cid", CreatureID);
  fields("darts", DartSpent);
  fields("evid", EventId);
  fields("itr", IsTraining);
  fields("ivip", IsVipSession);
  fields("ibp", IsBattlePassSlot);
  fields("si", SlotIndex);
  OperationRequest::Describe(fields);
}

// --- Collecting

void CollectExpeditionDrone_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  // This answer has two bases, and neither calls the other. Both calls are needed: the first
  // describes the reward, the second the save and the general results.
  RewardAnswer::Describe(fields);
  ExpeditionDroneSave_Response::Describe(fields);
}

void CollectExpeditionDrone_Request::Describe(Fields& fields) {
  fields("cid", CreatureID);
  // The two ways to hurry the drone are optional, while the creature isn't.
  fields("sut", SpeedupTapjoy, Optional{});
  fields("suc", SpeedupCurrency, Optional{});
  OperationRequest::Describe(fields);
}

// --- Slots

void PurchaseExpeditionDroneSlot_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  ExpeditionDroneSave_Response::Describe(fields);
}

void PurchaseExpeditionDroneSlot_Request::Describe(Fields& fields) {
  fields("si", SlotIndex);
  OperationRequest::Describe(fields);
}

// --- What the server keeps besides

void UpdateEventsInEdSave_Response::Describe(Fields& fields) {
  // These are the keys that the save uses for the same two counts, but here they come without the
  // rest of it. Each may be missing by itself, which differs from a map that came empty.
  fields("swmr", SessionWithoutMercyReward, Optional{});
  fields("rmrt", RolledMercyRewardThreshold, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateEventsInEdSave_Request::Describe(Fields& fields) {
  fields("evid", EventId);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
