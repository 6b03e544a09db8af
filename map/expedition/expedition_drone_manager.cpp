#include "map/expedition/expedition_drone_manager.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/live_events/live_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/time_util.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Orvex::SECONDS_PER_DAY;
using Orvex::SECONDS_PER_HOUR;
using Orvex::SECONDS_PER_MINUTE;

namespace {

bool IsSwitchedOff() { return RunningGame::Current().IsSwitchedOff("expedition_drone"); }

// The server counts the drones of each event.
void AskForDronesOf(const ExpeditionDroneEvent& event) {
  UpdateEventsInEdSave_Request request;
  request.EventId = event.TrackingId;
  Ask(std::move(request)).Forget();
}

}  // namespace

// --- What the player can do

ExpeditionDroneSave& ExpeditionDroneManager::Save() {
  return PlayerSave::Instance().Get<ExpeditionDroneSave>();
}

bool ExpeditionDroneManager::IsTraining() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  return !Save().ExpeditionDroneTrainingDone && rules &&
         PlayerSave::Instance().IsCreatureOwned(rules->TrainingCreature.Guid);
}

ExpeditionTrip ExpeditionDroneManager::TripTo(const std::string& species, int64_t darts) {
  return {.Creature = species,
          .Darts = darts,
          .IsTraining = IsTraining(),
          .IsVip = RunningGame::Current().HasActiveSubscription(),
          .Event = IsTraining() ? nullptr : LiveEvents<ExpeditionDroneEvent>::Current()};
}

ExpeditionDroneManager::Bonus ExpeditionDroneManager::BonusOf(const ExpeditionTrip& trip) {
  if (!trip.Event) return {};
  return {trip.Event->BonusReward.GetNoWarning(), trip.Event->BonusRewardWinningRate};
}

ExpeditionDroneManager::Bonus ExpeditionDroneManager::BonusOf(const ExpeditionDroneRecord& drone) {
  return {DataLink<RewardIncubatorV2Data>(drone.EventBonusRewardGuid).GetNoWarning(), drone.EventWinningRate};
}

std::string ExpeditionDroneManager::GetExpeditionDroneLiveopBannerText(const ExpeditionTrip& trip) {
  const auto rarity = trip.Rarity();
  if (!trip.Event || !rarity) return "";
  if (trip.Event->HasExpeditionDroneCostDiscountForRarity(*rarity))
    return Localize("IDS_ED_EVENT_COIN_REDUCTION", {trip.CostReduction()});
  if (trip.Event->HasExpeditionDroneDurationDiscountForRarity(*rarity))
    return Localize("IDS_ED_EVENT_TIME_REDUCTION", {trip.DurationReduction()});
  return Localize("IDS_ED_EVENT_BONUS_CHANCE", {trip.Event->BonusRewardWinningRate});
}

bool ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled() {
  return UnlockManager::Instance().IsUnlocked(Unlockable::ExpeditionDrone) && !IsSwitchedOff();
}

bool ExpeditionDroneManager::AreBattlePassSlotsOpen() {
  return BattlePassManager::Season() && BattlePassManager::Save().OwnsTrack(PassTrack::Paid);
}

bool ExpeditionDroneManager::HasAvailableSlot() const {
  const ExpeditionDroneSave& save = Save();
  if (std::ssize(save.GetInProgressAndCollectableDronesNormalSlot()) < save.GetOwnedSlotsCount()) return true;
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  return rules && AreBattlePassSlotsOpen() &&
         std::ssize(save.GetInProgressAndCollectableDronesBattlePassSlot()) < rules->GetBattlePassSlotCount();
}

int64_t ExpeditionDroneManager::GetMaxPossibleDartToSpend(const std::string& species) {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  if (!rules) return 0;
  if (IsTraining()) return rules->TrainingDartShown;
  const auto creature = DataLink<CreatureStaticData>(species).GetNoWarning();
  if (!creature) return 0;
  const int64_t held =
      ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Dart));
  return std::min<int64_t>(rules->GetMaxDartByRarity(creature->RarityData.GetNoWarning()), held);
}

// --- Drones that are out

int64_t ExpeditionDroneManager::CalculateDroneReturnLeftTimeInSec(const std::string& species) {
  if (species.empty()) return NO_DRONE;
  if (const Record drone = Save().GetOngoingDroneForCreature(species)) {
    const int64_t away = (NetworkTimer::GetServerTime() - drone->ExpeditionDroneSentTime) / 1000;
    return std::max<int64_t>(drone->TimeToReturn - away, 0);
  }
  return Save().GetReadyToCollectDroneForCreature(species) ? 0 : NO_DRONE;
}

int64_t ExpeditionDroneManager::GetTimeLeftForSoonestToReturnDrone(Record& soonest) {
  int64_t least = NO_DRONE;
  soonest = nullptr;
  for (const Record& drone : Save().GetInProgressExpeditionDroneRecords()) {
    const int64_t left = CalculateDroneReturnLeftTimeInSec(drone->CreatureId);
    if (left < least) {
      least = left;
      soonest = drone;
    }
  }
  return least;
}

bool ExpeditionDroneManager::HasExpeditionDroneReadyToCollect() {
  Record soonest;
  return !Save().GetReadyToCollectExpeditionDroneRecords().empty() ||
         GetTimeLeftForSoonestToReturnDrone(soonest) < 1;
}

// The two largest units, without the second when there is none of it.
std::string ExpeditionDroneManager::GetExpeditionDroneTimerText(int64_t seconds) {
  const int64_t unit = seconds >= SECONDS_PER_DAY    ? SECONDS_PER_HOUR
                       : seconds >= SECONDS_PER_HOUR ? SECONDS_PER_MINUTE
                                                     : 1;
  const int64_t larger = seconds >= SECONDS_PER_DAY    ? SECONDS_PER_DAY
                         : seconds >= SECONDS_PER_HOUR ? SECONDS_PER_HOUR
                                                       : SECONDS_PER_MINUTE;
  const std::string text = TimeUtil::GetFormatedString(Orvex::TimeSpan::FromSeconds(double(seconds)));
  if (seconds % larger / unit > 0) return text;
  const size_t end = text.find(' ', text.find_first_not_of(' '));
  return text.substr(0, end);
}

// --- News

void ExpeditionDroneManager::OnEnabled() {
  const auto onAnswered = [this](const auto&) { _wait = {}; };
  _listeners.Add(EventDelegate::ExpeditionDroneSentEvent, onAnswered);
  _listeners.Add(EventDelegate::ExpeditionDroneCollectedEvent, onAnswered);
  _listeners.Add(EventDelegate::UnlockedEvent, this, &ExpeditionDroneManager::OnUnlock);
  _listeners.Add(EventDelegate::ExpeditionDroneSaveRetrievedEvent, [](const auto&) { CheckAndShowNewCta(); });
  LiveEvents<ExpeditionDroneEvent>::FollowEach(_listeners, [](const auto& events) {
    for (const auto& event : events) AskForDronesOf(*event);
    TellOfEvent();
  });
}

// Each drone that is back has its badge until it is collected.
void ExpeditionDroneManager::OnFrame() {
  if (IsSwitchedOff()) return;
  for (const auto& drones :
       {Save().GetInProgressExpeditionDroneRecords(), Save().GetReadyToCollectExpeditionDroneRecords()}) {
    for (const Record& drone : drones) {
      if (IsExpeditionDroneReadyToCollect(drone->CreatureId))
        CallToActionHelper::DispatchExpeditionDroneReadyToCollectCta(drone->CreatureId);
    }
  }
}

void ExpeditionDroneManager::TellOfEvent() {
  const bool isNews = LiveEvents<ExpeditionDroneEvent>::Current() && IsExpeditionDroneUnlockedAndEnabled();
  if (isNews) {
    CallToActionHelper::DispatchExpeditionDroneEventAlive();
  } else {
    CallToActionHelper::ClearMessage(CallToActionHelper::EXPEDITION_DRONE_EVENT_ALIVE_CTA);
  }
}

void ExpeditionDroneManager::OnUnlock(Unlockable unlockable) {
  if (unlockable != Unlockable::ExpeditionDrone || IsSwitchedOff()) return;
  CallToActionHelper::DispatchExpeditionDroneFeatureUnlockedCta();
}

void ExpeditionDroneManager::CheckAndShowNewCta() {
  const bool isNews = !Save().HasSeenEDInfoPopup || !Save().ExpeditionDroneTrainingDone;
  if (isNews && IsExpeditionDroneUnlockedAndEnabled()) {
    CallToActionHelper::DispatchExpeditionDroneFeatureUnlockedCta();
  }
}

}  // namespace Zal
