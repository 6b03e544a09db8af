// What the player's sessions, and the device's services, tell of him.
#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "core/logging/log_handler.h"
#include "engine/device/crash_monitor.h"
#include "engine/device/crash_reports.h"
#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "features/links/in_app_link.h"
#include "platform/tracking/crash_reporter.h"
#include "platform/tracking/session_reports.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class TrackingTest : public GamePopupFixture {};

TEST_F(TrackingTest, ASessionOfPlayIsReportedWithItsLengthAndItsEnd) {
  const RecordedAnalytics reported;
  auto& sessions = _world.AddObject("Sessions").Add<SessionReports>();
  EventDelegate::FireNewSession(7);
  EXPECT_EQ(sessions.SessionId(), "") << "the server hasn't answered yet";
  EventDelegate::FireNewSessionResponse();
  const std::string id = sessions.SessionId();
  EXPECT_EQ(reported->Latest("session_start")["session_start_reason"], "Regular");
  EXPECT_EQ(reported->Latest("session_start")["session_id_event"], id);
  for (int minute = 0; minute < 3; minute++) _world.Step(60);
  EventDelegate::FireErrorPopupShown();
  auto end = reported->Latest("session_end");
  EXPECT_EQ(end["session_id"], id);
  EXPECT_EQ(end["session_duration"], "180");
  EXPECT_EQ(end["session_end_reason"], "Unknown");
  EXPECT_EQ(sessions.SessionId(), "");
}

TEST_F(TrackingTest, ASessionSaysWhichLinkBeganItAndNotWhatTheLinkGives) {
  const RecordedAnalytics reported;
  _world.AddObject("Sessions").Add<SessionReports>();
  for (const auto& [link, reason] :
       {std::pair("ourgame://raid", "raid"), std::pair("ourgame://gift?campaignId=WELCOME", "gift"),
        std::pair("ourgame://friends/friendRequestByToken/7f3a", "friends")}) {
    _world.Get<InAppLink>().Address = link;
    EventDelegate::FireNewSession(7);
    EventDelegate::FireNewSessionResponse();
    EXPECT_EQ(reported->Latest("session_start")["session_start_reason"], reason);
  }
}

TEST_F(TrackingTest, CrashReportsKnowWhatWentWrongAndWhere) {
  const auto& reports = _world.Get<Engine::CrashReports>();
  _world.AddObject("Crashes").Add<CrashReporter>();
  const LogLayer& log = LogHandler::GetLogger("Somewhere");
  log.LogInfo("all is well");
  log.LogError("not any more");
  EventDelegate::GameStateChangeTriggered(GameState::MainMenu, GameState::Battle);
  EXPECT_THAT(reports.Lines(), Contains("[Somewhere] all is well"));
  EXPECT_THAT(reports.Failures(), Contains("[Somewhere] not any more"));
  EXPECT_THAT(reports.Failures(), Not(Contains(HasSubstr("well"))));
  EXPECT_EQ(reports.Keys().at("Game State"), "Battle");
  EXPECT_STREQ(CrashReporter::MemoryClass(3099), "<= 3GB");
  EXPECT_STREQ(CrashReporter::MemoryClass(10400), "> 10GB");
}

TEST_F(TrackingTest, TheSecondServiceForCrashesBeginsWithTheNextStart) {
  const auto& monitor = _world.Get<Engine::CrashMonitor>();
  _world.AddObject("Crashes").Add<CrashReporter>();
  EventDelegate::FireNewSession(7);
  EXPECT_FALSE(monitor.HasStarted()) << "nobody knows yet whether it may";
  _world.DestroyNow(CrashReporter::Instance().Owner());
  _world.AddObject("Crashes").Add<CrashReporter>();
  EXPECT_TRUE(monitor.HasStarted());
}

}  // namespace
}  // namespace Zal
