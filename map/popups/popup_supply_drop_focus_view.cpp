#include "map/popups/popup_supply_drop_focus_view.h"

#include "core/util/localize.h"
#include "events/map_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/world/objects/interaction_cap.h"

namespace Zal {

void PopupSupplyDropFocusView::Describe(Fields& fields) {
  fields("_supplyBoxNameText", _supplyBoxNameText);
  fields("_hintText", _hintText);
  fields("_cooldownTimer", _cooldownTimer);
  fields("_openButton", _openButton);
  fields("_closeButton", _closeButton);
}

void PopupSupplyDropFocusView::OnEnabled() {
  FocusPopup::OnEnabled();
  SetLabel(_openButton, Localize("IDS_MAP_OPEN"));
  _listeners.Add(_openButton->Clicked, [] { EventDelegate::FireTriggerExtraSpin(); });
  _listeners.Add(_closeButton->Clicked, this, &PopupSupplyDropFocusView::TryToClose);
  _listeners.Add(EventDelegate::StartOpenSupplyDropEvent, this, &PopupSupplyDropFocusView::OnStartOpen);
  _listeners.Add(EventDelegate::EndOpenSupplyDropEvent, this, &PopupSupplyDropFocusView::OnEndOpen);
  SetBackAction([this] { TryToClose(); });
}

void PopupSupplyDropFocusView::SetPopupParameters(const Parameters& parameters) {
  _drop = parameters.getParam<Ref<SDController>>(SDController::SUPPLY_DROP_CONTROLLER_PARAM);
  if (!_drop) return;
  _locationId = _drop->Location ? _drop->Location->LocationId() : "";
  const auto name = _drop->FindSibling<LocalizedName>();
  _supplyBoxNameText->SetText(name ? name->Text() : Localize("IDS_MAP_SUPPLY_DROP"));
  if (const auto range = _drop->FindSibling<MapObjectDistanceCheck>())
    _listeners.Add(range->RangeChanged, [this](Distance::Value) { Refresh(); });
  if (const auto cooldown = _drop->FindSibling<Cooldown>())
    _listeners.Add(cooldown->CooldownEnd, this, &PopupSupplyDropFocusView::Refresh);
  Refresh();
}

void PopupSupplyDropFocusView::Refresh() {
  if (!_drop) return;
  const bool isInRange = _drop->IsInRange(), isReady = _drop->IsReady();
  _openButton->Owner().SetActive(isInRange && isReady && !_isOpening);
  ShowWaiting(isInRange && !isReady);
  const char* const hint = !isInRange ? "IDS_GET_CLOSER_TO_OPEN"
                           : isReady  ? "IDS_SWIPE_TO_OPEN"
                                      : "IDS_MAP_SUPPLY_DROP_WAIT";
  _hintText->SetText(Localize(hint));
}

void PopupSupplyDropFocusView::ShowWaiting(bool isWaiting) {
  _cooldownTimer->Owner().SetActive(isWaiting);
  if (!isWaiting) return _cooldownTimer->StopTimer();
  _cooldownTimer->NetTimer.SetEndIn(_drop->CooldownEnd() - Cooldown::Now(), TimeUnit::Second);
  _cooldownTimer->StartTimer();
}

// --- Opening

void PopupSupplyDropFocusView::OnStartOpen(int64_t timerId) {
  if (!_drop || !_drop->SupplyDrop || _drop->SupplyDrop->Id != timerId) return;
  _isOpening = true;
  _closeButton->Owner().SetActive(false);
  Refresh();
}

void PopupSupplyDropFocusView::OnEndOpen(bool isOpened) {
  if (!isOpened) return ClosePopup();
  const Ref<PopupSupplyDropFocusView> self(*this);
  RewardCollectController::Instance().CollectAllRewards([self] {
    if (self) self->OnRewardsSeen();
  });
}

void PopupSupplyDropFocusView::OnRewardsSeen() {
  _isOpening = false;
  if (const auto cap = _drop ? _drop->FindSibling<InteractionCap>() : nullptr) cap->CheckCapReached();
  ClosePopup();
}

void PopupSupplyDropFocusView::TryToClose() {
  if (!_isOpening) ClosePopup();
}

}  // namespace Zal
