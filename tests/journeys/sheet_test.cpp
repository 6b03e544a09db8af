// A player looks at his creatures, one by one: he raises one, and makes another out of its DNA.
#include "base/toolbox/scene_extensions.h"
#include "creatures/roster/roster_screen.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "session/player/player_save.h"
#include "tests/journeys/game_fixture.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

class SheetTest : public GameFixture {
 protected:
  void OpenCollection(Backend::Beginning beginning) {
    StartGame(Player::IsAbsent, beginning);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] { return ScrollRectSnap::IsValid(); }));
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::ROSTER_INDEX);
    ASSERT_TRUE(RunUntil([this] { return !Cards().empty(); }));
    _world->Step(20, 0.05f);
  }
  std::vector<Engine::Ref<CreatureIconRosterController>> Cards() const {
    const auto page = _world->Find<RosterSectionController>();
    return page ? page->GetCurrentlyActiveIconControllers()
                : std::vector<Engine::Ref<CreatureIconRosterController>>();
  }
  // By a tap on the first card of a section.
  void OpenSheet(RosterSection section) {
    bool isOpen = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, [&isOpen] { isOpen = true; });
    for (const auto& card : Cards()) {
      if (card->MySection != section) continue;
      Engine::Tap(*card);
      break;
    }
    ASSERT_TRUE(RunUntil([&isOpen] { return isOpen; }));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
  }
  void LeavePicture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (folder) SavePng(Engine::Painter::Paint(*_world), std::string(folder) + "/" + name + ".png");
  }
  void Press(const char* button) {
    Engine::Tap(
        *Orvex::FindObject(_world->Find<CharacterSheetScreen>()->Owner(), button)->Get<Engine::Button>());
  }
  // The evolution may have brought the player to his next level.
  void CloseLevelUp() {
    EXPECT_TRUE(Engine::RepeatUntil([] { return !PopupManager::Instance().IsPopupOpen(); },
                                    [this] {
                                      const auto popup = PopupManager::Instance().GetLastPopupOpened();
                                      const auto button = popup->GetBelow<Engine::Button>();
                                      if (button && Engine::WhatBlocksTap(*button).empty())
                                        Engine::Tap(*button);
                                      _world->Step(0.05f);
                                    }));
  }
  template <class Event>
  void RunUntilRaised(Event& event) {
    bool isRaised = false;
    Engine::Listeners listeners;
    listeners.Add(event, [&isRaised](const auto&...) { isRaised = true; });
    ASSERT_TRUE(Engine::RepeatUntil([&] { return isRaised; }, [this] { _world->Step(0.05f); }));
    _world->Step(3, 0.05f);
  }
};

TEST_F(SheetTest, ACreatureIsRaised) {
  OpenCollection({.Level = 5, .Fortune = Backend::Fortune::Rich});
  OpenSheet(RosterSection::Team);
  LeavePicture("Sheet");
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const int32_t level = sheet.FindCreature()->Level;
  Press("_evolveButton");
  RunUntilRaised(EventDelegate::EvolveFlowEndedEvent);
  EXPECT_EQ(sheet.FindCreature()->Level, level + 1);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  LeavePicture("SheetEvolved");
  CloseLevelUp();
  Press("_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(10, 0.05f);
  LeavePicture("SheetLeft");
  EXPECT_FALSE(Cards().empty());
}

}  // namespace
}  // namespace Zal
