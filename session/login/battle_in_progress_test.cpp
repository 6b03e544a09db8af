#include <gtest/gtest.h>

#include "battle/model/match_ended.h"
#include "commands/framework/fake_session.h"
#include "commands/session/loop_in_progress.h"
#include "events/match_events.h"
#include "session/start_up/session_modules.h"

namespace Zal {
namespace {

TEST(BattleInProgressTest, TheServerTellsWhichBattleGoesOn) {
  Engine::World world;
  const FakeSession session = FakeSession::AfterSetups(world);
  Engine::Listeners listeners;
  std::string heard;
  listeners.Add(EventDelegate::NewMatchLoopUUID, [&](const std::string& id) { heard += id + " "; });
  listeners.Add(EventDelegate::PostBattleReconnect, [&] { heard += "after "; });
  listeners.Add(EventDelegate::MatchResumed,
                [&](bool isInProgress, const Ptr<MatchUpdate_MatchEnded>&, bool isRecovery) {
                  heard += std::string(isInProgress ? "in" : "no") + (isRecovery ? " recovery" : "");
                });
  struct Case {
    const char* Result;
    const char* Type;
    const char* Match;
    const char* Heard;
  };
  constexpr Case CASES[] = {{"nlip", "", "", "no recovery"},
                            {"lip", "loptyl", "", "no"},
                            {"lip", "loptyb", "mip", "uuid in"},
                            {"lip", "loptyb", "nmip", "no"},
                            {"lip", "loptypb", "", "after no recovery"}};
  for (const Case& test : CASES) {
    heard.clear();
    const auto event = New<HaveLoopInProgressReceived_Response>();
    event->Result = test.Result;
    event->LoopType = test.Type;
    event->HaveMatchResult = test.Match;
    event->LoopUUID = "uuid";
    event->RecoveryMatchEnd = true;
    session.Server->Pushed().Raise(event);
    EXPECT_EQ(heard, test.Heard) << test.Type;
  }
}

}  // namespace
}  // namespace Zal
