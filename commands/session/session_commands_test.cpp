#include <gtest/gtest.h>

#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/fake_game_server.h"
#include "commands/session/global_interface_manager.h"
#include "commands/session/kill_switch.h"
#include "commands/session/version_check.h"
#include "events/command_events.h"
#include "events/start_up_events.h"

namespace Zal {
namespace {

class Checked_Request : public SfcRequestFor<Command_Response_Results> {};
const SfcCommand<Checked_Request> CHECKED("test.checked");

class SessionCommandsTest : public testing::Test {
 protected:
  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  GlobalInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::World _world;
  Engine::Listeners _listeners;
};

TEST_F(SessionCommandsTest, TheKillSwitchesAreWaitedForAndTheirAbsenceIsTold) {
  int answers = 0;
  _listeners.Add(EventDelegate::KillSwitchReceivedEvent,
                 [&answers](const Ptr<GetKillSwitch_Response>& response) { answers += response ? 10 : 1; });
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_KILL_SWITCH);
  EXPECT_EQ(_server->Latest<GetKillSwitch_Request>().TimeOut, std::nullopt);
  _server->Answer(nullptr);
  EXPECT_EQ(answers, 1);
}

TEST_F(SessionCommandsTest, CheckedCommandsWaitForTheCheckAndOnlyOldDataDropsThem) {
  DefineCommand<Checked_Request>(_world, {.NeedsPresentData = true});
  int failures = 0;
  _listeners.Add(EventDelegate::VersionCheckResult, [&failures](bool isPresent) { failures += !isPresent; });
  const CommandServices services{.GameServer = _server,
                                 .GetServerTime = [] { return int64_t(77); },
                                 .GetDataVersion = [] { return int64_t(5); }};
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
  EXPECT_EQ(failures, 1);
}

}  // namespace
}  // namespace Zal
