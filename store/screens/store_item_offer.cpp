#include "store/screens/store_item_offer.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "analytics/live_events/live_event_facts.h"
#include "base/liveops/glimra_event.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_reset_token_info.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "events/analytics_events.h"
#include "events/store_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/inventory/resource_popups.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/screens/offer_texts.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

// What every popup needs to sell an item. They call these keys alike.
Ptr<Parameters> ParametersOf(const StoreItem& item, const PurchaseOrigin& origin, std::string_view popup) {
  using Keys = PopupBuyConfirmation;
  auto parameters = New<Parameters>();
  OfferedChoice choice{.Popup = popup, .Item = item.Object, .Origin = origin};
  if (origin.SubContext == TrackingSubContextType::ContextualOfferPopup) {
    choice.Kind = "contextual_offer";
    choice.UpSaleSubContext = TrackingSubContextType::ContextualOfferPopupUpsell;
  }
  parameters->addParam(Keys::IS_PURCHASABLE, true);
  parameters->addParam(Keys::CALLBACK_OK, Always([choice] { StoreItemOffer::Confirm(choice); }));
  parameters->addParam(Keys::CALLBACK_CANCEL, Always([choice] { ReportChoice(choice); }));
  if (const auto cost = item.Object->ItemCost)
    parameters->addParam(PopupRewardList::CAN_PAY, [cost] { return cost->CanBuy(); });
  parameters->addParam(Keys::REMAINING_PURCHASES, item.PurchasesLeft().value_or(0));
  const std::string advantage = TextOfAdvantage(item), former = TextOfFormer(item);
  const bool isPass = item.Object->TemplateType == StoreItemTemplateType::WelcomeBackReturnerPass;
  parameters->addParam(Keys::OFFER_TEXT,
                       isPass ? Localize("IDS_RETURNER_PASS_HOW")  // or it would seem to be its gems alone
                              : advantage + (advantage.empty() || former.empty() ? "" : "  ") + former);
  if (const auto left = TimeLeftOf(item))
    parameters->addParam(Keys::TIMER, static_cast<float>(left->TotalSeconds()));
  return parameters;
}

void ShowIncubator(const StoreItem& item, const Ptr<RewardIncubatorV2Data>& incubator,
                   const PurchaseOrigin& origin) {
  using Keys = IncubatorPreviewParameters;
  const auto parameters = ParametersOf(item, origin, PopupIncubator::POPUP_ID);
  parameters->addParam(Keys::INCUBATOR_REWARD, incubator);
  parameters->addParam(Keys::NAME, incubator->LocalizedName);
  parameters->addParam(Keys::LEVEL, RunningGame::Current().PlayerLevel());
  parameters->addParam(Keys::IS_STATIC_PREVIEW, false);
  parameters->addParam(Keys::UPPER_BUTTON_TEXT, "IDS_BUY");
  parameters->addParam(Keys::LOWER_BUTTON_TEXT,
                       item.Object->ItemCost ? item.Object->ItemCost->GetCostString() : "");
  parameters->addParam(Keys::SHOWS_LEVEL, item.Object->ShowItemLevel);
  parameters->addParam(Keys::IS_REALMONEY_COST, item.IsForRealMoney());
  if (item.SpecialOffer) parameters->addParam(Keys::NAME_OVERRIDE, item.Object->NameLoc);
  parameters->addParam(Keys::CONTEXT, std::string(origin.Context));
  parameters->addParam(Keys::SUB_CONTEXT, std::string(origin.SubContext));
  PopupIncubator::OpenPopup(parameters);
}

void ShowBundle(const StoreItem& item, const Ptr<RewardList>& bundle, const PurchaseOrigin& origin) {
  using Keys = PopupRewardList;
  const auto parameters = ParametersOf(item, origin, Keys::POPUP_ID);
  parameters->addParam(Keys::STORE_BUNDLE, bundle);
  parameters->addParam(Keys::LOWER_BUTTON_TEXT, item.Object->ItemCost->GetCostString());
  parameters->addParam(Keys::IS_REALMONEY_COST, item.IsForRealMoney());
  if (const auto& offer = item.SpecialOffer) {
    parameters->addParam(Keys::POPUP_TITLE, offer->TitleKey());
    parameters->addParam(Keys::POPUP_DESCRIPTION, offer->Offer->InfoLoc);
    parameters->addParam(Keys::BANNER_IMAGE_PATH, offer->Offer->ImageCdnPath);
    if (offer->Offer->ImageCdnPath.empty())
      parameters->addParam(Keys::BIG_OFFER, offer->Offer->BigOfferLayout);
    parameters->addParam(Keys::TIMER_TEXT, offer->Offer->TimerPreTextLoc);
    parameters->addParam(Keys::NAME_OVERRIDE, item.Object->NameLoc);
  } else {
    parameters->addParam(Keys::POPUP_TITLE, item.Object->NameLoc);
  }
  PopupRewardList::OpenPopup(parameters);
}

// He has room for it. What is bought for real money goes on to his mails.
bool HasRoom(const StoreItem& item) {
  const auto product = item.Object->ItemProduct ? item.Object->ItemProduct->ResourceProduct : nullptr;
  const auto resource = product ? product->ResourceTypeData.GetNoWarning() : nullptr;
  if (!resource || !resource->OverflowResourceToMail || item.IsForRealMoney()) return true;
  return resource->GetGameplayMax() - RunningGame::Current().ResourceAmount(resource->TypeId) >=
         product->Amount;
}

void SayThereIsNoRoom(const Ptr<ResourceTypeData>& resource) {
  const auto parameters = New<Parameters>();
  parameters->addParam(ResourcePopup::OPEN_FROM_FAILURE_POPUP, true);
  if (const auto ticket = resource.As<IOTTicketResource>()) {
    parameters->addParam(PopupIOTTicketCollectFailure::IOT_TICKET_RESOURCE, ticket);
    PopupManager::Instance().Show(PopupIOTTicketCollectFailure::POPUP_ID, parameters);
  } else if (const auto token = resource.As<AEPResetTokenResourceData>()) {
    parameters->addParam(PopupAEPResetTokenInfo::AEP_RESET_TOKEN_RESOURCE, token);
    PopupManager::Instance().Show(PopupAEPResetTokenInfo::POPUP_ID_COLLECT_FAILURE, parameters);
  } else {
    ToasterNotificationCenter::Instance().Post("IDS_STORE_NO_ROOM");
  }
}

void Preview(const Ptr<StoreItem>& item, const PurchaseOrigin& origin) {
  const auto product = item->Object->ItemProduct;
  const auto reward =
      product && product->RewardProduct ? product->RewardProduct->RewardData.GetNoWarning() : nullptr;
  if (const auto incubator = reward.As<RewardIncubatorV2Data>())
    return ShowIncubator(*item, incubator, origin);
  if (const auto bundle = reward.As<RewardList>()) return ShowBundle(*item, bundle, origin);
  if (!HasRoom(*item)) return SayThereIsNoRoom(product->ResourceProduct->ResourceTypeData.GetNoWarning());
  // A scent tells more of itself: how long it works, and whom it is sure to draw (map/scents/popup_pheromone.h).
  constexpr std::string_view SCENT_POPUP = "PopupPheromone";
  const bool isScent = product && product->ResourceProduct &&
                       product->ResourceProduct->ResourceTypeData.GetNoWarning().As<PheromoneResourceData>();
  const auto parameters = ParametersOf(*item, origin, isScent ? SCENT_POPUP : PopupBuyConfirmation::POPUP_ID);
  parameters->addParam(PopupBuyConfirmation::STORE_ITEM, item->Object);
  if (isScent) return PopupManager::Instance().Show(SCENT_POPUP, parameters);
  PopupBuyConfirmation::OpenPopup(parameters);
}

template <class Category>
std::string NameOf(Category category) {
  for (const auto& [value, name] : NamesOf(category))
    if (value == static_cast<int64_t>(category)) return std::string(name);
  return "";
}

// Its name among the records, or how much it is of which resource.
std::string BundleOf(const StoreItemObject& item) {
  const auto product = item.ItemProduct;
  if (product && product->RewardProduct) {
    const auto reward = product->RewardProduct->RewardData.GetNoWarning();
    return reward ? reward->DevName : "";
  }
  const auto resource = product && product->ResourceProduct
                            ? product->ResourceProduct->ResourceTypeData.GetNoWarning()
                            : nullptr;
  return resource ? std::to_string(product->ResourceProduct->Amount) + " " + resource->DevName : "";
}

void Report(const StoreItem& item, const PurchaseOrigin& origin) {
  const bool isOfGuide = origin.Context == TrackingContextType::GrowthGuide;
  const auto money = item.Object->ItemCost ? item.Object->ItemCost->RealMoneyCost : nullptr;
  using Category = TrackingProductCategoryEnum;
  using SubCategory = TrackingProductSubCategoryEnum;
  EventDelegate::Properties properties = {
      {"interaction_type", "click"},
      {"feature_id", isOfGuide ? "Offer Purchase" : "Market"},
      {"sub_feature_id", isOfGuide ? "growth_guide_offer" : "preview_offer"},
      {"productId", money ? money->ProductKey : NOT_AVAILABLE},
      {"product_bundle_id", BundleOf(*item.Object)},
      {"description", Localize(item.Object->NameLoc)},
      {"product_category", NameOf(money ? money->TrackingCategory : Category::NotAvailable)},
      {"product_sub_category", NameOf(money ? money->TrackingSubCategory : SubCategory::NotAvailable)}};
  if (item.SpecialOffer) AddLiveEvent(properties, *item.SpecialOffer->Event);
  EventDelegate::FireOnOfferSelected(properties);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::StoreItemClicked, std::move(properties));
}

}  // namespace

void StoreItemOffer::Open(const Ptr<StoreItem>& item, const PurchaseOrigin& origin) {
  if (item->NeedsConnection()) return InAppPurchaseController::Instance().OfferToConnect();
  const auto& offerMembership = Engine::World::Current().Get<StoreRules>().OfferMembership;
  const bool isForMembers = item->Object->Visibility == StoreItemVisibility::VIPOnly;
  if (isForMembers && !RunningGame::Current().HasActiveSubscription()) {
    Report(*item, origin);
    if (offerMembership) offerMembership();
    return;
  }
  PurchaseOrigin from = origin;
  if (item->Object->IsWelcomeBackOffer()) from.Context = TrackingContextType::WelcomeBack;
  if (item->IsForFree()) {
    Buy(item->Object, from).Forget();  // he has looked at nothing
    return EventDelegate::FireShopProductInspected(item->Object);
  }
  Preview(item, from);
  TellInspected(*item, from);
}

void StoreItemOffer::TellInspected(const StoreItem& item, const PurchaseOrigin& origin) {
  EventDelegate::FireShopProductInspected(item.Object);
  Report(item, origin);
}

void StoreItemOffer::Confirm(const OfferedChoice& choice) {
  const auto cost = choice.Bought()->ItemCost;
  if (!cost || cost->CanBuy() || cost->RealMoneyCost) return BuyOffered(choice).Forget();
  constexpr auto BRAWL_COINS = static_cast<int32_t>(SorvelResourceType::BrawlCoins);
  const auto resource = cost->ResourceCost->GetResourceTypeData();
  if (resource && resource->TypeId == BRAWL_COINS) {
    ReportChoice(choice, ErrorStore::NotEnoughResources);
    return ToasterNotificationCenter::Instance().Post("IDS_NOT_ENOUGH_BRAWL_COINS");
  }
  const PurchaseOrigin& from = choice.BoughtFrom();
  UpSale::Offer(resource, cost->ResourceCost->GetMissingAmount(),
                {.Context = from.Context,
                 .SubContext = choice.UpSaleSubContext.empty() ? from.SubContext : choice.UpSaleSubContext,
                 .Popup = choice.Popup,
                 .Kind = choice.Kind,
                 .Item = choice.Item,
                 .PopupSubContext = choice.Origin.SubContext});
}

}  // namespace Zal
