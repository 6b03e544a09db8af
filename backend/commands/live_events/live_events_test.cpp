#include "backend/framework/live_events.h"

#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/package_with_events.h"
#include "base/values/units_of_time.h"
#include "commands/live_events/point_of_interest_event.h"
#include "data/framework/type_tokens.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "engine/testing/expected_mistake.h"

namespace Backend {

using Orvex::MS_PER_WEEK;

namespace {

using namespace Zal;

class LiveEventsTest : public CommandFixture {
 protected:
  std::vector<OrvexNet::ScheduledEvent> During(int64_t from, int64_t to) {
    OrvexNet::GlimraEventFilterRequest request;
    request.DateStart = from;
    request.DateEnd = to;
    return Ask(request).Events;
  }
};

TEST_F(LiveEventsTest, ComeAgainAndAgain) {
  const int64_t now = World->Clock.Time();
  const auto events = During(now, now + MS_PER_WEEK);
  ASSERT_FALSE(events.empty());
  std::set<std::string> ids;
  for (const auto& event : events) {
    EXPECT_LT(event.Start, now + MS_PER_WEEK);
    EXPECT_GT(event.End, now) << event.TrackingId;
    EXPECT_TRUE(ids.insert(event.TrackingId).second) << event.TrackingId;
  }
  const auto& first = events.front();
  EXPECT_THAT(During(first.Start, first.Start + 1),
              testing::Contains(testing::Field(&OrvexNet::ScheduledEvent::TrackingId, first.TrackingId)));
  EXPECT_THAT(During(first.End, first.End + 1),
              testing::Not(testing::Contains(
                  testing::Field(&OrvexNet::ScheduledEvent::TrackingId, first.TrackingId))));
}

TEST_F(LiveEventsTest, ImpossibleTimesAreRefused) {
  constexpr int64_t LAST = std::numeric_limits<int64_t>::max();
  for (const auto& [from, to] : {std::pair(LAST - MS_PER_WEEK, LAST),
                                 {LAST, LAST},
                                 {-MS_PER_WEEK, MS_PER_WEEK},
                                 {MS_PER_WEEK, 0},
                                 {0, LAST}})
    EXPECT_THROW(During(from, to), BadRequest) << from;
}

// Nobody would hear of the others, and no game could start.
TEST_F(LiveEventsTest, WhatNobodyCanGoByIsLeftOutAlone) {
  const auto event = [](const std::string& name, const std::string& hours, const std::string& data) {
    return R"({"name": ")" + name + R"(", "type": "", "first": "2024-01-01T00:00:00Z", "everyHours": 168, )" +
           R"("weekIn": "week", "lastsHours": )" + hours + R"(, "data": {)" + data + "}}";
  };
  const std::string week =
      R"("week": {"cdm": {}, "cdtu": {}, "cdw": {}, "cdth": {}, "cdf": {}, "cdsa": {}, "cdsu": {}})";
  const PackageWithEvents package({event("No days", "168", R"("week": {})"), event("No week", "168", ""),
                                   event("Without end", "999999999", week),
                                   event("With a gap", "168", week + R"(, "steps": [null])"),
                                   event("Wrapped", "168", R"("Parameters": {)" + week + "}")});
  const Engine::ExpectedMistake mistake("is no live event");
  const int64_t now = World->Clock.Time();
  const auto events = LiveEventSchedule(package).During(now, now + 1);
  ASSERT_EQ(events.size(), 1);
  EXPECT_EQ(events[0].Name, "Wrapped");
  const auto days = events[0].Data.Get<Ptr<GameServerMap>>("week");
  ASSERT_TRUE(days);
  EXPECT_GT(days->Get<Ptr<GameServerMap>>("cdm")->Get<int32_t>("cdnum"), 0);
}

// Whoever invents places for them would get more and more.
TEST_F(LiveEventsTest, EachSupplyDropHasALimit) {
  const auto expectLimit = [](const Ptr<IMapObjectFeature>& feature) {
    const auto supplies = feature ? feature.As<IDefaultSDFeature>() : nullptr;
    if (!supplies) return;
    const auto limits = supplies->GetResourceLimitsPerLevel();
    EXPECT_TRUE(limits && limits->GetListForCurrentLevel() && !supplies->GetCapIdGuid().empty())
        << feature->GetTemporaryGuid();
  };
  Look([&](Account& player) {
    for (const auto& [guid, feature] : GetTable<MapObjectFeatureBase>()) {
      if (guid != "map_supply_drop_video") expectLimit(feature);
    }
    const int64_t now = player.World.Clock.Time();
    for (const auto& event : EventsDuring<PointOfInterestEventV2>(*World, now, now + 3 * MS_PER_WEEK)) {
      if (!event->GetConfiguration()) continue;
      const auto features = event->GetConfiguration()->GetFeatureList();
      const bool isCapped = std::ranges::any_of(features, [](const auto& feature) {
        return feature && feature.template As<IInteractionCapFeature>();
      });
      if (!isCapped) std::ranges::for_each(features, expectLimit);
    }
  });
}

}  // namespace
}  // namespace Backend
