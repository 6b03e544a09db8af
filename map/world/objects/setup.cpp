#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "commands/live_events/challenge_commands.h"
#include "commands/map/challenge_messages.h"
#include "commands/map/supply_drop_messages.h"
#include "engine/scene/template.h"
#include "events/challenge_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "features/rewards/collect.h"
#include "map/world/map_parts.h"
#include "map/world/objects/map_object_out_of_range.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/objects/supply_drop_models.h"
#include "map/world/objects/tower_model.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/widgets/drag_speed.h"

namespace Zal {

namespace {

void TakeOver(const GetSupplyDrop_Response& answer) {
  auto& timers = PlayerSave::Instance().MapObjectTimeSaves;
  timers.clear();
  // Of several records for one object, the first counts.
  for (const auto& timer : answer.MapObjectTimer) timers.try_emplace(timer->Id, timer);
  MapObjectSave save;
  for (const auto& interaction : answer.MapObjectInteractions)
    save.Interactions.try_emplace(interaction->Id, interaction);
  PlayerSave::Instance().Set(save);
}

void TakeOverOpened(const CollectSupplyDrop_Response& opened) {
  MapObjectSave& save = PlayerSave::Instance().Get<MapObjectSave>();
  const auto& timer = opened.ClickedSupplyDrop;
  const int64_t before = timer ? MapObjectSave::TimerOf(timer->Id)->LastInteractionTime : 0;
  // A video has set the timer back: whoever asked for it has kept the time.
  if (before > 0) save.SupplyDrops[timer->Id].PreviousCollectTime = before;
  if (opened.Interaction) save.Interactions[opened.Interaction->Id] = opened.Interaction;
  // They wait until they can be shown.
  const Reward::Rewards rewards = CollectionOf(opened).Rewards;
  if (!rewards.empty())
    RewardCollectController::Instance().QueueRewards(rewards, opened.MissedRewardId, {.IsFound = true});
  EventDelegate::FireSupplyDropRewardHistoryReceivedEvent(opened.RewardHistory);
}

// The game may have counted fewer: for this player, the event is over.
void EndUsedUp(const Ptr<MapObjectInteraction>& used) {
  PlayerSave::Instance().Get<MapObjectSave>().Interactions[used->Id] = used;
  if (PointOfInterestEventManager::IsValid())
    PointOfInterestEventManager::Instance().EventInteractionCapReached(used->Id);
}

// When it was opened before, the server refuses, and says when that was and what the day still holds.
void TakeOver(const Ptr<CollectSupplyDrop_Response>& answer) {
  if (!answer || !answer->Ok) return;
  if (HasSucceeded(answer)) TakeOverOpened(*answer);
  if (answer->Result == CommandResults::INTERACTIONS_CAP_EXCEEDED && answer->Interaction)
    EndUsedUp(answer->Interaction);
  if (const auto& timer = answer->ClickedSupplyDrop)
    PlayerSave::Instance().MapObjectTimeSaves[timer->Id] = timer;
  if (answer->DailyLimitsSave) PlayerSave::Instance().Set(*answer->DailyLimitsSave);
}

void TakeOverPayment(const BuyChallenge_Response& answer, const char* whatWasPaid) {
  if (!answer.NewResourcesValues.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, whatWasPaid);
    ResourceManager::Instance().TakeOverPayment(answer.NewResourcesValues);
  }
  if (const auto& progression = answer.UpdatedProgression)
    PlayerSave::Instance().PVEChallengeProgressions[progression->TrackingEventId] = progression;
}

void TakeOver(const BuyEnterChallenge_Response& answer) { TakeOverPayment(answer, "enter_pvechallenge"); }
void TakeOver(const BuyContinueChallenge_Response& answer) { TakeOverPayment(answer, "retry_pvechallenge"); }

void TakeOver(const Ptr<GetPVEChallengeProgressions_Response>& response) {
  if (!response || !response->Ok) return;  // what is known still holds
  PlayerSave& save = PlayerSave::Instance();
  save.PVEChallengeProgressions.clear();
  for (const auto& progression : response->Progressions) {
    save.PVEChallengeProgressions[progression->TrackingEventId] = progression;
    for (const auto& timer : progression->MapObjectTimers) save.MapObjectTimeSaves[timer->Id] = timer;
  }
}

}  // namespace

const Setup MAP_OBJECTS([](Engine::World& world) {
  DefineCommand<GetPVEChallengeProgressions_Request>(world, &TakeOver);
  RaiseWithAnswers<GetPVEChallengeProgressions_Request>(
      world, &EventDelegate::FirePVEChallengeProgressionsReceivedEvent);
  FetchAtStartUp<GetPVEChallengeProgressions_Request>(world, StartUpSave::MayFail);
  DefineCommand<GetSupplyDrop_Request>(world, &TakeOver);
  RaiseWithAnswers<GetSupplyDrop_Request>(world, &EventDelegate::FireSupplyDropRetrieved);
  DefineCommand<CollectSupplyDrop_Request>(world, &TakeOver,
                                           {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ResetCooldownSupplyDrop_Request>(world);
  DefineCommand<BuyEnterChallenge_Request>(world, &TakeOver,
                                           {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<BuyContinueChallenge_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  RaiseWithAnswers<BuyEnterChallenge_Request>(world, &EventDelegate::FireChallengeEntryBought);
  RaiseWithAnswers<BuyContinueChallenge_Request>(world, &EventDelegate::FireContinueBought);
  FetchAtStartUp<GetSupplyDrop_Request>(world);
  auto& templates = world.Get<Engine::Templates>();
  templates.Define<SDController>("SupplyDrop");
  templates.Define<PvEMapObjectController>("StrikeTower");
  templates.Define("CreatureDen", [](Engine::SceneObject& den) {
    den.Add<Engine::MeshRenderer>().Mesh = SupplyDropModels::Den();
  });
  for (const auto& [name, model] : {std::pair("FlameSign", &TowerModel::Flame),
                                    {"ThornsSign", &TowerModel::Thorns},
                                    {"EggSign", &TowerModel::Egg},
                                    {"DropSign", &TowerModel::Drop}}) {
    templates.Define(name,
                     [model](Engine::SceneObject& sign) { sign.Add<Engine::MeshRenderer>().Mesh = model(); });
  }
  templates.Define<MapObjectOutOfRangeController>("FarPartner");
  DefineMapPart<MapObjectUpdater>(world);
  DefineMapPart<OutOfRangeMarkers>(world);
  DefineMapPart<DragSpeed>(world);
  templates.Define<SDFocusController>(SDFocusController::TEMPLATE);
});

}  // namespace Zal
