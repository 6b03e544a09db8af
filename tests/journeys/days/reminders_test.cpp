// In his profile, a player chooses what he is reminded of while he is away.
#include "commands/achievements/achievement_messages.h"
#include "commands/framework/ask.h"
#include "features/notifications/popup_reminders.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/main_menu/top_bar_buttons.h"

namespace Zal {
namespace {

using RemindersJourney = DaysFixture;

TEST_F(RemindersJourney, TheServerKnowsWhoWantsNoInvitations) {
  ASSERT_NO_FATAL_FAILURE(Play());
  TapPart(_world->Find<TopBarButtons>()->Owner(), "_profileButton");
  _world->Step(20, 0.05f);
  LeavePicture("Profile");
  TapOnPopup("_remindersButton");
  _world->Step(20, 0.05f);
  LeavePicture("Reminders");
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupReminders::POPUP_ID));
  auto& popup = *PopupManager::Instance().GetLastPopupOpened();
  Engine::Tap(*Orvex::FindObject(popup, "_raidInvitations")->Get<Engine::Toggle>());
  const auto next = Ask(GetAchievementList_Request());  // the server answers in turn
  ASSERT_TRUE(RunUntil([&] { return next.IsDone(); }));
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_TRUE(PlayerSave::Instance().PlayerStatus->HasRaidOfflineInviteNotificationDisabled);
}

}  // namespace
}  // namespace Zal
