#include "backend/framework/clock.h"

#include <gtest/gtest.h>

namespace Backend {
namespace {

using Orvex::TimeSpan;

// A computer that sleeps counts no time, and its date is another one afterwards: whoever had waited for long would miss it.
TEST(ClockTest, NobodyWaitsLongWithoutLookingAtTheDate) {
  Clock clock;
  std::vector<Clock::Action> waits;
  clock.Wait = [&waits](TimeSpan time, Clock::Action action) {
    EXPECT_LE(time, TimeSpan::FromSeconds(1));
    waits.push_back(std::move(action));
  };
  bool isDone = false;
  clock.After(TimeSpan::FromHours(1), [&isDone] { isDone = true; });
  for (size_t i = 0; i < 3; i++) {
    ASSERT_EQ(waits.size(), i + 1) << "it looks again and again";
    waits[i]();
  }
  EXPECT_FALSE(isDone);
  clock.Advance(TimeSpan::FromHours(1));
  EXPECT_TRUE(isDone);
}

// It was planned for a time that comes only in ten hours.
TEST(ClockTest, WhatWasPlannedByAClockThatWasAheadComesInTime) {
  Clock clock;
  bool isDone = false;
  clock.Advance(TimeSpan::FromHours(10));
  clock.After(TimeSpan::FromMinutes(2), [&isDone] { isDone = true; });
  clock.Advance(TimeSpan::FromHours(-10));
  clock.After(TimeSpan::FromSeconds(1), [] {});
  clock.Advance(TimeSpan::FromMinutes(1));
  EXPECT_FALSE(isDone);
  clock.Advance(TimeSpan::FromMinutes(2));
  EXPECT_TRUE(isDone);
}

}  // namespace
}  // namespace Backend
