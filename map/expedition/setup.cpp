#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/rewards/collect.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_popups.h"
#include "map/expedition/expedition_training.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// Each answer that changes his drones brings the whole save.
void TakeOverSave(const ExpeditionDroneSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
}

void TakeOver(const Ptr<GetExpeditionDroneSave_Response>& answer) {
  if (HasSucceeded(answer)) TakeOverSave(*answer);
  EventDelegate::FireExpeditionDroneSaveRetrievedEvent(answer);
}

void TakeOver(const Ptr<SendExpeditionDrone_Response>& answer) {
  if (HasSucceeded(answer)) {
    TakeOverSave(*answer);
    if (!answer->ModifiedResources.empty())
      ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
  }
  EventDelegate::FireExpeditionDroneSentEvent(answer);
}

void TakeOver(const Ptr<CollectExpeditionDrone_Response>& answer) {
  if (HasSucceeded(answer)) {
    TakeOverSave(*answer);
    Collect(*answer);
    CallToActionHelper::RemoveExpeditionDroneReadyToCollectCta(answer->CreatureId);
  }
  EventDelegate::FireExpeditionDroneCollectedEvent(answer);
}

void TakeOver(const Ptr<PurchaseExpeditionDroneSlot_Response>& answer) {
  if (HasSucceeded(answer)) {
    TakeOverSave(*answer);
    const auto& totals = answer->NewResourcesValues;
    FirebaseAnalyticsManager::TrackHardCashSpent(totals, "purchase_expedition_drone_slot");
    ResourceManager::Instance().TakeOverPayment(totals);
    EventDelegate::FirePurchaseExpeditionDroneSlot(answer);
  } else {
    EventDelegate::TellFailure();
  }
}

void TakeOver(const SetHasSeenEdInfo_Response&) {
  ExpeditionDroneManager::Save().HasSeenEDInfoPopup = true;
  CallToActionHelper::RemoveExpeditionDroneFeatureUnlockedCta();
}

void TakeOver(const Ptr<UpdateEventsInEdSave_Response>& answer) {
  if (!HasSucceeded(answer)) return;
  ExpeditionDroneSave& save = ExpeditionDroneManager::Save();
  if (answer->SessionWithoutMercyReward) save.SessionWithoutMercyReward = *answer->SessionWithoutMercyReward;
  if (answer->RolledMercyRewardThreshold)
    save.RolledMercyRewardThreshold = *answer->RolledMercyRewardThreshold;
  EventDelegate::FireEventInExpeditionDroneSaveUpdatedEvent(answer);
}

}  // namespace

const Setup EXPEDITIONS([](Engine::World& world) {
  DefineCommand<GetExpeditionDroneSave_Request>(world, &TakeOver);
  DefineCommand<SendExpeditionDrone_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<CollectExpeditionDrone_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<PurchaseExpeditionDroneSlot_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<SetHasSeenEdInfo_Request>(world, &TakeOver);
  DefineCommand<UpdateEventsInEdSave_Request>(world, &TakeOver);
  FetchAtStartUp<GetExpeditionDroneSave_Request>(world);
  DefineManager<ExpeditionDroneManager>(world);
  ExpeditionTraining::DefineSteps(world);
  DefinePopup<PopupSendExpeditionDrone>(world);
  DefinePopup<PopupExpeditionDroneDetail>(world);
  DefinePopup<PopupExpeditionDroneSlotUnlock>(world);
  DefinePopup<PopupExpeditionDroneInfo>(world);
});

}  // namespace Zal
