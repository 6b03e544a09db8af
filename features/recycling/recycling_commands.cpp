#include "features/recycling/recycling_commands.h"

#include "commands/rewards/reward_factory.h"
#include "events/collection_events.h"
#include "events/shell_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

const SfcCommand<Recycling_Request> RECYCLING(CommandIds::RECYCLING, {.Critical = CriticalLevel::Low});
const SfcCommand<GetRecyclingSave_Request> GET_RECYCLING_SAVE(CommandIds::GET_RECYCLING_SAVE);
const SfcCommand<BuyExtraRecycling_Request> BUY_EXTRA_RECYCLING(CommandIds::BUY_EXTRA_RECYCLING,
                                                                {.Critical = CriticalLevel::Low});
const SfcCommand<SetHasSeenRecyclingPopup_Request> SEEN_RECYCLING(CommandIds::SET_HAS_SEEN_RECYCLING_POPUP);
const SfcCommand<SetHasSeenPrestigePopup_Request> SEEN_PRESTIGE(CommandIds::SET_HAS_SEEN_PRESTIGE_POPUP);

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

void RecyclingSave_Response::Describe(Fields& fields) {
  fields("recys", Save, Optional{});
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void Recycling_Response::Describe(Fields& fields) {
  fields("rew", Rewards, Optional{});
  fields("cl", Creatures, Optional{});
  RecyclingSave_Response::Describe(fields);
}

void Recycling_Request::Describe(Fields& fields) {
  fields("dnarec", DnaInTank);
  CriticalRequest::Describe(fields);
}

void Recycling_Dispatcher::Fill(Recycling_Request& request) {
  request.DnaInTank = Arguments().getParam<Zal::DnaInTank>(RecyclingCommandParameters::DNA_IN_TANK);
}

void Recycling_Dispatcher::CommandCallBack(const Ptr<Recycling_Response>& response) {
  if (!TakeOver(response)) return EventDelegate::FireShowErrorToaster("IDS_GENERIC_FAIL_ERROR");
  if (!response->Creatures.empty()) PlayerSave::Instance().AddCreatures(response->Creatures);
  EventDelegate::FireRecyclingDone();
  const auto rewards = RewardFactory::CreateRewardsFrom(response->Rewards);
  RewardCollectController::Instance().CollectRewards({.Rewards = rewards, .Origin = {.IsPurchase = true}});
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
