#include "map/expedition/expedition_drone_slot.h"

#include "base/values/text.h"
#include "commands/expeditions/expedition_messages.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "engine/interface/label.h"
#include "events/drone_events.h"
#include "events/mission_events.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "map/expedition/early_return.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_parameters.h"
#include "map/expedition/expedition_popups.h"
#include "platform/ads/shortened_waits.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Keys = ExpeditionDroneInputCommandParameters;
using Manager = ExpeditionDroneManager;

namespace {

Ptr<ResourceCost> PriceOf(int32_t slotIndex) {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  const auto place = static_cast<size_t>(slotIndex);
  return rules && place < rules->ExpeditionDroneSlots.size() ? rules->ExpeditionDroneSlots[place]->UnlockCost
                                                             : nullptr;
}

}  // namespace

void ExpeditionDroneSlot::Describe(Engine::Fields& fields) {
  fields("_slot", _slot, Engine::OnSameObject{});
  fields("_trip", _trip);
  fields("_timeLeft", _timeLeft);
  fields("_videoButton", _videoButton);
  fields("_passTime", _passTime);
}

void ExpeditionDroneSlot::ArrangeTemplate() {
  constexpr float FOOTER = 64, BUTTON = 72;
  PlacePart(*_trip, {12, FOOTER, CreatureCard::WIDTH - 24, 42});
  PlacePart(*_timeLeft, {12, FOOTER, CreatureCard::WIDTH - 24, 42});
  StyleLabel(*_timeLeft, 30, Engine::TextAlignment::Centre);
  PlaceFromTop(*_videoButton, 6, 6, {BUTTON, BUTTON});
  PlaceFromTop(*_passTime, 18, 18, {CreatureCard::WIDTH - 36, 58});
  _passTime->Owner().SetActive(false);
}

void ExpeditionDroneSlot::OnEnabled() {
  _slot->OnTapped = [this] { OnTapped(); };
  SetLabel(*_videoButton, "<sprite=video>");
  _listeners.Add(_videoButton->Clicked, [this] {
    EventDelegate::FireAccelerateExpeditionDroneEvent(ExpeditionDroneRecord->CreatureId);
    EarlyReturn::Watch(ExpeditionDroneRecord->CreatureId).Forget();
  });
  _listeners.Add(_passTime->Clicked,
                 [] { ToasterNotificationCenter::Instance().Post("IDS_ED_PASS_TIMER_TOOLTIP"); });
  _listeners.Add(EventDelegate::PurchaseExpeditionDroneSlot, [this](const auto&) { ShowState(); });
  // The pass opens one, and closes it when it is over.
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent, [this](const auto&) { ShowState(); });
}

void ExpeditionDroneSlot::SetPlace(int32_t slotIndex, bool isBattlePassSlot) {
  SlotIndex = slotIndex;
  IsBattlePassSlot = isBattlePassSlot;
  ShowState();
}

void ExpeditionDroneSlot::SetDrone(const ExpeditionDroneSave::Record& drone) {
  ExpeditionDroneRecord = drone;
  ShowState();
}

bool ExpeditionDroneSlot::IsSlotUnlocked() const {
  return IsBattlePassSlot ? Manager::AreBattlePassSlotsOpen() : Manager::Save().GetSlotOwned(SlotIndex);
}

// A drone is back as soon as its time is over, also when the server hasn't said so.
ExpeditionDroneSlot::State ExpeditionDroneSlot::CurrentState() const {
  if (!ExpeditionDroneRecord) return State::Invalid;
  const std::string& species = ExpeditionDroneRecord->CreatureId;
  return Manager::IsExpeditionDroneReadyToCollect(species) ? State::ReadyToCollect
                                                           : ExpeditionDroneRecord->DroneState();
}

// --- What is shown

std::string ExpeditionDroneSlot::Invitation() const {
  if (IsSlotUnlocked()) return "<size=110>+</size>";
  const std::string locked = std::to_string(SlotIndex + 1) + "\n<sprite=0>\n";
  if (IsBattlePassSlot) return locked + Localize("IDS_ED_PASS_SLOT");
  const Ptr<ResourceCost> price = PriceOf(SlotIndex);
  return locked + (price ? price->GetCostString() : "");
}

void ExpeditionDroneSlot::ShowState() {
  _shownTime = -1;
  _passTime->Owner().SetActive(IsBattlePassSlot && IsFree());
  _trip->Owner().SetActive(false);
  _timeLeft->Owner().SetActive(false);
  _videoButton->Owner().SetActive(false);
  const auto creature =
      ExpeditionDroneRecord ? PlayerSave::Instance().GetCreature(ExpeditionDroneRecord->CreatureId) : nullptr;
  if (!creature) return _slot->ShowEmpty(Invitation());
  _slot->ShowCreature(creature, RosterSortingType::Default, false);
  ShowCountdown();
}

void ExpeditionDroneSlot::OnFrame() {
  if (ExpeditionDroneRecord) return ShowCountdown();
  if (_passTime->Owner().IsActive()) ShowPassTime();
}

void ExpeditionDroneSlot::ShowPassTime() {
  const auto season = BattlePassManager::Season();
  const int64_t left = season ? season->GetPassRemainingMillisecondsBeforeGracePeriod() / 1000 : 0;
  if (std::exchange(_shownTime, left) == left) return;
  SetLabel(*_passTime,
           left > 0 ? Manager::GetExpeditionDroneTimerText(left) : Localize("IDS_PASS_SEASON_OVER_GENERIC"));
}

void ExpeditionDroneSlot::ShowCountdown() {
  const int64_t left = Manager::CalculateDroneReturnLeftTimeInSec(ExpeditionDroneRecord->CreatureId);
  if (std::exchange(_shownTime, left) == left) return;
  ShowOffers(left);
  if (left >= 1) return;
  if (ExpeditionDroneRecord->DroneState() != State::InProgress) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CREATURE_ID, ExpeditionDroneRecord->CreatureId);
  EventDelegate::FireSetExpeditionDroneReadyToCollectEvent(parameters);
}

// On the card's foot stands what a tap on it offers.
void ExpeditionDroneSlot::ShowOffers(int64_t left) {
  const bool isOut = left >= 1, canWatch = isOut && EarlyReturn::CanWatch(left),
             endsWait = ShortenedWaits::EndsWait(left);
  _trip->Owner().SetActive(isOut);
  _timeLeft->Owner().SetActive(isOut);
  _videoButton->Owner().SetActive(canWatch && !endsWait);
  if (!isOut) return _slot->SetLine(Localize("IDS_COLLECT"));
  const auto whole = static_cast<float>(std::max<int64_t>(ExpeditionDroneRecord->TimeToReturn, 1));
  _trip->SetNormalisedValue(1 - static_cast<float>(left) / whole);
  _timeLeft->SetText(Manager::GetExpeditionDroneTimerText(left));
  const auto price = Manager::Save().ExpeditionDroneTrainingDone ? SpeedUpCost(left) : nullptr;
  _slot->SetLine(canWatch && endsWait ? Localize("IDS_WATCH") : price ? price->GetCostString() : "");
}

// --- What a tap does

void ExpeditionDroneSlot::OnTapped() {
  if (!ExpeditionDroneRecord) {
    return IsSlotUnlocked() ? EventDelegate::FireExpeditionDroneSlotSelectedEvent(SlotIndex) : OfferSlot();
  }
  EventDelegate::FireExpeditionDroneSlotClickedEvent(ExpeditionDroneRecord->CreatureId);
  if (CurrentState() == State::ReadyToCollect) return Collect();
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CREATURE_ID, ExpeditionDroneRecord->CreatureId);
  PopupExpeditionDroneDetail::OpenPopup(parameters);
}

void ExpeditionDroneSlot::Collect() {
  CollectExpeditionDrone_Request request;
  request.CreatureID = ExpeditionDroneRecord->CreatureId;
  CollectDroneAction.Raise();
  EventDelegate::FireRequestCollectExpeditionDroneEvent(request);
}

void ExpeditionDroneSlot::OfferSlot() const {
  const Ptr<ResourceCost> price = PriceOf(SlotIndex);
  if (IsBattlePassSlot && BattlePassManager::IsGainingExperience())
    return PopupPassTracks::OpenFrom(
        PassPurchaseSource::ExpeditionDroneUpsell,
        {TrackingContextType::ExpeditionDrone, TrackingSubContextType::UpsellBattlePass});
  if (IsBattlePassSlot || !price) return ToasterNotificationCenter::Instance().Post("IDS_ED_PASS_SLOT_DESC");
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::SLOT_INDEX, SlotIndex);
  parameters->addParam(Keys::PRICE, price->GetCostString());
  parameters->addParam(Keys::CAN_PAY, [price] { return price->CanBuy(); });
  PopupManager::Instance().Show(PopupExpeditionDroneSlotUnlock::POPUP_ID, parameters);
}

}  // namespace Zal
