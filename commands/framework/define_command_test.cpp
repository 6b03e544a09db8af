#include "commands/framework/define_command.h"

#include <gtest/gtest.h>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/framework/ask_patiently.h"
#include "commands/framework/fake_session.h"
#include "engine/testing/expected_mistake.h"
#include "events/command_events.h"
#include "events/shell_events.h"
#include "net/protocol/sfc_critical_retry.h"

namespace Zal {
namespace {

std::string Told;

struct Feed_Response : Command_Response_Results {
  int32_t Fullness = 0;
};
struct Feed_Request : OperationRequest<Feed_Response, CriticalRequest<Feed_Response>> {
  void Describe(Fields& fields) override {
    fields("cr", Creature);
    fields("am", Amount);
    OperationRequest::Describe(fields);
  }
  std::string Creature;
  int32_t Amount = 0;
};
const SfcCommand<Feed_Request> FEED("t.feed", {.Critical = CriticalLevel::High});

struct Hungry : OrvexNet::SfcServerEvent {};
const SfcServerMessage<Hungry> HUNGRY("t.hungry");

struct Look_Response : Command_Response_Results {};
struct Look_Request : SfcRequestFor<Look_Response> {};
const SfcCommand<Look_Request> LOOK("t.look");

struct Trade_Request : OperationRequest<Look_Response> {
  void Describe(Fields& fields) override {
    fields("it", Item);
    OperationRequest::Describe(fields);
  }
  int32_t Item = 0;
};
const SfcCommand<Trade_Request> TRADE("t.trade");

struct Hunt_Request : MomentaryRequest<Look_Response> {};
const SfcCommand<Hunt_Request> HUNT("t.hunt");

void TakeOver(const Feed_Request& request, const Feed_Response& answer) {
  Told += request.Creature + std::to_string(answer.Fullness) + " ";
}
void TakeOver(const Hungry&) { Told += "hungry "; }

class DefineCommandTest : public testing::Test {
 protected:
  DefineCommandTest() {
    Told.clear();
    DefineCommand<Feed_Request>(_world, &TakeOver, {.WaitsForAnswer = true});
    DefinePush<Hungry>(_world, &TakeOver);
    _session.emplace(_world, _server);
  }

  static Feed_Request Feed(const std::string& creature) {
    Feed_Request request;
    request.Creature = creature;
    return request;
  }
  static Ptr<Feed_Response> Answer(const char* result, int32_t fullness) {
    const auto answer = New<Feed_Response>();
    answer->Ok = true;
    answer->Result = result;
    answer->Fullness = fullness;
    return answer;
  }

  Engine::World _world;
  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  std::optional<FakeSession> _session;
};

TEST_F(DefineCommandTest, AnAnswerIsTakenOverBeforeWhoAskedHearsOfIt) {
  const auto asked = Ask(Feed("fox"));
  asked.WhenDone([] { Told += "done "; });
  EXPECT_EQ(_server->Latest<Feed_Request>().KeyTimeStamp, 77);
  EXPECT_NE(_server->Latest<Feed_Request>().OperationUID, 0);
  const auto second = Ask(Feed("owl"));
  EXPECT_TRUE(second.IsDone() && !second.Result()) << "the first one still waits";
  _server->Answer(Answer(CommandResults::OK, 5));
  EXPECT_EQ(Told, "fox5 done ");
  ASSERT_TRUE(asked.IsDone());
  EXPECT_EQ(asked.Result()->Fullness, 5);
}

TEST_F(DefineCommandTest, AnEventGoesWithEachAnswer) {
  RaiseWithAnswers<Feed_Request>(_world, [] { Told += "raised "; });
  for (const char* const result : {CommandResults::OK, CommandResults::FAILED}) {
    const auto asked = Ask(Feed("fox"));
    asked.WhenDone([] { Told += "done "; });
    _server->Answer(Answer(result, 5));
  }
  EXPECT_EQ(Told, "fox5 raised done raised done ");
}

TEST_F(DefineCommandTest, WhoCannotGoOnWithoutTheAnswerWaitsForTheRepetition) {
  const auto asked = AskPatiently(Feed("fox"));
  _server->Waiting.back().SetCancelled();
  _world.Step(10, 0.1f);
  EXPECT_FALSE(asked.IsDone());
  const auto repeated = New<Feed_Request>(Feed("fox"));
  repeated->Response = Answer(CommandResults::OK, 5);
  _server->CriticalRetriesSent.Raise({{repeated}, {}});
  _world.Step(10, 0.1f);
  ASSERT_TRUE(asked.IsDone());
  EXPECT_EQ(asked.Result()->Fullness, 5);
  EXPECT_EQ(Told, "fox5 ") << "it counts once";
}

TEST_F(DefineCommandTest, WhoseAnswerWasLostBuysTheSameThingOnce) {
  DefineCommand<Trade_Request>(_world);
  DefineCommand<Hunt_Request>(_world);
  _session.reset();
  int64_t now = 77;
  const DefinedCommandManager commands({.GameServer = _server, .GetServerTime = [&now] { return now; }},
                                       _world.Get<DefinedCommands>());
  const auto buy = [this](int32_t item) {
    Trade_Request request;
    request.Item = item;
    Ask(request).Forget();
    return _server->Sent.back().As<Trade_Request>()->OperationUID;
  };
  const auto answer = [this] {
    const auto bought = New<Look_Response>();
    bought->Ok = true;
    bought->Result = CommandResults::OK;
    _server->Answer(bought);
  };
  const int64_t first = buy(1);
  _server->Waiting.back().SetCancelled();
  EXPECT_NE(buy(2), first) << "something else";
  answer();
  EXPECT_EQ(buy(1), first);
  answer();
  const int64_t second = buy(1);
  EXPECT_NE(second, first) << "he wants another one";
  _server->Waiting.back().SetCancelled();
  now += Orvex::MS_PER_HOUR;
  EXPECT_NE(buy(1), second) << "the server may have done it long ago, and would do nothing now";

  const auto hunt = [this] {
    Ask(Hunt_Request()).Forget();
    _server->Waiting.back().SetCancelled();
    return _server->Sent.back().As<Hunt_Request>()->OperationUID;
  };
  EXPECT_NE(hunt(), hunt()) << "the first one may be over";
}

TEST_F(DefineCommandTest, TheWaitAlsoEndsWithARefusalAndWithoutAnAnswer) {
  const auto refused = Ask(Feed("fox"));
  _server->Answer(Answer(CommandResults::FAILED, 0));
  ASSERT_TRUE(refused.IsDone());
  EXPECT_EQ(refused.Result()->Result, CommandResults::FAILED);
  const auto lost = Ask(Feed("owl"));
  _server->Waiting.back().SetCancelled();
  ASSERT_TRUE(lost.IsDone());
  EXPECT_FALSE(lost.Result());
  EXPECT_EQ(Told, "");

  const auto repeated = New<Feed_Request>(Feed("owl"));
  repeated->Response = Answer(CommandResults::OK, 3);
  _server->CriticalRetriesSent.Raise({{repeated}, {}});
  EXPECT_EQ(Told, "owl3 ") << "the server has heard of it after all";

  _session.reset();
  const DefinedCommandManager starting({.GameServer = _server, .IsStartUpComplete = [] { return false; }},
                                       _world.Get<DefinedCommands>());
  _server->CriticalRetriesSent.Raise({{repeated}, {}});
  EXPECT_EQ(Told, "owl3 ") << "the saves that are yet to come have it";
}

TEST_F(DefineCommandTest, ThePlayerReadsOnceThatTheServerHasRefused) {
  std::string shown;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ShowErrorToaster, [&shown](const std::string& key) { shown += key; });
  const auto shows = [&](Refusal refused, const auto& request, const char* result) {
    shown.clear();
    _session.reset();
    _world.Get<DefinedCommands>().Make.clear();
    DefineCommand<std::remove_cvref_t<decltype(request)>>(_world, {.Refused = refused});
    const FakeSession session(_world, _server);
    const auto asked = Ask(request);
    const auto answer = New<typename std::remove_cvref_t<decltype(request)>::ResponseType>();
    answer->Ok = true;
    answer->Result = result;
    _server->Answer(answer);
    return shown;
  };
  const std::string error = "IDS_GENERIC_FAIL_ERROR";
  EXPECT_EQ(shows(Refusal::Usual, Feed("fox"), CommandResults::FAILED), error);
  EXPECT_EQ(shows(Refusal::Usual, Feed("fox"), CommandResults::OK), "");
  EXPECT_EQ(shows(Refusal::Usual, Feed("fox"), CommandResults::WAITING_FOR_ASYNC_RESPONSE), "");
  EXPECT_EQ(shows(Refusal::Explained, Feed("fox"), CommandResults::FAILED), "");
  EXPECT_EQ(shows(Refusal::Unasked, Feed("fox"), CommandResults::FAILED), "");
  EXPECT_EQ(shows(Refusal::Usual, Look_Request(), CommandResults::FAILED), "") << "a question";
  EXPECT_EQ(shows(Refusal::Shown, Look_Request(), CommandResults::FAILED), error);
}

TEST_F(DefineCommandTest, WhoOnlyKnowsTheIdGivesTheFieldsAsArguments) {
  const auto arguments = New<Parameters>();
  arguments->addParam<std::string>("cr", "fox");
  arguments->addParam<int32_t>("am", 2);
  EventDelegate::OnExecuteCommand("t.feed", arguments);
  EXPECT_EQ(_server->Latest<Feed_Request>().Creature, "fox");
  EXPECT_EQ(_server->Latest<Feed_Request>().Amount, 2);
  _server->Pushed().Raise(New<Hungry>());
  EXPECT_EQ(Told, "hungry ");
}

TEST_F(DefineCommandTest, ACommandThatNobodyDefinesIsAMistake) {
  _session.reset();
  EXPECT_FALSE(Ask(Feed("fox")).Result()) << "there is no session";
  const DefinedCommandManager others({.GameServer = _server}, {});
  const Engine::ExpectedMistake mistake("Nobody defines the command t.feed.");
  EXPECT_FALSE(Ask(Feed("fox")).Result());
}

}  // namespace
}  // namespace Zal
