/*
 * Runs SfcProtocolDecorator against a TestServer and checks what its events report. The tests send
 * an EchoRequest or a KeepAliveRequest, and the server's answer function, Echo unless a test sets
 * another, decides what comes back. The fixture's handlers collect states, failures and echoed
 * numbers, and complete a request when its answer arrives, so that a test can wait for it with
 * RunUntilDone. A session comes to life in two steps: the handshake ends in AwaitingSalt, and
 * SetSalt makes it Connected.
 */
#include <gtest/gtest.h>

#include "engine/fields/fields.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/errors.h"
#include "net/protocol/messages.h"
#include "net/protocol/protocol_fixture.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_idle_strategy.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::TimeSpan;
using State = SfcProtocolState;

struct EchoResponse : SfcResponse {
  void Describe(Engine::Fields& fields) override {
    fields("e", Echo);
    SfcResponse::Describe(fields);
  }
  int32_t Echo = 0;
};
struct EchoRequest : SfcRequestFor<EchoResponse> {
  void Describe(Engine::Fields& fields) override {
    fields("e", Number);
    SfcRequestFor::Describe(fields);
  }
  int32_t Number = 0;
};
const SfcCommand<EchoRequest> ECHO_COMMAND("test.echo");

class SfcProtocolTest : public testing::Test, public ProtocolFixture {
 public:
  SfcProtocolTest() {
    Behavior->Protocol.RequestHashWord = "words";
    Decorator->StateChanged.Add([this](const SfcProtocolStateArgs& args) { States.push_back(args); });
    Decorator->ResponseReceived.Add([this](const SfcProtocolResponseArgs& args) {
      if (const auto echo = args.Response.As<EchoResponse>()) Echoes.push_back(echo->Echo);
      // No request manager takes part here, so the fixture itself must complete the request;
      // otherwise waiting for an answered one would never end.
      args.Pending->Completion.SetResult(args.Response);
    });
    Decorator->UnrecoverableException.Add(
        [this](const SfcProtocolExceptionArgs& args) { Failures.push_back(args); });
  }
  // The vectors are declared after Decorator and so are destroyed before it. Its own destructor
  // disconnects too, and would then raise StateChanged into a States that is gone. Disconnecting
  // here raises the last state while the vectors still exist; the later call finds no connection
  // and adds nothing.
  ~SfcProtocolTest() override { Decorator->Disconnect(nullptr); }

  Engine::Task<> Connect() { return Decorator->ConnectAsync("localhost", Server.Port(), false); }
  // Void, because ASSERT_TRUE returns from the function it stands in. A failed one ends
  // ConnectFully alone, and the test goes on.
  void ConnectFully() {
    const auto connected = Connect();
    ASSERT_TRUE(RunUntilDone(connected));
    connected.Result();
    Decorator->SetSalt("SALT");
  }
  Ptr<PendingRequest> Send(int32_t number) {
    const auto request = New<EchoRequest>();
    request->Number = number;
    request->SequenceId = Counter->GetNextId();
    const auto pending = New<PendingRequest>(request);
    Decorator->EnqueueRequest(pending);
    return pending;
  }
  static void Echo(TestServer& server, const ReceivedCommand& command) {
    server.Respond(command, {{"e", command.Fields->Get<int32_t>("e")}});
  }

  TestServer Server{*this, &Echo};
  const Ptr<SequenceCounter> Counter = New<SequenceCounter>();
  const Ptr<SfcProtocolDecorator> Decorator = New<SfcProtocolDecorator>(Clients, Sockets, Behavior, Pending);
  std::vector<SfcProtocolStateArgs> States;
  std::vector<SfcProtocolExceptionArgs> Failures;
  std::vector<int32_t> Echoes;
};

TEST_F(SfcProtocolTest, RequestsAndAnswersKeepTheirOrder) {
  ConnectFully();
  for (int i = 0; i < 300; i++) Send(i);
  ASSERT_TRUE(RunUntil([this] { return Echoes.size() == 300; }));
  EXPECT_TRUE(std::is_sorted(Echoes.begin(), Echoes.end()));
  EXPECT_TRUE(Pending->IsEmpty());
  EXPECT_TRUE(Failures.empty());
}

TEST_F(SfcProtocolTest, TheServerCanCheckTheHash) {
  std::string received, expected;
  Server.SetAnswer([&](TestServer& server, const ReceivedCommand& command) {
    received = command.Fields->Get<std::string>("h");
    expected = GenerateHash(*command.Fields, command.Name, "SALT", "words");
    Echo(server, command);
  });
  ConnectFully();
  ASSERT_TRUE(RunUntilDone(Send(1)->Completion.GetTask()));
  // Without this check two empty strings would count as equal hashes.
  EXPECT_EQ(received.size(), 32u);
  EXPECT_EQ(received, expected);
}

TEST_F(SfcProtocolTest, OnlyWhatNeedsNoLoginLeavesBeforeTheSalt) {
  const auto connected = Connect();
  const auto early = New<PendingRequest>(New<KeepAliveRequest>());
  early->Request->SequenceId = Counter->GetNextId();
  Decorator->EnqueueRequest(early);  // still connecting: waits for the handshake
  // EchoRequest keeps the default RequiresLogin of true, so without a salt it is refused at once:
  // its task has failed before the loop runs again.
  const auto refused = Send(1);
  EXPECT_TRUE(refused->Completion.GetTask().IsFailed());
  EXPECT_TRUE(Is<RequestNotConnectedException>(refused->Request->Error()));
  ASSERT_TRUE(RunUntilDone(early->Completion.GetTask()));
  EXPECT_EQ(Decorator->State(), State::AwaitingSalt);

  Behavior->SfcOfflineQueueing = SfcOfflineQueueingBehavior::Allowed;
  const auto queued = Send(2);
  EXPECT_EQ(Pending->Find(queued->Request->SequenceId), queued);
  Decorator->SetSalt("");
  Decorator->SetSalt("again");
  ASSERT_TRUE(RunUntilDone(Send(3)->Completion.GetTask()));
  EXPECT_EQ(Echoes, (std::vector<int32_t>{3}));
  // Connecting, AwaitingSalt and Connected make three; the two SetSalt calls together add just the
  // last of them.
  EXPECT_EQ(States.size(), 3u);
}

TEST_F(SfcProtocolTest, OneDeadlineCoversTheWholeConnectSequence) {
  Behavior->SfcTimeout = TimeSpan::FromMilliseconds(50);
  // The handshake stays unanswered, so the wait has to end through the 50 ms of SfcTimeout.
  Server.AnswersHandshake = false;
  const auto connected = Connect();
  ASSERT_TRUE(RunUntilDone(connected));
  EXPECT_TRUE(Is<Engine::TimeoutError>(connected.Failure()));
  ASSERT_EQ(States.size(), 3u);
  EXPECT_EQ(States[0].State, State::Connecting);
  EXPECT_EQ(States[1].State, State::Zombie);
  EXPECT_EQ(States[2].State, State::Disconnected);
  EXPECT_EQ(States[2].Exception, connected.Failure());
}

TEST_F(SfcProtocolTest, AConnectionThatCannotBeMadeLeavesNone) {
  const auto nameless = Decorator->ConnectAsync("", 1, false);
  EXPECT_TRUE(Is<Engine::ArgumentMissing>(nameless.Failure()));
  EXPECT_EQ(States.size(), 1u) << "only the decorator's own Disconnected";
  EXPECT_EQ(Decorator->State(), State::Disconnected);
  EXPECT_THROW(Send(1), Engine::InvalidOperation);

  Server.AnswersHandshake = false;
  const auto brokenOff = Connect();
  // Breaking off does not leave the caller waiting: the connect task still ends, with a
  // TimeoutError, and the same decorator can connect again.
  Decorator->Disconnect(nullptr);
  ASSERT_TRUE(RunUntilDone(brokenOff));
  EXPECT_TRUE(Is<Engine::TimeoutError>(brokenOff.Failure()));
  Server.AnswersHandshake = true;
  ConnectFully();
  EXPECT_EQ(Decorator->State(), State::Connected);
}

TEST_F(SfcProtocolTest, AStreamThatMakesNoSenseEndsTheConnection) {
  ConnectFully();
  Server.Write({0x88, 0x80, 0, 0, 0});  // a length beyond all limits
  ASSERT_TRUE(RunUntil([this] { return !Failures.empty(); }));
  EXPECT_TRUE(Is<DisconnectionException>(Failures[0].Exception));
  EXPECT_EQ(Failures[0].Pending, nullptr);
}

TEST_F(SfcProtocolTest, AMessageThatMakesNoSenseConcernsNobody) {
  // In each frame the second and third bytes match the number of bytes that follow: 1, 3 and 6.
  // The reader can therefore step over the nonsense and find the next frame, which is why Send(1)
  // is still answered.
  const std::vector<uint8_t> NONSENSE[] = {
      {0x80, 0, 1, 6},                     // an unknown tag
      {0x80, 0, 3, 18, 0, 0},              // an envelope without anything in it
      {0x80, 0, 6, 18, 0, 1, 0, 1, 0xFF},  // a key that isn't text
  };
  ConnectFully();
  for (const std::vector<uint8_t>& bytes : NONSENSE) Server.Write(bytes);
  ASSERT_TRUE(RunUntilDone(Send(1)->Completion.GetTask()));
  EXPECT_TRUE(Failures.empty());
}

TEST_F(SfcProtocolTest, AnAnswerThatCantBeReadFailsItsRequestAlone) {
  Server.SetAnswer([](TestServer& server, const ReceivedCommand& command) {
    const int32_t number = command.Fields->Get<int32_t>("e");
    if (number == 1) return server.Respond(command, {{"e", "text"}});
    if (number == 2) return Echo(server, command);
    std::vector<uint8_t> frame = EncodeFrame(MakePacket(command.Name, New<GameServerMap>()));
    frame[frame.size() - 15] = 99;  // the tag of the fields
    server.Write(frame);
  });
  ConnectFully();
  const auto broken = Send(1), sound = Send(2);
  ASSERT_TRUE(RunUntilDone(sound->Completion.GetTask()));
  ASSERT_EQ(Failures.size(), 1u);
  EXPECT_EQ(Failures[0].Pending, broken);
  const auto illegible = Send(3);
  // Number 3 can be matched by nothing but its command, and broken has the same one. Once broken
  // is out of the list, the failure cannot be put down to it by mistake.
  Pending->Remove(broken->Request->SequenceId);
  ASSERT_TRUE(RunUntil([this] { return Failures.size() == 2; }));
  EXPECT_EQ(Failures[1].Pending, illegible) << "by its command";
}

TEST_F(SfcProtocolTest, ALostConnectionIsReportedOnce) {
  ConnectFully();
  Server.Kill();
  ASSERT_TRUE(RunUntil([this] { return !Failures.empty(); }));
  EXPECT_TRUE(Is<DisconnectionSocketException>(Failures[0].Exception));
  Decorator->Disconnect(Failures[0].Exception);
  Decorator->Disconnect(nullptr);
  EXPECT_EQ(States.back().Exception, Failures[0].Exception);
  // Three states from connecting, then one Disconnected: the second Disconnect finds no
  // connection, adds no state and does not replace the exception.
  EXPECT_EQ(States.size(), 4u);
  EXPECT_EQ(Failures.size(), 1u);
}

TEST_F(SfcProtocolTest, PushedEventsReachTheHandlersOfTheirClass) {
  std::string heard;
  Decorator->Pushed().Of<BumpResponse>().Add([&heard](const Ptr<BumpResponse>&) { heard += "bump "; });
  Decorator->Pushed().Of<GameUpdateToken>().Add(
      [&heard](const Ptr<GameUpdateToken>& token) { heard += token->Token; });
  Decorator->ServerEventReceived.Add([&heard](const Ptr<SfcServerEvent>&) { heard += "any "; });
  ConnectFully();
  // Neither a class handler nor the general one hears this name. The other two pushes add "bump
  // any " and "token any ", the handler of the class coming first both times.
  Server.Push("nobody.knows");
  Server.Push("c.ab");
  Server.Push("c.gtk", {{"tk", "token "}, {"s", 1}});
  ASSERT_TRUE(RunUntil([&heard] { return heard.ends_with("token any "); }));
  EXPECT_EQ(heard, "bump any token any ");
}

TEST_F(SfcProtocolTest, RequestsEndWhenTheirTimeIsUp) {
  Server.SetAnswer([](TestServer&, const ReceivedCommand&) {});
  ConnectFully();
  const auto slow = Send(1), patient = Send(2), cancelled = Send(3), aborted = Send(4);
  ASSERT_TRUE(RunUntil([&aborted] { return aborted->Request->SendingState == SendingState::Sent; }));
  slow->Request->TimeOut = TimeSpan::FromSeconds(10);
  patient->Request->TimeOut = {};
  cancelled->Request->TimeOut = {};
  cancelled->Request->SetCancelled();
  Decorator->Abort(*aborted->Request);
  EXPECT_TRUE(aborted->Completion.GetTask().IsCancelled());
  // Reports cancelled although it has no time-out, because SetCancelled ended it. The aborted one
  // is already out of the list and raises no failure.
  Decorator->Update();
  ASSERT_EQ(Failures.size(), 1u);
  EXPECT_EQ(Failures[0].Pending, cancelled);
  // 11 s is more than the 10 s of slow, which fails now. The patient one has no limit and stays as
  // the one request still pending.
  Orvex::MonotonicTime::LetPass(TimeSpan::FromSeconds(11));
  Decorator->Update();
  ASSERT_EQ(Failures.size(), 2u);
  EXPECT_EQ(Engine::Describe(Failures[1].Exception), "test.echo");
  EXPECT_EQ(Pending->Count(), 1u);
}

TEST_F(SfcProtocolTest, ToolsSeeWhatGoesOverTheWire) {
  const auto mediator = New<DebugEventMediator>();
  std::mutex lock;
  std::string seen;
  mediator->Add(
      [&](const Ptr<DebugEvent>& event) {
        const std::lock_guard held(lock);
        if (event.As<SfcConnectEvent>()) seen += "connect ";
        if (event.As<SfcPacketEvent>()) seen += "packet ";
        if (event.As<SfcDisconnectEvent>()) seen += "disconnect";
        // A payload with an empty Command adds a lone space, which is where the double spaces in
        // the expected text come from.
        if (const auto payload = event.As<SfcPayloadEvent>()) {
          seen += payload->Command + (payload->Success == true ? ":ok " : " ");
        }
      },
      DebugEventDelivery::Synchronous);
  const auto decorator = New<SfcProtocolDecorator>(Clients, Sockets, Behavior, Pending, mediator);
  ASSERT_TRUE(RunUntilDone(decorator->ConnectAsync("localhost", Server.Port(), false)));
  const auto pending = New<PendingRequest>(New<KeepAliveRequest>());
  pending->Request->SequenceId = 5;
  decorator->EnqueueRequest(pending);
  // This decorator has no handler that completes requests, so the test waits for the list to empty
  // rather than for Completion.
  ASSERT_TRUE(RunUntil([this] { return Pending->IsEmpty(); }));
  Server.Push("nobody.knows");
  ASSERT_TRUE(RunUntil([&] {
    const std::lock_guard held(lock);
    return seen.ends_with("packet  ");
  }));
  // Must come before the lock is taken: Disconnect raises its event straight into the handler,
  // which locks the same mutex and would block.
  decorator->Disconnect(nullptr);
  const std::lock_guard held(lock);
  EXPECT_EQ(seen, "connect  packet packet SFC.handshake c.gs packet packet c.gs:ok packet  disconnect");
}

TEST_F(SfcProtocolTest, AQuietSessionIsKeptAlive) {
  std::atomic<int> signs = 0;
  Server.SetAnswer([&signs](TestServer& server, const ReceivedCommand& command) {
    if (command.Name == "c.gs") signs++;
    server.Respond(command);
  });
  Behavior->SfcKeepAliveFrequency = TimeSpan::FromMilliseconds(20);
  const SfcIdleStrategy idle(Behavior, Counter, Decorator);
  ConnectFully();
  // Two signs, not one, show that the keep-alive repeats.
  EXPECT_TRUE(RunUntil([&signs] { return signs >= 2; }));
  // The handler refers to the local signs, so it is taken off before signs goes out of scope.
  Server.SetAnswer(nullptr);
}

}  // namespace
}  // namespace OrvexNet
