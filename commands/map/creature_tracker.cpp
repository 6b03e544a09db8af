#include "commands/map/creature_tracker.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

const SfcCommand<GetCreatureTrackerSave_Request> GET_TRACKER(CommandIds::GET_CREATURE_TRACKER_SAVE);
const SfcCommand<ModifyCreatureTrackerSlots_Request> MODIFY_SLOTS(CommandIds::MODIFY_CREATURE_TRACKER_SLOTS);
const SfcCommand<PurchaseTrackerSlot_Request> PURCHASE_SLOT(CommandIds::PURCHASE_CREATURE_TRACKER_SLOT);

bool TakeOverTracker(const Ptr<CreatureTracker_Response>& response) {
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

void ModifyCreatureTrackerSlots_Request::Describe(Fields& fields) {
  fields("ms", ModifiedSlots);
  SfcRequestFor::Describe(fields);
}

void PurchaseTrackerSlot_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  CreatureTracker_Response::Describe(fields);
}

void PurchaseTrackerSlot_Request::Describe(Fields& fields) {
  fields("si", SlotIndex);
  SfcRequestFor::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GetCreatureTrackerSave_Response& response) {
  if (response.Tracker) PlayerSave::Instance().Set(*response.Tracker);
}

void TakeOver(const Ptr<ModifyCreatureTrackerSlots_Response>& response) {
  TakeOverTracker(response);
  EventDelegate::FireModifyCreatureTrackerSlots(response);
}

void TakeOver(const Ptr<PurchaseTrackerSlot_Response>& response) {
  if (TakeOverTracker(response)) {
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

}  // namespace

const Setup TRACKER([](Engine::World& world) {
  DefineCommand<GetCreatureTrackerSave_Request>(world, &TakeOver);
  DefineCommand<ModifyCreatureTrackerSlots_Request>(world, &TakeOver);
  DefineCommand<PurchaseTrackerSlot_Request>(world, &TakeOver);
  FetchAtStartUp<GetCreatureTrackerSave_Request>(world);
});

}  // namespace Zal
