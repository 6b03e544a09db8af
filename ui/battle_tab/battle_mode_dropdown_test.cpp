#include "battle/match/match_controller.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/live_events/fake_live_events.h"
#include "ui/battle_tab/battle_mode_dropdown_controller.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class BattleModeDropdownTest : public GamePopupFixture {
 protected:
  BattleModeDropdownTest() {
    Status().Level = 20;
    _events.Add<BrawlEvent>("brawl", {-1, 5});
    _events.Fetch();
    Return();
  }
  // Each part of the game makes the main menu anew.
  void Return() {
    if (_modes) _world.Destroy(_modes->Owner());
    _world.Step();
    _modes = Engine::Instantiate(Engine::Template<BattleModeDropdownController>());
  }
  void Fight(GameMode mode, bool isReplay = false) {
    _match.Settings.GameMode = mode;
    _match.Settings.IsReplay = isReplay;
    _match.Settings.Reset();
    Return();
  }

  MatchController& _match = _world.AddObject("Match").Add<MatchController>();
  FakeLiveEvents _events{_world};
  Engine::Ref<BattleModeDropdownController> _modes;
};

TEST_F(BattleModeDropdownTest, ThePageStaysWithTheLastChoiceOrBrawl) {
  EXPECT_FALSE(_modes->IsBrawlSelected());
  Fight(GameMode::Brawl);
  EXPECT_TRUE(_modes->IsBrawlSelected()) << "ready for the next one";
  _modes->SetMode(GameMode::Seasonal);
  Return();
  EXPECT_FALSE(_modes->IsBrawlSelected());
  Fight(GameMode::Brawl, true);
  EXPECT_FALSE(_modes->IsBrawlSelected()) << "he only saw it again";

  _modes->SetMode(GameMode::Brawl);
  Fight(GameMode::Campaign);
  EXPECT_TRUE(_modes->IsBrawlSelected());
  _events.Pass(6);
  EXPECT_FALSE(_modes->IsBrawlSelected()) << "it has ended";
}

TEST_F(BattleModeDropdownTest, BackClosesItsListFirst) {
  const auto menu = _modes->Owner().Get<Engine::Dropdown>();
  menu->Show();
  ASSERT_TRUE(menu->IsOpen());
  OpenPanel::GoBack();
  _world.Step();
  EXPECT_FALSE(menu->IsOpen());
  menu->Show();
  _modes->Owner().SetActive(false);
  EXPECT_FALSE(OpenPanel::IsAnyOpen()) << "he has gone elsewhere";
}

}  // namespace Zal
