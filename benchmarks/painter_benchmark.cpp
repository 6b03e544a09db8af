// What a frame of 1080 x 2340 costs to draw, beside its yardstick.
#include <benchmark/benchmark.h>
#include <cstring>

#include "creatures/figure/figure.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/painter/painter.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "map/town/wanderer.h"
#include "map/world/render/map_texturer.h"
#include "map/world/render/player_avatar.h"
#include "map/world/render/town_map.h"

namespace Engine {
namespace {

// Writing the picture's bytes once.
void FillingAPicture(benchmark::State& state) {
  std::vector<uint8_t> pixels(1080 * 2340 * 4);
  benchmark::DoNotOptimize(pixels.data());
  for (auto _ : state) {
    std::memset(pixels.data(), int(state.iterations() & 255), pixels.size());
    benchmark::ClobberMemory();
  }
}
BENCHMARK(FillingAPicture)->Unit(benchmark::kMillisecond);

class Card : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_icon", Icon);
    fields("_nameText", Name);
    fields("_amountText", Amount);
  }
  Ref<Engine::Button> Button;
  Ref<Image> Icon;
  Ref<Text> Name, Amount;
};

class Roster : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_title", Title);
    fields("_cards", Cards, Count{24});
    fields("_closeButton", Close);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Title;
  std::vector<Ref<Card>> Cards;
  Ref<Button> Close;
};

class Buttons : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_mapButtons", All, Count{10});
  }
  Ref<Engine::Canvas> Canvas;
  std::vector<Ref<Button>> All;
};

void DrawFrames(benchmark::State& state, World& world) {
  world.Step();
  Picture picture(1080, 2340);
  for (auto _ : state) Painter::Paint(world, picture);
}

void AScreenOfCards(benchmark::State& state) {
  World world;
  world.Get<Device>().Screen.PhysicalSize = {1080, 2340};
  Roster& roster = Instantiate(Template<Roster>());
  roster.Title->SetText("Your creatures");
  for (const Ref<Card>& card : roster.Cards)
    card->Name->SetText("Mossback"), card->Amount->SetText("Level 12");
  DrawFrames(state, world);
}
BENCHMARK(AScreenOfCards)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void AddCreatures(World& world) {
  int count = 0;
  for (const auto& [guid, species] : Zal::DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (!species->EnabledInGeo || count == 9) continue;
    const float angle = -0.62f + 1.24f * std::fmod(count * 0.618f + 0.2f, 1.0f),
                distance = 62 + 33 * float(count);
    SceneObject& creature = world.AddObject("Creature");
    creature.LocalPosition = {std::sin(angle) * distance, 0, std::cos(angle) * distance};
    creature.LocalScale = Vector3(22, 22, 22);
    Zal::AddFigure(creature, *species);
    creature.Add<Zal::Wanderer>().Turn = float(count++) * 137;
  }
}

// What lies over the town: a panel as large as most popups are, or a page from edge to edge.
enum Cover { NOTHING, POPUP, PAGE };

void AddCover(World& world, Cover cover) {
  if (cover == NOTHING) return;
  SceneObject& screen = world.AddObject("Cover");
  screen.Add<Canvas>();
  SceneObject& panel = screen.AddChild("Panel");
  panel.Add<Image>().Colour = Hex(0x24426B);
  cover == PAGE ? RectOf(panel).Stretch() : RectOf(panel).SetSize({980, 1800});
}

// With its creatures, which stand still.
void TheTownAroundThePlayer(benchmark::State& state) {
  World world;
  const Zal::DataManagerRequiredData delivered(
      Zal::MakeAuthoredUnits(Zal::DataFiles(world.Get<Directories>().Package)));
  Zal::DataManager::Instance().InitializeFromServer(delivered, nullptr, Zal::DataLoad::Full);
  world.Get<Device>().Screen.PhysicalSize = {1080, 2340};
  Zal::TownMap& town = Instantiate(Template<Zal::TownMap>());
  town.Initialize({51.511, -0.085}, 15);
  town.LoadAround({});
  Instantiate(Template<Zal::MapTexturer>()).Init();
  Instantiate(Template<Zal::PlayerAvatar>());
  while (!town.IsComplete()) world.Step();
  AddCreatures(world);
  Instantiate(Template<Buttons>());
  AddCover(world, Cover(state.range(0)));
  DrawFrames(state, world);
}
BENCHMARK(TheTownAroundThePlayer)
    ->ArgName("cover")
    ->DenseRange(NOTHING, PAGE)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
}  // namespace Engine
