// Scrolling through a collection of 2,000 creatures: a frame takes at most a sixtieth of a second, with its
// picture.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "commands/creatures/creature.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "creatures/roster/roster_screen.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/painter/painter.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

namespace fs = std::filesystem;

constexpr int CREATURES = 2000;

// The game's own data, and as many species more as it takes.
void WriteData(const fs::path& package) {
  fs::copy("assets", package, fs::copy_options::recursive);
  const fs::path species = package / "data/CreatureStaticData";
  std::vector<fs::path> files;
  for (const auto& file : fs::directory_iterator(species)) {
    if (!Engine::Contains(file.path().string(), "boss")) files.push_back(file.path());
  }
  for (size_t i = 0; i + files.size() < CREATURES; i++) {
    const fs::path& original = files[i % files.size()];
    fs::copy(original, species / (original.stem().string() + "_" + std::to_string(i) + ".json"));
  }
}

class Collection {
 public:
  Collection() {
    WriteData(fs::path(_package.Path()) / "package");
    const Engine::Folder assets((fs::path(_package.Path()) / "package").string());
    const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(assets)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    AddMadeContent(World);
    World.AddObject("Bundles").Add<AssetBundleManager>();
    World.Get<Engine::Device>().Screen.PhysicalSize = {1080, 2340};
    const auto team = Engine::New<CreatureDeck>(CreatureDeckContextId::PVP, "MainDeck");
    for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
      const auto creature = Engine::New<Creature>();
      creature->CreatureDataId = guid;
      creature->Level = 26;
      creature->Initialize();
      PlayerSave::Instance().AddCreature(creature);
      if (team->CreatureList.size() < CreatureDeck::MAX_CREATURE_PER_DECK) team->CreatureList.push_back(guid);
    }
    PlayerSave::Instance().AddCreatureDeck(team);
    Engine::Instantiate(Engine::Template<CollectibleTeamToggleController>());
    World.Step(10, 0.02f);
    List = World.Find<VirtualCanvasView>();
  }

 private:
  const Engine::TemporaryFolder _package;

 public:
  Engine::World World;
  Engine::Ref<VirtualCanvasView> List;
};

void ScrollingTheCollection(benchmark::State& state) {
  Collection collection;
  Engine::Picture picture(1080, 2340);
  float place = 1;
  for (auto _ : state) {
    // A quick finger: half a screen in ten frames.
    collection.List->SetVerticalPosition(place -= 0.0008f);
    if (place < 0) place = 1;
    collection.World.Step();
    if (state.range(0) == 1) Engine::Painter::Paint(collection.World, picture);
  }
}
BENCHMARK(ScrollingTheCollection)
    ->ArgName("drawn")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

void OpeningTheCollection(benchmark::State& state) {
  Collection collection;
  for (auto _ : state) {
    EventDelegate::FireReloadRosterEvent();
    collection.World.Step();
  }
}
BENCHMARK(OpeningTheCollection)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Zal
