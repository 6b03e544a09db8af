#include "base/values/units_of_time.h"
#include "commands/framework/fake_game_server.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/notifications/reminders.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class DailyLoginTest : public GamePopupFixture {
 protected:
  DailyLoginTest() {
    _world.AddObject("Gifts").Add<DailyLoginManager>();
    _save.CurrentGrid = "login_month";
    _save.GridStartTimestamp =
        DailyLoginSave::GetDailyReset(NetworkTimer::GetServerTime()) - 9 * Orvex::MS_PER_DAY;
    _save.DailyLoginCountGrid = 5;
    _save.TotalDailyLoginCount = 8;
  }
  DailyLoginSave _save;
};

TEST_F(DailyLoginTest, ThePlayerSeesHowFarHeIs) {
  EXPECT_FALSE(DailyLoginManager::IsOpen());
  DailyLoginManager::Replace(_save);
  EXPECT_TRUE(DailyLoginManager::HasRewardsAvailable());
  PopupDailyLogin::Open();
  _world.Step(20, 0.1f);
  SeePopup();
  const auto cells = _world.FindAll<CalendarCell>();
  ASSERT_EQ(cells.size(), 28u);
  EXPECT_EQ(cells[5]->GetLook(), CalendarCell::Look::Ready);
  EXPECT_EQ(cells[27]->GetLook(), CalendarCell::Look::Missed);
  const auto bigGifts = [this] {
    std::vector<std::string> texts;
    for (const auto& gift : _world.FindAll<BigGift>())
      texts.push_back(Orvex::FindObject(gift->Owner(), "_daysText")->Get<Engine::Text>()->GetText());
    return texts;
  };
  EXPECT_EQ(bigGifts(), (std::vector<std::string>{"Ready", "22 days to go", "92 days to go"}));
  _save.DailyLoginCountGrid = 6;
  _save.TotalDailyLoginCount = 29;
  _save.CollectedBigGiftsLoginCount = 7;
  _save.LastCollectedGridRewardTimestamp = NetworkTimer::GetServerTime();
  DailyLoginManager::Replace(_save);
  EXPECT_EQ(cells[5]->GetLook(), CalendarCell::Look::Collected);
  EXPECT_EQ(bigGifts(), (std::vector<std::string>{"Tomorrow", "71 days to go"}));
  EXPECT_FALSE(DailyLoginManager::HasRewardsAvailable());
  _player.SwitchedOff = "daily_login";
  DailyLoginManager::Replace(_save);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(DailyLoginTest, AGiftThatIsGoneLeavesTheOthers) {
  const auto month = DataLink<DailyLoginGridData>("login_month").Get();
  month->RegularRewards[6].Guid = "gone";
  month->RegularRewards[7].Get()->RewardData.Guid = "gone";
  const auto bigGifts = GetConfiguration<DailyLoginBigGiftListData>();
  bigGifts->RegularBigGifts[0].Get()->RewardData.Guid = "gone";
  DailyLoginManager::Replace(_save);
  EXPECT_FALSE(_save.ReadyBigGift(false));
  PopupDailyLogin::Open();
  _world.Step(20, 0.1f);
  SeePopup();
  EXPECT_EQ(_world.FindAll<CalendarCell>()[5]->GetLook(), CalendarCell::Look::Ready);
}

TEST_F(DailyLoginTest, AfterTheLastDayTheFirstGiftOfTheNextMonthIsAnnounced) {
  const auto reminder =
      std::ranges::find(_world.Get<Reminders>().All, NotificationId::DailyLogin, &Reminder::Id);
  DailyLoginManager::Replace(_save);
  EXPECT_EQ(reminder->TextKeyOfNext(), "IDS_REMINDER_GIFT_DARTS");
  _save.GridStartTimestamp -= 18 * Orvex::MS_PER_DAY;
  DailyLoginManager::Replace(_save);
  EXPECT_EQ(reminder->TextKeyOfNext(), "IDS_REMINDER_GIFT_COINS") << "he has missed the darts";
}

}  // namespace
}  // namespace Zal
