#include "store/free_items/popup_free_incubator_ad_choice.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "events/store_events.h"
#include "store/catalogue/store_manager.h"
#include "store/free_items/free_item.h"
#include "store/screens/offer_texts.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

Ptr<RewardIncubatorV2Data> RewardOf(const Ptr<ProductObject>& product) {
  const auto reward = product ? product->RewardProduct : nullptr;
  return reward ? reward->RewardData.GetNoWarning().As<RewardIncubatorV2Data>() : nullptr;
}

}  // namespace

void PopupFreeIncubatorAdChoice::Open(const Ptr<StoreItemObject>& item) {
  const auto parameters = New<Parameters>();
  parameters->addParam(ITEM, item);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupFreeIncubatorAdChoice::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_levelText", _level);
  fields("_incubator", _incubator);
  fields("_collectButton", _collectButton);
  fields("_betterIncubator", _betterIncubator);
  fields("_watchButton", _watchButton);
  fields("_closeButton", _closeButton);
}

void PopupFreeIncubatorAdChoice::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_AD_CHOICE_TITLE"));
  _message->SetText(Localize("IDS_AD_CHOICE_TEXT"));
  const auto leave = [this] {
    ClosePopup();
    EventDelegate::FireOnFreeIncubatorAdChoiceEvent(BonusAdChoice::None);
  };
  _listeners.Add(_closeButton->Clicked, leave);
  SetBackAction(leave);
  _listeners.Add(_collectButton->Clicked, [this] {
    EventDelegate::FireOnFreeIncubatorAdChoiceEvent(BonusAdChoice::CollectFree);
    const Ptr<StoreItemObject> item = _item;
    ClosePopup();
    Buy(item, {.SubContext = TrackingSubContextType::DailyIncubator}).Forget();
  });
  _listeners.Add(_watchButton->Clicked, [this] {
    EventDelegate::FireOnFreeIncubatorAdChoiceEvent(BonusAdChoice::WatchAd);
    Start(Watch());
  });
  // A live event that begins or ends changes what there is for free.
  _listeners.Add(EventDelegate::OnStoreRebuilt, [this] {
    const auto item = _item ? StoreManager::Instance().GetStoreItem(_item->ItemGUID) : nullptr;
    if (item) Offer(item->Object);
  });
}

void PopupFreeIncubatorAdChoice::SetPopupParameters(const Parameters& parameters) {
  Offer(parameters.getParam(ITEM));
}

void PopupFreeIncubatorAdChoice::Offer(const Ptr<StoreItemObject>& item) {
  _item = item;
  _level->SetText(TextOfLevel(*_item));
  const auto show = [](IncubatorItemPreview& incubator, const Ref<Button>& button, const char* text,
                       const Ptr<ProductObject>& product) {
    const auto reward = RewardOf(product);
    if (reward)
      incubator.Setup(reward, true, {TrackingContextType::Market, TrackingSubContextType::DailyIncubator});
    SetLabel(*button, Localize(text, {reward ? Localize(reward->LocalizedName) : ""}));
  };
  const auto& better = _item->AdStoreObject->AdPlacementBonusReward;
  show(*_incubator, _collectButton, "IDS_AD_CHOICE_TAKE", _item->ItemProduct);
  show(*_betterIncubator, _watchButton, "IDS_AD_CHOICE_WATCH", better);
  // A live event may give everybody the better one: then there is nothing to watch for.
  const bool isWorthWatching = RewardOf(_item->ItemProduct) != RewardOf(better);
  _message->Owner().SetActive(isWorthWatching);
  _betterIncubator->Owner().SetActive(isWorthWatching);
  _watchButton->Owner().SetActive(isWorthWatching);
}

Engine::Routine PopupFreeIncubatorAdChoice::Watch() {
  const bool isHis = co_await TakeForAdvertisement(_item, TrackingSubContextType::DailyIncubator);
  if (isHis) ClosePopup();
}

}  // namespace Zal
