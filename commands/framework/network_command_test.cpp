#include "commands/framework/network_command.h"

#include <gtest/gtest.h>

#include "commands/framework/choice_request.h"
#include "commands/framework/fake_game_server.h"
#include "commands/framework/interface_manager.h"
#include "engine/core/log.h"
#include "engine/testing/expected_mistake.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"
#include "net/protocol/sfc_critical_retry.h"

namespace Zal {
namespace {

std::string Heard;

struct Buy_Response : Command_Response_Results {};
struct Buy_Request : CriticalRequest<Buy_Response> {
  void Describe(Fields& fields) override {
    fields("item", Item);
    CriticalRequest::Describe(fields);
  }
  std::string Item;
};
const SfcCommand<Buy_Request> BUY("t.buy", {.Critical = CriticalLevel::High});

class Buy_Dispatcher : public NetworkCommand<Buy_Request> {
 public:
  explicit Buy_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, "t.buy", {.WaitsForAnswer = true, .Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void Fill(Buy_Request& request) override { request.Item = Arguments().getParam<std::string>("item"); }
  void CommandCallBack(const Ptr<Buy_Response>& response) override {
    Heard += HasSucceeded(response) ? "+" : "-";
    if (response && response->Result == "broken") throw Engine::InvalidOperation("There is no shop.");
  }
};

struct Choose_Response : Command_Response_Results {};
struct Choose_Request : ChoiceRequest<Choose_Response> {};
const SfcCommand<Choose_Request> CHOOSE("t.choose", {.Critical = CriticalLevel::Low});
class Choose_Dispatcher : public NetworkCommand<Choose_Request> {
 public:
  explicit Choose_Dispatcher(const CommandServices& services) : NetworkCommand(services, "t.choose") {}
};

struct Look_Response : Command_Response_Results {};
struct Look_Request : SfcRequestFor<Look_Response> {};
const SfcCommand<Look_Request> LOOK("t.look");

class Look_Dispatcher : public NetworkCommand<Look_Request> {
 public:
  explicit Look_Dispatcher(const CommandServices& services) : NetworkCommand(services, "t.look") {}

 protected:
  void CommandCallBack(const Ptr<Look_Response>&) override {
    const auto next = Arguments().getParam<std::string>("next");
    if (!next.empty()) EventDelegate::OnExecuteDefaultCommand(next);
    Heard += Arguments().getParam<std::string>("from");
  }
};

struct Gift_Response : CommandEventsResults {};
const SfcServerMessage<Gift_Response> GIFT("t.gift");
class Gift_Dispatcher : public PushedCommand<Gift_Response> {
 public:
  explicit Gift_Dispatcher(const CommandServices& services) : PushedCommand(services, "t.gift") {}

 protected:
  void CommandCallBack(const Ptr<Gift_Response>&) override { Heard += "gift"; }
};

class ShopManager : public AbstractInterfaceManager {
 public:
  explicit ShopManager(const CommandServices& services) : AbstractInterfaceManager(services) {
    AddCommand<Buy_Dispatcher>();
    AddCommand<Choose_Dispatcher>();
    AddCommand<Look_Dispatcher>();
    AddCommand<Gift_Dispatcher>();
  }
  void BuildCommandParameters(Parameters& parameters) override {
    parameters.addParam<std::string>("item", "apple");
  }
};

class NetworkCommandTest : public testing::Test {
 protected:
  void SetUp() override { Heard.clear(); }
  static Ptr<Buy_Response> Success() {
    Ptr<Buy_Response> response = New<Buy_Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    return response;
  }
  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  ShopManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
};

TEST_F(NetworkCommandTest, ARaisedCommandIsSentOnceUntilItIsAnswered) {
  EventDelegate::OnExecuteDefaultCommand("t.buy");
  ASSERT_EQ(_server->Sent.size(), 1u);
  EXPECT_EQ(_server->Latest<Buy_Request>().Item, "apple") << "the manager adds its common arguments";
  EXPECT_EQ(_server->Latest<Buy_Request>().KeyTimeStamp, 77);

  EventDelegate::OnExecuteDefaultCommand("t.buy");
  EXPECT_EQ(_server->Sent.size(), 1u);
  _server->Answer(Success());
  EXPECT_EQ(Heard, "+");

  auto parameters = New<Parameters>();
  parameters->addParam<std::string>("item", "pear");
  EventDelegate::OnExecuteCommand("t.buy", parameters);
  EXPECT_EQ(_server->Latest<Buy_Request>().Item, "pear");
  _server->Answer(New<SfcResponse>());
  EXPECT_EQ(Heard, "+-") << "an answer of another class is none";

  std::string log;
  const Engine::LogSink sink([&](const Engine::LogMessage& message) { log = message.Text; });
  EventDelegate::OnExecuteDefaultCommand("t.buy");
  const Ptr<Buy_Response> broken = New<Buy_Response>();
  broken->Result = "broken";
  _server->Answer(broken);
  EXPECT_EQ(log, "There is no shop.");
  EventDelegate::OnExecuteDefaultCommand("t.buy");
  EXPECT_EQ(_server->Sent.size(), 4u) << "the next one may be sent";
}

TEST_F(NetworkCommandTest, EachCallIsAnsweredWithItsOwnArguments) {
  for (const std::string from : {"a", "b", "c"}) {
    const auto parameters = New<Parameters>();
    parameters->addParam<std::string>("from", from);
    if (from == "a") parameters->addParam<std::string>("next", "t.look");
    EventDelegate::OnExecuteCommand("t.look", parameters);
  }
  const auto awaited = EventDelegate::OnExecuteCommandAsync<Look_Response>("t.look", [] {
    auto parameters = New<Parameters>();
    parameters->addParam<std::string>("from", "d");
    return parameters;
  }());
  _server->Waiting[1].SetResult(New<Look_Response>());
  _server->Waiting[0].SetResult(New<Look_Response>());
  EXPECT_EQ(Heard, "ba") << "also when the answer has the same command sent again";
  _server->Waiting[3].SetResult(New<Look_Response>());
  _server->Waiting[2].SetCancelled();
  EXPECT_EQ(Heard, "badc");
}

TEST_F(NetworkCommandTest, AnAwaitedCriticalCommandEndsWithItsRepetition) {
  const auto response = EventDelegate::OnExecuteCommandAsync<Buy_Response>("t.buy", New<Parameters>());
  const Ptr<OrvexNet::SfcRequest> lost = _server->Sent.back();
  _server->Waiting.back().SetCancelled();
  EXPECT_FALSE(response.IsDone());

  Ptr<Buy_Request> repeated = New<Buy_Request>();
  repeated->Response = Success();
  _server->CriticalRetriesSent.Raise({{repeated}, {}});
  ASSERT_TRUE(response.IsSuccessful());
  EXPECT_EQ(response.Result(), repeated->Response);
  EXPECT_EQ(Heard, "+") << "the answer counts once";
  _server->CriticalRetriesSent.Raise({{repeated}, {}});
  EXPECT_EQ(Heard, "++") << "nobody waits for this one";
  EXPECT_TRUE(EventDelegate::OnExecuteCommandAsync<Buy_Response>("t.none", New<Parameters>()).IsFailed());
}

// The server applies what says the same at the same time once.
TEST_F(NetworkCommandTest, WhileTheTimeStandsStillEachChoiceCountsAndAPurchaseOnce) {
  const auto sendTwice = [this](const char* command) {
    std::set<int64_t> times;
    for (int i = 0; i < 2; i++) {
      EventDelegate::OnExecuteDefaultCommand(command);
      times.insert(dynamic_cast<const ICriticalRequest&>(*_server->Sent.back()).KeyTimeStamp);
      _server->Waiting.back().SetCancelled();
    }
    return times;
  };
  EXPECT_EQ(sendTwice("t.choose"), std::set<int64_t>({77, 78}));
  EXPECT_EQ(sendTwice("t.buy"), std::set<int64_t>({77}));
}

TEST_F(NetworkCommandTest, PushesReachTheirCommandAndAreNeverSent) {
  EXPECT_TRUE(_server->Pushed().Raise(New<Gift_Response>()));
  EXPECT_EQ(Heard, "gift");
  const Engine::ExpectedMistake mistake("t.gift is a direct message sent by the server");
  EventDelegate::OnExecuteDefaultCommand("t.gift");
  EXPECT_TRUE(_server->Sent.empty());
}

TEST_F(NetworkCommandTest, ACommandThatNobodyOwnsIsAMistake) {
  const ShopManager another{{.GameServer = _server}};
  const Engine::ExpectedMistake mistake("Nobody owns the command t.none.");
  EventDelegate::OnExecuteDefaultCommand("t.none");
  EXPECT_TRUE(_server->Sent.empty());
}

}  // namespace
}  // namespace Zal
