#include "store/purchases/purchase.h"

#include <algorithm>
#include <utility>

#include "analytics/hub/firebase_analytics_manager.h"
#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/rewards/reward_factory.h"
#include "commands/rewards/reward_list.h"
#include "commands/store/first_membership.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/settings/tracking_configuration.h"
#include "data/records/store/ads_configuration.h"
#include "data/records/store/shop_category.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/rewards/collect.h"
#include "platform/ads/advertisements.h"
#include "session/login/end_session.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/purchases/store_error.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

// Data that the server has replaced since may show other prices.
int64_t DataVersion() {
  const bool isChecked = LoginManager::IsValid() && !RunningGame::Current().IsSwitchedOff("version_check");
  return isChecked ? LoginManager::Instance().LoadedDataVersion() : 0;
}

Engine::Task<ErrorStore> BuyWithResources(Ptr<StoreItemObject> item, PurchaseOrigin origin) {
  BuyStoreItem_Request request;
  request.ItemId = item->ItemGUID;
  request.Context = origin.Context;
  request.SubContext = origin.SubContext;
  request.AdBonusAwarded = origin.HasWatchedAd;
  request.AdRuntimePlatform = AdPlacementData::ANDROID_PLATFORM;
  request.OnlineOptionVersion = DataVersion();
  const auto answer = co_await Ask(request);
  if (!answer) co_return ErrorStore::Unknown;
  if (HasSucceeded(answer)) co_return ErrorStore::None;
  const ErrorStore error = std::max(ErrorOf(answer->Result), ErrorStore::Unknown);
  if (error == ErrorStore::Unknown) EventDelegate::TellFailure();
  co_return error;
}

void LoadAnew() { EndSessionAndReload(ReloadReason::OUTDATED_OO_AT_STORE); }

// The server knows better what the player has, and which timers run.
void OnTooDear(const StoreItemObject& item) {
  if (dynamic_cast<const TimedStoreItemObject*>(&item)) return Ask(GetStoreItemsList_Request()).Forget();
  EventDelegate::OnScrollShop(ShopCategory::HardCash);
}

// Without an answer, the line's own messages say enough: the purchase is asked for again once it is back.
void Explain(ErrorStore error, const StoreItemObject& item) {
  switch (error) {
    case ErrorStore::None:
    case ErrorStore::Unknown:
      return;
    case ErrorStore::NotEnoughResources:
      return OnTooDear(item);
    case ErrorStore::NotEnoughPurchases:
      return ShowStoreError("IDS_SOLD_OUT");
    case ErrorStore::InvalidOnlineOptions:
      return ShowStoreError("IDS_STORE_PRODUCT_UNAVAILABLE", &LoadAnew);
    default:
      return ShowStoreError("IDS_STORE_PRODUCT_UNAVAILABLE");
  }
}

// Lists by what is in them.
std::vector<std::string> NamesOfGoods(const StorePurchase& purchase) {
  std::vector<std::string> names;
  const auto add = [&names](const Reward& reward) {
    names.push_back(Orvex::ToLower(reward.GetDescriptiveRewardName()));
  };
  for (const auto& reward : RewardFactory::CreateRewardsFrom(purchase.Rewards)) {
    const auto list = reward.As<RewardListBase>();
    if (!list) {
      add(*reward);
      continue;
    }
    for (const auto& each : list->RewardList) add(*each);
  }
  return names.empty() ? std::vector{purchase.StoreItemId} : names;
}

bool WasLastOfBigOffer(const std::string& guid) {
  const auto item = StoreManager::IsValid() ? StoreManager::Instance().GetStoreItem(guid) : nullptr;
  return item && item->SpecialOffer && item->SpecialOffer->Offer->IsBigOffer && item->PurchasesLeft() == 0;
}

bool WasPaid(const std::string& guid) {
  const auto item = StoreItemObject::Find(guid);
  const auto cost = item && item->ItemCost ? item->ItemCost->ResourceCost : nullptr;
  return !cost || cost->GetValue(0) > 0;
}

}  // namespace

ErrorStore ErrorOf(std::string_view result) {
  constexpr std::pair<std::string_view, ErrorStore> ERRORS[] = {
      {CommandResults::UNKNOWN, ErrorStore::Unknown},
      {CommandResults::INVALID, ErrorStore::InvalidCommand},
      {CommandResults::NOT_ENOUGH_RESOURCES, ErrorStore::NotEnoughResources},
      {CommandResults::NO_PURCHASES_LEFT, ErrorStore::NotEnoughPurchases},
      {CommandResults::OPERATION_ALREADY_PROCESSED, ErrorStore::OperationAlreadyProcessed},
      {CommandResults::THIRD_PARTY_ERROR, ErrorStore::ThirdPartyValidation},
      {CommandResults::INVALID_OO_VERSION, ErrorStore::InvalidOnlineOptions},
      {CommandResults::FAILED, ErrorStore::Failed}};
  const auto* const error =
      std::ranges::find(ERRORS, result, &std::pair<std::string_view, ErrorStore>::first);
  return error == std::end(ERRORS) ? ErrorStore::None : error->second;
}

Engine::Task<ErrorStore> Buy(Ptr<StoreItemObject> item, PurchaseOrigin origin) {
  const InputBlock wait("Purchase");
  const bool isForMoney = item->ItemCost && item->ItemCost->RealMoneyCost;
  EventDelegate::FirePurchaseRequested();
  const auto asked = isForMoney ? InAppPurchaseController::Instance().Purchase(item, origin)
                                : BuyWithResources(item, origin);
  const ErrorStore error = co_await asked;
  if (!isForMoney || error != ErrorStore::None) TellPurchaseDone(item->ItemGUID, error);
  if (!isForMoney) Explain(error, *item);
  EventDelegate::FirePurchaseGiven();
  co_return error;
}

Ptr<Parameters> PurchaseParameters::Make(const std::string& storeItemGuid, ErrorStore error) {
  auto parameters = New<Parameters>();
  parameters->addParam(STORE_ITEM_ID, storeItemGuid);
  parameters->addParam(ERROR_CODE, error);
  return parameters;
}

void TellPurchaseDone(const std::string& storeItemGuid, ErrorStore error) {
  const auto parameters = PurchaseParameters::Make(storeItemGuid, error);
  EventDelegate::OnBuyTransactionDone(parameters);
  EventDelegate::OnPostBuyTransactionDone(parameters);
}

void TakeOverPurchase(const StorePurchase& purchase, bool isForRealMoney) {
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  StoreSave& save = PlayerSave::Instance().Get<StoreSave>();
  for (const auto& [guid, end] : purchase.UpdatedTimedStoreItem) save.TimedStoreItems[guid] = end;
  save.StoreItemsPurchaseLimit = purchase.StoreItemsPurchaseLimit;
  status.SpecialOfferPurchases = purchase.SpecialOfferPurchases;
  if (purchase.LastConditionalOfferPlayerLevelUp > 0)
    status.LastConditionalOfferPlayerLevelUp = purchase.LastConditionalOfferPlayerLevelUp;
  status.NbTimesSubscribed = purchase.NumberOfSubscription;
  status.FirstTimeSubscription = purchase.IsFirstTimeSubscription;
  status.IsSubscriptionRewardsGiven = purchase.IsSubscriptionRewardsGiven;
  FirebaseAnalyticsManager::SetUserProperty(&TrackingConfiguration::NbTimesSubscribed,
                                            purchase.NumberOfSubscription);
  if (!purchase.AdPlacementName.empty())
    Advertisements::Count(purchase.AdPlacementName, purchase.AdPlacementKey, purchase.CurrentLimitCount);
  FirebaseAnalyticsManager::TrackHardCashSpent(purchase.ModifiedResources, NamesOfGoods(purchase));
  const bool isPurchase = purchase.DoesAdBonusBypassCap || isForRealMoney || WasPaid(purchase.StoreItemId);
  // He sees it where he is, and goes on there.
  Collect(purchase, {.Origin = {.IsPurchase = isPurchase,
                                .IsRealMoneyPurchase = isForRealMoney,
                                .Elsewhere = purchase.IsWelcomed ? FIRST_MEMBERSHIP_WHERE : nullptr},
                     .Scene = Engine::World::Current().Scenes.Active().Name()});
  EventDelegate::OnResourceTransformationDone();
  if (WasLastOfBigOffer(purchase.StoreItemId)) EventDelegate::FireRemoveBigOfferEvent();
  EventDelegate::FireStoreRebuilt();
}

}  // namespace Zal
