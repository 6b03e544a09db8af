#include "commands/framework/define_command.h"
#include "commands/framework/fake_session.h"
#include "commands/rewards/arena_reward.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/painter/painter.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "fx/interface/animation_relays.h"
#include "fx/interface/arena_unlock_animation.h"
#include "fx/interface/data_icons.h"
#include "fx/interface/gps_accuracy_banner.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class FxInterfaceTest : public WidgetFixture {};

TEST_F(FxInterfaceTest, MoreIconsFlyForMore) {
  DataIconInstantiation& icons = Add<DataIconInstantiation>("_icons");
  icons.Steps = {{0, 3}, {100, 6}, {1000, 12}};
  for (const auto& [experience, count] : {std::pair(5000, 12), {101, 6}, {100, 3}}) {
    icons.Initialize(experience);
    EXPECT_EQ(icons.NumberOfItem, count);
  }
  icons.Target = _canvas.AddChild("Bar");
  icons.Target->SetPosition({500, 900, 0});
  icons.StartDataItemAnimation();
  float nearest = 1e9f;
  size_t most = 0;
  for (int i = 0; i < 40; i++) {
    _world.Step(0.05f);
    const auto flying = _world.FindAll<DataIconMovement>();
    most = std::max(most, flying.size());
    for (const auto& icon : flying)
      nearest = std::min(nearest, (icon->Owner().Position() - icons.Target->Position()).Length());
  }
  EXPECT_EQ(most, 3u);
  EXPECT_LT(nearest, 1);
  EXPECT_TRUE(_world.FindAll<DataIconMovement>().empty()) << "gone by themselves";
}

TEST_F(FxInterfaceTest, TheWarningAboutTheLocationComesOnce) {
  ShowGpsAccuracyBannerListener& banner = Add<ShowGpsAccuracyBannerListener>("_gps");
  int shown = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::GpsAccuracyBannerShowed, [&shown] { shown++; });
  const auto isSeen = [&banner] { return bool(banner.Owner().GetBelow<Engine::Text>()); };
  for (int i = 0; i < 2; i++) {
    EventDelegate::OnShowGpsAccuracyBanner();
    EXPECT_EQ(isSeen(), i == 0);
    _world.Step(3, 8);
    EXPECT_FALSE(isSeen());
  }
  EXPECT_EQ(shown, 1);
}

TEST_F(FxInterfaceTest, ANewArenaIsShownUntilThePlayerGoesOn) {
  AddMadeContent(_world);
  _world.AddObject("Bundles").Add<AssetBundleManager>();
  const auto reached = DataManager::Instance().GetData<ArenaStaticData>("arena_05");
  PlayerSave::Instance().PlayerStatus->Trophies = reached->TrophiesNeeded;
  ArenaUnlockAnimation& screen = Engine::Instantiate(Engine::Template<ArenaUnlockAnimation>());
  _world.Step(20, 0.1f);
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  ASSERT_EQ(arena, reached);
  EXPECT_NE(screen.Owner().FindChild("_arenaName")->Get<Engine::Text>()->GetText(), "");
  EXPECT_TRUE(_interface.IsBlockedInput("TopBar"));
  if (const char* folder = std::getenv("PICTURES"))
    SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/arena_unlocked.png");
  DefineCommand<GetArenaUnlockedReward_Request>(_world);
  const FakeSession session(_world);
  Engine::Tap(*screen.Owner().FindChild("_continueButton")->Get<Engine::Button>());
  _world.Step(5, 0.1f);
  EXPECT_FALSE(screen.Owner().IsActive());
  EXPECT_GT(session.Server->Latest<GetArenaUnlockedReward_Request>().UnlockedRewardArena, 0);
  EXPECT_FALSE(_interface.IsBlockedInput("TopBar"));
}

TEST_F(FxInterfaceTest, AStateCanTakeItsObjectAwayAtItsEnd) {
  Engine::Animator& animator = _canvas.AddChild("Flash").Add<Engine::Animator>();
  const auto controller = Engine::New<Engine::AnimatorController>();
  controller->State("Flash", 0.5f).Then("Over").With<DisableObjectOnExit>();
  controller->State("Over");
  animator.SetController(controller);
  _world.Step(2, 0.2f);
  EXPECT_TRUE(animator.Owner().IsActive());
  _world.Step(2, 0.2f);
  EXPECT_FALSE(animator.Owner().IsActive());
}

}  // namespace
}  // namespace Zal
