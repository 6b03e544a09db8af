#include "store/screens/store_item_ui_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/layout_element.h"
#include "store/screens/offer_texts.h"
#include "store/screens/store_item_offer.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void StoreItemUiController::Describe(Engine::Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_amount", _amount);
  fields("_formerText", _formerText);
  fields("_timerText", _timerText);
  fields("_sticker", _sticker);
  fields("_buyButton", _buyButton);
}

void StoreItemUiController::ArrangeTemplate() {
  auto& size = Owner().Add<Engine::LayoutElement>();
  size.PreferredWidth = WIDTH, size.PreferredHeight = HEIGHT;
  MakeSurface(*_ground, Engine::Hex(0x2B5380));
  constexpr float ICON = 150, MARGIN = 14;
  PlacePart(*_name, {MARGIN, HEIGHT - 62, WIDTH - 2 * MARGIN, 50});
  PlacePart(*_icon, {(WIDTH - ICON) / 2, HEIGHT - 66 - ICON, ICON, ICON});
  PlacePart(*_amount, {MARGIN, 180, WIDTH - 2 * MARGIN, 44});
  PlacePart(*_formerText, {MARGIN, 148, WIDTH - 2 * MARGIN, 32});
  PlacePart(*_timerText, {MARGIN, 110, WIDTH - 2 * MARGIN, 38});
  PlacePart(*_buyButton, {24, 18, WIDTH - 48, 88});
  PlacePart(*_sticker, {(WIDTH + ICON) / 2 + 2, HEIGHT - 120, (WIDTH - ICON) / 2 - 6, 50});
  StyleLabel(*_name, 30, Engine::TextAlignment::Centre);
  StyleLabel(*_amount, 40, Engine::TextAlignment::Centre);
  StyleLabel(*_formerText, 24, Engine::TextAlignment::Centre);
  StyleLabel(*_sticker, 28, Engine::TextAlignment::Centre);
  _sticker->Colour = Engine::Hex(0xFFC94D);
  _timerText->Text->FontSize = 26;
  _timerText->Text->Alignment = Engine::TextAlignment::Centre;
  _icon->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void StoreItemUiController::OnEnabled() {
  _listeners.Add(_buyButton->Button->Clicked, this, &StoreItemUiController::OnBuyButtonClicked);
  _listeners.Add(_timerText->Callback, [this] {
    if (_item) Refresh();
  });
  if (_item) Refresh();
}

void StoreItemUiController::Show(const Ptr<StoreItem>& item, const PurchaseOrigin& origin) {
  _item = item, _origin = origin;
  if (IsActiveAndEnabled()) Refresh();
}

void StoreItemUiController::OnBuyButtonClicked() { StoreItemOffer::Open(_item, _origin); }

void StoreItemUiController::Refresh() {
  const auto& offer = _item->SpecialOffer;
  _name->SetText(Localize(offer ? offer->TitleKey() : _item->Object->NameLoc));
  ShowPicture();
  _sticker->SetText(TextOfAdvantage(*_item));
  _formerText->SetText(TextOfFormer(*_item));
  ShowState();
}

// Some things are made for the player's level, up to a highest one.
std::string StoreItemUiController::TextOfLevel() const {
  const StoreItemObject& item = *_item->Object;
  if (!item.ShowItemLevel) return "";
  const auto cost = item.ItemCost ? item.ItemCost->ResourceCost : nullptr;
  const auto reward = item.ItemProduct && item.ItemProduct->RewardProduct
                          ? item.ItemProduct->RewardProduct->RewardData.GetNoWarning()
                          : nullptr;
  const auto prices = cost && cost->PlayerLevelQuantityValue
                          ? std::ssize(cost->PlayerLevelQuantityValue->PlayerLevelQuantityList)
                          : 0;
  const int64_t most = std::max<int64_t>(prices, reward ? reward->MaximumLevel() : 0);
  const int32_t level = RunningGame::Current().PlayerLevel();
  return most > 0 && level >= most ? Localize("IDS_MAX_LEVEL") : Localize("IDS_CONTAINER_LEVEL", {level});
}

void StoreItemUiController::ShowPicture() {
  const StoreItemObject& item = *_item->Object;
  const auto product = item.ItemProduct     ? item.ItemProduct
                       : item.AdStoreObject ? item.AdStoreObject->AdPlacementBonusReward
                                            : nullptr;
  const auto resource =
      product && product->ResourceProduct ? product->ResourceProduct->ResourceTypeData.Get() : nullptr;
  _amount->SetText(resource ? TextOfNumber(product->ResourceProduct->Amount) : TextOfLevel());
  _amount->Colour = item.GetResourceColor();
  if (!item.IconCdnPath.empty()) return _icon->LoadFromCdn(item.IconCdnPath);
  if (resource) return _icon->LoadResourcePreviewImage(*resource, IconStyle::NoBackground);
  const auto link = product && product->RewardProduct         ? product->RewardProduct->RewardData
                    : product && product->SubscriptionProduct ? product->SubscriptionProduct->RewardData
                                                              : DataLink<RewardData>();
  if (const auto reward = link.GetNoWarning()) _icon->LoadRewardPreviewImage(reward, IconStyle::NoBackground);
}

void StoreItemUiController::ShowTime(const std::string& textKey, const NetworkTimer& end) {
  _timerText->Owner().SetActive(!end.IsDone());
  if (end.IsDone()) return;
  _timerText->SetPreTextLocId(textKey);
  _timerText->NetTimer = end;
  _timerText->StartTimer();
}

// Sold out until the next reset, not ready yet, or to be had.
void StoreItemUiController::ShowState() {
  const NetworkTimer countdown = _item->Countdown();
  const bool isSoldOut = _item->PurchasesLeft() == 0;
  const bool isReady = !isSoldOut && countdown.IsDone();
  _buyButton->Button->SetInteractable(isReady && _item->IsAvailable());
  const auto& price = _item->Object->ItemCost;
  price && !isSoldOut ? _buyButton->SetCost(price)
                      : _buyButton->SetText(Localize(isSoldOut ? "IDS_SOLD_OUT" : "IDS_COLLECT"));
  if (isSoldOut)
    return ShowTime("IDS_STORE_AGAIN_IN", NetworkTimer::CreateFromTimestamp(_item->LimitEnd().value_or(0)));
  if (!isReady) return ShowTime("IDS_STORE_FREE_IN", countdown);
  if (!_item->SpecialOffer) return _timerText->Owner().SetActive(false);
  _timerText->SetPreTextLocId(_item->SpecialOffer->Offer->TimerPreTextLoc);
  _timerText->CountDownTo(_item->SpecialOffer->Event);
}

}  // namespace Zal
