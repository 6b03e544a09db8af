#include "features/recycling/recycling_commands.h"

#include "events/collection_events.h"
#include "events/shell_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// Answers whether the server did what was asked.
bool TakeOver(const Ptr<RecyclingSave_Response>& response) {
  if (!HasSucceeded(response)) return false;
  if (response->Save) PlayerSave::Instance().Set(*response->Save);
  if (!response->ModifiedResources.empty()) {
    ResourceManager::Instance().SetCurrencies(response->ModifiedResources);
  }
  return true;
}

}  // namespace

void Recycling_Dispatcher::Fill(Recycling_Request& request) {
  request.DnaInTank = Arguments().getParam<Zal::DnaInTank>(RecyclingCommandParameters::DNA_IN_TANK);
}

void Recycling_Dispatcher::CommandCallBack(const Ptr<Recycling_Response>& response) {
  CallToActionHelper::RemoveRecycling();
  if (!TakeOver(response)) return EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  if (!response->Creatures.empty()) PlayerSave::Instance().AddCreatures(response->Creatures);
  EventDelegate::FireRecyclingDone();
  Collect(*response, {.Origin = {.IsPurchase = true}});
}

void GetRecyclingSave_Dispatcher::CommandCallBack(const Ptr<GetRecyclingSave_Response>& response) {
  TakeOver(response);
  EventDelegate::FireRecyclingSaveRetrieved();
}

void BuyExtraRecycling_Dispatcher::CommandCallBack(const Ptr<BuyExtraRecycling_Response>& response) {
  if (!TakeOver(response)) return EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  EventDelegate::FireBuyExtraRecycling();
}

void SetHasSeenRecyclingPopup_Dispatcher::CommandCallBack(
    const Ptr<SetHasSeenRecyclingPopup_Response>& response) {
  if (HasSucceeded(response)) PlayerSave::Instance().Get<RecyclingSave>().HasSeenRecyclingPopup = true;
}

void SetHasSeenPrestigePopup_Dispatcher::CommandCallBack(
    const Ptr<SetHasSeenPrestigePopup_Response>& response) {
  if (HasSucceeded(response)) PlayerSave::Instance().Get<RecyclingSave>().HasSeenPrestigePopup = true;
}

RecyclingInterfaceManager::RecyclingInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<Recycling_Dispatcher>();
  AddCommand<GetRecyclingSave_Dispatcher>();
  AddCommand<BuyExtraRecycling_Dispatcher>();
  AddCommand<SetHasSeenRecyclingPopup_Dispatcher>();
  AddCommand<SetHasSeenPrestigePopup_Dispatcher>();
}

}  // namespace Zal
