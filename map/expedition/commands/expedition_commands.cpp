#include "map/expedition/commands/expedition_commands.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "data/framework/running_game.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Keys = ExpeditionDroneInputCommandParameters;

namespace {

bool IsOk(const Ptr<Command_Response_Results>& response) { return response && response->Ok; }

void TakeOver(const ExpeditionDroneSave_Response& response) {
  if (response.Save) PlayerSave::Instance().Set(*response.Save);
}

void TakeOver(const std::vector<TypeAmount>& totals) {
  if (!totals.empty()) ResourceManager::Instance().SetCurrencies(totals);
}

}  // namespace

void GetExpeditionDroneSave_Dispatcher::CommandCallBack(
    const Ptr<GetExpeditionDroneSave_Response>& response) {
  if (IsOk(response)) TakeOver(*response);
  EventDelegate::FireExpeditionDroneSaveRetrievedEvent(response);
}

// --- Sending

void SendExpeditionDrone_Dispatcher::Fill(SendExpeditionDrone_Request& request) {
  request.CreatureID = Arguments().getParam<std::string>(Keys::CREATURE_ID);
  request.DartSpent = Arguments().getParam<int64_t>(Keys::DARTS_SPENT);
  request.EventId = Arguments().getParam<std::string>(Keys::EVENT_ID);
  request.IsTraining = Arguments().getParam<bool>(Keys::IS_TRAINING);
  request.IsVipSession = RunningGame::Current().HasActiveSubscription();
  request.IsBattlePassSlot = Arguments().getParam<bool>(Keys::IS_BATTLE_PASS_SLOT);
  request.SlotIndex = Arguments().getParam<int64_t>(Keys::SLOT_INDEX);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void SendExpeditionDrone_Dispatcher::CommandCallBack(const Ptr<SendExpeditionDrone_Response>& response) {
  if (HasSucceeded(response)) {
    TakeOver(*response);
    TakeOver(response->ModifiedResources);
  } else if (IsOk(response)) {
    LogResult(
        CommandId, response->Result,
        {{CommandResults::NOT_ENOUGH_RESOURCES, "Not enough resource to send the expedition drone"},
         {CommandResults::NO_AVAILABLE_SLOT, "No available expedition drone slot"},
         {CommandResults::CREATURE_ALREADY_CHOSEN, "this creature already has an ongoing expedition drone"},
         {CommandResults::INVALID_CREATURE, "Creature is not in eligible buckets"},
         {CommandResults::DART_AMOUNT_INVALID, "the dart amount chosen is not valid"},
         {CommandResults::BATTLE_PASS_OVER, "battle pass is over, cannot use the bp slot"}});
  }
  EventDelegate::FireExpeditionDroneSentEvent(response);
}

// --- Collecting

void CollectExpeditionDrone_Dispatcher::Fill(CollectExpeditionDrone_Request& request) {
  request.CreatureID = Arguments().getParam<std::string>(Keys::CREATURE_ID);
  request.SpeedupTapjoy = Arguments().getParam<bool>(Keys::SPEED_UP_TAPJOY);
  request.SpeedupCurrency = Arguments().getParam<bool>(Keys::SPEED_UP_CURRENCY);
}

void CollectExpeditionDrone_Dispatcher::CommandCallBack(
    const Ptr<CollectExpeditionDrone_Response>& response) {
  if (HasSucceeded(response)) {
    TakeOver(*response);
    Collect(*response);
    CallToActionHelper::RemoveExpeditionDroneReadyToCollectCta(response->CreatureId);
  } else if (IsOk(response)) {
    LogResult(CommandId, response->Result,
              {{CommandResults::NOT_READY_TO_COLLECT, "The expedition drone is not ready to collect"}});
  }
  EventDelegate::FireExpeditionDroneCollectedEvent(response);
}

// --- Slots

Ptr<OrvexNet::SfcRequest> PurchaseExpeditionDroneSlot_Dispatcher::GetCommand() {
  return Arguments().hasParam(Keys::SLOT_INDEX) ? NetworkCommand::GetCommand() : nullptr;
}

// The popup opens first: the answer may come at once.
bool PurchaseExpeditionDroneSlot_Dispatcher::ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) {
  EventDelegate::FireOpenIapLoading();
  return NetworkCommand::ExecuteCommand(request);
}

void PurchaseExpeditionDroneSlot_Dispatcher::Fill(PurchaseExpeditionDroneSlot_Request& request) {
  request.SlotIndex = Arguments().getParam<int64_t>(Keys::SLOT_INDEX);
}

void PurchaseExpeditionDroneSlot_Dispatcher::CommandCallBack(
    const Ptr<PurchaseExpeditionDroneSlot_Response>& response) {
  if (HasSucceeded(response)) {
    TakeOver(*response);
    FirebaseAnalyticsManager::TrackHardCashSpent(response->NewResourcesValues,
                                                 "purchase_expedition_drone_slot");
    TakeOver(response->NewResourcesValues);
    EventDelegate::FirePurchaseExpeditionDroneSlot(response);
    if (!response->NewResourcesValues.empty()) EventDelegate::OnResourceTransformationDone();
  } else {
    EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  }
  EventDelegate::FireCloseIapLoading();
}

// --- What the server keeps besides

void SetHasSeenEdInfo_Dispatcher::CommandCallBack(const Ptr<SetHasSeenEdInfo_Response>& response) {
  if (!IsOk(response)) return;
  PlayerSave::Instance().Get<ExpeditionDroneSave>().HasSeenEDInfoPopup = true;
  CallToActionHelper::RemoveExpeditionDroneFeatureUnlockedCta();
}

void UpdateEventsInEdSave_Dispatcher::Fill(UpdateEventsInEdSave_Request& request) {
  request.EventId = Arguments().getParam<std::string>(Keys::EVENT_ID);
}

void UpdateEventsInEdSave_Dispatcher::CommandCallBack(const Ptr<UpdateEventsInEdSave_Response>& response) {
  if (!IsOk(response)) return;
  if (!HasSucceeded(response)) return LogResult(CommandId, response->Result);
  auto& save = PlayerSave::Instance().Get<ExpeditionDroneSave>();
  if (response->SessionWithoutMercyReward) {
    save.SessionWithoutMercyReward = *response->SessionWithoutMercyReward;
  }
  if (response->RolledMercyRewardThreshold) {
    save.RolledMercyRewardThreshold = *response->RolledMercyRewardThreshold;
  }
  EventDelegate::FireEventInExpeditionDroneSaveUpdatedEvent(response);
}

ExpeditionInterfaceManager::ExpeditionInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetExpeditionDroneSave_Dispatcher>();
  AddCommand<SendExpeditionDrone_Dispatcher>();
  AddCommand<CollectExpeditionDrone_Dispatcher>();
  AddCommand<SetHasSeenEdInfo_Dispatcher>();
  AddCommand<UpdateEventsInEdSave_Dispatcher>();
  AddCommand<PurchaseExpeditionDroneSlot_Dispatcher>();
}

}  // namespace Zal
