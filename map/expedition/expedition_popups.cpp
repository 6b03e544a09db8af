#include "map/expedition/expedition_popups.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/layout_element.h"
#include "events/drone_events.h"
#include "events/shell_events.h"
#include "features/live_events/live_events.h"
#include "map/expedition/early_return.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_parameters.h"
#include "platform/ads/shortened_waits.h"
#include "session/player/resource_manager.h"
#include "store/purchases/offered_choice.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/generic/purchase_cover.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/creature_hint.h"

namespace Zal {

using Engine::New;
using Keys = ExpeditionDroneInputCommandParameters;
using Manager = ExpeditionDroneManager;

namespace {

void OpenForCreature(std::string_view id, const Ptr<Parameters>& parameters) {
  if (parameters && !parameters->getParam(Keys::CREATURE_ID).empty()) {
    return PopupManager::Instance().Show(id, parameters);
  }
  LogWrapper::LogError("Missing creature id");
  LogWrapper::LogError("Cant Open " + std::string(id) + "Popup INVALID parameters");
}

void ShowSpecies(const std::string& id, Text& name, Text& rarity, PreviewImageLoader& portrait) {
  const auto species = DataLink<CreatureStaticData>(id).GetOrDefault();
  name.SetText(Localize(species->LocalizedKeyName));
  rarity.SetText(Localize(species->Rarity()->LocalizedName));
  rarity.Colour = species->Rarity()->TextColor.WithAlpha(1);
  portrait.ShowCreature(*species);
  portrait.Sibling<CreatureHint>().Show(species);
}

int32_t VipBonus() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  return rules ? rules->VipDnaBonus : 0;
}

// Tells members what they get.
void ShowVipBonus(Text& message, bool isVip) {
  message.SetText(isVip ? Localize("IDS_ED_VIP_PERCENTAGE_MORE", {VipBonus()}) : "");
}

void ShowBonus(const Manager::Bonus& bonus, IncubatorItemPreview& picture, Text& message) {
  picture.Owner().SetActive(bool(bonus.Reward));
  if (bonus.Reward)
    picture.Setup(bonus.Reward, true,
                  {TrackingContextType::ExpeditionDrone, TrackingSubContextType::ExpeditionDroneBonusReward});
  message.SetText(bonus.Reward ? Localize("IDS_ED_BONUS_DESC", {bonus.WinningRate}) : "");
}

// What the running event takes off a trip's time or price.
std::string TextOfReduction(int32_t percentage) {
  return percentage < 1 ? "" : "  <color=#FFD45C>" + InPercent(-percentage) + "</color>";
}

}  // namespace

// --- Sending

void PopupSendExpeditionDrone::OpenPopup(const Ptr<Parameters>& parameters) {
  OpenForCreature(POPUP_ID, parameters);
}

void PopupSendExpeditionDrone::Describe(Fields& fields) {
  fields("_creatureName", _creatureName);
  fields("_rarity", _rarity);
  fields("_portrait", _portrait);
  fields("_eventText", _eventText);
  fields("_eventTimer", _eventTimer);
  fields("_dnaText", _dnaText);
  fields("_timeText", _timeText);
  fields("_vipMessage", _vipMessage);
  fields("_bonus", _bonus);
  fields("_bonusText", _bonusText);
  fields("_quantitySlider", _quantitySlider);
  fields("_decreaseButton", _decreaseButton);
  fields("_increaseButton", _increaseButton);
  fields("_sendButton", _sendButton);
  fields("_vipButton", _vipButton);
  fields("_closeButton", _closeButton);
}

// What an event adds leaves room for the darts.
void PopupSendExpeditionDrone::ArrangeTemplate() {
  const auto picture = _bonus->Owner().GetBelow<PreviewImageLoader>(Engine::Search::All);
  picture->Owner().Add<Engine::LayoutElement>().Prefer({150, 150});
}

void PopupSendExpeditionDrone::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  SetLabel(*_decreaseButton, "-1");
  SetLabel(*_increaseButton, "+1");
  _listeners.Add(_sendButton->Clicked, this, &PopupSendExpeditionDrone::Send);
  CloseOnClick(_vipButton, [] {
    PopupVipSubscription::Open(
        {.Leads = MembershipPerk::Expeditions,
         .Context = TrackingContextType::ExpeditionDrone,
         .WhenMember = {{TrackingContextType::Geoloc, TrackingSubContextType::GeolocationRadar}}});
  });
  _listeners.Add(_increaseButton->Clicked, [this] { SetDarts(_darts + 1); });
  _listeners.Add(_decreaseButton->Clicked, [this] { SetDarts(_darts - 1); });
  _listeners.Add(_quantitySlider->Changed, [this](float darts) { SetDarts(static_cast<int64_t>(darts)); });
  _eventTimer->SetPreTextLocId("IDS_ED_EVENT_ENDS_IN");
  LiveEvents<ExpeditionDroneEvent>::Follow(_listeners, [this] {
    ShowEvent();
    ShowTrip();
  });
}

void PopupSendExpeditionDrone::SetPopupParameters(const Parameters& parameters) {
  _creatureId = parameters.getParam(Keys::CREATURE_ID);
  _isBattlePassSlot = parameters.getParam(Keys::IS_BATTLE_PASS_SLOT);
  _slotIndex = parameters.getParam(Keys::SLOT_INDEX);
  ShowSpecies(_creatureId, *_creatureName, *_rarity, *_portrait);

  const bool isTraining = Manager::IsTraining();
  _vipButton->Owner().SetActive(!isTraining && !RunningGame::Current().HasActiveSubscription());
  SetLabel(*_vipButton, Localize("IDS_ED_PERCENTAGE_GET_DNA", {VipBonus()}));
  const int64_t possible = Manager::GetMaxPossibleDartToSpend(_creatureId);
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  const auto rarity = DataLink<CreatureStaticData>(_creatureId).GetOrDefault()->RarityData.GetNoWarning();
  _minDarts = rules && !isTraining ? rules->GetMinDartByRarity(rarity) : possible;
  _maxDarts = rules && !isTraining ? rules->GetMaxDartByRarity(rarity) : possible;
  _quantitySlider->SetUsesWholeNumbers(true);
  _quantitySlider->SetMaxValue(static_cast<float>(_maxDarts));
  _quantitySlider->SetMinValue(static_cast<float>(_minDarts));
  _quantitySlider->SetInteractable(!isTraining);
  SetDarts(possible);
  ShowEvent();
}

void PopupSendExpeditionDrone::ShowEvent() {
  const ExpeditionTrip trip = Manager::TripTo(_creatureId, _darts);
  _eventText->SetText(Manager::GetExpeditionDroneLiveopBannerText(trip));
  _eventTimer->CountDownTo(trip.Event);
  ShowBonus(Manager::BonusOf(trip), *_bonus, *_bonusText);
}

void PopupSendExpeditionDrone::SetDarts(int64_t darts) {
  _darts = std::clamp(darts, _minDarts, std::max(_minDarts, _maxDarts));
  _quantitySlider->SetValueSilently(static_cast<float>(_darts));
  _increaseButton->SetInteractable(_darts < _maxDarts);
  _decreaseButton->SetInteractable(_darts > _minDarts);
  ShowTrip();
}

void PopupSendExpeditionDrone::ShowTrip() {
  const ExpeditionTrip trip = Manager::TripTo(_creatureId, _darts);
  SetLabel(*_quantitySlider, "<sprite=19>" + std::to_string(_darts));
  _dnaText->SetText(Localize("IDS_ED_UP_TO", {trip.MaxDna()}));
  _timeText->SetText(Manager::GetExpeditionDroneTimerText(trip.DurationInSec()) +
                     TextOfReduction(trip.DurationReduction()));
  const auto costs = trip.Costs();
  const std::string price = costs.empty() ? Localize("IDS_FREE") : costs.front()->GetCostString();
  SetLabel(*_sendButton, Localize("IDS_ED_SEND") + "  " + price + TextOfReduction(trip.CostReduction()));
  ShowVipBonus(*_vipMessage, trip.IsVip && !trip.IsTraining);
}

void PopupSendExpeditionDrone::Send() {
  const bool isTraining = Manager::IsTraining();
  const int64_t darts = isTraining ? 0 : _darts;
  const auto dart = static_cast<int32_t>(SorvelResourceType::Dart);
  const int64_t missing = darts - ResourceManager::Instance().GetCurrencyAmount(dart);
  if (missing > 0)
    return UpSale::Offer(
        DataManager::Instance().GetResource<ResourceTypeData>(dart), missing,
        {TrackingContextType::ExpeditionDrone, TrackingSubContextType::UpsellDart, POPUP_ID});
  const ExpeditionTrip trip = Manager::TripTo(_creatureId, darts);
  if (!UpSale::CanPayOrOffer(trip.Costs(), {TrackingContextType::ExpeditionDrone,
                                            TrackingSubContextType::UpsellSoftcash, POPUP_ID}))
    return;

  SendExpeditionDrone_Request request;
  request.CreatureID = _creatureId;
  request.DartSpent = darts;
  if (trip.Event) request.EventId = trip.Event->TrackingId;
  request.IsTraining = isTraining;
  request.IsVipSession = trip.IsVip;
  request.IsBattlePassSlot = _isBattlePassSlot;
  request.SlotIndex = _slotIndex;
  Manager::Instance().BlockUntilAnswered();
  Ask(std::move(request)).Forget();
  ClosePopup();
}

// --- A drone that is out

void PopupExpeditionDroneDetail::OpenPopup(const Ptr<Parameters>& parameters) {
  OpenForCreature(POPUP_ID, parameters);
}

void PopupExpeditionDroneDetail::Describe(Fields& fields) {
  fields("_creatureName", _creatureName);
  fields("_rarity", _rarity);
  fields("_portrait", _portrait);
  fields("_dnaText", _dnaText);
  fields("_vipMessage", _vipMessage);
  fields("_bonus", _bonus);
  fields("_bonusText", _bonusText);
  fields("_tripBar", _tripBar);
  fields("_timeText", _timeText);
  fields("_buyButton", _buyButton);
  fields("_watchButton", _watchButton);
  fields("_closeButton", _closeButton);
}

void PopupExpeditionDroneDetail::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  SetBackAction([this] { ClosePopup(); });
  _buyButton->Action = Localize("IDS_ED_SPEED_UP");
  _listeners.Add(_buyButton->Button->Clicked, this, &PopupExpeditionDroneDetail::BringBack);
  _listeners.Add(_watchButton->Clicked, [this] {
    Report("expedition_drone_watch_ad");
    EarlyReturn::Watch(_creatureId).Forget();
  });
  _listeners.Add(EventDelegate::ExpeditionDroneCollectedEvent,
                 [this](const Ptr<CollectExpeditionDrone_Response>& response) {
                   if (response && response->CreatureId == _creatureId) ClosePopup();
                 });
}

void PopupExpeditionDroneDetail::SetPopupParameters(const Parameters& parameters) {
  _creatureId = parameters.getParam(Keys::CREATURE_ID);
  const auto drone = Manager::Save().GetOngoingDroneForCreature(_creatureId);
  if (!drone) return;
  ShowSpecies(_creatureId, *_creatureName, *_rarity, *_portrait);
  const ExpeditionTrip trip{.Creature = _creatureId,
                            .Darts = drone->DartsSpent,
                            .IsTraining = drone->IsTrainingSession(),
                            .IsVip = drone->IsVIPSession};
  _dnaText->SetText(Localize("IDS_ED_UP_TO", {trip.MaxDna()}));
  ShowVipBonus(*_vipMessage, drone->IsVIPSession);
  ShowBonus(Manager::BonusOf(*drone), *_bonus, *_bonusText);
  _totalTime = drone->TimeToReturn;
  OnFrame();
}

void PopupExpeditionDroneDetail::Report(std::string_view kind) {
  ReportChoice({.Popup = POPUP_ID,
                .Kind = kind,
                .Origin = {.Context = TrackingContextType::ExpeditionDrone,
                           .SubContext = TrackingSubContextType::SpeedupExpeditionDrone}});
}

// Its last frame still comes.
void PopupExpeditionDroneDetail::ClosePopup() {
  if (std::exchange(_isClosed, true)) return;
  Popup::ClosePopup();
  Report("regular_offer");
}

void PopupExpeditionDroneDetail::OnFrame() {
  if (_totalTime <= 0) return;
  const int64_t left = Manager::CalculateDroneReturnLeftTimeInSec(_creatureId);
  if (left < 1 || left == Manager::NO_DRONE) return ClosePopup();
  if (std::exchange(_shownTime, left) == left) return;
  _tripBar->SetNormalisedValue(static_cast<float>(_totalTime - left) / static_cast<float>(_totalTime));
  _timeText->SetText(Manager::GetExpeditionDroneTimerText(left));
  const bool canWatch = EarlyReturn::CanWatch(left);
  _watchButton->Owner().SetActive(canWatch);
  SetLabel(*_watchButton, ShortenedWaits::TextForWait(left));
  // Nobody pays for what he gets for watching.
  const auto price = canWatch && ShortenedWaits::EndsWait(left) ? nullptr : SpeedUpCost(left);
  _buyButton->Owner().SetActive(bool(price));
  if (price) _buyButton->SetCost(price);
}

void PopupExpeditionDroneDetail::BringBack() {
  const auto price = SpeedUpCost(Manager::CalculateDroneReturnLeftTimeInSec(_creatureId));
  if (!price || !UpSale::CanPayOrOffer({price}, {TrackingContextType::ExpeditionDrone,
                                                 TrackingSubContextType::HardcashUpsell, POPUP_ID}))
    return;
  CollectExpeditionDrone_Request request;
  request.CreatureID = _creatureId;
  request.SpeedupCurrency = true;
  EventDelegate::FireRequestCollectExpeditionDroneEvent(request);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ExpeditionDroneSpeedupByHardcash, {},
                               ServiceKind::AV2);
}

// --- Slots

void PopupExpeditionDroneSlotUnlock::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void PopupExpeditionDroneSlotUnlock::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_ED_SLOT_TITLE"));
  _message->SetText(Localize("IDS_ED_SLOT_DESC"));
  CloseOnClick(_closeButton);
  CloseOnClick(_buyButton->Button, [this] {
    const auto rules = GetConfiguration<ExpeditionDroneConfig>();
    const auto place = static_cast<size_t>(_slotIndex);
    if (!rules || place >= rules->ExpeditionDroneSlots.size()) return;
    if (!UpSale::CanPayOrOffer(
            {rules->ExpeditionDroneSlots[place]->UnlockCost},
            {TrackingContextType::ExpeditionDrone, TrackingSubContextType::HardcashUpsell}))
      return;
    PurchaseExpeditionDroneSlot_Request request;
    request.SlotIndex = _slotIndex;
    BuyCovered(request).Forget();
  });
}

void PopupExpeditionDroneSlotUnlock::SetPopupParameters(const Parameters& parameters) {
  _slotIndex = parameters.getParam(Keys::SLOT_INDEX);
  _buyButton->SetPrice(parameters.getParam(Keys::PRICE), parameters.getParam(Keys::CAN_PAY));
}

// --- What it is about

void PopupExpeditionDroneInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_okButton", _okButton);
}

void PopupExpeditionDroneInfo::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_ED_INFO_TITLE"));
  _message->SetText(Localize("IDS_ED_INFO_DESC"));
  SetLabel(*_okButton, Localize("IDS_CONTINUE"));
  _listeners.Add(_okButton->Clicked, [this] { ClosePopup(); });
  SetBackAction([this] { ClosePopup(); });
}

void PopupExpeditionDroneInfo::SetPopupParameters(const Parameters& parameters) {
  _afterwards = parameters.getParam(CLOSE_ACTION);
}

void PopupExpeditionDroneInfo::ClosePopup() {
  const Action then = std::exchange(_afterwards, nullptr);  // outlives the popup
  Popup::ClosePopup();
  if (then) then();
}

}  // namespace Zal
