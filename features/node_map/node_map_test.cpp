#include <gtest/gtest.h>

#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/physics/physics.h"
#include "events/game_state_events.h"
#include "features/node_map/node_map_land.h"
#include "features/node_map/node_map_scene_controller.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

using State = CampaignEntityState;
using Engine::New;
using Engine::Ptr;

// A map of five missions, of which the player has won as many as it says.
struct Course {
  int32_t Won = 0, TappedMission = -1, UnlocksShown = 0;
  bool HasJustWon = false;
};
Course s_course;

struct FakeMission : MissionNodeStrategy {
  explicit FakeMission(int32_t index) : Index(index) {}
  void StartMissionFlow() override { s_course.TappedMission = Index; }
  State GetState() const override {
    return Index < s_course.Won ? State::Completed : Index == s_course.Won ? State::Unlocked : State::Locked;
  }
  bool IsNext() const override { return Index == s_course.Won; }
  std::vector<State> GetDifficultyStates() const override {
    return Index == 0 && s_course.Won > 0 ? std::vector{State::Completed, State::Cleared, State::Unlocked}
                                          : std::vector<State>();
  }
  int32_t Index;
};

struct FakeMap : NodeMapSceneStrategy {
  bool DataIsValid() const override { return true; }
  int32_t GetNodeCount() const override { return 5; }
  Ptr<MissionNodeStrategy> MakeNode(int32_t index) const override { return New<FakeMission>(index); }
  bool IsBossNode(int32_t index) const override { return index == 4; }
  int32_t GetFirstLockedNodeIndex() const override { return s_course.Won < 4 ? s_course.Won + 1 : -1; }
  int32_t GetInitialScrollIndex() const override { return s_course.Won; }
  std::string GetSceneName() const override { return "Campaign_TrainingGround"; }
  Unlock GetUnlock() const override {
    return s_course.HasJustWon ? Unlock{s_course.Won - 1, s_course.Won} : Unlock();
  }
  void OnUnlockShown() override { s_course.UnlocksShown++; }
};

class NodeMapTest : public PopupFixture {
 protected:
  NodeMapTest() {
    s_course = {};
    _world.Get<Engine::Physics>();
    DefineNodeMap<FakeMap>(_world, GameState::TourMap);
    _world.AddObject("States").Add<GameStateController>();
  }
  void Open(int32_t won, bool hasJustWon = false) {
    s_course.Won = won;
    s_course.HasJustWon = hasJustWon;
    GameStateController::GoToTourMap();
    _world.Step(5, 0.01f);
    _map = _world.Find<NodeMapSceneController>();
    ASSERT_TRUE(_map);
  }
  State StateOf(size_t node) const { return _map->MissionNodes().at(node)->GetNodeState(); }
  void TapNode(size_t node) {
    const Engine::Vector3 seen =
        Engine::Camera::Main(_world)->WorldToView(_map->MissionNodes().at(node)->Owner().Position());
    const Engine::Vector2 screen = Engine::InterfaceSystem::Of(_world).ScreenSize;
    Engine::Tap({seen.X * screen.X, seen.Y * screen.Y});
    _world.Step();
  }
  void LeavePicture(const std::string& name) {
    if (std::getenv("PICTURES")) EnglishPictures::Save(_world, name);
  }

  Engine::Ref<NodeMapSceneController> _map;
};

TEST_F(NodeMapTest, OnlyWhatIsFreeCanBeTapped) {
  Open(2);
  LeavePicture("NodeMap");
  EXPECT_EQ(StateOf(1), State::Completed);
  EXPECT_EQ(StateOf(2), State::Unlocked);
  EXPECT_EQ(StateOf(3), State::Locked);
  TapNode(2);
  EXPECT_EQ(s_course.TappedMission, 2);
  _map->DisableMissionNodes(1);
  TapNode(2);
  TapNode(1);
  EXPECT_EQ(s_course.TappedMission, 1) << "a tutorial has left one to tap";
}

TEST_F(NodeMapTest, AVictoryOpensTheNextNodeAndIsShownOnce) {
  Open(2, true);
  EXPECT_EQ(StateOf(2), State::Locked) << "as it was before the battle";
  EXPECT_TRUE(_map->IsInMissionUnlockFlow());
  TapNode(1);
  EXPECT_EQ(s_course.TappedMission, -1);
  _world.Step(60, 0.05f);
  EXPECT_EQ(StateOf(1), State::Completed);
  EXPECT_EQ(StateOf(2), State::Unlocked);
  EXPECT_FALSE(_map->IsInMissionUnlockFlow());
  EXPECT_EQ(s_course.UnlocksShown, 1);

  s_course.Won = 5;
  EventDelegate::FireNodeMapLoadingEndedEvent();
  _world.Step(30, 0.05f);
  LeavePicture("NodeMapCelebration");
  EXPECT_EQ(StateOf(4), State::Completed);
  EXPECT_EQ(s_course.UnlocksShown, 2);
}

TEST_F(NodeMapTest, ADragMovesTheMapAsFarWhateverTheFrameRate) {
  Open(0);
  const auto place = [this] { return Engine::Camera::Main(_world)->Owner().Position().Z; };
  std::vector<float> ways;
  for (const int frames : {3, 24}) {
    const float before = place();
    Engine::Drag({540, 1400}, {540, 900}, frames);
    _world.Step(60, 0.05f);
    ways.push_back(place() - before);
    EventDelegate::FireNodeMapLoadingEndedEvent();
    _world.Step();
  }
  EXPECT_GT(ways[0], 3);
  EXPECT_NEAR(ways[0], ways[1], 0.05f);
}

TEST(NodeMapPlanTest, BranchesLeadAheadAndAlwaysTheSame) {
  const std::vector<std::vector<size_t>> next = {{1, 2}, {3}, {3, 4}, {5}, {5}, {}};
  const auto plan = NodeMapPlan::MakeBranches(next, "isle");
  ASSERT_EQ(plan.Places.size(), 6u);
  for (const auto& way : plan.Ways) EXPECT_GT(plan.Places[way.To].Z, plan.Places[way.From].Z + 2);
  for (size_t i = 0; i < 6; i++) {
    for (size_t k = 0; k < i; k++) EXPECT_GT((plan.Places[i] - plan.Places[k]).Length(), 4);
  }
  EXPECT_EQ(NodeMapPlan::MakeBranches(next, "isle").Places, plan.Places);
}

}  // namespace
}  // namespace Zal
