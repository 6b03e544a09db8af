// The popup of the creature tracker and the expedition drones, as a player uses it.
#include "base/values/units_of_time.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/fake_session.h"
#include "commands/map/creature_tracker.h"
#include "commands/store/advertisement_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/expedition_drone_event.h"
#include "engine/device/device.h"
#include "engine/interface/tap.h"
#include "engine/tasks/repeat_until.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "events/session_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/live_events/fake_live_events.h"
#include "features/notifications/reminders.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_parameters.h"
#include "map/expedition/expedition_popups.h"
#include "map/expedition/expedition_training.h"
#include "map/tracker/creature_tracker_controller.h"
#include "map/tracker/creature_tracker_popups.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/location_manager.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/places/map_object_type.h"
#include "net/protocol/sfc_critical_retry.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using Engine::Ref;

class TrackerTest : public GamePopupFixture {
 protected:
  TrackerTest() {
    Status().Level = 9;
    for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
      _world.Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
    for (const char* species : {"mossback", "puddlefang", "siltskim", "emberfin", "rootram", "fenhorn"}) {
      const auto creature = Engine::New<Creature>();
      creature->CreatureDataId = species;
      creature->Level = 5;
      creature->Initialize();
      if (creature->Data) PlayerSave::Instance().AddCreature(creature);
    }
    PlayerSave::Instance().AddUnlockFeature("CreatureTracker", 1);
    PlayerSave::Instance().AddUnlockFeature("ExpeditionDrone", 1);
    CreatureTrackerSave tracker;
    tracker.TrackerSlots = {{6, true, "mossback"}, {8, true, ""}, {10, false, ""}, {12, false, ""}};
    PlayerSave::Instance().Set(tracker);
    CreatureTrackerCache::SetFeatureVisited();
    ExpeditionDroneSave& save = ExpeditionDroneManager::Save();
    save.ExpeditionDroneTrainingDone = save.HasSeenEDInfoPopup = true;
    save.ExpeditionDroneSlotStatusList = {{true, 0}, {true, 1}, {false, 2}};
    Give(SorvelResourceType::Dart, 30);
    Give(SorvelResourceType::Softcash, 5000);
    Give(SorvelResourceType::Hardcash, 5000);
  }
  static void Give(SorvelResourceType type, int64_t amount) {
    TypeAmount given;
    given.ResourceType = static_cast<int32_t>(type);
    given.ResourceAmount = amount;
    ResourceManager::Instance().SetCurrencies({given});
  }
  void Open(CreatureTrackerTab tab) {
    CreatureTrackerCache::SetTab(tab);
    PopupCreatureTrackEd::Open();
    SeePopup();
    _world.Step(5, 0.1f);
  }
  template <class T>
  Ref<T> Find() {
    return _popups.GetPopupById(PopupCreatureTrackEd::POPUP_ID)->GetBelow<T>();
  }
  void Pick(const char* species) {
    const auto card = Find<CreaturePicker>()->FindCard(species);
    ASSERT_TRUE(card) << species;
    card->OnTapped();
    _world.Step(2, 0.1f);
  }
  static Ptr<ExpeditionDroneRecord> Drone(const char* species, int64_t time) {
    const auto drone = Engine::New<ExpeditionDroneRecord>();
    drone->CreatureId = species;
    drone->ExpeditionDroneSentTime = NetworkTimer::GetServerTime();
    drone->TimeToReturn = time;
    drone->DartsSpent = 10;
    drone->SetState(ExpeditionDroneRecord::ExpeditionDroneState::InProgress);
    return drone;
  }

  const FakeSession _session{_world};
  ExpeditionDroneManager& _drones = _world.AddObject("Drones").Add<ExpeditionDroneManager>();
  Ref<ToasterNotificationCenter> _toasts = Engine::Instantiate(Engine::Template<ToasterNotificationCenter>());
};

TEST_F(TrackerTest, WhatThePlayerChoosesIsSentOnceWhenHeLeaves) {
  Open(CreatureTrackerTab::CreatureTracker);
  EXPECT_FALSE(Find<CreaturePicker>()->FindCard("mossback")) << "it is tracked already";
  Pick("puddlefang");
  SeePopup();
  EXPECT_TRUE(_session.Server->Sent.empty());
  Tap("_closeButton");
  _world.Step(2, 0.1f);
  ASSERT_EQ(_session.Server->Sent.size(), 1u);
  const auto request = _session.Server->Sent.front().As<ModifyCreatureTrackerSlots_Request>();
  EXPECT_EQ(request->ModifiedSlots, (TrackedCreatures{{0, "mossback"}, {1, "puddlefang"}, {2, ""}, {3, ""}}));

  // He opens it again before the answer, which comes while he looks.
  Open(CreatureTrackerTab::CreatureTracker);
  const auto answer = Engine::New<ModifyCreatureTrackerSlots_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  answer->Tracker = PlayerSave::Instance().Get<CreatureTrackerSave>();
  answer->Tracker->TrackerSlots[1].TrackedCreature = "puddlefang";
  _session.Server->Answer(answer);
  Tap("_closeButton");
  _world.Step(2, 0.1f);
  EXPECT_EQ(_session.Server->Sent.size(), 1u) << "his choice stays";
}

TEST_F(TrackerTest, ACreatureThatLeavesItsSlotCanBeFoundAgain) {
  Open(CreatureTrackerTab::CreatureTracker);
  Find<CreatureSlot>()->OnTapped();
  Find<CreatureSlot>()->OnTapped();
  _world.Step(5, 0.1f);
  EXPECT_FALSE(CreatureTrackerCache::IsSlotVisible(0)) << "two taps only hide it on the map";
  EXPECT_FALSE(Find<CreaturePicker>()->FindCard("mossback"));
  Find<CreatureSlot>()->OnTapped();
  Pick("puddlefang");
  EXPECT_TRUE(Find<CreaturePicker>()->FindCard("mossback")) << "it has made room for another one";
  Tap("_removeButton");
  _world.Step(5, 0.1f);
  EXPECT_TRUE(Find<CreaturePicker>()->FindCard("puddlefang"));
  Pick("mossback");
  Tap("_closeButton");
  _world.Step(2, 0.1f);
  EXPECT_TRUE(_session.Server->Sent.empty()) << "nothing has changed";
}

TEST_F(TrackerTest, ACreatureOfAnotherContinentLeavesItsSlotOnceThePlayersPlaceIsKnown) {
  auto tracker = PlayerSave::Instance().Get<CreatureTrackerSave>();
  tracker.TrackerSlots[0].TrackedCreature = "fenhorn";
  PlayerSave::Instance().Set(tracker);
  Open(CreatureTrackerTab::CreatureTracker);
  Tap("_closeButton");
  _world.Step(2, 0.1f);
  EXPECT_TRUE(_session.Server->Sent.empty());
  LocationManager::Instance().InitOrigin({44.6, -63.6});
  Open(CreatureTrackerTab::CreatureTracker);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupCreatureTrackerRemoved::POPUP_ID));
}

TEST_F(TrackerTest, NewCreaturesStandFirst) {
  FakeLiveEvents events(_world);
  events.Add<CreatureNewlyAddedToTrackerEvent>("new tracks", {.Begin = -1, .End = 5})->NewCreaturesList = {
      DataLink<CreatureStaticData>("siltskim")};
  events.Fetch();
  Open(CreatureTrackerTab::CreatureTracker);
  EXPECT_EQ(Find<CreaturePicker>()->Owner().GetBelow<CreaturePickerCard>()->GetCreature()->CreatureDataId,
            "siltskim");
}

TEST_F(TrackerTest, ASentDroneHasItsSlotAndReminder) {
  Open(CreatureTrackerTab::ExpeditionDrone);
  Pick("puddlefang");
  SeePopup();
  EXPECT_EQ(TextOf("_quantitySlider"), "<sprite=19>30") << "as many as he has";
  Tap("_sendButton");
  ASSERT_EQ(_session.Server->Sent.size(), 1u);
  const auto request = _session.Server->Sent.front().As<SendExpeditionDrone_Request>();
  EXPECT_EQ(request->CreatureID, "puddlefang");
  EXPECT_EQ(request->DartSpent, 30);
  EXPECT_TRUE(_interface.IsInputsAllBlocked());

  const auto sent = Engine::New<SendExpeditionDrone_Response>();
  sent->Ok = true;
  sent->Result = CommandResults::OK;
  sent->Save = ExpeditionDroneManager::Save();
  sent->Save->ExpeditionDroneRecords = {Drone("puddlefang", 600), Drone("siltskim", 0)};
  _session.Server->Answer(sent);
  _world.Step(3, 0.1f);
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  SeePopup();
  const auto& slots = Find<PopupExpeditionDroneOverview>()->ExpeditionDroneSlots();
  EXPECT_EQ(slots[0]->CurrentState(), ExpeditionDroneSlot::State::InProgress);
  EXPECT_EQ(slots[1]->CurrentState(), ExpeditionDroneSlot::State::ReadyToCollect);
  EXPECT_FALSE(_drones.HasAvailableSlot());
  const auto reminder =
      *std::ranges::find(_world.Get<Reminders>().All, NotificationId::ExpeditionDrone, &Reminder::Id);
  EXPECT_TRUE(reminder.SecondsLeft());
  _player.SwitchedOff = "expedition_drone";
  EXPECT_FALSE(reminder.SecondsLeft()) << "it would lead to a list without drones";
  _player.SwitchedOff.clear();

  slots[0]->Owner().Get<CreatureSlot>()->OnTapped();
  SeePopup();
  EXPECT_EQ(_popups.GetLastPopupOpened()->Name(), PopupExpeditionDroneDetail::POPUP_ID);
}

TEST_F(TrackerTest, TheSlotOfADroneThatIsOutOffersWhatBringsItBack) {
  ExpeditionDroneManager::Save().ExpeditionDroneRecords = {Drone("puddlefang", 2 * Orvex::SECONDS_PER_HOUR),
                                                           Drone("siltskim", 600)};
  Open(CreatureTrackerTab::ExpeditionDrone);
  const auto& slots = Find<PopupExpeditionDroneOverview>()->ExpeditionDroneSlots();
  const auto line = [&](size_t slot) {
    return slots[slot]->Owner().Get<CreatureSlot>()->Card().LevelText->GetText();
  };
  const auto hasVideoButton = [&](size_t slot) {
    return slots[slot]->Owner().FindChild("_videoButton")->IsActive();
  };
  EXPECT_THAT(line(0), testing::HasSubstr("> 12")) << "a gem for each ten minutes";
  EXPECT_TRUE(hasVideoButton(0));
  EXPECT_EQ(line(1), "Watch") << "a video brings it back at once";
  EXPECT_FALSE(hasVideoButton(1));
  EXPECT_FALSE(slots[2]->Owner().FindChild("_trip")->IsActive());
}

TEST_F(TrackerTest, AVideoShortensATripAlsoWhenTheLineBreaksThen) {
  ExpeditionDroneManager::Save().ExpeditionDroneRecords = {Drone("puddlefang", 2 * Orvex::SECONDS_PER_HOUR)};
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ExpeditionDroneInputCommandParameters::CREATURE_ID, "puddlefang");
  PopupExpeditionDroneDetail::OpenPopup(parameters);
  SeePopup();
  Tap("_watchButton");
  const auto repeated = _session.Server->Sent.back().As<UpdateAdLimit_Request>();
  ASSERT_TRUE(repeated);
  EXPECT_TRUE(repeated->AdPlacementKey.starts_with("puddlefang_")) << "the trip, and not the creature";
  _session.Server->Waiting.back().SetCancelled();
  _world.Step(5, 0.1f);
  repeated->Response = Engine::New<UpdateAdLimit_Response>();
  repeated->Response->Result = CommandResults::OK;
  repeated->Response->Ok = true;
  _session.Server->CriticalRetriesSent.Raise({{repeated}, {}});
  EXPECT_TRUE(Engine::RepeatUntil(
      [this] { return bool(_session.Server->Sent.back().As<GetExpeditionDroneSave_Request>()); },
      [this] { _world.Step(0.1f); }));
}

TEST_F(TrackerTest, ThePassOpensItsSlotWhileThePlayerLooksAtIt) {
  PlayerSave::Instance().AddUnlockFeature("BattlePass", 1);
  FakeLiveEvents events(_world);
  events.Add<BattlePassEvent>("season", {.Begin = -1, .End = 500});
  events.Fetch();
  Open(CreatureTrackerTab::ExpeditionDrone);
  const auto& slots = Find<PopupExpeditionDroneOverview>()->ExpeditionDroneSlots();
  const auto slot = std::ranges::find(slots, true, [](const auto& each) { return each->IsBattlePassSlot; });
  ASSERT_NE(slot, slots.end());
  const auto text = [&slot] { return (*slot)->Owner().FindChild("_text")->Get<Engine::Text>()->GetText(); };
  const std::string locked = text();
  EXPECT_THAT(locked, testing::HasSubstr("<sprite=0>"));
  BattlePassSave save;
  save.PlayerOwnsPass = true;
  BattlePassManager::Replace(save);
  EXPECT_THAT(text(), testing::Not(testing::HasSubstr("<sprite=0>")));
}

TEST_F(TrackerTest, ALiveEventShortensTheTripAndPromisesABonus) {
  FakeLiveEvents events(_world);
  const auto event = events.Add<ExpeditionDroneEvent>("long flights", {.Begin = -1, .End = 5});
  event->BonusReward.Guid = "incubator_rare_chest";
  event->BonusRewardWinningRate = 5;
  event->DroneReturnTimePerDart = {Engine::New<FixedByRarityObject>()};
  event->DroneReturnTimePerDart[0]->Rarity.Guid = "common";
  event->DroneReturnTimePerDart[0]->Value = 45;
  events.Fetch();
  Open(CreatureTrackerTab::ExpeditionDrone);
  EXPECT_EQ(TextOf("_eventBanner"), "Event: 5% chance of a bonus");
  Pick("puddlefang");
  SeePopup();
  EXPECT_EQ(TextOf("_eventText"), "Event: back 25% sooner");
  EXPECT_EQ(TextOf("_timeText"), "22m 30s  <color=#FFD45C>-25%</color>");
  EXPECT_EQ(TextOf("_bonusText"), "With a chance of 5%, the drone brings this, too");
  Tap("_sendButton");
  EXPECT_EQ(_session.Server->Sent.back().As<SendExpeditionDrone_Request>()->EventId, "long flights");
}

TEST_F(TrackerTest, TheServerHearsThatALiveEventHasBegun) {
  FakeLiveEvents events(_world);  // there later than the drones
  events.Add<ExpeditionDroneEvent>("long flights", {.Begin = 1, .End = 5});
  events.Fetch();
  events.Pass(2);
  ASSERT_FALSE(_session.Server->Sent.empty());
  EXPECT_EQ(_session.Server->Sent.back().As<UpdateEventsInEdSave_Request>()->EventId, "long flights");
}

TEST_F(TrackerTest, EachSlotThatHeBuysBringsMoreIcons) {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const int32_t withTwo = CreatureTrackerController::MostIcons(*config);
  auto tracker = PlayerSave::Instance().Get<CreatureTrackerSave>();
  tracker.TrackerSlots[2].IsOwned = true;
  PlayerSave::Instance().Set(tracker);
  EXPECT_GT(CreatureTrackerController::MostIcons(*config), withTwo);
}

TEST_F(TrackerTest, TheMapIsLookedAtAgainAfterABattleThatBeganInACloseUp) {
  Engine::SceneObject& map = _world.AddObject("Map");
  map.Add<CreatureTrackerController>();
  map.Add<MapObjectUpdater>();  // the map's parts begin in any order
  EventDelegate::OnOpenFocusMapObject("", MapObjectType::PvEChallenge, nullptr);
  map.SetActive(false);
  EventDelegate::OnCloseFocusMapObject("", MapObjectType::PvEChallenge);
  map.SetActive(true);
  EventDelegate::FireModifyCreatureTrackerSlots(nullptr);
  MapObjectUpdater::InternalPostUpdate.Raise();
  EXPECT_TRUE(_toasts->Owner().GetBelow<ToasterNotification>()) << "none of his creatures is near";
}

TEST(TrackerIconsTest, EachSpeciesHasItsFarthestPlaceAndThenTheNearest) {
  const auto choose = [](int32_t most, int32_t mostPerCreature) {
    std::string chosen;
    for (const TrackedPoint& point : CreatureTrackerController::ChoosePoints(
             {{nullptr, "A", 80}, {nullptr, "B", 120}, {nullptr, "A", 300}, {nullptr, "A", 50}}, most,
             mostPerCreature))
      chosen += point.Species + std::to_string(int(point.SqrDistance)) + " ";
    return chosen;
  };
  EXPECT_EQ(choose(4, 2), "A300 B120 A50 ");
  EXPECT_EQ(choose(4, 9), "A300 B120 A50 A80 ");
  EXPECT_EQ(choose(1, 9), "A300 ");
  EXPECT_EQ(choose(0, 9), "");
}

}  // namespace
}  // namespace Zal
