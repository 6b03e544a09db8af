#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "session/time/operation_uid_generator.h"
#include "session/time/time_util.h"

namespace Zal {
namespace {

int64_t At(int day, int hour, int minute = 0) {
  return Orvex::DateTime(2024, 1, day, hour, minute, 0, Orvex::DateKind::Utc).ToUnixMilliseconds();
}

TEST(NetworkTimerTest, CountsDownByTheDevicesTimeWithoutAServer) {
  Engine::World world;
  world.Clock.SetDate(At(1, 12));
  EXPECT_EQ(NetworkTimer::GetServerTime(), At(1, 12)) << "before there is a server, the device's time";
  EXPECT_EQ(NetworkTimer::GetNextMidnight(), At(2, 0));
  const NetworkTimer timer = NetworkTimer::CreateTimerEndIn(2, TimeUnit::Hour);
  world.Step(3600.5f);
  EXPECT_EQ(timer.GetTimeRemaining(TimeUnit::Minute), 59);
  EXPECT_FALSE(timer.IsDone());
  EXPECT_TRUE(timer.IsDoneAt(At(1, 14)));
  EXPECT_EQ(timer.GetTimeSinceEndAt(At(1, 15), TimeUnit::Hour), 1);
  EXPECT_EQ(NetworkTimer::CreateFromTimestamp(1'700'000'000).EndTimeStamp, 1'700'000'000'000);
  EXPECT_EQ(NetworkTimer::CreateFromTimestamp(10'000'000'000).EndTimeStamp, 10'000'000'000);
}

TEST(OperationUidTest, NoneComesAgain) {
  Engine::World world;
  const int64_t before = Orvex::DateTime::UtcNow().ToUnixMilliseconds();
  const int64_t first = OperationUidGenerator::GetOperationUID();
  EXPECT_NE(OperationUidGenerator::GetOperationUID(), first);
  EXPECT_GE(first >> 8, before) << "also without a server: the count begins anew with each start";
}

TEST(TimeUtilTest, ADayOfTheMapEndsAtFive) {
  EXPECT_EQ(TimeUtil::GetNextEndOfDay(At(1, 5)), At(2, 5));
  EXPECT_EQ(TimeUtil::GetLastEndOfDay(At(2, 4, 59)), At(1, 5));
  EXPECT_EQ(TimeUtil::GetNextEndOfDay(At(2, 4, 59)), At(2, 5));
  EXPECT_TRUE(TimeUtil::IsSameDay(At(1, 0), At(1, 23), false));
  EXPECT_TRUE(TimeUtil::IsLessThanOneDayApart(At(1, 6), At(2, 5)));
}

TEST(TimeUtilTest, TextsOfDurations) {
  EXPECT_EQ(TimeUtil::FormatTimestamp(0), "00:00");
  EXPECT_EQ(TimeUtil::FormatTimestamp(65'000), "01:05");
  EXPECT_EQ(TimeUtil::FormatTimestamp(3'723'000), "1:02:03");
  EXPECT_EQ(TimeUnit::CalculateVisibleTotalTime(0, 1050), 1000);
  EXPECT_EQ(TimeUnit::CalculateVisibleTotalTime(0, 1100), 2000);
}

}  // namespace
}  // namespace Zal
