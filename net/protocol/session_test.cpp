// Requests on their whole way: through the rate limiter, across lost connections and restarts.
#include <gmock/gmock.h>
#include <map>
#include <set>

#include "base/values/units_of_time.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/errors.h"
#include "net/protocol/messages.h"
#include "net/protocol/network_time_manager.h"
#include "net/protocol/session_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::MonotonicTime;
using Orvex::TimeSpan;

struct PlainResponse : SfcResponse {};
struct FeedRequest : SfcRequestFor<PlainResponse> {};
struct WalkRequest : SfcRequestFor<PlainResponse> {};
struct LoginRequest : SfcRequestFor<PlainResponse>, ILoginRequest {
  bool RequiresLogin() const override { return false; }
};
struct BuyRequest : SfcRequestFor<PlainResponse> {
  void Describe(Engine::Fields& fields) override {
    fields("kts", KeyTime);
    fields("what", What);
    SfcRequestFor::Describe(fields);
  }
  bool IsValid() override { return KeyTime >= 0; }
  int64_t KeyTime = 0;
  std::optional<std::string> What = "bait";
};
struct GreetRequest : SfcRequestFor<PlainResponse> {};
const SfcCommand<FeedRequest> FEED("test.feed");
const SfcCommand<WalkRequest> WALK("test.walk", {.CancelInsteadOfQueue = true});
const SfcCommand<LoginRequest> LOGIN("test.login");
const SfcCommand<BuyRequest> BUY("test.buy", {.Critical = CriticalLevel::High});
const SfcCommand<GreetRequest> GREET("test.greet", {.Critical = CriticalLevel::Low});

int64_t InSeconds(int64_t seconds) { return Orvex::DateTime::UtcNow().ToUnixMilliseconds() + 1000 * seconds; }

class SessionTest : public SessionFixture {
 public:
  // Keeps what the server heard, and answers unless a test says otherwise.
  SessionTest() {
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      const std::lock_guard lock(_lock);
      _heard.push_back(command);
      if (command.Name == "c.r") return server.Respond(command, {{"l", SessionList()}});
      if (Answers) server.Respond(command, {{"nt", NextCallTime.load()}});
    });
  }
  ~SessionTest() override { Client.reset(); }

  std::vector<int64_t> SequenceIdsOf(const std::string& name) {
    const std::lock_guard lock(_lock);
    std::vector<int64_t> ids;
    for (const ReceivedCommand& command : _heard) {
      if (command.Name == name) ids.push_back(command.Fields->Get<int64_t>("s"));
    }
    return ids;
  }
  // As the game is configured: what a disconnection interrupts is sent again.
  void KeepRequests() {
    Behavior->SfcDisconnection = SfcDisconnectionBehavior::DoNothing;
    Behavior->SfcConnection = SfcConnectionBehavior::RetryAllPending;
    Behavior->SfcOfflineQueueing = SfcOfflineQueueingBehavior::Allowed;
    Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::RecoverAndReconnect;
    Behavior->SfcNbRetries = 3;
  }
  std::vector<ReceivedCommand> Heard() {
    const std::lock_guard lock(_lock);
    return _heard;
  }
  size_t TimesHeard(const std::string& name) { return SequenceIdsOf(name).size(); }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.4) {
      MonotonicTime::LetPass(TimeSpan::FromSeconds(0.4));
      Client->Requests->Tick({});
    }
  }
  size_t SavedFiles() const { return Folder.List().size(); }

  std::atomic<bool> Answers = true;
  std::atomic<int64_t> NextCallTime = 0;

 private:
  std::mutex _lock;
  std::vector<ReceivedCommand> _heard;
};

TEST_F(SessionTest, OneRequestOfACommandIsOnItsWayAtATime) {
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto first = New<FeedRequest>(), second = New<FeedRequest>(), third = New<FeedRequest>();
  const auto walk = New<WalkRequest>();
  int32_t ahead = -1;
  third->OnQueuedEvent = [&ahead](SfcRequest&, const RequestQueuedEventArgs& args) {
    ahead = args.NumberPreviousRequestsQueued;
  };
  const auto firstAnswer = Client->Requests->SendAsync(first);
  const auto secondAnswer = Client->Requests->SendAsync(second),
             thirdAnswer = Client->Requests->SendAsync(third);
  EXPECT_EQ(second->SendingState, SendingState::Queued);
  EXPECT_EQ(ahead, 1);
  const auto walked = Client->Requests->SendAsync(walk),
             walkedAgain = Client->Requests->SendAsync(New<WalkRequest>());
  EXPECT_TRUE(walkedAgain.IsCancelled()) << "its class would rather not go than wait";
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.feed") == 1 && TimesHeard("test.walk") == 1; }));
  EXPECT_EQ(Client->Limited->Count(), 2u);

  Answers = true;
  Server.Push("test.feed", {{"ok", true}, {"s", first->SequenceId}, {"re", "O"}, {"uu", ""}, {"nt", 0}});
  ASSERT_TRUE(RunUntilDone(thirdAnswer));
  EXPECT_TRUE(firstAnswer.IsSuccessful() && secondAnswer.IsSuccessful());
  EXPECT_EQ(third->SendingState, SendingState::Done);
  EXPECT_TRUE(third->Response->Ok);
}

TEST_F(SessionTest, WhatNoLimitAppliesToWaitsOnlyForItsAnswer) {
  ASSERT_TRUE(Connect());
  NextCallTime = InSeconds(150);
  for (int i = 0; i < 2; i++) ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<KeepAliveRequest>())));
}

TEST_F(SessionTest, ALongDelayHoldsBackAllButTheLogin) {
  ASSERT_TRUE(Connect());
  NextCallTime = InSeconds(150);
  ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<FeedRequest>())));
  NextCallTime = 0;
  const auto buy = New<BuyRequest>();
  TimeSpan delay;
  buy->OnRateLimitedEvent = [&delay](SfcRequest&, const RateLimitedEventArgs& args) { delay = args.Delay; };
  const auto bought = Client->Requests->SendAsync(buy);
  EXPECT_NEAR(delay.TotalSeconds(), 150, 30);
  ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<LoginRequest>())));
  EXPECT_FALSE(bought.IsDone());
  MonotonicTime::LetPass(TimeSpan::FromSeconds(151));
  ASSERT_TRUE(RunUntilDone(bought));

  // A shorter one holds back its own command alone.
  NextCallTime = InSeconds(90);
  ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<FeedRequest>())));
  EXPECT_EQ(Client->Limiter->GetLimit(FeedRequest()).State, LimitState::RateLimited);
  EXPECT_EQ(Client->Limiter->GetLimit(BuyRequest()).State, LimitState::None);
}

TEST_F(SessionTest, NothingWaitsWhileLimitingIsSwitchedOff) {
  struct AllDisabled : IDisabledServices {
    bool IsDisabled(const std::string& name) const override { return name == "ORVEXNETRATELIMITHANDLING"; }
  };
  Behavior->SfcOfflineQueueing = SfcOfflineQueueingBehavior::Allowed;
  Client.emplace(*this, Folder, New<AllDisabled>());
  std::vector<Engine::Task<Ptr<PlainResponse>>> answers;
  for (int i = 0; i < 3; i++) answers.push_back(Client->Requests->SendAsync(New<FeedRequest>()));
  ASSERT_TRUE(Connect());
  for (const auto& answer : answers) ASSERT_TRUE(RunUntilDone(answer) && answer.IsSuccessful());
}

TEST_F(SessionTest, OfflineOnlyWhatMayWaitWaits) {
  Behavior->SfcOfflineQueueing = SfcOfflineQueueingBehavior::CriticalOnly;
  const auto feed = New<FeedRequest>();
  EXPECT_TRUE(Client->Requests->SendAsync(feed).IsCancelled());
  EXPECT_EQ(feed->ErrorString(), "Sending any request (except login) requires to be connected");
  const auto invalid = New<BuyRequest>(), aborted = New<BuyRequest>(), buy = New<BuyRequest>();
  invalid->KeyTime = -1;
  EXPECT_TRUE(Client->Requests->SendAsync(invalid).IsCancelled());
  const auto never = Client->Requests->SendAsync(aborted);
  const auto bought = Client->Requests->SendAsync(buy);
  Client->Requests->Abort(aborted);
  ASSERT_TRUE(Connect());
  ASSERT_TRUE(RunUntilDone(bought));
  EXPECT_TRUE(never.IsCancelled());
  EXPECT_EQ(TimesHeard("test.buy"), 1u);
}

TEST_F(SessionTest, ACancelledTokenEndsTheRequestWhereverItIs) {
  ASSERT_TRUE(Connect());
  Answers = false;
  const Engine::CancellationSource sent, held;
  const auto sentAnswer = Client->Requests->SendAsync(New<FeedRequest>(), sent.Token());
  const auto heldAnswer = Client->Requests->SendAsync(New<FeedRequest>(), held.Token());
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.feed") == 1; }));
  std::thread([&] {
    Engine::CancellationSource(held).Cancel();
    Engine::CancellationSource(sent).Cancel();
  }).join();
  ASSERT_TRUE(RunUntilDone(sentAnswer) && RunUntilDone(heldAnswer));
  EXPECT_TRUE(sentAnswer.IsCancelled() && heldAnswer.IsCancelled());
  EXPECT_TRUE(Client->Pending->IsEmpty() && Client->Limited->IsEmpty());
  Answers = true;
  ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<FeedRequest>()))) << "the command is free again";
}

TEST_F(SessionTest, ARequestThatWasCancelledBeforeItLeftCanBeSentAgain) {
  ASSERT_TRUE(Connect());
  for (int i = 0; i < 20; i++) {
    const auto feed = New<FeedRequest>();
    Engine::CancellationSource source;
    const auto first = Client->Requests->SendAsync(feed, source.Token());
    source.Cancel();
    const auto second = Client->Requests->SendAsync(feed);
    ASSERT_TRUE(RunUntilDone(second));
    EXPECT_TRUE(first.IsCancelled());
    EXPECT_TRUE(second.IsSuccessful() && feed->Continue());
  }
}

TEST_F(SessionTest, AnAbortedRequestCanBeSentAgain) {
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto feed = New<FeedRequest>();
  const auto first = Client->Requests->SendAsync(feed);
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.feed") == 1; }));
  const int64_t sequenceId = feed->SequenceId;
  Client->Requests->Abort(feed);
  Answers = true;
  const auto second = Client->Requests->SendAsync(feed);
  ASSERT_TRUE(RunUntilDone(second));
  EXPECT_TRUE(first.IsCancelled());
  EXPECT_TRUE(second.IsSuccessful() && feed->Continue()) << feed->ErrorString();
  EXPECT_EQ(feed->SequenceId, sequenceId) << "by which the server knows it again";
}

TEST_F(SessionTest, WhatWaitedForAnotherAccountIsCancelled) {
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto first = Client->Requests->SendAsync(New<FeedRequest>());
  const auto waiting = Client->Requests->SendAsync(New<FeedRequest>());
  Client->Account->Update(8);
  Client->Limiter->ForgetExpectedAnswers();
  ASSERT_TRUE(RunUntilDone(waiting));
  EXPECT_TRUE(waiting.IsCancelled());
}

TEST_F(SessionTest, AnUnansweredRequestIsSentAgainUnderNewIdsUntilItsRetriesAreUsedUp) {
  Behavior->SfcNbRetries = 2;
  Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::AttemptToRecover;
  Behavior->SfcTimeout = TimeSpan::FromSeconds(30);
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto request = New<FeedRequest>();
  const auto answer = Client->Requests->SendAsync(request);
  for (size_t attempt = 1; attempt <= 3; attempt++) {
    ASSERT_TRUE(
        RunUntil([&] { return TimesHeard("test.feed") == attempt && Client->Pending->Count() == 1; }));
    ASSERT_TRUE(RunUntil([&] { return request->SendingState == SendingState::Sent; }));
    MonotonicTime::LetPass(TimeSpan::FromSeconds(31));
  }
  ASSERT_TRUE(RunUntilDone(answer));
  EXPECT_TRUE(answer.IsFailed());
  EXPECT_EQ(request->ErrorString(), "test.feed");
  const auto ids = SequenceIdsOf("test.feed");
  EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), 3u);
  EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Disconnected);
}

TEST_F(SessionTest, ARequestThatCannotBeSentAgainTellsWhy) {
  Behavior->SfcNbRetries = 2;
  Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::AttemptToRecover;
  Behavior->SfcDisconnection = SfcDisconnectionBehavior::DoNothing;
  Behavior->SfcTimeout = TimeSpan::FromSeconds(30);
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto request = New<FeedRequest>();
  std::optional<std::string> error;
  Client->Requests->Send(request, [&](const Ptr<SfcResponse>&) { error = request->ErrorString(); });
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.feed") == 1; }));
  Server.Kill();
  ASSERT_TRUE(WaitForDisconnection());
  MonotonicTime::LetPass(TimeSpan::FromSeconds(31));
  ASSERT_TRUE(RunUntil([&error] { return error.has_value(); }));
  EXPECT_EQ(*error, "Sending any request (except login) requires to be connected");
}

TEST_F(SessionTest, ARequestThatCannotBeWrittenIsGivenUp) {
  Behavior->SfcNbRetries = 2;
  Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::AttemptToRecover;
  ASSERT_TRUE(Connect());
  const auto request = New<BuyRequest>();
  request->What.reset();
  const auto answer = Client->Requests->SendAsync(request);
  ASSERT_TRUE(RunUntilDone(answer));
  EXPECT_THAT(
      request->ErrorString(),
      testing::EndsWith("Non-optional game server parameter \"what\" for request \"BuyRequest\" is null."));
}

TEST_F(SessionTest, ALoginThatWasLostDoesntBlockTheNextOne) {
  for (const auto behavior : {SfcDisconnectionBehavior::AbortRequests, SfcDisconnectionBehavior::DoNothing}) {
    Behavior->SfcDisconnection = behavior;
    ASSERT_TRUE(Connect());
    Answers = false;
    const auto lost = Client->Requests->SendAsync(New<LoginRequest>());
    ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.login") > 0; }));
    Server.Kill();
    ASSERT_TRUE(WaitForDisconnection());
    Answers = true;
    ASSERT_TRUE(Connect());
    ASSERT_TRUE(RunUntilDone(Client->Requests->SendAsync(New<LoginRequest>())));
  }
}

TEST_F(SessionTest, TheServerMayDieAtEveryStageOfConnecting) {
  const auto die = [](TestServer& server, const ReceivedCommand&) { server.Kill(); };
  const auto dieWithinAFrame = [](TestServer& server, const ReceivedCommand&) {
    server.Write({0x80, 1, 0, 18});
    server.Kill();
  };
  for (const TestServer::Answer& answer : {TestServer::Answer(die), TestServer::Answer(dieWithinAFrame)}) {
    Server.SetAnswer(answer);
    EXPECT_FALSE(Connect());
    EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Disconnected);
  }
  Server.AnswersHandshake = false;
  const auto connecting = Client->Connect(Server.Port());
  ASSERT_TRUE(RunUntil([this] { return Server.Connections == 3; }));
  Server.Kill();
  ASSERT_TRUE(RunUntilDone(connecting));
  EXPECT_TRUE(connecting.IsFailed());
}

TEST_F(SessionTest, TheServerCanEndTheSession) {
  const char* const ENDINGS[] = {"c.ab", "c.ak"};
  for (const char* ending : ENDINGS) {
    ASSERT_TRUE(Connect());
    Server.Push(ending);
    ASSERT_TRUE(WaitForDisconnection());
  }
}

TEST_F(SessionTest, TheServersTimeIsLearnedAtTheLoginAndWhileTheSessionLasts) {
  std::atomic<int64_t> serverTime = 1'000'000;
  std::atomic<int> asked = 0;
  Server.SetAnswer([&](TestServer& server, const ReceivedCommand& command) {
    if (command.Name == "c.gt") asked++;
    server.Respond(command, {{"t", serverTime.load()}, {"l", SessionList()}});
  });
  const auto manager = New<NetworkTimeManager>(Client->Time, Client->Connectivity, Client->Requests);
  const NetworkTime& time = Client->Time->GetNetworkTime(Backend::Sorvel1);
  ASSERT_TRUE(Connect());
  ASSERT_TRUE(RunUntilDone(manager->InitializeAsync()));
  EXPECT_NEAR(time.CurrentUnixTimestamp(), 1'000'000, Orvex::MS_PER_MINUTE);
  EXPECT_TRUE(manager->InitializeAsync().IsDone()) << "it is known already";

  serverTime = 5'000'000;
  for (int second = 0; second < 29; second++) manager->Tick(TimeSpan::FromSeconds(1));
  EXPECT_EQ(asked, 1);
  manager->Tick(TimeSpan::FromSeconds(90));
  EXPECT_TRUE(RunUntil([&time] { return time.CurrentUnixTimestamp() >= 5'000'000; }));
  EXPECT_EQ(asked, 2);
}

TEST_F(SessionTest, RequestsOfACommandKeepTheirOrderAcrossADisconnection) {
  KeepRequests();
  ASSERT_TRUE(Connect());
  Answers = false;
  std::vector<Engine::Task<Ptr<SfcResponse>>> bought;
  const auto buy = [&] {
    const auto request = New<BuyRequest>();
    request->KeyTime = int64_t(bought.size());
    bought.push_back(Client->Requests->SendAsync(Ptr<SfcRequest>(request)));
  };
  buy();
  buy();
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.buy") == 1; }));
  Server.Kill();
  ASSERT_TRUE(WaitForDisconnection());
  buy();
  Answers = true;
  ASSERT_TRUE(Connect());
  buy();
  ASSERT_TRUE(RunUntilDone(bought.back()));
  std::string order;
  for (const ReceivedCommand& command : Heard()) {
    if (command.Name != "test.buy") continue;
    order += std::to_string(command.Fields->Get<int>("kts")) + command.Fields->Get<std::string>("re") + " ";
  }
  EXPECT_EQ(order, "0O 0C 1O 2O 3O ") << "the first may have been applied already, and says so";
}

// Nobody tells that it has died. A server that takes long still says something.
TEST_F(SessionTest, ADeadConnectionIsNoticedSoonAndASlowServerIsntGivenUp) {
  KeepRequests();
  Behavior->SfcTimeout = TimeSpan::FromSeconds(30);
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto answer = Client->Requests->SendAsync(New<FeedRequest>());
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.feed") == 1; }));
  int signs = 0;
  const auto count = [&signs](const Ptr<SfcServerEvent>&) { signs++; };
  Engine::Listeners listeners;
  listeners.Add(Client->Decorator->ServerEventReceived, count);
  for (int sign = 1; sign <= 3; sign++) {
    Pass(6);
    Server.Push("c.gtk", {{"tk", "TOKEN"}, {"s", int64_t(0)}});
    ASSERT_TRUE(RunUntil([&] { return signs == sign; }));
  }
  EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Connected);
  Pass(9);
  EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Disconnected);
  Answers = true;
  ASSERT_TRUE(Connect());
  ASSERT_TRUE(RunUntilDone(answer));
  EXPECT_TRUE(answer.IsSuccessful());
}

// While it lets somebody in, a server may say nothing else.
TEST_F(SessionTest, ALoginOnADeadConnectionFailsSoonerThanASlowOne) {
  KeepRequests();
  Behavior->SfcTimeout = TimeSpan::FromSeconds(30);
  Answers = false;
  struct Login {
    static Engine::Task<> Send(Ptr<SfcRequestManager> requests) {
      co_await requests->SendAsync(New<LoginRequest>());
    }
  };
  const auto connected = Client->Controller->ConnectAsync("localhost", Server.Port(), false,
                                                          [this] { return Login::Send(Client->Requests); });
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.login") == 1; }));
  Pass(15);
  EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Connecting);
  Pass(10);
  ASSERT_TRUE(RunUntilDone(connected));
  EXPECT_TRUE(Is<DisconnectionTimeOutException>(connected.Failure()));
  EXPECT_EQ(TimesHeard("test.login"), 1u) << "and not once more on the dead one";
}

// --- Critical requests

TEST_F(SessionTest, SavedRequestsSurviveARestartAndNeverHideEachOther) {
  const auto buy = [this](int64_t keyTime) {
    const auto request = New<BuyRequest>();
    request->KeyTime = keyTime;
    return Client->Send(request);
  };
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto lost = buy(1);
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.buy") == 1; }));
  Client.emplace(*this, Folder);  // the ids of this run begin at 1 again

  ASSERT_TRUE(Connect());
  const auto second = buy(2);
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.buy") == 2; }));
  EXPECT_EQ(SavedFiles(), 2u);
  Answers = true;
  Client->Critical->CriticalRetriesSent.Add([this](const SfcCriticalRetryArgs& args) {
    ASSERT_EQ(args.SentRequests.size(), 1u);
    const auto request = args.SentRequests[0].As<BuyRequest>();
    EXPECT_EQ(request->KeyTime, 1) << "the other one is still on its way";
    EXPECT_EQ(request->Retry, SfcRequest::RetryState::Critical);
    EXPECT_EQ(SavedFiles(), 1u);
  });
  Client->Limiter->ForgetExpectedAnswers();
  ASSERT_TRUE(RunUntilDone(Client->Critical->RetryAsync()));
  EXPECT_EQ(TimesHeard("test.buy"), 3u);
}

TEST_F(SessionTest, ARepetitionThatOutlivesItsConnectionIsNotRepeatedOnceMore) {
  KeepRequests();
  ASSERT_TRUE(Connect());
  Client->Critical->Save(New<BuyRequest>());
  Client.emplace(*this, Folder);
  size_t answered = 0;
  Client->Critical->CriticalRetriesSent.Add(
      [&answered](const SfcCriticalRetryArgs& args) { answered += args.SentRequests.size(); });
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto first = Client->Critical->RetryAsync();
  ASSERT_TRUE(RunUntil([this] { return TimesHeard("test.buy") == 1; }));
  Server.Kill();
  ASSERT_TRUE(WaitForDisconnection());
  Answers = true;
  ASSERT_TRUE(Connect());
  const auto second = Client->Critical->RetryAsync();
  ASSERT_TRUE(RunUntilDone(first) && RunUntilDone(second));
  EXPECT_EQ(answered, 1u);
  EXPECT_EQ(TimesHeard("test.buy"), 2u);
  EXPECT_EQ(SavedFiles(), 0u);
}

TEST_F(SessionTest, AnAnswerRemovesTheFileHoweverOftenTheRequestWasSent) {
  Behavior->SfcNbRetries = 1;
  Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::AttemptToRecover;
  Behavior->SfcTimeout = TimeSpan::FromSeconds(30);
  ASSERT_TRUE(Connect());
  Answers = false;
  const auto request = New<BuyRequest>();
  const auto answer = Client->Send(request);
  ASSERT_TRUE(RunUntil([&] { return request->SendingState == SendingState::Sent; }));
  Answers = true;
  MonotonicTime::LetPass(TimeSpan::FromSeconds(31));
  ASSERT_TRUE(RunUntilDone(answer));
  EXPECT_EQ(TimesHeard("test.buy"), 2u);
  EXPECT_EQ(SavedFiles(), 0u);
}

TEST_F(SessionTest, UselessFilesAreDeletedAndTheRestIsSent) {
  ASSERT_TRUE(Connect());
  Client->Critical->Save(New<GreetRequest>());
  Client->Critical->Save(New<BuyRequest>());
  Client->Critical->Save(New<BuyRequest>());
  Client->Critical->Save(New<FeedRequest>());
  const std::vector<std::string> files = Folder.List();
  ASSERT_EQ(files.size(), 3u);
  Engine::Folder folder = Folder;
  for (const std::string& file : files) {
    if (file.ends_with("2-High.dat")) folder.Write(file, folder.Read(file).replace(8, 1, "?"));
  }
  Client.emplace(*this, Folder);
  Client->Session->Update({.LastDeviceUid = "another phone"});
  ASSERT_TRUE(Connect());
  ASSERT_TRUE(RunUntilDone(Client->Critical->RetryAsync()));
  EXPECT_EQ(TimesHeard("test.buy"), 1u);
  EXPECT_EQ(TimesHeard("test.greet"), 0u);
  EXPECT_EQ(SavedFiles(), 0u);
}

TEST(SavedRequestTest, TheFileHoldsTheCommandIdThePacketAndItsCrc) {
  BuyRequest request;
  request.SequenceId = 42;
  const std::string content = EncodeSavedRequest(request);
  EXPECT_EQ(content.substr(0, 12), std::string("\x08\0\0\0test.buy", 12));
  EXPECT_EQ(SfcReader({reinterpret_cast<const uint8_t*>(content.data()) + 12, content.size() - 16})
                .ReadValue()
                .ToMap()
                ->Get<Ptr<GameServerMap>>("p")
                ->Get<Ptr<GameServerMap>>("p")
                ->ToString(),
            "{\n  \"h\": \"\",\n  \"kts\": 0,\n  \"re\": \"O\",\n  \"s\": 42,\n  \"what\": \"bait\"\n}");
  EXPECT_EQ(DecodeSavedRequest(content)->SequenceId, 42);
  for (const size_t size : {size_t(0), size_t(3), size_t(8), content.size() - 1}) {
    EXPECT_EQ(DecodeSavedRequest(content.substr(0, size)), nullptr);
  }
}

// A server that applies each key time once, and dies again and again before it says so.
class ManyDisconnectionsTest : public SessionTest {
 public:
  ManyDisconnectionsTest() {
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      if (command.Name == "c.r") return server.Respond(command, {{"l", SessionList()}});
      const std::lock_guard held(Lock);
      Applied.insert(command.Fields->Get<int64_t>("kts"));
      if (--LeftToLive == 0) return server.Kill();
      server.Respond(command);
    });
  }

  void BuyAcrossDisconnections() {
    for (int round = 0; round < 20; round++) {
      ASSERT_TRUE(Connect());
      {
        const std::lock_guard held(Lock);
        LeftToLive = round % 7 + 1;
      }
      for (int i = 0; i < 8; i++) {
        const auto request = New<BuyRequest>();
        request->KeyTime = int64_t(Bought.size());
        Bought.push_back(Client->Send(request));
      }
      ASSERT_TRUE(WaitForDisconnection());
    }
    ASSERT_TRUE(Connect());
    ASSERT_TRUE(RunUntilDone(Client->Critical->RetryAsync()));
  }

  std::mutex Lock;
  std::set<int64_t> Applied;
  int LeftToLive = 0;
  std::vector<Engine::Task<Ptr<SfcResponse>>> Bought;
};

TEST_F(ManyDisconnectionsTest, SavedRequestsReplaceThoseThatADisconnectionCancels) {
  BuyAcrossDisconnections();
  EXPECT_EQ(SavedFiles(), 0u);
  const std::lock_guard held(Lock);
  EXPECT_EQ(Applied.size(), Bought.size());
}

TEST_F(ManyDisconnectionsTest, RequestsThatMayWaitAreAllAnswered) {
  KeepRequests();
  BuyAcrossDisconnections();
  for (const auto& answer : Bought) ASSERT_TRUE(RunUntilDone(answer) && answer.IsSuccessful());
  EXPECT_EQ(SavedFiles(), 0u);
  const std::lock_guard held(Lock);
  EXPECT_EQ(Applied.size(), Bought.size());
}

}  // namespace
}  // namespace OrvexNet
