// The ways by the bottom bar: from each page to each other one, and from the campaign's map over the page of battles.
#include "features/notifications/notification_manager.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/toggle_snaping.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

class BottomBarJourney : public OnEachDevice<CampaignFixture> {
 protected:
  void TapTab(int32_t index) {
    for (const auto& tab : _world->FindAll<ToggleSnaping>())
      if (tab->SnapIndex == index) Engine::Tap(tab->GetToggle());
  }
  // Where he sees the page, and can use it.
  bool ComeTo(int32_t page) {
    return RunUntil([page] {
      const MainMenuSceneManager& pages = MainMenuSceneManager::Instance();
      const GameState state = GameStateController::Instance().GetState();
      const bool isOnPage = state == GameState::MainMenu ||
                            (state == GameState::CampaignMap && page == MainMenuIndexes::BATTLE_INDEX);
      return isOnPage && pages.CurrentPage() == static_cast<MainMenuScene>(page) && pages.CanSwitchIndex() &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
             !UIManager::Instance().IsInputsAllBlocked();
    });
  }
};
INSTANTIATE_TEST_SUITE_P(Devices, BottomBarJourney, EACH_DEVICE, &NameOfDevice);

TEST_P(BottomBarJourney, EachTabLeadsToItsPageFromEachOther) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(CollectFirstArena());
  NotificationManager::Instance().AskLater();  // on his way to others, he would be asked whether he wants any
  for (const int32_t from : {0, 1, 3, 4, 2}) {
    for (const int32_t to : {0, 1, 3, 4, 2}) {
      for (const int32_t page : {from, to}) {
        TapTab(page);
        ASSERT_TRUE(ComeTo(page)) << "from " << from << " to " << to;
        _world->Step(5, 0.05f);
      }
    }
  }
  for (const int32_t to : {0, 2, 4}) {
    OpenCampaign();
    TapTab(to);
    ASSERT_TRUE(ComeTo(to)) << "from the campaign to " << to;
    _world->Step(5, 0.05f);
  }
}

}  // namespace
}  // namespace Zal
