#include <gmock/gmock.h>

#include "data/records/events/brawl_event.h"
#include "data/records/events/tour_events.h"
#include "events/store_events.h"
#include "features/live_events/glimra_event_extensions.h"
#include "features/live_events/live_events_fixture.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class LiveEventsTest : public testing::Test {
 protected:
  LiveEventsTest() {
    _listeners.Add(_events.Manager.GlimraEventStartedEvent, [this](const Ptr<Orvex::GlimraEvent>& event) {
      _heard.push_back("+" + event->TrackingId);
    });
    _listeners.Add(_events.Manager.GlimraEventEndedEvent, [this](const Ptr<Orvex::GlimraEvent>& event) {
      _heard.push_back("-" + event->TrackingId);
    });
  }
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
  static std::vector<std::string> IdsOf(const GlimraEventManager::Events& events) {
    std::vector<std::string> ids;
    for (const auto& event : events) ids.push_back(event->TrackingId);
    return ids;
  }

  Engine::World _world;
  LiveEvents _events{_world};
  Engine::Listeners _listeners;
  std::vector<std::string> _heard;
};

TEST_F(LiveEventsTest, BeginAndEndByTheServersClock) {
  int offers = 0;
  _listeners.Add(EventDelegate::SpecialOfferAddedToStore, [&offers] { offers++; });
  _events.Add<TourEvent>("past", {-3, -1});
  _events.Add<TourEvent>("now", {-1, 2});
  _events.Add<TourEvent>("soon", {1, 3});
  _events.Add<TourEvent>("too", {1, 5});
  _events.Add<TourEvent>("endless", {-1, -1});
  _events.Fetch();
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("now", "endless"));
  EXPECT_THAT(IdsOf(_events.Manager.GetFutureEvents()), ElementsAre("soon", "too"));
  EXPECT_TRUE(_events.Manager.GetEvent("past"));
  EXPECT_THAT(Heard(), IsEmpty()) << "a fetch is no beginning";

  _events.Pass(0.5);
  EXPECT_THAT(Heard(), ElementsAre("-endless"));
  _events.Pass(0.6);
  EXPECT_THAT(Heard(), ElementsAre("+soon", "+too"));
  EXPECT_EQ(offers, 1) << "however many began";
  _events.Pass(1);
  EXPECT_THAT(Heard(), ElementsAre("-now"));
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("soon", "too"));
}

TEST_F(LiveEventsTest, ThoseWhoAskTogetherShareOneFetch) {
  int asked = 0;
  Engine::TaskSource<GlimraEventManager::Events> answer;
  _events.Manager.FetchFrom = [&](Orvex::DateTime from, Orvex::DateTime to) {
    asked++;
    EXPECT_EQ((to - from).TotalDays(), 7);
    return answer.GetTask();
  };
  std::vector<int> told;
  _events.Manager.StartFetchEvents().WhenDone([&] { told.push_back(1); });
  _events.Manager.StartFetchEvents().WhenDone([&] { told.push_back(2); });
  answer.SetResult(GlimraEventManager::Events{_events.Add<TourEvent>("now", {})});
  _world.Step(1);
  EXPECT_EQ(asked, 1);
  EXPECT_THAT(told, ElementsAre(1, 2));
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("now"));
}

TEST_F(LiveEventsTest, AreFoundByTheirKind) {
  _events.Add<TourEvent>("short", {-1, 2});
  _events.Add<TourEvent>("long", {-1, 5});
  _events.Add<TourEvent>("as long", {-1, 5});
  _events.Add<TourEvent>("endless", {-1, -1});
  _events.Add<TourEvent>("later", {9, 10});
  _events.Add<TourEvent>("next", {8, 10});
  _events.Add<BrawlEvent>("brawl", {-1, 9});
  _events.Fetch();
  EXPECT_EQ(_events.Manager.GetActiveEvent<TourEvent>()->TrackingId, "long");
  EXPECT_EQ(_events.Manager.GetActiveEvents<TourEvent>().size(), 4u);
  EXPECT_EQ(_events.Manager.GetEarliestFutureEventOfType<TourEvent>()->TrackingId, "next");
  EXPECT_FALSE(_events.Manager.GetActiveEvent<RadarSettingsEvent>());
}

TEST_F(LiveEventsTest, APastBattleLeadsToTheTourThatBeganWithIt) {
  _events.Add<BrawlEvent>("other", {-9, -1});
  _events.Add<TourEvent>("first", {-9, -1});
  _events.Add<BrawlEvent>("battle", {-8, -1});
  _events.Add<TourEvent>("second", {-8, -1});
  EXPECT_EQ(_events.Manager.GetPastBattleEvent("battle").Result()->TrackingId, "second");
  EXPECT_FALSE(_events.Manager.GetPastBattleEvent("unknown").Result());
}

TEST_F(LiveEventsTest, TheMapWearsTheSeasonThatEndsLast) {
  auto& radar = _world.AddObject("Radar").Add<RadarEventManager>();
  const auto autumn = _events.Add<RadarSettingsEvent>("autumn", {-1, 2});
  const auto migration = _events.Add<RadarSettingsEvent>("migration", {-1, 2});
  const auto winter = _events.Add<RadarSettingsEvent>("winter", {1, 4});
  _events.Fetch();
  radar.UpdateRadarSettingsEvent(_events.Manager.GetActiveEvents());
  EXPECT_EQ(radar.ActiveRadarSettingsEvent, autumn);
  _events.Pass(1.5);
  EXPECT_EQ(radar.ActiveRadarSettingsEvent, winter);
  _events.Pass(1);
  EXPECT_EQ(radar.ActiveRadarSettingsEvent, winter) << "the other ones ended";
  _events.Pass(2);
  EXPECT_FALSE(radar.ActiveRadarSettingsEvent);
}

TEST_F(LiveEventsTest, AreSortedByTheirBeginningThenByTheirEnd) {
  const auto yesterday = _events.Add<TourEvent>("", {-24, 1});
  const auto today = _events.Add<TourEvent>("", {-2, 3});
  const auto shorter = _events.Add<TourEvent>("", {-2, 1});
  const auto endless = _events.Add<TourEvent>("", {-2, -2});
  EXPECT_TRUE(GlimraComparisonHelper::Earliest(*today, *yesterday));
  EXPECT_TRUE(GlimraComparisonHelper::Earliest(*shorter, *today));
  EXPECT_TRUE(GlimraComparisonHelper::Earliest(*endless, *shorter));
  EXPECT_FALSE(GlimraComparisonHelper::Earliest(*endless, *endless));
  EXPECT_EQ(GlimraEventExtensions::GetRemainingTimeInSec(*today), 3 * 3600);
  _events.Pass(1);
  EXPECT_TRUE(GlimraEventExtensions::HasEnded(*shorter));
}

}  // namespace
}  // namespace Zal
