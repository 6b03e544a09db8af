#include "commands/map/creature_tracker.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

namespace {

const SfcCommand<GetCreatureTrackerSave_Request> GET_TRACKER(CommandIds::GET_CREATURE_TRACKER_SAVE);
const SfcCommand<ModifyCreatureTrackerSlots_Request> MODIFY_SLOTS(CommandIds::MODIFY_CREATURE_TRACKER_SLOTS);
const SfcCommand<PurchaseTrackerSlot_Request> PURCHASE_SLOT(CommandIds::PURCHASE_CREATURE_TRACKER_SLOT);

bool TakeOver(const Ptr<CreatureTracker_Response>& response) {
  if (!HasSucceeded(response) || !response->Tracker) return false;
  PlayerSave::Instance().Set(*response->Tracker);
  return true;
}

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

void GetCreatureTrackerSave_Dispatcher::CommandCallBack(
    const Ptr<GetCreatureTrackerSave_Response>& response) {
  TakeOver(response);
  EventDelegate::FireCreatureTrackerSaveRetrieved(response);
}

void ModifyCreatureTrackerSlots_Request::Describe(Fields& fields) {
  fields("ms", ModifiedSlots);
  SfcRequestFor::Describe(fields);
}

Ptr<OrvexNet::SfcRequest> ModifyCreatureTrackerSlots_Dispatcher::GetCommand() {
  return Arguments().hasParam(Keys::MODIFIED_TRACKER_SLOTS) ? NetworkCommand::GetCommand() : nullptr;
}

void ModifyCreatureTrackerSlots_Dispatcher::Fill(ModifyCreatureTrackerSlots_Request& request) {
  request.ModifiedSlots = Arguments().getParam<TrackedCreatures>(Keys::MODIFIED_TRACKER_SLOTS);
}

void ModifyCreatureTrackerSlots_Dispatcher::CommandCallBack(
    const Ptr<ModifyCreatureTrackerSlots_Response>& response) {
  TakeOver(response);
  EventDelegate::FireModifyCreatureTrackerSlots(response);
}

void PurchaseTrackerSlot_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  CreatureTracker_Response::Describe(fields);
}

void PurchaseTrackerSlot_Request::Describe(Fields& fields) {
  fields("si", SlotIndex);
  SfcRequestFor::Describe(fields);
}

Ptr<OrvexNet::SfcRequest> PurchaseTrackerSlot_Dispatcher::GetCommand() {
  return Arguments().hasParam(Keys::TRACKER_SLOT_INDEX) ? NetworkCommand::GetCommand() : nullptr;
}

// The popup opens first: the answer may come at once.
bool PurchaseTrackerSlot_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  EventDelegate::FireOpenIapLoading();
  return NetworkCommand::ExecuteCommand(request);
}

void PurchaseTrackerSlot_Dispatcher::Fill(PurchaseTrackerSlot_Request& request) {
  request.SlotIndex = Arguments().getParam<int64_t>(Keys::TRACKER_SLOT_INDEX);
}

void PurchaseTrackerSlot_Dispatcher::CommandCallBack(const Ptr<PurchaseTrackerSlot_Response>& response) {
  if (TakeOver(response)) {
    EventDelegate::FirePurchaseCreatureTrackerSlot(response);
    if (!response->NewResourcesValues.empty()) {
      FirebaseAnalyticsManager::TrackHardCashSpent(response->NewResourcesValues, "creature_tracker_slot");
      ResourceManager::Instance().SetCurrencies(response->NewResourcesValues);
      EventDelegate::OnResourceTransformationDone();
    }
  } else {
    EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  }
  EventDelegate::FireCloseIapLoading();
}

}  // namespace Zal
