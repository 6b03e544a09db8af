#include <gmock/gmock.h>

#include "commands/framework/fake_session.h"
#include "commands/map/pheromones.h"
#include "data/records/battles/raid_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/inventory_slots.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "features/inventory/inventory_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/habitats/popup_scent_xray_info.h"
#include "map/popups/radar_dino_focus_view_popup.h"
#include "map/scents/pheromone_controller.h"
#include "map/scents/pheromone_manager.h"
#include "map/scents/popup_pheromone_swap.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/spawn_map_fixture.h"
#include "session/player/resource_manager.h"
#include "ui/main_menu/map_buttons.h"

namespace Zal {
namespace {

class CreaturePopupsTest : public SpawnMapFixture {
 protected:
  // A creature at so many metres from the player, as it is seen on the map.
  RadarDinoController& ShowCreature(float distance, const Ptr<RaidData>& raid = nullptr) {
    const auto places = MakePlaces(1, 0);
    const Ptr<PlayableLocationWrapper> place = places.begin()->second;
    DinoPointController& point = DinoPointFactory::CreateDinoPoint(
        {.PointId = place->PointId(),
         .PlaceId = place->Id(),
         .CenterPoint = HOME,
         .CellId = GeolocUtils::ShortRangeCellId(place->PointId()),
         .ForcedDino = DataManager::Instance().Data.CreatureStaticData.Find("mossback"),
         .RaidData = raid,
         .OriginalEntry = place});
    EXPECT_TRUE(WaitForModel(point));
    LocationManager::Instance().SetCurrentPlayerPos({distance, 0, 0});
    return *point.Model();
  }
  Ptr<InventoryItem> GiveScent(const std::string& pheromone) {
    const auto item = DataManager::Instance().GetInventoryItemFromPheromoneGuid(pheromone);
    ResourceManager::Instance().SetCurrencies({{item->ItemData.Get()->TypeId, 3}});
    return item;
  }
};

TEST_F(CreaturePopupsTest, ACreaturesViewSendsTheDroneWhenThePlayerIsNearEnough) {
  const auto owned = New<Creature>();
  owned->CreatureDataId = "mossback";
  owned->Level = 30;
  owned->Dna = 7;
  owned->Initialize();
  PlayerSave::Instance().AddCreature(owned);
  ResourceManager::Instance().SetCurrencies(
      {{int64_t(SorvelResourceType::Dart), 9}, {int64_t(SorvelResourceType::PremiumDart), 3}});
  RadarDinoController& creature = ShowCreature(20);
  int32_t battery = 0;
  creature.IntentLaunchDrone.Clear();
  creature.IntentLaunchDrone.Add([&battery](int32_t percent) { battery = percent; });
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RadarDinoController::CONTROLLER_KEY, Engine::Ref<RadarDinoController>(creature));
  _popups.Show(RadarDinoFocusViewPopup::POPUP_ID, parameters);
  _world.Step();
  EXPECT_EQ(TextOf("_distanceText"), "20 m");
  EXPECT_EQ(TextOf("_dartAmount"), "9  <sprite=20> 3") << "golden ones have their own sign";
  const auto card = _world.Find<FlyByIconController>();
  EXPECT_EQ(card->Card().ExpBar->Slider().Ratio().GetText(), "7/ MAX");
  EXPECT_TRUE(card->Card().ClassIcon->Owner().IsActive());
  Tap("_launchButton");
  EXPECT_EQ(battery, 100);
  _world.Destroy(creature.Owner());
  _world.Step(3, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "without its creature it is of no use";
}

TEST_F(CreaturePopupsTest, WhoMayHuntNoMoreOfThemNeedsNoDarts) {
  RadarDinoController& creature = ShowCreature(20);
  creature.DinoPoint()->Owner().Add<HuntLimit>().Cap = 1;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RadarDinoController::CONTROLLER_KEY, Engine::Ref<RadarDinoController>(creature));
  for (const int hunts : {0, 1}) {
    PlayerSave::Instance().DroneSessionLimitPerEvent[creature.DinoPoint()->LocationInfo()->EventId] = hunts;
    _popups.CloseAllPopup();
    _popups.Show(RadarDinoFocusViewPopup::POPUP_ID, parameters);
    SeePopup();
    for (const char* part : {"_distanceText", "_dartsButton", "_launchButton"})
      EXPECT_EQ(Orvex::FindObject(*_popups.GetLastPopupOpened(), part)->IsActive(), hunts == 0) << part;
  }
}

TEST_F(CreaturePopupsTest, ALockedRaidLeadsToTheCampaign) {
  Status().Level = 2;
  std::string opened;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OpenMainMenuEvent,
                [&opened](MainMenuScene, const std::string& entryPoint) { opened = entryPoint; });
  ShowCreature(20, DataManager::Instance().Data.RaidDataDB.Find("raid_rimecoat")).ForceFocus();
  SeePopup();
  Tap("_campaignButton");
  EXPECT_EQ(opened, "CampaignTabStart");
}

TEST(BatteryTest, TheBatteryRunsDownOnTheWay) {
  GeolocBattery battery;
  battery.MaxDistanceForFullAmount = 10;
  battery.MaxDistanceToEnter = 50;
  battery.MinimumPercentAmount = 20;
  const auto left = [&battery](int32_t metres) {
    return RadarDinoFocusViewPopup::BatteryAt(metres, battery);
  };
  EXPECT_EQ(left(10), 100);
  EXPECT_EQ(left(30), 60);
  EXPECT_EQ(left(50), 20);
  EXPECT_EQ(left(70), 0);
}

TEST_F(CreaturePopupsTest, AScentIsUsedAtOnceOrAfterAQuestion) {
  const FakeSession session(_world);
  const auto used = [&session] {
    std::vector<std::string> resources;
    for (const auto& sent : session.Server->Sent)
      if (const auto request = sent.As<ConsumePheromone_Request>()) resources.push_back(request->ResourceId);
    return resources;
  };
  PheromoneManager& scents = PheromoneManager::IsValid() ? PheromoneManager::Instance()
                                                         : _world.AddObject("Scents").Add<PheromoneManager>();
  for (int i = 0; i < 2; i++) {  // once more while he still waits for the server
    scents.ShowPheromoneDescPopup(GiveScent("marsh_scent_effect"));
    Tap("_activateBtn");
    _world.Step(20, 0.1f);  // its picture swells first
  }
  EXPECT_THAT(used(), testing::ElementsAre("marsh_scent"));
  session.Server->Answer(nullptr);

  PheromoneSave active;
  active.Id = "marsh_scent_effect";
  active.ActivationTime = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
  PlayerSave::Instance().Set(active);
  scents.TryToActivatePheromone(GiveScent("meadow_scent_effect"));
  ASSERT_TRUE(_popups.IsPopupOpen(PopupPheromoneSwap::POPUP_ID));
  SeePopup();
  Tap("_yesButton");
  EXPECT_THAT(used(), testing::ElementsAre("marsh_scent", "meadow_scent"));
  EXPECT_TRUE(PlayerSave::Instance().Get<PheromoneSave>().IsActive())
      << "until the server has granted the other one";
}

TEST_F(CreaturePopupsTest, WhoStandsStillSeesEachCreatureOfAScent) {
  const auto& rarities = DataManager::Instance().Data.RadarSettings->RarityRanges;
  ASSERT_FALSE(rarities.empty());
  for (const RarityRadarRange& ranges : rarities) {
    for (const Engine::Vector3& place : PheromoneController::PLACES)
      EXPECT_LT(place.Length(), ranges.ShortRange.GetOrDefault()->RangeVisibleActivationRange);
  }
}

TEST_F(CreaturePopupsTest, AScentDrawsMoreCreaturesTheFartherThePlayerHasWalked) {
  const FakeSession session(_world);
  if (!PheromoneManager::IsValid()) _world.AddObject("Scents").Add<PheromoneManager>();
  PheromoneSave active;
  active.Id = "marsh_scent_effect";
  active.ActivationTime = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
  _world.AddObject("Scent").Add<PheromoneController>().Init(
      active, DataManager::Instance().Data.PheromoneData.Find(active.Id));
  float place = 0;
  for (const auto& [metres, count] : {std::pair(0.0f, 1u), {50.0f, 2u}, {200.0f, 3u}, {10.0f, 1u}}) {
    LocationManager::Instance().SetCurrentPlayerPos({place += metres, 0, 0});
    _world.Step(2, 31);  // each minute, others come
    EXPECT_EQ(_world.FindAll<DinoPointController>().size(), count) << metres;
  }
}

TEST_F(CreaturePopupsTest, AScentsCreaturesStayAfterARestartUnlessThePlayerIsOnAnotherContinent) {
  const FakeSession session(_world);
  if (!PheromoneManager::IsValid()) _world.AddObject("Scents").Add<PheromoneManager>();
  PheromoneSave active;
  active.Id = "marsh_scent_effect";
  active.ActivationTime = active.LastSpawnTime = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
  active.LastSpawnQty = 1;
  for (const double away : {0.01, 40.0}) {
    active.LastSpawnLat = DataConstants::ToLong(HOME.Lat - away);
    active.LastSpawnLng = DataConstants::ToLong(HOME.Lng);
    auto& scent = _world.AddObject("Scent").Add<PheromoneController>();
    scent.Init(active, DataManager::Instance().Data.PheromoneData.Find(active.Id));
    _world.Step(2, 0.1f);
    const auto point = _world.Find<DinoPointController>();
    ASSERT_TRUE(point);
    EXPECT_EQ(std::sqrt(point->GetSqrDistance()) < 100, away > 1) << away << " degrees";
    _world.Destroy(scent.Owner());
    _world.Step();
  }
}

TEST_F(CreaturePopupsTest, WhoUsesAScentAsTheFormerOneEndsKeepsIt) {
  const FakeSession session(_world);
  PheromoneManager& scents = PheromoneManager::IsValid() ? PheromoneManager::Instance()
                                                         : _world.AddObject("Scents").Add<PheromoneManager>();
  GiveScent("marsh_scent_effect");
  const auto grant = [](const std::string& scent, int32_t age) {
    PheromoneSave active;
    active.Id = scent;
    active.ActivationTime = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000) - age;
    PlayerSave::Instance().Set(active);
    EventDelegate::FirePheromoneConsumed(Engine::New<PheromoneSave>(active));
  };
  for (const int framesUntilAnswer : {5, 0}) {
    grant("marsh_scent_effect", 597);
    _world.Step(2, 0.1f);
    PopupScentXRayInfo::OpenPopup(DataManager::Instance().Data.PheromoneData.Find("marsh_scent_effect"));
    _world.Step(10, 1);  // it ends meanwhile
    _popups.CloseAllPopup();
    _world.Step(framesUntilAnswer, 0.02f);
    grant("meadow_scent_effect", 0);
    _world.Step(30, 0.1f);
    EXPECT_GT(scents.GetRemainingTime(), 0) << framesUntilAnswer;
    EXPECT_FALSE(_popups.IsPopupOpen()) << "he has just used another one";
    _popups.CloseAllPopup();
  }
}

TEST_F(CreaturePopupsTest, AScentIsOfferedAgainUnlessAnotherOneWorksBefore) {
  PheromoneManager& scents = PheromoneManager::IsValid() ? PheromoneManager::Instance()
                                                         : _world.AddObject("Scents").Add<PheromoneManager>();
  GiveScent("marsh_scent_effect");
  const auto work = [](const std::string& scent) {
    PheromoneSave active;
    active.Id = scent;
    active.ActivationTime = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
    PlayerSave::Instance().Set(active);
  };
  for (const bool usesAnother : {false, true}) {
    PopupScentXRayInfo::OpenPopup(DataManager::Instance().Data.PheromoneData.Find("marsh_scent_effect"));
    work("marsh_scent_effect");
    scents.OnScentEnded();
    _world.Step(3, 0.1f);
    if (usesAnother) work("meadow_scent_effect");
    _popups.CloseAllPopup();
    _world.Step(3, 0.1f);
    EXPECT_FALSE(_popups.IsPopupOpen()) << "he may be on his way to something else";
    _world.Step(20, 0.1f);
    EXPECT_EQ(_popups.IsPopupOpen(), !usesAnother);
    _popups.CloseAllPopup();
  }
}

TEST_F(CreaturePopupsTest, AMapThatComesAnewDuringACloseUpFreesItsButtons) {
  _world.AddObject("Inventory").Add<InventoryManager>();
  DefineMapButton(_world, MapButtonPlace::Gift, {.TextKey = "IDS_GIFT", .Open = [] {}});
  const auto gift = Engine::Instantiate(Engine::Template<MapButtons>()).Find(MapButtonPlace::Gift);
  ASSERT_TRUE(gift);
  ShowCreature(20, DataManager::Instance().Data.RaidDataDB.Find("raid_rimecoat")).ForceFocus();
  _world.Step();
  EXPECT_FALSE(gift->IsInteractable());
  _world.Destroy(_map.Owner());  // as a device with little memory does
  _world.Step(3, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen());
  Engine::Instantiate(Engine::Template<RadarManager>());
  EXPECT_TRUE(gift->IsInteractable());
}

TEST_F(CreaturePopupsTest, TheCreaturesOfAScentAreListedWithTheirChances) {
  const Ptr<PheromoneData> scent = DataManager::Instance().Data.PheromoneData.Find("marsh_scent_effect");
  double sum = 0;
  for (const auto& [_, percent] : SpawnChances::OfOthers(*scent)) sum += percent;
  EXPECT_NEAR(sum, 100, 0.01);
  EXPECT_EQ(SpawnChances::ToText(0.4), "<1%");
  EXPECT_EQ(SpawnChances::ToText(25), "25.00%");
  EXPECT_EQ(SpawnChances::ToText(100), "100%");
  PopupScentXRayInfo::OpenPopup(scent);
  SeePopup();
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
