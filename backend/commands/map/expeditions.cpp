// Expedition drones: sent after a creature, they are away for a while, and bring its DNA.
#include "backend/player/expeditions.h"

#include "backend/battle_pass/battle_pass.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/live_events.h"
#include "backend/player/advertisements.h"
#include "backend/player/creatures.h"
#include "backend/player/tracker.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/expeditions/expedition_rules.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {

using namespace Zal;
using Drone = Ptr<ExpeditionDroneRecord>;
using State = ExpeditionDroneRecord::ExpeditionDroneState;

namespace {

Ptr<ExpeditionDroneConfig> Settings() {
  const auto settings = GetConfiguration<ExpeditionDroneConfig>();
  if (!settings) throw Refused(CommandResults::FAILED);
  return settings;
}

int64_t SecondsLeft(const ExpeditionDroneRecord& drone, const World& world) {
  return drone.TimeToReturn - (world.Clock.Time() - drone.ExpeditionDroneSentTime) / 1000;
}

// The client's clock may be a little ahead: what it shows as back can be collected.
constexpr int64_t PATIENCE = 2;

// Drones come back, and slots without a price open, while nobody looks.
Expeditions& ExpeditionsOf(Account& player) {
  Expeditions& expeditions = player.Get<Expeditions>();
  for (const Drone& drone : expeditions.GetInProgressExpeditionDroneRecords()) {
    // One that is yet to fly was sent by a wrong clock.
    drone->ExpeditionDroneSentTime = std::min(drone->ExpeditionDroneSentTime, player.World.Clock.Time());
    if (SecondsLeft(*drone, player.World) <= PATIENCE) drone->SetState(State::ReadyToCollect);
  }
  const auto settings = Settings();
  auto& owned = expeditions.ExpeditionDroneSlotStatusList;
  for (size_t i = 0; i < settings->ExpeditionDroneSlots.size(); i++) {
    const auto& slot = settings->ExpeditionDroneSlots[i];
    const auto isListed = [i](const auto& status) { return status.SlotIndex == int64_t(i); };
    if (slot->IsBattlePassSlot || std::ranges::any_of(owned, isListed)) continue;
    owned.push_back({.IsOwned = !slot->UnlockCost, .SlotIndex = int64_t(i)});
  }
  return expeditions;
}

void Report(Account& player, const ExpeditionDroneRecord& drone, ICommand_Response_Results& answer,
            Ptr<TrackingEvent> TrackingConfiguration::* event) {
  const Ptr<Creature> creature = player.Get<Creatures>().Find(drone.CreatureId);
  if (!creature || !creature->Data) return;
  auto report = FactsOf(*creature);
  report["expedition_drone_uuid"] = drone.TripId() + "_" + std::to_string(player.Id);
  report["tracked_creature"] = player.Get<Tracker>().IsTracked(drone.CreatureId);
  report["duration"] = int64_t(drone.TimeToReturn);
  report["liveops_event_tracking_id"] = drone.EventId.empty() ? "na" : drone.EventId;
  Track(answer, event, std::move(report));
}

// --- Sending

bool IsFirstTrip(const Expeditions& expeditions, const SendExpeditionDrone_Request& request) {
  if (!request.IsTraining) return false;
  if (expeditions.ExpeditionDroneTrainingDone || request.CreatureID != Settings()->TrainingCreature.Guid)
    throw Refused(CommandResults::INPUT_INVALID);
  return true;
}

void CheckSlot(Account& player, const Expeditions& expeditions, const SendExpeditionDrone_Request& request) {
  const bool isOfPass = request.IsBattlePassSlot;
  if (isOfPass && !PassOf(player).PlayerOwnsPass) throw Refused(CommandResults::BATTLE_PASS_OVER);
  const auto busy = isOfPass ? expeditions.GetInProgressAndCollectableDronesBattlePassSlot()
                             : expeditions.GetInProgressAndCollectableDronesNormalSlot();
  const int32_t slots = isOfPass ? Settings()->GetBattlePassSlotCount() : expeditions.GetOwnedSlotsCount();
  if (std::ssize(busy) >= slots) throw Refused(CommandResults::NO_AVAILABLE_SLOT);
}

void CheckCreature(Account& player, const Expeditions& expeditions, const std::string& species) {
  if (!player.Get<Creatures>().Find(species) || !IsMetByExpeditions(species))
    throw Refused(CommandResults::INVALID_CREATURE);
  const auto isAfterIt = [&](const Drone& drone) { return drone->IsOut() && drone->CreatureId == species; };
  if (std::ranges::any_of(expeditions.ExpeditionDroneRecords, isAfterIt))
    throw Refused(CommandResults::CREATURE_ALREADY_CHOSEN);
}

// The event whose terms the client showed. It may have ended since.
Ptr<ExpeditionDroneEvent> EventOf(const SendExpeditionDrone_Request& request, World& world) {
  if (request.EventId.empty() || request.IsTraining) return nullptr;
  const auto event = FindRunningEvent<ExpeditionDroneEvent>(world, request.EventId);
  if (!event) throw Refused(CommandResults::ERROR_WITH_EVENT);
  return event;
}

// A trip during a live event may bring its bonus, also when the event is over by then.
void Promise(const ExpeditionDroneEvent& event, ExpeditionDroneRecord& drone, Expeditions& expeditions,
             World& world) {
  drone.EventId = event.TrackingId;
  drone.EventBonusRewardGuid = event.BonusReward.Guid;
  drone.EventWinningRate = event.BonusRewardWinningRate;
  if (expeditions.RolledMercyRewardThreshold.contains(event.TrackingId)) return;
  expeditions.RolledMercyRewardThreshold[event.TrackingId] =
      world.Random.Next(event.MercyRewardThresholdMin, event.MercyRewardThresholdMax + 1);
}

void Send(Session& session, const SendExpeditionDrone_Request& request,
          SendExpeditionDrone_Response& answer) {
  Account& player = *session.Player;
  Expeditions& expeditions = ExpeditionsOf(player);
  if (request.OperationUID != 0 && request.OperationUID == expeditions.LastOperation)
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  const ExpeditionTrip trip{.Creature = request.CreatureID,
                            .Darts = request.DartSpent,
                            .IsTraining = IsFirstTrip(expeditions, request),
                            .IsVip = RunningGame::Current().HasActiveSubscription(),
                            .Event = EventOf(request, player.World)};
  CheckCreature(player, expeditions, trip.Creature);
  CheckSlot(player, expeditions, request);
  if (!trip.AreDartsValid()) throw Refused(CommandResults::DART_AMOUNT_INVALID);
  Payout payout(player);
  payout.Take(SorvelResourceType::Dart, trip.Darts);
  payout.Take(trip.Costs());

  // Of those that were collected, the last one for each creature is kept.
  std::erase_if(expeditions.ExpeditionDroneRecords,
                [&](const Drone& drone) { return drone->CreatureId == trip.Creature; });
  const auto drone = New<ExpeditionDroneRecord>();
  drone->CreatureId = trip.Creature;
  drone->ExpeditionDroneSentTime = player.World.Clock.Time();
  drone->TimeToReturn = trip.DurationInSec();
  drone->DartsSpent = trip.Darts;
  drone->IsVIPSession = trip.IsVip;
  drone->IsBattlePassSlot = request.IsBattlePassSlot;
  drone->SetState(State::InProgress);
  if (trip.Event) Promise(*trip.Event, *drone, expeditions, player.World);
  expeditions.ExpeditionDroneRecords.push_back(drone);
  expeditions.LastOperation = request.OperationUID;
  player.Did(ExpeditionDroneSent{trip.Creature, trip.Darts});

  answer.CreatureId = trip.Creature;
  answer.Save = expeditions;
  answer.ModifiedResources = payout.Totals();
  Report(player, *drone, answer, &TrackingConfiguration::SendExpeditionDrone);
}

// --- Collecting

void BringBack(const ExpeditionDroneRecord& drone, const CollectExpeditionDrone_Request& request,
               Payout& payout, Account& player) {
  if (drone.DroneState() == State::ReadyToCollect) return;
  if (request.SpeedupTapjoy &&
      SecondsLeft(drone, player.World) <= AdPlacementData::SECONDS_SPARED + PATIENCE) {
    CountAdvertisement(player, AdPlacementName::EXPEDITION_DRONE, drone.TripId());
    return;
  }
  const auto price = request.SpeedupCurrency ? SpeedUpCost(SecondsLeft(drone, player.World)) : nullptr;
  if (!price) throw Refused(CommandResults::NOT_READY_TO_COLLECT);
  payout.Take({price});
}

int64_t DrawDna(const ExpeditionDroneRecord& drone, World& world) {
  const ExpeditionTrip trip{.Creature = drone.CreatureId,
                            .Darts = drone.DartsSpent,
                            .IsTraining = drone.IsTrainingSession(),
                            .IsVip = drone.IsVIPSession};
  return world.Random.Next(trip.MinDna(), trip.MaxDna() + 1);
}

// By luck, and for certain after so many trips without it.
bool BringsBonus(const ExpeditionDroneRecord& drone, Expeditions& expeditions, World& world) {
  if (!DataLink<RewardData>(drone.EventBonusRewardGuid).GetNoWarning()) return false;
  int64_t& without = expeditions.SessionWithoutMercyReward[drone.EventId];
  const bool isLucky = world.Random.Next(0, 100) < drone.EventWinningRate;
  if (!isLucky && ++without < expeditions.RolledMercyRewardThreshold[drone.EventId]) return false;
  without = 0;
  return true;
}

void Collect(Session& session, const CollectExpeditionDrone_Request& request,
             CollectExpeditionDrone_Response& answer) {
  Account& player = *session.Player;
  Expeditions& expeditions = ExpeditionsOf(player);
  const auto isMeant = [&](const Drone& drone) {
    return drone->CreatureId == request.CreatureID && drone->IsOut();
  };
  const auto found = std::ranges::find_if(expeditions.ExpeditionDroneRecords, isMeant);
  if (found == expeditions.ExpeditionDroneRecords.end()) throw Refused(CommandResults::INPUT_INVALID);
  ExpeditionDroneRecord& drone = **found;
  Payout payout(player);
  BringBack(drone, request, payout, player);
  drone.SetState(State::Collected);
  // A player who begins with another creature needs no training any more.
  expeditions.ExpeditionDroneTrainingDone = true;

  const auto species = DataLink<CreatureStaticData>(drone.CreatureId).Get();
  const int64_t dna = DrawDna(drone, player.World);
  payout.GiveDna(*species, dna);
  if (BringsBonus(drone, expeditions, player.World))
    payout.Give(DataLink<RewardData>(drone.EventBonusRewardGuid).Get());
  player.Did(ExpeditionDroneCollected{drone.CreatureId, dna});

  answer.CreatureId = drone.CreatureId;
  answer.Save = expeditions;
  payout.Tell(answer);
  Report(player, drone, answer, &TrackingConfiguration::CollectExpeditionDrone);
}

void Shorten(Account& player, const WaitShortened& wait) {
  if (wait.Placement != AdPlacementName::EXPEDITION_DRONE) return;
  for (const Drone& drone : ExpeditionsOf(player).GetInProgressExpeditionDroneRecords()) {
    if (drone->TripId() != wait.Purpose) continue;
    drone->TimeToReturn -= AdPlacementData::SECONDS_SPARED;
    wait.IsKnown = true;
  }
}

// --- Slots

void BuySlot(Session& session, const PurchaseExpeditionDroneSlot_Request& request,
             PurchaseExpeditionDroneSlot_Response& answer) {
  Expeditions& expeditions = ExpeditionsOf(*session.Player);
  auto& slots = expeditions.ExpeditionDroneSlotStatusList;
  const auto slot = std::ranges::find(slots, request.SlotIndex, &ExpeditionDroneSlotStatus::SlotIndex);
  if (slot == slots.end() || slot->IsOwned) throw Refused(CommandResults::INPUT_INVALID);
  const auto settings = Settings();
  if (request.SlotIndex >= std::ssize(settings->ExpeditionDroneSlots))
    throw Refused(CommandResults::INPUT_INVALID);
  Payout payout(*session.Player);
  payout.Take({settings->ExpeditionDroneSlots[static_cast<size_t>(request.SlotIndex)]->UnlockCost});
  slot->IsOwned = true;
  answer.Save = expeditions;
  answer.NewResourcesValues = payout.Totals();
}

}  // namespace

const Area EXPEDITIONS([](CommandTable& commands) {
  commands.Add<GetExpeditionDroneSave_Request>(
      [](Session& session, const GetExpeditionDroneSave_Request&, GetExpeditionDroneSave_Response& answer) {
        answer.Save = ExpeditionsOf(*session.Player);
      });
  commands.Add<SendExpeditionDrone_Request>(&Send);
  commands.Add<CollectExpeditionDrone_Request>(&Collect);
  commands.Add<PurchaseExpeditionDroneSlot_Request>(&BuySlot);
  commands.Add<SetHasSeenEdInfo_Request>(
      [](Session& session, const SetHasSeenEdInfo_Request&, SetHasSeenEdInfo_Response&) {
        session.Player->Get<Expeditions>().HasSeenEDInfoPopup = true;
      });
  commands.Add<UpdateEventsInEdSave_Request>(
      [](Session& session, const UpdateEventsInEdSave_Request&, UpdateEventsInEdSave_Response& answer) {
        const Expeditions& expeditions = session.Player->Get<Expeditions>();
        answer.SessionWithoutMercyReward = expeditions.SessionWithoutMercyReward;
        answer.RolledMercyRewardThreshold = expeditions.RolledMercyRewardThreshold;
      });
});
const Area EXPEDITION_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Expeditions>(); });
  deeds.On<WaitShortened>(&Shorten);
});

}  // namespace Backend
