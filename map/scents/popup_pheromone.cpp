#include "map/scents/popup_pheromone.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/inventory_slots.h"
#include "data/records/store/store_item_object.h"
#include "events/shell_events.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "map/habitats/popup_scent_xray_info.h"
#include "map/scents/pheromone_manager.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER_ID = "Popup pheromone";

// None for what isn't a scent.
Ptr<PheromoneResourceData> SoldScent(const Ptr<StoreItemObject>& item) {
  const auto product = item && item->ItemProduct ? item->ItemProduct->ResourceProduct : nullptr;
  return product ? product->ResourceTypeData.Get().As<PheromoneResourceData>() : nullptr;
}

void Say(const Ref<Text>& text, const std::string& words) {
  text->Owner().SetActive(!words.empty());
  text->SetText(words);
}

}  // namespace

void PopupPheromone::Describe(Fields& fields) {
  fields("_titleText", _titleText);
  fields("_pheromoneImg", _pheromoneImg);
  fields("_amountLabel", _amountLabel);
  fields("_durationText", _durationText);
  fields("_descText", _descText);
  fields("_guaranteedText", _guaranteedText);
  fields("_remainingPurchasesText", _remainingPurchasesText);
  fields("_xrayInfo", _xrayInfo);
  fields("_buyBtn", _buyBtn);
  fields("_activateBtn", _activateBtn);
  fields("_overrideBtn", _overrideBtn);
  fields("_closeBtn", _closeBtn);
}

void PopupPheromone::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  SetBackAction([this] { Close(); });
  _listeners.Add(_closeBtn->Clicked, this, &PopupPheromone::Close);
  _listeners.Add(_durationText->Callback, this, &PopupPheromone::Close);  // it works no longer
  _listeners.Add(_activateBtn->Clicked, this, &PopupPheromone::Activate);
  _listeners.Add(_overrideBtn->Clicked, this, &PopupPheromone::Activate);
  _listeners.Add(_xrayInfo->Clicked, [this] { PopupScentXRayInfo::OpenPopup(_data); });
}

void PopupPheromone::OnDisabled() { EventDelegate::OnShowBottomHud(BLOCKER_ID); }

void PopupPheromone::SetPopupParameters(const Parameters& parameters) {
  _storeItem = parameters.getParam(PopupBuyConfirmation::STORE_ITEM);
  const Ptr<PheromoneResourceData> sold = SoldScent(_storeItem);
  const auto guid = sold ? sold->PheromoneData.Guid : parameters.getParam(DATA_KEY);
  _data = DataManager::Instance().Data.PheromoneData.Find(guid);
  if (!_data) return ClosePopup();
  _currentLayout = sold ? PopupLayout::Buy : parameters.getParam(LAYOUT_KEY);
  _back = parameters.getParam(sold ? PopupBuyConfirmation::CALLBACK_CANCEL : BACK_ACTION);
  _inventoryItem = parameters.getParam(INVENTORY_ITEM);
  if (!_inventoryItem) _inventoryItem = DataManager::Instance().GetInventoryItemFromPheromoneGuid(guid);
  ShowTexts();
  ShowAmount();
  ShowButtons();
  SetPurchase(parameters);
  if (_currentLayout != PopupLayout::Info)
    return _durationText->SetTimerText(_data->Duration, TimeUnit::Second);
  _durationText->NetTimer.SetEndIn(parameters.getParam(LEFT_TIME), TimeUnit::Second);
  _durationText->StartTimer();
}

// The price, and how many he can still have of what isn't sold without end.
void PopupPheromone::SetPurchase(const Parameters& parameters) {
  _buyBtn->Owner().SetActive(_currentLayout == PopupLayout::Buy);
  const int64_t left = parameters.getParam(PopupBuyConfirmation::REMAINING_PURCHASES);
  Say(_remainingPurchasesText, _storeItem && left > 0 ? Localize("IDS_REMAINING", {left}) : "");
  if (!_storeItem) return;
  _buyBtn->SetCost(_storeItem->ItemCost);
  const auto buy = parameters.getParam(PopupBuyConfirmation::CALLBACK_OK);
  _listeners.Add(_buyBtn->Button->Clicked, [this, buy] { CloseThen(buy); });
}

void PopupPheromone::ShowTexts() {
  _titleText->SetText(Localize(_data->LocalizedName));
  _descText->SetText(Localize(_data->LocalizedDescription));
  Say(_guaranteedText, _data->GuranteedDesc.empty() ? "" : Localize(_data->GuranteedDesc, {1}));
}

void PopupPheromone::ShowAmount() {
  const auto resource = _inventoryItem ? _inventoryItem->ItemData.Get() : nullptr;
  if (resource) _pheromoneImg->LoadResourcePreviewImage(*resource);
  if (_storeItem)
    return Say(_amountLabel, Orvex::Format("x{0}", _storeItem->ItemProduct->ResourceProduct->Amount));
  const int64_t most = resource ? resource->GetGameplayMax() : 0;
  Say(_amountLabel, Orvex::Format("{0}/{1}", OwnedAmount(), most));
}

void PopupPheromone::ShowButtons() {
  _activateBtn->Owner().SetActive(_currentLayout == PopupLayout::Activate);
  _overrideBtn->Owner().SetActive(_currentLayout == PopupLayout::Override);
  SetLabel(*_activateBtn, Localize("IDS_ACTIVATE"));
  SetLabel(*_overrideBtn, Localize("IDS_ACTIVATE"));
}

int64_t PopupPheromone::OwnedAmount() const {
  const auto resource = _inventoryItem ? _inventoryItem->ItemData.Get() : nullptr;
  return resource ? ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) : 0;
}

// Where it takes no other one's place, its picture swells first.
void PopupPheromone::Activate() {
  if (OwnedAmount() <= 0 || _swelling.IsRunning()) return;
  if (_currentLayout == PopupLayout::Override) return Use();
  _closeBtn->Owner().SetActive(false);
  Say(_guaranteedText, "");
  _swelling = Start(SwellAndUse());
}

Engine::Routine PopupPheromone::SwellAndUse() {
  co_await Pulse(_pheromoneImg->Owner(), 0.7f, 0.4f);
  Use();
}

void PopupPheromone::Use() {
  const Ptr<InventoryItem> item = _inventoryItem;
  ClosePopup();
  PheromoneManager::Instance().TryToActivatePheromone(item);
}

void PopupPheromone::Close() { CloseThen(_back); }

}  // namespace Zal
