#include "store/screens/store_item_ui_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "events/store_events.h"
#include "store/screens/offer_texts.h"
#include "store/screens/store_item_offer.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/cdn_texture_pool.h"

namespace Zal {

namespace {

// What the button says in place of a price; none where there is one.
const char* TextOfState(const StoreItem& item) {
  if (item.PurchasesLeft() == 0) return item.IsForFree() ? "IDS_STEP_COLLECTED" : "IDS_SOLD_OUT";
  if (!item.Object->ItemCost || item.IsForFree()) return "IDS_COLLECT";
  return item.NeedsConnection() ? "IDS_BUY" : nullptr;
}

}  // namespace

void StoreItemUiController::Describe(Engine::Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_amount", _amount);
  fields("_formerText", _formerText);
  fields("_timerText", _timerText);
  fields("_burst", _burst);
  fields("_sticker", _sticker);
  fields("_buyButton", _buyButton);
}

void StoreItemUiController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  SetGround(Engine::Hex(0x2B5380));
  for (const auto& [text, height] : {std::pair(_name, 32), {_amount, 44}, {_formerText, 26}, {_sticker, 32}})
    StyleLabel(*text, float(height), Engine::TextAlignment::Centre);
  _timerText->Text->FontSize = 26;
  _burst->Sprite = Engine::New<Engine::Sprite>("sticker");
  for (const auto& image : {_icon->Owner().Get<Engine::Image>(), _burst}) image->IsRaycastTarget = false;
  Arrange();
}

void StoreItemUiController::SetSize(Engine::Vector2 size) {
  _size = size;
  Engine::RectOf(*this).SetSize(size);
  Arrange();
}

void StoreItemUiController::SetGround(const Engine::Colour& colour) {
  MakeSurface(*_ground, colour);
  _ground->IsRaycastTarget = true;
}

void StoreItemUiController::Arrange() { _size.X > 2 * _size.Y ? ArrangeLying() : ArrangeUpright(); }

// Each line stands on the one below it; the picture has what they leave.
void StoreItemUiController::ArrangeUpright() {
  constexpr float MARGIN = 14, BURST = 112, NAME = 62;
  const auto [width, height] = _size;
  const float line = width - 2 * MARGIN;
  PlacePart(*_name, {MARGIN, height - NAME, line, 50});
  PlacePart(*_buyButton, {24, 18, width - 48, 88});
  float low = 112;
  const auto place = [&](const Engine::Component& part, bool isThere, float lineHeight) {
    PlacePart(part, {MARGIN, low, line, lineHeight});
    if (isThere) low += lineHeight;
  };
  place(*_timerText, _timerText->Owner().IsActive(), 34);
  place(*_formerText, !_formerText->GetText().empty(), 32);
  place(*_amount, !_amount->GetText().empty(), 48);
  const float side = std::min(height - NAME - low, 250.0f);
  PlacePart(*_icon, {(width - side) / 2, (low + height - NAME - side) / 2, side, side});
  const Engine::Rectangle corner{width - BURST - 4, height - NAME - BURST + 8, BURST, BURST};
  PlacePart(*_burst, corner), PlacePart(*_sticker, corner);
  _name->FontSize = 32;
  for (const auto& text : {_name, _amount, _formerText, _timerText->Text})
    text->Alignment = Engine::TextAlignment::Centre;
}

void StoreItemUiController::ArrangeLying() {
  constexpr float MARGIN = 24, BURST = 112, BUTTON = 320;
  const auto [width, height] = _size;
  const float side = height - 20, left = side + 2 * MARGIN, line = width - left - BUTTON - 2 * MARGIN;
  PlacePart(*_icon, {MARGIN, 10, side, side});
  const float middle = height / 2 + (_amount->GetText().empty() ? -28 : 2);
  PlacePart(*_name, {left, middle, line, 56});
  PlacePart(*_amount, {left, middle - 52, line, 48});
  PlacePart(*_formerText, {left, 50, line, 34});
  PlacePart(*_timerText, {left, 18, line, 34});
  PlacePart(*_buyButton, {width - BUTTON - MARGIN, (height - 96) / 2, BUTTON, 96});
  const Engine::Rectangle corner{side - BURST + MARGIN, height - BURST - 6, BURST, BURST};
  PlacePart(*_burst, corner), PlacePart(*_sticker, corner);
  _name->FontSize = 42;
  for (const auto& text : {_name, _amount, _formerText, _timerText->Text})
    text->Alignment = Engine::TextAlignment::Left;
}

void StoreItemUiController::OnEnabled() {
  _listeners.Add(_buyButton->Button->Clicked, this, &StoreItemUiController::OnBuyButtonClicked);
  _listeners.Add(_timerText->Callback, [this] {
    if (!_item) return;
    Refresh();
    EventDelegate::FireStoreItemTimeExpiredEvent();
  });
  if (_item) Refresh();
}

void StoreItemUiController::Show(const Ptr<StoreItem>& item, const PurchaseOrigin& origin) {
  _item = item;
  _origin = origin;
  if (IsActiveAndEnabled()) Refresh();
}

void StoreItemUiController::Press() {
  if (_item && _buyButton->Button->IsInteractable()) OnBuyButtonClicked();
}

void StoreItemUiController::OnBuyButtonClicked() { StoreItemOffer::Open(_item, _origin); }

void StoreItemUiController::Refresh() {
  const auto& offer = _item->SpecialOffer;
  _name->SetText(Localize(offer ? offer->TitleKey() : _item->Object->NameLoc));
  ShowPicture();
  _sticker->SetText(TextOfAdvantage(*_item));
  _burst->Owner().SetActive(!_sticker->GetText().empty());
  _formerText->SetText(TextOfFormer(*_item));
  ShowState();
  Arrange();
}

void StoreItemUiController::ShowPicture() {
  const StoreItemObject& item = *_item->Object;
  const auto product = item.ItemProduct     ? item.ItemProduct
                       : item.AdStoreObject ? item.AdStoreObject->AdPlacementBonusReward
                                            : nullptr;
  const auto resource =
      product && product->ResourceProduct ? product->ResourceProduct->ResourceTypeData.Get() : nullptr;
  const std::string amount = resource ? TextOfNumber(product->ResourceProduct->Amount) : "";
  const std::string level = item.ShowItemLevel ? TextOfLevel(item) : "";
  _amount->SetText(amount + (amount.empty() || level.empty() ? "" : " · ") + level);
  _amount->Colour = item.GetResourceColor();
  CdnTexturePool::Show(*_icon, item.IconCdnPath);
  if (!item.IconCdnPath.empty()) return;
  // What is offered in place of one of the usual things looks like that.
  const auto former = _item->SpecialOffer ? _item->SpecialOffer->Offer->ItemToReplace : nullptr;
  if (const auto icon = (former ? former->Icon : item.Icon).GetNoWarning())
    return _icon->LoadImageFromBundle(*icon);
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
  _buyButton->Button->SetInteractable(!IsBought && isReady && _item->IsOnSale());
  if (const char* const text = IsBought ? "IDS_COLLECTIBLE_OWNED" : TextOfState(*_item)) {
    _buyButton->SetText(Localize(text));
  } else {
    _buyButton->SetCost(_item->Object->ItemCost);
  }
  if (isSoldOut)
    return ShowTime("IDS_STORE_AGAIN_IN", NetworkTimer::CreateFromTimestamp(_item->LimitEnd().value_or(0)));
  if (!isReady) return ShowTime("IDS_STORE_FREE_IN", countdown);
  if (!_item->SpecialOffer) return _timerText->Owner().SetActive(false);
  _timerText->SetPreTextLocId(_item->SpecialOffer->Offer->TimerPreTextLoc);
  _timerText->CountDownTo(TimeLeftOf(*_item) ? _item->SpecialOffer->Event : nullptr);
}

}  // namespace Zal
