// A developer looks at creatures in the viewer: in all surroundings, as battles have them, and in motion.
#include "app/walk.h"
#include "creatures/figure/figure_states.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/size.h"
#include "devtools/viewer/creature_viewer_screen.h"
#include "devtools/viewer/viewer_scenes.h"
#include "engine/device/device.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class ViewerJourney : public GameFixture {
 protected:
  void OpenViewer() {
    StartGame(Player::IsAbsent);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    _world->Step(20, 0.05f);
    GameStateController::GoToCreatureViewer();
    ASSERT_TRUE(RunUntil([this] {
      const auto viewer = _world->Find<CreatureViewerMediator>();
      return viewer && _world->Scenes.Find(viewer->SceneName());
    }));
    _world->Step(5, 0.05f);
  }
  Engine::SceneObject& Screen() { return _world->Find<CreatureViewerScreen>()->Owner(); }
  Engine::Ref<Engine::SceneObject> Model() {
    return _world->FindObject(CreatureViewerMediator::CREATURE_MODEL_NAME);
  }
  void Pick(AssetType type, const std::string& guid) {
    ViewerEvents::Of(*_world).ClickAssetSelectButton.Raise(type, guid, 1);
  }
  std::string Label(std::string_view name) {
    return Orvex::FindObject(Screen(), name)->Get<Engine::Text>()->GetText();
  }
};

TEST_F(ViewerJourney, ACreatureStaysWhileItsSurroundingsChange) {
  ASSERT_NO_FATAL_FAILURE(OpenViewer());
  LeavePicture("Viewer");
  TapPart(Screen(), "_creatureButton");
  LeavePicture("ViewerCreatures");
  Pick(AssetType::Creature, "mossback");
  ASSERT_TRUE(RunUntil([this] { return bool(Model()); }));
  EXPECT_TRUE(Label("_creatureSelectedLabel").ends_with(" (Lab)"));
  const std::vector<std::string> scenes = _world->Find<CreatureViewerMediator>()->SceneList();
  EXPECT_GE(scenes.size(), 4u) << "the laboratory, the map, nothing, and arenas";
  for (const std::string& scene : scenes) {
    Pick(AssetType::Environment, scene);
    ASSERT_TRUE(RunUntil([&] { return _world->Scenes.Find(scene) != nullptr; }));
    _world->Step(3, 0.05f);
    EXPECT_TRUE(Model());
    LeavePicture(scene);
  }
  // Of two that follow quickly, the later one counts.
  Pick(AssetType::Environment, scenes[1]);
  Pick(AssetType::Environment, scenes[2]);
  _world->Step(20, 0.05f);
  EXPECT_FALSE(_world->Scenes.Find(scenes[1]));
  EXPECT_EQ(Label("_environmentSelectedLabel"), scenes[2]);
  Pick(AssetType::Creature, "");
  _world->Step(3, 0.05f);
  EXPECT_FALSE(Model());
  EXPECT_EQ(Label("_creatureSelectedLabel"), "None");

  // The device's back button closes a list first.
  TapPart(Screen(), "_creatureButton");
  Engine::PressBackButton();
  _world->Step(5, 0.05f);
  EXPECT_FALSE(Orvex::FindObject(Screen(), "_creatureScrollView")->IsActive());
  ASSERT_TRUE(_world->Find<CreatureViewerScreen>());
  Engine::PressBackButton();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(ViewerJourney, ASizesButtonLeadsToItsCreatures) {
  ASSERT_NO_FATAL_FAILURE(OpenViewer());
  std::set<std::string> seen;
  for (const char* size : {"Small", "Large", "Large"}) {
    const std::string before = Label("_creatureSelectedLabel");
    TapPart(Screen(), size == std::string("Small") ? "_small" : "_large");
    ASSERT_TRUE(RunUntil([&] { return Label("_creatureSelectedLabel") != before && Model(); }));
    const std::string name = _world->Find<CreatureViewerMediator>()->CreatureName();
    EXPECT_TRUE(seen.insert(name).second) << name;
    for (const auto& [guid, species] : GetTable<CreatureStaticData>())
      if (species->DevName == name) EXPECT_EQ(species->Size()->DevName, size);
  }
  LeavePicture("ViewerSizes");
}

TEST_F(ViewerJourney, ItsMotionsArePlayedOneByOne) {
  ASSERT_NO_FATAL_FAILURE(OpenViewer());
  Pick(AssetType::Creature, "mossback");
  ASSERT_TRUE(RunUntil([this] { return bool(Model()); }));
  EXPECT_EQ(Label("_animationLabel"), CreatureViewerAnimationController::NONE);
  TapPart(Screen(), "_nextButton");
  const std::string first = Label("_animationLabel");
  TapPart(Screen(), "_nextButton");
  EXPECT_NE(Label("_animationLabel"), first);
  _world->Get<Engine::ArrowKeys>().Pressed.Raise(Engine::Arrow::Left);
  EXPECT_EQ(Label("_animationLabel"), first);
  LeavePicture("ViewerMotion");
  const auto animator = Model()->GetBelow<Engine::Animator>();
  _world->Step(100, 0.1f);
  EXPECT_TRUE(animator->IsIn(first)) << "again and again";
  TapPart(Screen(), "_stopButton");
  const float there = animator->NormalisedTime();
  _world->Step(5, 0.1f);
  EXPECT_EQ(animator->NormalisedTime(), there);
}

TEST_F(ViewerJourney, ChecksAreListed) {
  ASSERT_NO_FATAL_FAILURE(OpenViewer());
  Engine::Tap(*Orvex::FindObject(Screen(), "_validationToggle")->Get<Engine::Toggle>());
  Pick(AssetType::Creature, "mossback");
  ASSERT_TRUE(RunUntil([this] { return bool(Model()); }));
  LeavePicture("ViewerChecks");
  // As battles have it, with an effect that it bears.
  _world->Find<CreatureViewerMediator>()->Kind = CreatureType::Battle;
  Pick(AssetType::Creature, "mossback");
  ASSERT_TRUE(RunUntil([this] { return bool(_world->FindObject("Vfx EffectStun")); }));
  _world->Step(10, 0.05f);
  LeavePicture("ViewerEffect");
  Pick(AssetType::Creature, "");
  _world->Step(5, 0.05f);
  EXPECT_FALSE(_world->Find<HealthBar>()) << "nobody is there";
  TapPart(Screen(), "_allValidationButton");
  const auto log = _world->Find<LogViewer>();
  size_t creatures = 0;
  for (const auto& species : GetTable<CreatureStaticData>()) creatures += species.second ? 1 : 0;
  ASSERT_TRUE(RunUntil([&] { return log->Lines().size() == creatures; }));
  for (const LogViewer::Line& line : log->Lines()) EXPECT_EQ(line.Type, "Pass") << line.About;
  LeavePicture("ViewerChecksOfAll");
}

// As ./play --check-creatures does it.
TEST_F(ViewerJourney, ACreatureWithoutAMotionFailsTheCheck) {
  constexpr int32_t CREATURE_CHECK = 3;
  StartGame(Player::IsAbsent);
  Engine::TestLab& laboratory = _world->Get<Engine::Device>().TestLab;
  laboratory.Scenario = CREATURE_CHECK;
  const Walk walk(*_world);
  const auto& states = _world->Get<FigureStates>().Of(Posture::Crawls)->States();
  (*std::ranges::find(states, "Victory", [](const auto& state) { return state->Name; }))->Motion = nullptr;
  ASSERT_TRUE(RunUntil([&] { return laboratory.IsComplete; }));
  EXPECT_EQ(laboratory.Failures, 1);
  int32_t warnings = 0;
  for (const std::string& line : laboratory.Results) {
    if (!line.starts_with("Warning: ")) continue;
    EXPECT_TRUE(line.ends_with("Fail to find the Victory animation")) << line;
    warnings++;
  }
  EXPECT_GT(warnings, 0);
}

}  // namespace
}  // namespace Zal
