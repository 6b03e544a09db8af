// Mock-ups of large screens, and how they look: a collection and a popup, which need no layout, and the two
// that lie over the world, the map and the battle, whose parts are placed in a few lines of a layout file.
// PICTURES=FOLDER ./test tests/pictures leaves them in a folder.
#include <cstdlib>
#include <gtest/gtest.h>

#include "battle/arena/arena_model.h"
#include "creatures/figure/figure.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/slider.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/painter/painter.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "map/world/render/map_texturer.h"
#include "map/world/render/player_avatar.h"
#include "map/world/render/town_map.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

using Engine::Button;
using Engine::Count;
using Engine::Fields;
using Engine::OnSameObject;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Slider;
using Engine::Text;
using Engine::Vector3;

class LargeScreensTest : public testing::Test {
 protected:
  LargeScreensTest() {
    const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(Engine::Folder("assets"))));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    const Engine::Folder assets("assets");
    for (const std::string& file : assets.List("motions")) _package.Write(file, assets.Read(file));
    _world.Set(std::make_shared<Engine::Directories>(_package, _package, _package));
  }
  // What stands in assets/layouts/ for a real screen.
  void LayOut(const std::string& screen, const char* regions) {
    _package.Write("layouts/" + screen + ".txt", regions);
  }
  void LeavePicture(const char* name) {
    _world.Step(2, 0.02f);
    const char* folder = std::getenv("PICTURES");
    if (folder) SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }

  Engine::TemporaryFolder _package;
  Engine::World _world;
};

// --- The collection: no layout at all

class CreatureCard : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_portrait", Portrait);
    fields("_name", Name);
    fields("_levelText", Level);
  }
  Ref<Engine::Button> Button;
  Ref<Engine::Image> Portrait;
  Ref<Text> Name, Level;
};

class CollectionScreen : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_title", Title);
    fields("_creatureTab", Creatures);
    fields("_teamTab", Teams);
    fields("_cards", Cards, Count{12});
    fields("_dnaBar", Dna);
    fields("_evolveButton", Evolve);
    fields("_sortButton", Sort);
    fields("_closeButton", Close);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Title;
  Ref<Engine::Toggle> Creatures, Teams;
  std::vector<Ref<CreatureCard>> Cards;
  Ref<Slider> Dna;
  Ref<Button> Evolve, Sort, Close;
};

TEST_F(LargeScreensTest, ACollectionNeedsNoLayout) {
  CollectionScreen& screen = Engine::Instantiate(Engine::Template<CollectionScreen>());
  screen.Title->SetText("Your creatures");
  screen.Creatures->SetIsOn(true);
  screen.Dna->SetValue(0.65f);
  size_t next = 0;
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (next == screen.Cards.size()) break;
    CreatureCard& card = *screen.Cards[next++];
    card.Portrait->Sprite = _world.Get<Portraits>().Of(*species);
    card.Name->SetText(species->DevName);
    card.Level->SetText(std::to_string(next + 3));
  }
  LeavePicture("Collection");
  for (const Ref<CreatureCard>& card : screen.Cards) EXPECT_EQ(Engine::WhatBlocksTap(*card->Button), "");
  EXPECT_EQ(Engine::WhatBlocksTap(*screen.Close), "");
}

// --- A popup with a list: no layout either

class MissionRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_icon", Icon);
    fields("_missionTitle", Title);
    fields("_description", Description);
    fields("_progressBar", Progress);
    fields("_rewardAmount", Reward);
    fields("_claimButton", Claim);
  }
  Ref<Engine::Image> Icon;
  Ref<Text> Title, Description, Reward;
  Ref<Slider> Progress;
  Ref<Button> Claim;
};

class PopupMissions : public Engine::Component {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMissions";
  void Describe(Fields& fields) override {
    fields("_title", Title);
    fields("_timerText", Timer);
    fields("_dailyTab", Daily);
    fields("_weeklyTab", Weekly);
    fields("_rows", Rows, Count{4});
    fields("_infoButton", Info);
    fields("_closeButton", Close);
  }
  Ref<Text> Title, Timer;
  Ref<Engine::Toggle> Daily, Weekly;
  std::vector<Ref<MissionRow>> Rows;
  Ref<Button> Info, Close;
};

TEST_F(LargeScreensTest, APopupWithRowsNeedsNoLayout) {
  _world.AddObject("Interface").Add<UIManager>();
  PopupManager& popups = _world.AddObject("Popups").Add<PopupManager>();
  DefinePopup<PopupMissions>(_world);
  popups.Show(PopupMissions::POPUP_ID);
  PopupMissions& popup = *popups.GetLastPopupOpened()->Get<PopupMissions>();
  popup.Title->SetText("Missions");
  popup.Timer->SetText("14:02:55");
  popup.Daily->SetIsOn(true);
  for (const Ref<MissionRow>& row : popup.Rows) {
    row->Title->SetText("Out and about");
    row->Description->SetText("Collect the DNA of five creatures in parks");
    row->Reward->SetText("250");
    row->Progress->SetValue(0.6f);
  }
  _world.Step(2, 0.2f);
  LeavePicture("PopupMissions");
  for (const Ref<MissionRow>& row : popup.Rows) {
    EXPECT_EQ(Engine::WhatBlocksTap(*row->Claim), "");
    const Engine::Rectangle icon = row->Icon->Rect().WorldRectangle(),
                            claim = row->Claim->Rect().WorldRectangle();
    EXPECT_LT(icon.Right(), row->Title->Rect().WorldRectangle().Left());
    EXPECT_LT(row->Title->Rect().WorldRectangle().Right(), claim.Left()) << "side by side";
  }
}

// --- The map

class MapScreen : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_levelText", Level);
    fields("_coinsText", Coins);
    fields("_gemsText", Gems);
    fields("_missionsButton", Missions);
    fields("_mailButton", Mail);
    fields("_newsButton", News);
    fields("_trackerButton", Tracker);
    fields("_droneButton", Drone);
    fields("_storeButton", Store);
    fields("_collectionButton", Collection);
    fields("_mapButton", Map);
    fields("_battleButton", Battle);
    fields("_allianceButton", Alliance);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Level, Coins, Gems;
  Ref<Button> Missions, Mail, News, Tracker, Drone, Store, Collection, Map, Battle, Alliance;
};

TEST_F(LargeScreensTest, TheMapLiesBehindItsButtons) {
  LayOut("MapScreen",
         "top left:   _levelText\n"
         "top right:  _coinsText _gemsText\n"
         "left:       _trackerButton _droneButton\n"
         "right:      _missionsButton _mailButton _newsButton\n"
         "bottom:     _storeButton _collectionButton _mapButton _battleButton _allianceButton\n");
  TownMap& town = Engine::Instantiate(Engine::Template<TownMap>());
  town.Initialize({51.511, -0.085}, 15);
  town.LoadAround({});
  Engine::Instantiate(Engine::Template<MapTexturer>()).Init();
  Engine::Instantiate(Engine::Template<PlayerAvatar>());
  for (int i = 0; i < 200 && !town.IsComplete(); i++) _world.Step();
  EXPECT_TRUE(town.IsComplete());
  MapScreen& screen = Engine::Instantiate(Engine::Template<MapScreen>());
  screen.Level->SetText("12");
  screen.Coins->SetText("12,500");
  screen.Gems->SetText("340");
  LeavePicture("Map");
  const Engine::Rectangle store = screen.Store->Rect().WorldRectangle(),
                          mail = screen.Mail->Rect().WorldRectangle();
  EXPECT_LT(store.Top(), 250);
  EXPECT_GT(mail.X, 800);
  for (const Ref<Button>& button : {screen.Mail, screen.Drone, screen.Store, screen.Alliance}) {
    EXPECT_EQ(Engine::WhatBlocksTap(*button), "");
  }
}

// --- The battle

class HealthBar : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_levelText", Level);
    fields("_healthBar", Health);
  }
  Ref<Text> Level;
  Ref<Slider> Health;
};

class AbilitySlot : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_button", Button, OnSameObject{});
    fields("_icon", Icon);
    fields("_name", Name);
  }
  Ref<Engine::Button> Button;
  Ref<Engine::Image> Icon;
  Ref<Text> Name;
};

class BattleScreen : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", Canvas, OnSameObject{});
    fields("_playerName", Player);
    fields("_opponentName", Opponent);
    fields("_turnTimer", Timer);
    fields("_bars", Bars, Count{6});
    fields("_abilities", Abilities, Count{4});
    fields("_swapButton", Swap);
    fields("_emoteButton", Emote);
  }
  Ref<Engine::Canvas> Canvas;
  Ref<Text> Player, Opponent, Timer;
  std::vector<Ref<HealthBar>> Bars;
  std::vector<Ref<AbilitySlot>> Abilities;
  Ref<Button> Swap, Emote;
};

// Behind the player's team, from above. Answers the camera.
Engine::Camera& AddArena(Engine::World& world) {
  const ArenaColours colours = ArenaColours::Of("arena_04");
  Engine::RenderSettings& settings = world.Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogStart = 18;
  settings.FogEnd = 62;
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  world.AddObject("Arena").Add<Engine::MeshRenderer>().Mesh = MakeArena(colours);
  SceneObject& eye = world.AddObject("Camera");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.LocalPosition = {-2, 11, -17};
  eye.LocalRotation = Engine::Quaternion::LookRotation(Vector3(0.2f, 0, 1.8f) - eye.LocalPosition);
  Engine::Camera& camera = eye.Add<Engine::Camera>();
  camera.FieldOfView = 45;
  return camera;
}

void AddCreature(Engine::World& world, const std::string& guid, Vector3 place, float turn) {
  const auto species = DataManager::Instance().Data.CreatureStaticData.Find(guid);
  SceneObject& creature = world.AddObject(guid);
  AddFigure(creature, *species);
  creature.LocalPosition = place;
  creature.LocalRotation = Engine::Quaternion::FromEuler(0, turn, 0);
  creature.LocalScale = Vector3(1.7f, 1.7f, 1.7f);
  Engine::MeshBuilder shadow;
  shadow.AddDisc({0, 0.07f, 0}, 1.3f, Engine::Hex(0x10202C, 0.45f), Engine::Hex(0x10202C, 0));
  SceneObject& below = world.AddObject("Shadow");
  below.Add<Engine::MeshRenderer>().Mesh = shadow.Build("Shadow");
  below.LocalPosition = place;
}

TEST_F(LargeScreensTest, TwoTeamsFightBetweenTheBars) {
  LayOut("BattleScreen",
         "top left:   _playerName\n"
         "top:        _turnTimer\n"
         "top right:  _opponentName\n"
         "left:       _swapButton\n"
         "right:      _emoteButton\n"
         "bottom:     _abilities\n");
  const Engine::Camera& camera = AddArena(_world);
  BattleScreen& screen = Engine::Instantiate(Engine::Template<BattleScreen>());
  screen.Player->SetText("You");
  screen.Opponent->SetText("Ashgrove");
  screen.Timer->SetText("0:24");
  const char* abilities[] = {"Strike", "Topple", "Rally cry", "Regrow"};
  for (int i = 0; i < 4; i++) {
    screen.Abilities[i]->Name->SetText(abilities[i]);
    screen.Abilities[i]->Icon->Sprite = Engine::New<Engine::Sprite>(std::string("ability_") + abilities[i]);
  }
  const char* creatures[] = {"mossback", "kilnclaw", "zephyrvolt", "anvilmaw", "duskhopper", "surgetusk"};
  for (int i = 0; i < 6; i++) {
    const bool isOwn = i < 3;
    const float side = float(i % 3 - 1) * (isOwn ? 2 : 2.5f);
    const Vector3 place(side, 0, isOwn ? -3.4f - 0.5f * side : 3.8f - 0.5f * side);
    AddCreature(_world, creatures[i], place, isOwn ? 12 : 200);
    HealthBar& bar = *screen.Bars[i];
    bar.Level->SetText(std::to_string(11 + i % 3));
    bar.Health->SetValue(1 - 0.17f * float(i * 3 % 5));
    const Vector3 seen = camera.WorldToView(place + Vector3(0, 3, 0));
    Engine::RectOf(bar).SetAnchors({seen.X, seen.Y}, {seen.X, seen.Y});
    Engine::RectOf(bar).SetAnchoredPosition({0, 0});
  }
  LeavePicture("Battle");
  EXPECT_EQ(Engine::WhatBlocksTap(*screen.Abilities[0]->Button), "");
  const auto leftOf = [&](int i) { return screen.Abilities[i]->Button->Rect().WorldRectangle().X; };
  EXPECT_GT(leftOf(3), leftOf(2)) << "side by side";
}

}  // namespace
}  // namespace Zal
