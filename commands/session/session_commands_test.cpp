#include <gtest/gtest.h>

#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/session/global_interface_manager.h"
#include "commands/session/kill_switch.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/new_session.h"
#include "commands/session/version_check.h"
#include "core/setup/setup.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

class Checked_Request : public SfcRequestFor<Command_Response_Results> {};
const SfcCommand<Checked_Request> CHECKED("test.checked");

class SessionCommandsTest : public testing::Test {
 protected:
  ~SessionCommandsTest() override { PlayerSave::Destroy(); }
  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  GlobalInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::World _world;
  Engine::Listeners _listeners;
};

TEST_F(SessionCommandsTest, TheServerTellsWhichBattleGoesOn) {
  Setup::RunAll(_world);
  const FakeSession session(_world, _server);
  std::string heard;
  _listeners.Add(EventDelegate::NewMatchLoopUUID, [&](const std::string& id) { heard += id + " "; });
  _listeners.Add(EventDelegate::PostBattleReconnect, [&] { heard += "after "; });
  _listeners.Add(EventDelegate::MatchResumed,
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
    _server->Pushed().Raise(event);
    EXPECT_EQ(heard, test.Heard) << test.Type;
  }
}

TEST_F(SessionCommandsTest, ASessionIsCountedOnlyWhenTheServerAcceptsIt) {
  Setup::RunAll(_world);
  const FakeSession session(_world, _server);
  int accepted = 0;
  _listeners.Add(EventDelegate::onNewSessionResponse, [&accepted] { accepted++; });
  for (const char* result : {"f", "o"}) {
    Ask(NewSession_Request()).Forget();
    const auto response = New<NewSession_Response>();
    response->Ok = true;
    response->Result = result;
    response->SessionCount = 12;
    _server->Answer(response);
  }
  EXPECT_EQ(accepted, 1);
  EXPECT_EQ(PlayerSave::Instance().SessionCount, 12);
}

TEST_F(SessionCommandsTest, TheKillSwitchesAreWaitedForAndTheirAbsenceIsTold) {
  int answers = 0;
  _listeners.Add(EventDelegate::KillSwitchReceivedEvent,
                 [&answers](const Ptr<GetKillSwitch_Response>& response) { answers += response ? 10 : 1; });
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_KILL_SWITCH);
  EXPECT_EQ(_server->Latest<GetKillSwitch_Request>().TimeOut, std::nullopt);
  _server->Answer(nullptr);
  EXPECT_EQ(answers, 1);
}

TEST_F(SessionCommandsTest, CheckedCommandsWaitUntilTheDataIsKnownToBeThePresentOne) {
  DefineCommand<Checked_Request>(_world, {.NeedsPresentData = true});
  int reloads = 0;
  const CommandServices services{.GameServer = _server,
                                 .GetServerTime = [] { return int64_t(77); },
                                 .GetDataVersion = [] { return int64_t(5); },
                                 .ReloadGame = [&reloads] { reloads++; }};
  VersionCheckInterfaceManager manager(services, _world.Get<CheckedCommands>());
  struct Case {
    const char* Result;
    size_t Sent;
  };
  for (const Case& test : {Case{"o", 2}, Case{"u", 2}, Case{"", 2}, Case{"f", 0}}) {
    SCOPED_TRACE(test.Result);
    _server->Sent.clear();
    EventDelegate::OnExecuteDefaultCommand("test.checked");
    const auto asked = Ask(Checked_Request());
    ASSERT_EQ(_server->Sent.size(), 1u) << "one check for both";
    EXPECT_EQ(_server->Latest<VersionCheck_Request>().OnlineOptionVersion, 5);
    const auto response = New<VersionCheck_Response>();
    response->Ok = true;
    response->Result = test.Result;
    _server->Answer(test.Result[0] ? response : nullptr);
    _world.Step();
    EXPECT_EQ(_server->Sent.size(), 1 + test.Sent);
  }
  EXPECT_EQ(reloads, 1);
}

}  // namespace
}  // namespace Zal
