// What a player sees when he gets experience, and what he can do meanwhile and afterwards.
#include "base/values/text.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/sprite.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/progression/experience_giver_anim_controller.h"
#include "ui/popups/progression/popup_multi_unlock_feature.h"
#include "ui/popups/progression/popup_raid_unlock_animation.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/experience_and_level_handler.h"

namespace Zal {
namespace {

class ProgressionTest : public GamePopupFixture {
 protected:
  ProgressionTest() {
    // Level 5 takes 1,100 points, level 6 takes 1,600.
    Status().Level = 4;
    Status().Experience = 850;
    Status().ExperienceToNextLevel = 1100;
    Engine::Instantiate(Engine::Template<ExperienceGiverAnimController>());
    _topBar.Add<Engine::Canvas>().SetSortingLayer("TopBar");
    _gauge = Engine::Instantiate(Engine::Template<ExperienceAndLevelHandler>(), &_topBar);
    Engine::RectOf(*_gauge).SetSize({320, 100});
    _listeners.Add(EventDelegate::PlayerLevelUpFlowEnded, [this] { _log += "flow ended "; });
  }

  void Collect() {
    EventDelegate::OnStartCollectExp(
        [this](bool hasLevelUp) { _log += hasLevelUp ? "new level " : "done "; });
  }
  std::string ShownLevel() const { return _gauge->Owner().GetBelow<Engine::Text>()->GetText(); }
  float Filled() const { return _gauge->Owner().FindChild("ExpFill")->Get<Engine::Image>()->FillAmount(); }
  bool CanUseTopBar() const {
    return !_interface.IsInputsAllBlocked() && !_interface.IsBlockedInput("TopBar");
  }

  Engine::SceneObject& _topBar = _world.AddObject("TopBar");
  Engine::Ref<ExperienceAndLevelHandler> _gauge;
  Engine::Listeners _listeners;
  std::string _log;
};

TEST_F(ProgressionTest, ExperienceFillsTheGauge) {
  Collect();
  EXPECT_EQ(_log, "done ") << "there is nothing to show";
  EventDelegate::OnExperienceReceived(50);
  Collect();
  EXPECT_FALSE(CanUseTopBar());
  _world.Step(11, 0.1f);
  EnglishPictures::Save(_world, "Experience");
  _world.Step(14, 0.1f);
  EXPECT_GT(Filled(), 850 / 1100.0f);
  _world.Step(40, 0.1f);
  EXPECT_FLOAT_EQ(Filled(), 900 / 1100.0f);
  EXPECT_EQ(_log, "done done ");
  EXPECT_TRUE(CanUseTopBar());
}

TEST_F(ProgressionTest, ANewLevelIsCelebratedAndLeavesTheGameUsable) {
  EventDelegate::OnExperienceReceived(1900);
  EventDelegate::OnLevelUpOccurred(2, 50);
  EXPECT_EQ(ShownLevel(), "4") << "until the experience is seen to arrive";
  Collect();
  std::string levels;
  for (int i = 0; i < 100 && !_popups.IsPopupOpen(); i++) {
    _world.Step(1, 0.1f);
    if (!levels.ends_with(ShownLevel())) levels += ShownLevel();
  }
  EXPECT_EQ(levels, "456");
  EXPECT_EQ(_log, "new level ");
  ASSERT_TRUE(_popups.IsPopupOpen(LevelUpTallyScreenController::POPUP_ID));
  EXPECT_EQ(TextOf("_playerLevel"), "6");
  EXPECT_EQ(TextOf("_currentDna"), "184");
  EXPECT_FALSE(_interface.IsInputsAllBlocked()) << "nobody has to wait until all is counted";
  _world.Step(30, 0.1f);
  EXPECT_EQ(TextOf("_currentDna"), "200");
  EXPECT_EQ(_log, "new level ");
  Tap("_continueButton");
  Engine::PressBackButton();
  _world.Step(10, 0.1f);
  EXPECT_EQ(_log, "new level flow ended ");
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_TRUE(CanUseTopBar());
}

TEST_F(ProgressionTest, WhoIsLedAwayBeforeSeesHisNewLevelInTheMainMenu) {
  EventDelegate::OnExperienceReceived(300);
  EventDelegate::OnLevelUpOccurred(1, 50);
  EventDelegate::OnExperienceReceived(20);  // for a gift
  _player.HasDoneTutorial = false;
  EventDelegate::OnMainMenuEntered();
  _world.Step(60, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the tutorial goes on there";
  _player.HasDoneTutorial = true;
  EventDelegate::OnMainMenuEntered();
  _world.Step(5, 0.1f);
  Collect();
  EXPECT_EQ(_log, "new level ") << "it is being shown";
  _world.Step(60, 0.1f);
  ASSERT_TRUE(_popups.IsOnlyPopupOpen(LevelUpTallyScreenController::POPUP_ID));
  EXPECT_EQ(TextOf("_playerLevel"), "5");
}

TEST_F(ProgressionTest, AnnouncementsCloseThemselves) {
  PopupMultiUnlockFeature::Features features;
  for (const char* name : {"unlock_raids", "unlock_sanctuaries", "unlock_expeditions"}) {
    features.push_back({Engine::New<Engine::Sprite>(name), "IDS_" + Orvex::ToUpper(name)});
  }
  const InputBlock block("Test");
  PopupMultiUnlockFeature::Open("IDS_UNLOCK_SEVERAL", features, "IDS_UNLOCK_SEVERAL_DESC");
  _world.Step(10, 0.1f);
  SeePopup();
  _world.Step(80, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_FALSE(_interface.IsInputsAllBlocked());

  _popups.Show(PopupRaidUnlockAnimation::POPUP_ID);
  _world.Step(10, 0.1f);
  SeePopup();
  _world.Step(40, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen());

  // Nobody has to wait.
  const auto tap = [this] {
    _world.Step(10, 0.1f);
    Engine::Tap(Engine::InterfaceSystem::Of(_world).ScreenSize * 0.5f);
    return !_popups.IsPopupOpen();
  };
  _popups.Show(PopupRaidUnlockAnimation::POPUP_ID);
  EXPECT_TRUE(tap());
  PopupMultiUnlockFeature::Open("IDS_UNLOCK_SEVERAL", features, "IDS_UNLOCK_SEVERAL_DESC");
  EXPECT_TRUE(tap());
}

}  // namespace
}  // namespace Zal
