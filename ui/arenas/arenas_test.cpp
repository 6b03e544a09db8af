#include "commands/framework/define_command.h"
#include "commands/framework/fake_session.h"
#include "commands/rewards/arena_reward.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/interface/tap.h"
#include "engine/painter/painter.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "fx/interface/arena_unlock_animation.h"
#include "ui/arenas/arena_info_screen.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class ArenasTest : public WidgetFixture {
 protected:
  ArenasTest() {
    AddMadeContent(_world);
    _world.AddObject("Bundles").Add<AssetBundleManager>();
    _arena = DataManager::Instance().GetData<ArenaStaticData>("arena_05");
    PlayerSave::Instance().PlayerStatus->Trophies = _arena->TrophiesNeeded;
  }
  void SeeScreen(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES"))
      SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }
  Engine::Ptr<ArenaStaticData> _arena;
  Engine::Listeners _listeners;
};

TEST_F(ArenasTest, TheLadderOpensAtThePlayersArena) {
  ArenaInfoScreen& screen = Engine::Instantiate(Engine::Template<ArenaInfoScreen>());
  _world.Step(10, 0.1f);
  SeeScreen("arenas");
  const auto list = screen.Owner().GetBelow<Engine::RecyclingList>();
  const Engine::Rectangle seen = list->Viewport().WorldRectangle();
  int marked = 0;
  for (Engine::SceneObject* const cell : list->Cells()) {
    if (cell->FindChild("_hereText")->Get<Engine::Text>()->GetText().empty()) continue;
    marked++;
    EXPECT_THAT(cell->FindChild("_arenaName")->Get<Engine::Text>()->GetText(), testing::StartsWith("5. "));
    EXPECT_TRUE(seen.Contains(Engine::RectOf(*cell).WorldRectangle().Centre()));
  }
  EXPECT_EQ(marked, 1);
  const Engine::Vector2 place = list->Content->AnchoredPosition();
  EventDelegate::FirePlayerTrophiesChangedEvent();  // as after each log-in
  _world.Step();
  EXPECT_EQ(list->Content->AnchoredPosition(), place);
}

TEST_F(ArenasTest, ANewArenaIsCelebratedAndItsEndIsTold) {
  int ended = 0;
  _listeners.Add(EventDelegate::EndArenaUnlocked, [&ended] { ended++; });
  ArenaInfoUnlockController& controller = Engine::Instantiate(Engine::Template<ArenaInfoUnlockController>());
  EventDelegate::OnArenaUnlocked();
  _world.Step(20, 0.1f);
  EXPECT_TRUE(_interface.IsBlockedInput("BottomBar"));
  const auto picture = _world.Find<ArenaUnlockAnimation>()->Owner().FindChild("_dinoImage");
  EXPECT_TRUE(picture->IsActive());
  const auto isLoaded = [&picture] { return bool(picture->Get<Engine::Image>()->Sprite); };
  EXPECT_TRUE(Engine::RepeatUntil(isLoaded, [this] { _world.Step(); }));
  SeeScreen("new_arena");
  DefineCommand<GetArenaUnlockedReward_Request>(_world);
  const FakeSession session(_world);
  const auto celebration = _world.Find<ArenaUnlockAnimation>();
  Engine::Tap(*celebration->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  _world.Step(2, 0.1f);
  EXPECT_GT(session.Server->Latest<GetArenaUnlockedReward_Request>().UnlockedRewardArena, 0);
  EXPECT_TRUE(celebration->Owner().IsActive())
      << "who is led back to his map doesn't see the ladder meanwhile";
  _world.Step(3, 0.1f);
  EXPECT_FALSE(celebration->Owner().IsActive());
  EXPECT_EQ(ended, 0);
  _world.Destroy(controller.Owner());
  _world.Step(2, 0.1f);
  EXPECT_EQ(ended, 1);
}

}  // namespace
}  // namespace Zal
