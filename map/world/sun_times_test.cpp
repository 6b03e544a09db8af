#include "map/world/sun_times.h"

#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "data/framework/memory_data.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "data/records/tokens.h"
#include "engine/scene/template.h"
#include "map/geo/game_day.h"
#include "map/world/forced_map.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "session/time/network_timer.h"

namespace Zal {
namespace {

using Orvex::DateTime;

constexpr OrvLatLng PLACE{51.5, 0.1};

class SunTimesTest : public testing::Test {
 protected:
  SunTimesTest() {
    _data.Configure(Engine::New<RadarSetting>());  // dawn and dusk take 45 minutes each way
    Engine::Instantiate(Engine::Template<RadarManager>());
    LocationManager::Instance().InitOrigin(PLACE);
    SetDate(8, 12);
    SunTimes::Instance().SetSunTimeInfo();
  }
  // In December 2025, whose 8th is a Monday. The sun rises at about 7:53 and sets at 15:50.
  void SetDate(int day, int hour, int minute = 0) {
    _world.Clock.SetDate(DateTime(2025, 12, day, hour, minute).ToUnixMilliseconds());
  }

  Engine::World _world;
  DataManager& _manager = DataManager::Instance();  // the map asks it, and the records below replace its own
  MemoryData _data{RegisterMapRecords};
};

TEST_F(SunTimesTest, KnowsThePartsOfTheDay) {
  const std::tuple<int, int, DayMoment> cases[] = {{3, 0, DayMoment::Night},  {7, 0, DayMoment::Night},
                                                   {7, 20, DayMoment::Dawn},  {8, 30, DayMoment::Dawn},
                                                   {9, 0, DayMoment::Day},    {15, 30, DayMoment::Dusk},
                                                   {16, 50, DayMoment::Night}};
  for (const auto& [hour, minute, moment] : cases) {
    SetDate(9, hour, minute);
    EXPECT_EQ(SunTimes::Instance().GetDayMoment(), moment) << hour << ":" << minute;
  }
}

TEST_F(SunTimesTest, AGameThatStartsAnewInABattleKnowsTheNightWithoutAMap) {
  SunTimes::Destroy();
  SetDate(9, 23);
  EXPECT_EQ(SunTimes::Instance().GetDayMoment(), DayMoment::Night);
  SetDate(9, 12);
  EXPECT_EQ(SunTimes::Instance().GetDayMoment(), DayMoment::Day);
}

TEST_F(SunTimesTest, TheNightBelongsToTheDayBefore) {
  SunTimes& times = SunTimes::Instance();
  // Monday's game day goes on until it dawns on Tuesday, and its end is at 5:00.
  const int64_t end = DateTime(2025, 12, 9, 5).ToUnixMilliseconds();
  for (const auto& [day, hour] : {std::pair(8, 12), {8, 23}, {9, 3}, {9, 6}}) {
    SetDate(day, hour);
    EXPECT_EQ(times.GetDayWeek(), 1) << day << ", " << hour << ":00";
    EXPECT_EQ(GameDay::At(PLACE, NetworkTimer::GetServerTime()), times.GetDateTimeOfWeek())
        << "the server, which has no map, agrees";
    EXPECT_EQ(times.GetNextEndOfDay(), end) << day << ", " << hour << ":00";
  }
  SetDate(9, 9);
  EXPECT_EQ(times.GetDayWeek(), 2);
  EXPECT_EQ(times.GetNextEndOfDay(), end + Orvex::MS_PER_DAY);
}

TEST_F(SunTimesTest, MonthsBeginOnTheirFirstMonday) {
  const std::pair<DateTime, int32_t> cases[] = {
      {DateTime(1970, 1, 4, 12), 0}, {DateTime(1970, 1, 5, 12), 1}, {DateTime(2025, 12, 1, 12), 672}};
  for (const auto& [date, month] : cases) {
    _world.Clock.SetDate(date.ToUnixMilliseconds());
    EXPECT_EQ(SunTimes::Instance().GetMonthBasedOnFirstMondaySince1970(), month) << date.ToText();
  }
}

TEST_F(SunTimesTest, DevelopersHaveAnotherTimeWhenTheyWant) {
  SunTimes& times = SunTimes::Instance();
  ForcedMap& forced = ForcedMap::Instance();
  forced.WeekDay = 0;
  EXPECT_EQ(times.GetDayWeek(), 0);
  EXPECT_EQ(times.GetDateTimeOfWeek().Day(), 14) << "the next one";
  forced.Moment = DayMoment::Night;
  EXPECT_EQ(times.GetDayMoment(), DayMoment::Night);
  EXPECT_EQ(times.GetDayWeek(), 0);
  forced.WeekDay.reset(), forced.Moment.reset();
  forced.Ahead = Orvex::TimeSpan::FromDays(2) + Orvex::TimeSpan::FromHours(-11);
  EXPECT_EQ(times.GetDayMoment(), DayMoment::Night);
  EXPECT_EQ(times.GetDayWeek(), 2) << "Wednesday, before sunrise";
}

}  // namespace
}  // namespace Zal
