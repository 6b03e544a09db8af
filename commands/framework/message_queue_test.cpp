#include "commands/framework/message_queue.h"

#include <gtest/gtest.h>

#include "commands/framework/fake_game_server.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/session_events.h"

namespace Zal {
namespace {

struct Choice_Response : Command_Response_Results {};
struct Choice_Request : SfcRequestFor<Choice_Response> {
  void Describe(Fields& fields) override {
    fields("c", Choice);
    SfcRequestFor::Describe(fields);
  }
  int32_t Choice = 0;
};
const SfcCommand<Choice_Request> CHOICE("t.choice");

class Choice_Dispatcher : public NetworkMessageCommand<Choice_Request> {
 public:
  explicit Choice_Dispatcher(const CommandServices& services) : NetworkMessageCommand(services, "t.choice") {}
  int Answers = 0;
  bool FailsToUseThem = false;

 protected:
  void Fill(Choice_Request& request) override { request.Choice = Arguments().getParam<int32_t>("choice"); }
  void CommandCallBack(const Ptr<Choice_Response>& response) override {
    Answers += response ? 1 : 0;
    if (FailsToUseThem) throw Engine::InvalidOperation("There is no battle.");
  }
};

class MessageQueueTest : public testing::Test {
 protected:
  MessageQueueTest() { _world.AddObject("Queue").Add<MessageQueue>().GameServer = _server; }

  void Choose(int32_t choice, bool isRetried = true) {
    const auto arguments = New<Parameters>();
    arguments->addParam<int32_t>("choice", choice);
    arguments->addParam(MessageParameters::WHEN_FAILED, [this] { _failures++; });
    if (!isRetried) arguments->addParam(MessageParameters::NO_RETRY, true);
    _command.SendCommand(arguments);
  }
  void Wait(int seconds) {
    for (int i = 0; i < seconds * 10; i++) _world.Step(0.1f);
  }
  std::vector<int32_t> Sent() const {
    std::vector<int32_t> choices;
    for (const auto& request : _server->Sent) choices.push_back(request.As<Choice_Request>()->Choice);
    return choices;
  }

  Engine::World _world;
  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  Choice_Dispatcher _command{{.GameServer = _server}};
  int _failures = 0;
};

using Choices = std::vector<int32_t>;

TEST_F(MessageQueueTest, SendsTheNextMessageOnceTheFirstIsAnswered) {
  Choose(1);
  Choose(2);
  EXPECT_EQ(Sent(), Choices({1}));
  _server->Answer(New<Choice_Response>());
  EXPECT_EQ(Sent(), Choices({1, 2})) << "at once, and each with its own choice";
  _server->Answer(New<Choice_Response>());
  EXPECT_EQ(_command.Answers, 2);
  _command.FailsToUseThem = true;
  Choose(3);
  _server->Answer(New<Choice_Response>());
  Wait(20);
  EXPECT_EQ(Sent(), Choices({1, 2, 3})) << "an answer is one, whatever becomes of it";
  EXPECT_EQ(_failures, 0);
}

TEST_F(MessageQueueTest, RepeatsAMessageUntilItIsGivenUpWithAllBehindIt) {
  Choose(1);
  Choose(2);
  Wait(7);
  EXPECT_EQ(Sent(), Choices({1, 1, 1}));
  EXPECT_EQ(_failures, 0);
  Wait(3);
  EXPECT_EQ(Sent().size(), 3u);
  EXPECT_EQ(_failures, 2);
  _server->Answer(New<Choice_Response>());
  EXPECT_EQ(_command.Answers, 0) << "it comes too late";

  Choose(3, false);
  Wait(4);
  EXPECT_EQ(Sent(), Choices({1, 1, 1, 3})) << "it may not be sent twice";
  EXPECT_EQ(_failures, 3);
}

TEST_F(MessageQueueTest, WaitsForALostSession) {
  int waiting = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::GameServerMessageSentEvent, [&waiting] { waiting = 1; });
  listeners.Add(EventDelegate::GameServerResponseReceivedEvent, [&waiting] { waiting = 0; });
  _server->IsOnline = false;
  Choose(1);
  Wait(60);
  EXPECT_EQ(Sent(), Choices({1})) << "the framework keeps it";
  EXPECT_EQ(_failures, 0);
  _server->IsOnline = true;
  Wait(2);
  EXPECT_EQ(waiting, 1);
  Wait(10);
  EXPECT_EQ(_failures, 1);
  EXPECT_EQ(waiting, 0) << "nobody waits for what has been given up";
}

TEST(MessageLimitsTest, TheShorterOfBothTimeLimitsCounts) {
  const auto settings = New<GameSettingsConfiguration>();
  settings->BattleTutorialTimeToLive = 5;
  settings->PVEChallengeTimeToLive = 0;
  struct Case {
    int32_t TimeToLive;
    BattleKind Battle;
    double NetworkTimeOut, Expected;
  };
  for (const Case& limits : {Case{20, BattleKind::Usual, 10, 10}, Case{0, BattleKind::Usual, 15, 15},
                             Case{20, BattleKind::Tutorial, 10, 5}, Case{7, BattleKind::Challenge, 10, 7}}) {
    settings->TimeToLive = limits.TimeToLive;
    EXPECT_EQ(MessageLimits(settings, limits.Battle, Orvex::TimeSpan::FromSeconds(limits.NetworkTimeOut))
                  .TimeToLive,
              limits.Expected);
  }
  EXPECT_EQ(MessageLimits(settings, BattleKind::Challenge, std::nullopt).TimeToLive, 7) << "no other limit";
}

}  // namespace
}  // namespace Zal
