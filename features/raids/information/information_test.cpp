#include <gmock/gmock.h>

#include "commands/map/raid_save.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "features/raids/information/popup_raid_calendar.h"
#include "features/raids/information/popup_raid_info.h"
#include "map/world/spawns/raid_schedule_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class RaidInformationTest : public GamePopupFixture {};

TEST_F(RaidInformationTest, TheWeeksRaidsAreExplained) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupRaidCalendar::RAID_CALENDAR_DATA_PARAM,
                       RaidScheduleManager::Instance().WeekDays());
  parameters->addParam(PopupRaidCalendar::TODAY_PARAM,
                       static_cast<int32_t>(RaidDailyData::DayOfWeek::Tuesday));
  _popups.Show(PopupRaidCalendar::POPUP_ID, parameters);
  SeePopup();
  const auto days = _popups.GetLastPopupOpened()->GetAllBelow<RaidCalendarDayController>();
  ASSERT_EQ(days.size(), 7u);
  const auto colourOf = [&days](size_t day) { return days[day]->Owner().GetBelow<Engine::Text>()->Colour; };
  EXPECT_EQ(colourOf(0), colourOf(2));
  EXPECT_NE(colourOf(0), colourOf(1)) << "today stands out";
  const auto raids = days.back()->Owner().GetAllBelow<CreatureSlot>();
  ASSERT_EQ(raids.size(), 2u) << "on Sunday";
  raids.front()->OnTapped();
  SeePopup();
  ASSERT_TRUE(_popups.IsPopupOpen(PopupRaidInfo::POPUP_ID));
  EXPECT_EQ(TextOf("_raidTitle"), "Anvilmaw");
  EXPECT_THAT(TextOf("_rulesText"), testing::StartsWith("Level 20 at most"));
}

TEST_F(RaidInformationTest, ADayShowsAllItsRaids) {
  RaidDailyData day;
  for (const char* raid : {"raid_anvilmaw", "raid_noonhorn", "raid_rimecoat", "raid_surgetusk",
                           "raid_eclipsar", "raid_rimecoat", "nowhere"})
    day.RaidList.emplace_back(raid);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupRaidCalendar::RAID_CALENDAR_DATA_PARAM, std::vector{day});
  _popups.Show(PopupRaidCalendar::POPUP_ID, parameters);
  SeePopup();
  const auto raids = _popups.GetLastPopupOpened()->GetAllBelow<CreatureSlot>();
  ASSERT_EQ(raids.size(), 5u) << "one that is listed twice is shown once";
  EXPECT_LT(Engine::RectOf(*raids.back()).WorldRectangle().Right(), 1080 - 44);
}

TEST_F(RaidInformationTest, RulesSayWhatTheyClamp) {
  PopupRaidInfo::OpenPopup(DataManager::Instance().Data.RaidDataDB.Find("raid_surgetusk"));
  SeePopup();
  EXPECT_THAT(TextOf("_rulesText"), testing::HasSubstr("Attack: 10\nHealth: 10\nSpeed: 10"));
  Tap("_closeButton");
  PopupRaidInfo::OpenPopup(DataManager::Instance().Data.RaidDataDB.Find("raid_eclipsar"));
  SeePopup();
  EXPECT_EQ(TextOf("_rulesText"), "All creatures fight at their full strength.");
}

TEST_F(RaidInformationTest, VictoriesUseUpWhatADayBrings) {
  const auto shown = [this] {
    PopupRaidInfo::OpenPopup(DataManager::Instance().Data.RaidDataDB.Find("raid_anvilmaw"));
    SeePopup();
    const std::string text = TextOf("_remainingText") + TextOf("_noRewardText");
    Tap("_closeButton");
    return text;
  };
  EXPECT_THAT(shown(), testing::HasSubstr("left"));
  PlayerSave::Instance().Get<RaidSave>().AddWin(9, RaidData::GetRaidIdFromCurrentDay("raid_anvilmaw"));
  EXPECT_EQ(shown(), "There is nothing more to win here today.");
}

}  // namespace
}  // namespace Zal
