// What the town brings forth: all players see the same creatures and supply drops, and a scent draws some that a restart
// doesn't change.
#include "commands/framework/ask.h"
#include "commands/map/creature_tracker.h"
#include "commands/map/pheromones.h"
#include "data/manager/data_manager.h"
#include "map/scents/pheromone_manager.h"
#include "map/tracker/creature_tracker_object.h"
#include "map/tracker/popup_creature_tracker_view.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/map_fixture.h"

namespace Zal {
namespace {

class SpawnsTest : public MapFixture {
 protected:
  // Species by their places and the beginnings of their time there.
  using Creatures = std::map<std::pair<std::string, int32_t>, std::string>;

  Creatures SeenCreatures(SpawnSource source) const {
    Creatures creatures;
    for (const auto& point : _world->FindAll<DinoPointController>()) {
      const SpawnLocationInfo& info = *point->LocationInfo();
      if (point->IsDinoChosen() && info.Source == source)
        creatures[{info.LocationId, info.SeedNumber}] = info.DinoGuid;
    }
    return creatures;
  }
  std::set<std::string> SeenDrops() const {
    std::set<std::string> places;
    for (const auto& drop : _world->FindAll<SDController>())
      if (drop->Location) places.insert(drop->Location->LocationId());
    return places;
  }
  Creatures ScentCreatures() {
    EXPECT_TRUE(RunUntil([this] { return !SeenCreatures(SpawnSource::Pheromone).empty(); }));
    return SeenCreatures(SpawnSource::Pheromone);
  }
};

TEST_F(SpawnsTest, TwoPlayersSeeTheSameCreaturesAndDrops) {
  constexpr size_t MANY = 20;
  const auto hasLoaded = [this] {
    return SeenCreatures(SpawnSource::Normal).size() >= MANY && !SeenDrops().empty();
  };
  OpenMap();
  ASSERT_TRUE(RunUntil(hasLoaded));
  _world->Step(40, 0.1f);
  const Creatures first = SeenCreatures(SpawnSource::Normal);
  const std::set<std::string> drops = SeenDrops();

  const Engine::TemporaryFolder other;
  _device = other.Path();
  OpenMap();
  ASSERT_TRUE(RunUntil(hasLoaded));
  EXPECT_TRUE(RunUntil([&] { return SeenDrops() == drops; }));
  size_t same = 0;
  for (const auto& [place, species] : SeenCreatures(SpawnSource::Normal)) {
    const auto seen = first.find(place);
    if (seen == first.end()) continue;  // its time has begun since
    EXPECT_EQ(seen->second, species) << place.first;
    same++;
  }
  EXPECT_GE(same, MANY / 2);
  _walk.reset(), _world.reset();
}

TEST_F(SpawnsTest, AScentDrawsCreaturesThatARestartDoesntChange) {
  const Backend::Beginning rich{.Level = 12, .Fortune = Backend::Fortune::Rich};
  OpenMap(Engine::PermissionStatus::Allowed, rich);
  EXPECT_TRUE(SeenCreatures(SpawnSource::Pheromone).empty());
  const auto cycle = [] { return PlayerSave::Instance().Get<PheromoneSave>().LastSpawnTime; };
  PheromoneManager::Instance().TryToActivatePheromone(
      DataManager::Instance().GetInventoryItemFromPheromoneGuid("meadow_scent_effect"));
  // Each minute draws others: a restart that takes longer is followed by another one.
  for (int tries = 0; tries < 4; tries++) {
    const Creatures before = ScentCreatures();
    _world->Step(10, 0.05f);
    if (tries == 0) LeavePicture("MapScent");
    const int32_t group = cycle();
    OpenMap(Engine::PermissionStatus::Allowed, rich);
    const Creatures afterwards = ScentCreatures();
    if (cycle() != group) continue;
    EXPECT_EQ(afterwards, before);
    return;
  }
  FAIL() << "the game takes too long to begin";
}

TEST_F(SpawnsTest, TheTrackerLeadsToACreature) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 12});
  // One that the player knows, ahead of him, and too far away to be seen.
  const auto isAhead = [this](const DinoPointController& point) {
    const Engine::Vector3 seen = Engine::Camera::Main(*_world)->WorldToView(point.Owner().Position());
    return seen.Z > 0 && seen.Z < 700 && seen.X > 0.1f && seen.X < 0.9f;
  };
  Engine::Ref<DinoPointController> wanted;
  ASSERT_TRUE(RunUntil([&] {
    for (const auto& point : _world->FindAll<DinoPointController>()) {
      if (point->IsDinoChosen() && !point->Model() && isAhead(*point) && !point->GetRaidData() &&
          PlayerSave::Instance().IsCreatureDiscovered(*point->DinoStaticData()))
        wanted = point;
    }
    return bool(wanted);
  }));
  const std::string species = wanted->LocationInfo()->DinoGuid;
  ModifyCreatureTrackerSlots_Request request;
  request.ModifiedSlots = {{0, species}};
  Ask(std::move(request)).Forget();
  // Those of creatures that are very far away have faded.
  const auto icon = [this]() -> Engine::Ref<CreatureTrackerObject> {
    for (const auto& shown : _world->FindAll<CreatureTrackerObject>())
      if (shown->DinoPoint() && shown->Owner().Get<Engine::Collider>()->IsEnabled()) return shown;
    return nullptr;
  };
  ASSERT_TRUE(RunUntil([&] { return bool(icon()); }));
  _world->Step(20, 0.05f);
  LeavePicture("MapTracker");
  EXPECT_EQ(icon()->DinoPoint()->LocationInfo()->DinoGuid, species);
  for (const auto& shown : _world->FindAll<CreatureTrackerObject>())
    EXPECT_GT(shown->Owner().FindChild("_icon")->Position().Y, 40) << "it hangs over the roofs";
  TapOnMap(icon()->Owner());
  EXPECT_FALSE(SeePopup(PopupCreatureTrackerView::POPUP_ID).empty());
}

}  // namespace
}  // namespace Zal
