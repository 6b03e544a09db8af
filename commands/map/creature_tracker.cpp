#include "commands/map/creature_tracker.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetCreatureTrackerSave_Request> GET_TRACKER(CommandIds::GET_CREATURE_TRACKER_SAVE);
const SfcCommand<ModifyCreatureTrackerSlots_Request> MODIFY_SLOTS(CommandIds::MODIFY_CREATURE_TRACKER_SLOTS,
                                                                  {.Critical = CriticalLevel::Low});
const SfcCommand<PurchaseTrackerSlot_Request> PURCHASE_SLOT(CommandIds::PURCHASE_CREATURE_TRACKER_SLOT);

}  // namespace

void CreatureTrackerSlot::Describe(Fields& fields) {
  fields("lr", LevelRequirement, Optional{});
  fields("io", IsOwned, Optional{});
  fields("tc", TrackedCreature, Optional{});
}

void CreatureTrackerSave::Describe(Fields& fields) { fields("trsl", TrackerSlots, Optional{}); }

void CreatureTracker_Response::Describe(Fields& fields) {
  fields("crtr", Tracker, Optional{});
  Command_Response_Results::Describe(fields);
}

void ModifyCreatureTrackerSlots_Request::Describe(Fields& fields) {
  fields("ms", ModifiedSlots);
  ChoiceRequest::Describe(fields);
}

void PurchaseTrackerSlot_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  CreatureTracker_Response::Describe(fields);
}

void PurchaseTrackerSlot_Request::Describe(Fields& fields) {
  fields("si", SlotIndex);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
