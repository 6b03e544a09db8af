#include "map/popups/popup_supply_drop_focus_view.h"

#include <algorithm>
#include <cmath>

#include "commands/map/supply_drop_messages.h"
#include "core/util/localize.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/store/ads_configuration.h"
#include "engine/interface/canvas_group.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/radar_manager.h"
#include "map/world/radar_sound_manager.h"
#include "platform/ads/advertisements.h"
#include "session/player/player_save.h"

namespace Zal {

void PopupSupplyDropFocusView::Describe(Fields& fields) {
  FocusPopup::Describe(fields);
  fields("_supplyBoxNameText", _supplyBoxNameText);
  fields("_hintText", _hintText);
  fields("_resourceLimitText", _resourceLimitText);
  fields("_cooldownTimer", _cooldownTimer);
  fields("_eventTimer", _eventTimer);
  fields("_packageButton", _packageButton);
  fields("_extraSpinButton", _extraSpinButton);
  fields("_dailyRewardCapButton", _dailyRewardCapButton);
  fields("_closeButton", _closeButton);
}

void PopupSupplyDropFocusView::OnEnabled() {
  FocusPopup::OnEnabled();
  SetLabel(*_packageButton, Localize("IDS_MAP_OPEN"));
  SetLabel(*_extraSpinButton, Localize("IDS_MAP_EXTRA_SPIN"));
  SetLabel(*_dailyRewardCapButton, Localize("IDS_MAP_DAILY_LIMITS"));
  _extraSpinButton->Owner().SetActive(false);
  _listeners.Add(_packageButton->Clicked, [this] {
    if (_drop) _drop->SpinBox();
  });
  _listeners.Add(_extraSpinButton->Clicked, [this] { Start(WatchVideo()); });
  _listeners.Add(_dailyRewardCapButton->Clicked, [this] { PopupRewardCap::OpenPopup(_dailyLimits); });
  _listeners.Add(_closeButton->Clicked, this, &PopupSupplyDropFocusView::TryToClose);
  _listeners.Add(EventDelegate::StartOpenSupplyDropEvent, this, &PopupSupplyDropFocusView::OnStartOpen);
  _listeners.Add(EventDelegate::EndOpenSupplyDropEvent, this, &PopupSupplyDropFocusView::OnEndOpen);
  _listeners.Add(EventDelegate::CloseSupplyDropFocusView, this, &PopupSupplyDropFocusView::TryToClose);
  SetBackAction(&EventDelegate::FireCloseSupplyDropFocusView);
}

void PopupSupplyDropFocusView::SetPopupParameters(const Parameters& parameters) {
  _drop = parameters.getParam(SDController::SUPPLY_DROP_CONTROLLER_PARAM);
  if (!_drop) return;
  _locationId = _drop->Location ? _drop->Location->LocationId() : "";
  const auto name = _drop->FindSibling<LocalizedName>();
  _supplyBoxNameText->SetText(name ? name->Text() : Localize("IDS_MAP_SUPPLY_DROP"));
  if (const auto range = _drop->FindSibling<MapObjectDistanceCheck>())
    _listeners.Add(range->RangeChanged, [this](Distance::Value) { Refresh(); });
  if (const auto cooldown = _drop->FindSibling<Cooldown>())
    _listeners.Add(cooldown->CooldownEnd, this, &PopupSupplyDropFocusView::Refresh);
  CountDown(*_eventTimer, _drop->EventId());
  ShowDailyLimits();
  Refresh();
  PrepareExtraSpin();
}

void PopupSupplyDropFocusView::ShowDailyLimits() {
  _dailyLimits = _drop->GetSupplyDropData() ? PopupRewardCapData::Of(*_drop->GetSupplyDropData()) : nullptr;
  _dailyRewardCapButton->Owner().SetActive(bool(_dailyLimits));
  const auto limits =
      _dailyLimits ? _dailyLimits->GenerateCapPreviews() : std::vector<RewardCapPreviewData>();
  std::string reached;  // the symbols of what the player has all of
  std::set<int32_t> full;
  for (const RewardCapPreviewData& limit : limits) {
    if (!limit.IsReached()) continue;
    reached += SpriteConstant::GetSpriteString(limit.CappedResourceType->GetFontSpriteIndex(), "");
    full.insert(limit.CappedResourceType->TypeId);
  }
  const auto box = _drop->Owner().GetBelow<SDFocusController>();
  if (box && _drop->GetSupplyDropData()) box->SetFaceRewards(*_drop->GetSupplyDropData(), full);
  _resourceLimitText->SetText(reached.empty() ? "" : reached + Localize("IDS_REACHED_DAILY_LIMIT_GENERIC"));
}

void PopupSupplyDropFocusView::Refresh() {
  if (!_drop) return;
  const bool isInRange = _drop->IsInRange(), isReady = _drop->IsReady();
  HearReach(isInRange);
  _packageButton->Owner().SetActive(isInRange && isReady && !_isOpening);
  ShowWaiting(isInRange && !isReady);
  const bool isFarther = _drop->GetDistanceState() == Distance::LongRange;
  const bool canComeCloser = isFarther && !RunningGame::Current().IsPlayedWithoutGps();
  const char* const hint = !isInRange      ? "IDS_GET_CLOSER_TO_OPEN"
                           : !isReady      ? "IDS_MAP_SUPPLY_DROP_WAIT"
                           : canComeCloser ? "IDS_FLYBY_EXTENDED_RANGE_MESSAGE"
                                           : "IDS_SWIPE_TO_OPEN";
  SayHint(_hintText, hint, !isInRange);
  if (isInRange && isReady) SayWhatNearnessBrings(isFarther);
  OfferMembership(_drop->GetDistanceState() == Distance::VipRange);
}

void PopupSupplyDropFocusView::SayWhatNearnessBrings(bool isFarther) {
  const auto& supplies = _drop->GetSupplyDropData();
  const bool isOutOfQuestion = isFarther && RunningGame::Current().IsChild();  // his map stays where it is
  if (!supplies || isOutOfQuestion) return;
  const float near = 100 + supplies->GetShortRangeModificationPercentage();
  const float far = 100 + supplies->GetLongRangeModificationPercentage();
  const auto more = static_cast<int32_t>(std::lround((near / std::max(far, 1.f) - 1) * 100));
  if (more <= 0) return;
  const char* const text = !isFarther                                    ? "IDS_MAP_SUPPLY_DROP_MORE_HERE"
                           : RunningGame::Current().IsPlayedWithoutGps() ? "IDS_GPSLESS_DEFAULT_MEDIUM_RANGE"
                                                                         : "IDS_MAP_SUPPLY_DROP_MORE_NEARBY";
  _hintText->SetText(_hintText->GetText() + " " + Localize(text, {more}));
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
  ShowParts(false);
  RadarManager::Instance().SoundManager().PlaySupplyDropFirstItemSfx();
  const Ref<PopupSupplyDropFocusView> self(*this);
  RewardCollectController::Instance().CollectAllRewards([self] {
    if (self) self->OnRewardsSeen();
  });
}

// They lie over the rewards, which have the screen for themselves.
void PopupSupplyDropFocusView::ShowParts(bool areShown) {
  const auto group = Owner().Get<Engine::CanvasGroup>();
  group->Alpha = areShown ? 1 : 0;
  group->BlocksRaycasts = areShown;
}

void PopupSupplyDropFocusView::OnRewardsSeen() {
  _isOpening = false;
  ShowParts(true);
  if (!_drop) return ClosePopup();
  const auto cap = _drop->FindSibling<InteractionCap>();
  const bool isUsedUp = cap && cap->CheckCapReached();
  const bool offersMembership = !isUsedUp && _drop->FindSibling<MapObjectVipUpsell>();
  if (offersMembership && MembershipUpsell::OfferAfterSupplyDrop()) return ClosePopup();
  if (isUsedUp || _isLastSpin || !CanWatchVideo()) {
    ClosePopup();
  } else {
    OfferExtraSpin();
  }
}

void PopupSupplyDropFocusView::TryToClose() {
  if (!_isOpening) ClosePopup();
}

// --- Once more

// An offer outlives the popup, until the game is started again.
bool& PopupSupplyDropFocusView::IsExtraSpinOffered() const {
  return PlayerSave::Instance().Get<MapObjectSave>().SupplyDrops[_drop->SupplyDrop->Id].ExtraSpin;
}

void PopupSupplyDropFocusView::PrepareExtraSpin() {
  _drop->HasVideo = CanWatchVideo();
  _drop->IsVideoWatched = false;
  if (CanWatchVideo() && !_drop->IsReady() && IsExtraSpinOffered()) OfferExtraSpin();
}

bool PopupSupplyDropFocusView::CanWatchVideo() const {
  return _drop->FindSibling<SpeedUpVideo>() && _drop->SupplyDrop && !IsWaitSpared() &&
         Advertisements::CanWatch(AdPlacementName::SUPPLY_DROP);
}

// Also when he has left after the video, and opens it later: there is one for each wait.
bool PopupSupplyDropFocusView::IsWaitSpared() const {
  const auto& drops = PlayerSave::Instance().Get<MapObjectSave>().SupplyDrops;
  const auto drop = drops.find(_drop->SupplyDrop->Id);
  return drop != drops.end() && drop->second.PreviousCollectTime + _drop->CoolDownSecond() > Cooldown::Now();
}

void PopupSupplyDropFocusView::OfferExtraSpin() {
  IsExtraSpinOffered() = true;
  _extraSpinButton->Owner().SetActive(true);
  _closeButton->Owner().SetActive(true);
  ShowDailyLimits();
  Refresh();
}

Engine::Routine PopupSupplyDropFocusView::WatchVideo() {
  if (!_drop) co_return;
  const bool hasWatched = co_await Advertisements::Watch(AdPlacementName::SUPPLY_DROP);
  if (!hasWatched || !_drop) co_return;
  _drop->IsVideoWatched = true;
  IsExtraSpinOffered() = false;
  _extraSpinButton->Owner().SetActive(false);
  _isLastSpin = true;
  _drop->SetupExtraSpin();
}

}  // namespace Zal
