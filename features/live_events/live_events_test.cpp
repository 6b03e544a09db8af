#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/events/brawl_event.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/events/tour_events.h"
#include "engine/core/contains.h"
#include "events/store_events.h"
#include "features/live_events/dummy_tournament_manager.h"
#include "features/live_events/event_renewal.h"
#include "features/live_events/fake_live_events.h"
#include "features/live_events/glimra_event_extensions.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class LiveEventsTest : public testing::Test {
 protected:
  LiveEventsTest() {
    LiveEvents<TourEvent>::FollowEach(_listeners, [this](const auto& changed) {
      _calls++;
      const auto running = LiveEvents<TourEvent>::Running();
      for (const auto& event : changed)
        _heard.push_back((Engine::Contains(running, event) ? "+" : "-") + event->TrackingId);
    });
  }
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
  static std::vector<std::string> IdsOf(const GlimraEventManager::Events& events) {
    std::vector<std::string> ids;
    for (const auto& event : events) ids.push_back(event->TrackingId);
    return ids;
  }

  Engine::World _world;
  FakeLiveEvents _events{_world};
  Engine::Listeners _listeners;
  std::vector<std::string> _heard;
  int _calls = 0;
};

TEST_F(LiveEventsTest, BeginAndEndByTheServersClock) {
  int offers = 0;
  _listeners.Add(EventDelegate::SpecialOfferAddedToStore, [&offers] { offers++; });
  _events.Add<TourEvent>("past", {-3, -1});
  _events.Add<TourEvent>("soon", {1, 3});
  _events.Add<TourEvent>("now", {-1, 2});
  _events.Add<TourEvent>("too", {1, 5});
  _events.Add<TourEvent>("endless", {-1, -1});
  _events.Fetch();
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("now", "endless"));
  EXPECT_THAT(IdsOf(_events.Manager.GetFutureEvents()), ElementsAre("soon", "too"));
  EXPECT_TRUE(_events.Manager.GetEvent("past"));
  EXPECT_EQ(std::exchange(_calls, 0), 1);
  Heard();

  _events.Pass(0.5);
  EXPECT_THAT(Heard(), ElementsAre("-endless"));
  _events.Pass(0.6);
  EXPECT_THAT(Heard(), ElementsAre("+soon", "+too"));
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("soon", "now", "too"))
      << "in the server's order";
  EXPECT_EQ(offers, 1) << "however many began";
  EXPECT_EQ(_calls, 2);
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

TEST_F(LiveEventsTest, AGameThatStaysOpenHearsOfNewOnes) {
  _world.AddObject("Renewal").Add<EventRenewal>();
  _events.Fetch();
  _events.Add<TourEvent>("new", {20, 40});
  _events.Pass(23);
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre());
  _events.Pass(2);
  _events.Pass(0);
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("new"));
}

TEST_F(LiveEventsTest, AGameHearsOfNewOnesSoonAfterTheDeviceHasSlept) {
  _world.AddObject("Renewal").Add<EventRenewal>();
  _events.Fetch();
  _events.Pass(1);
  _events.Add<TourEvent>("new", {200, 400});
  _world.Clock.SetDate(_events.At(240));  // while no frame came
  _events.Pass(0.1);
  _events.Pass(0);
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("new"));
}

TEST_F(LiveEventsTest, WhatRunsGoesOnWhenNobodyAnswersTheRenewal) {
  _world.AddObject("Renewal").Add<EventRenewal>();
  _events.Add<TourEvent>("long", {-1, 40});
  _events.Fetch();
  const GlimraEventManager::Source source = _events.Manager.FetchFrom;
  _events.Manager.FetchFrom = [](Orvex::DateTime, Orvex::DateTime) {
    return Engine::Task<GlimraEventManager::Events>::Done(GlimraEventManager::Events());
  };
  _events.Pass(25);
  _events.Pass(0);
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("long"));
  _events.Add<TourEvent>("new", {-1, 30});
  bool isAnswered = false;
  _events.Manager.FetchFrom = [&](Orvex::DateTime from, Orvex::DateTime to) {
    if (!std::exchange(isAnswered, true)) return source(from, to);
    return Engine::Task<GlimraEventManager::Events>::Done(GlimraEventManager::Events());
  };
  _events.Pass(0.1);
  _events.Pass(0);
  EXPECT_THAT(IdsOf(_events.Manager.GetActiveEvents()), ElementsAre("long", "new"))
      << "it is tried again soon";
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
  EXPECT_EQ(LiveEvents<TourEvent>::Current()->TrackingId, "long");
  EXPECT_EQ(LiveEvents<TourEvent>::Running().size(), 4u);
  EXPECT_EQ(LiveEvents<TourEvent>::Next()->TrackingId, "next");
  EXPECT_FALSE(LiveEvents<RadarSettingsEvent>::Current());
}

TEST_F(LiveEventsTest, APastBattleLeadsToItsTour) {
  _events.Add<BrawlEvent>("other", {-9, -1});
  _events.Add<TourEvent>("first", {-9, -1});
  _events.Add<BrawlEvent>("battle", {-8, -1});
  _events.Add<TourEvent>("second", {-8, -1});
  EXPECT_EQ(_events.Manager.GetPastBattleEvent("battle").Result()->TrackingId, "second");
  EXPECT_FALSE(_events.Manager.GetPastBattleEvent("unknown").Result());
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
  EXPECT_EQ(GlimraEventExtensions::GetRemainingTimeInSec(*today), 3 * Orvex::SECONDS_PER_HOUR);
  _events.Pass(1);
  EXPECT_TRUE(GlimraEventExtensions::HasEnded(*shorter));
}

class ConfiguredSeasonTest : public DataManagerFixture {
 protected:
  ConfiguredSeasonTest() {
    Ship("configuration/BattleConfiguration", R"({"$type": "Bcfg"})");
    LoadPackage();
  }
  // Hours from now.
  bool IsAnnounced(double begin, double end) {
    const auto at = [this](double hours) {
      return _world.Clock.UnixMilliseconds() + static_cast<int64_t>(hours * Orvex::MS_PER_HOUR);
    };
    const auto config = GetConfiguration<BattleConfiguration>();
    config->TournamentStartTime = at(begin);
    config->TournamentEndTime = at(end);
    _season.SetupTournament();
    return IsMarked();
  }
  static bool IsMarked() { return CallToActionDispatcher::Instance().HasAction("Tournament"); }

  DummyTournamentManager& _season = _world.AddObject("Season").Add<DummyTournamentManager>();
};

TEST_F(ConfiguredSeasonTest, IsAnnouncedWhileItRuns) {
  EXPECT_FALSE(IsAnnounced(-2, -1));
  EXPECT_FALSE(IsAnnounced(1, 2));
  EXPECT_TRUE(IsAnnounced(-1, 2));
  _world.Step(Orvex::SECONDS_PER_HOUR);
  EXPECT_TRUE(IsMarked());
  _world.Step(3601);
  _world.Step();
  EXPECT_FALSE(IsMarked());
}

}  // namespace
}  // namespace Zal
