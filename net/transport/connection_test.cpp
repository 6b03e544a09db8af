/*
 * Runs every test once over a plain and once over a TLS connection whose two ends live in this
 * process, and checks the order of bytes, the minimum sizes of reads, the three ways of closing
 * and the idle callbacks. The constructor sets up both ends; tests then start tasks on them, often
 * several at once, and wait with Result() or turn a failure into a code with ErrorOf. Two
 * coroutines serve as echoing server and asking client.
 */
#include "net/transport/connection.h"

#include <gtest/gtest.h>
#include <numeric>

#include "net/transport/socket.h"
#include "net/transport/transport_fixture.h"

namespace OrvexNet {
namespace {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;
using Bytes = std::vector<uint8_t>;

// Waits for the task and gives the code of its socket error; other exceptions pass through to the
// test.
SocketErrorCode ErrorOf(const auto& task) {
  try {
    task.Result();
  } catch (const SocketError& error) {
    return error.Code;
  }
  // Success gives the zero code, so comparing with EXPECT_NE against SocketErrorCode() means
  // "failed, with whatever code".
  return {};
}

// Both ends of a connection, plain and TLS.
class ConnectionTest : public testing::TestWithParam<bool> {
 protected:
  // Port 0 lets the system choose a free one. The listener ends with the constructor, while the
  // accepted connection lives on in Server. The handler's copy of the task source completes the
  // same task as the original.
  ConnectionTest() {
    const Engine::TaskSource<Ptr<IConnection>> accepted;
    const Listener listener(
        Transport.Sockets, 0, GetParam() ? Transport.ServerFor({"localhost"}) : nullptr,
        [accepted](const Ptr<IConnection>& connection) { accepted.SetResult(connection); });
    Client = Transport.Clients->ConnectAsync("localhost", listener.Port(), {}, {}, GetParam()).Result();
    Server = accepted.GetTask().Result();
  }

  TransportFixture Transport;
  Ptr<IConnection> Client, Server;
};

// Sends back whatever arrives until a read or write throws, which is its only way out. The pointer
// is taken by value, so the coroutine keeps the connection alive while it waits.
Task<> Echo(Ptr<IConnection> connection, size_t pieceSize) {
  Bytes piece(pieceSize);
  while (true) {
    // With a minimum of 0 the read doesn't insist on a full piece, so only the first count bytes
    // are valid.
    const int32_t count = co_await connection->ReadAsync(piece, 0);
    co_await connection->WriteAsync(std::span(piece).first(count));
  }
}

// Gives the number of the first round whose answer was wrong, or times if all were right. Each
// question differs from the one before, so a late answer is noticed: round 300 is filled with 300
// - 256 = 44, round 299 with 43.
Task<int> Ask(Ptr<IConnection> connection, int times) {
  for (int i = 0; i < times; i++) {
    const Bytes question(40, static_cast<uint8_t>(i));
    Bytes answer(40);
    co_await connection->WriteAsync(question);
    co_await connection->ReadAsync(answer);
    if (answer != question) co_return i;
  }
  co_return times;
}

TEST_P(ConnectionTest, CarriesBytesWhateverTheirPieces) {
  const Task<> echo = Echo(Server, 1);
  // The buffer has one byte to spare. The second read below therefore offers 2001 bytes but asks
  // for at least 2000, and must return without waiting for a byte that never comes.
  Bytes sent(3000), received(sent.size() + 1);
  std::iota(sent.begin(), sent.end(), 0);
  EXPECT_EQ(Client->WriteAsync(sent).Result(), 3000);
  EXPECT_EQ(Client->ReadAsync(std::span(received).first(1000)).Result(), 1000);
  EXPECT_GE(Client->ReadAsync(std::span(received).subspan(1000), 2000).Result(), 2000);
  received.pop_back();
  EXPECT_EQ(received, sent);
  // After pop_back the buffer holds 3000 bytes, so a minimum of 3001 could never be met.
  EXPECT_THROW(Client->ReadAsync(received, 3001).Result(), Engine::RangeError);
}

TEST_P(ConnectionTest, AnswersThousandsOfSmallMessages) {
  // The buffer is larger than the 40 bytes of a message; an echo that waited to fill it would
  // stall the first round.
  const Task<> echo = Echo(Server, 100);
  EXPECT_EQ(Ask(Client, 5000).Result(), 5000);
}

TEST_P(ConnectionTest, KeepsTheOrderOfManyWritesAtOnce) {
  std::vector<Bytes> messages;
  // Each message repeats its own number, so bytes of another message in between would show.
  for (int i = 0; i < 50; i++) messages.emplace_back(20'000, static_cast<uint8_t>(i));
  std::vector<Task<int32_t>> writes;
  for (const Bytes& message : messages) writes.push_back(Client->WriteAsync(message));
  // Called while the writes may still be waiting; a graceful close must let all of them go out
  // first.
  const Task<> closed = Client->CloseAsync(CloseType::Graceful);
  for (const Bytes& message : messages) {
    Bytes received(message.size());
    Server->ReadAsync(received).Result();
    ASSERT_EQ(received, message);
  }
  for (const auto& write : writes) EXPECT_EQ(write.Result(), 20'000);

  // The client has sent the end of its stream, and waits for that of the server.
  Bytes one(1);
  EXPECT_EQ(ErrorOf(Server->ReadAsync(one)), SocketErrorCode::Shutdown);
  EXPECT_EQ(ErrorOf(Client->WriteAsync(one)), SocketErrorCode::Shutdown);
  static_cast<void>(Server->CloseAsync(CloseType::Immediate));
  EXPECT_EQ(ErrorOf(Client->ReadAsync(one)), SocketErrorCode::Shutdown);
  // The graceful close is complete only now that the server has ended its stream too.
  closed.Result();
}

TEST_P(ConnectionTest, ForcedClosingEndsWhatStillWaits) {
  Bytes one(1), another(1);
  // Too much for the buffers on the way, and the server isn't reading, so the write is still
  // waiting when the close comes.
  const Bytes large(20'000'000);
  const Task<int32_t> read = Client->ReadAsync(one), next = Client->ReadAsync(another);
  const Task<int32_t> write = Client->WriteAsync(large);
  Client->CloseAsync(CloseType::Forced).Result();
  EXPECT_EQ(ErrorOf(read), SocketErrorCode::ConnectionReset);
  EXPECT_NE(ErrorOf(next), SocketErrorCode());
  EXPECT_EQ(ErrorOf(write), SocketErrorCode::ConnectionReset);
  EXPECT_NE(ErrorOf(Client->WriteAsync(one)), SocketErrorCode());
  EXPECT_EQ(ErrorOf(Client->CloseAsync(CloseType::Forced)), SocketErrorCode::NotConnected);
  // Part of the data may have arrived before the close. Asking for all of it makes sure that the
  // read runs into the reset.
  Bytes more(large.size());
  EXPECT_EQ(ErrorOf(Server->ReadAsync(more)), SocketErrorCode::ConnectionReset);
}

TEST_P(ConnectionTest, ClosingAtOnceStillSendsWhatWasWritten) {
  const Bytes large(3'000'000, 7);
  Bytes received(large.size()), one(1);
  // The read waits for data that the server never sends. The close has to end it, but must not
  // take the write with it.
  const Task<int32_t> write = Client->WriteAsync(large), read = Client->ReadAsync(one);
  const Task<> closed = Client->CloseAsync(CloseType::Immediate);
  EXPECT_EQ(Server->ReadAsync(received).Result(), 3'000'000);
  EXPECT_EQ(received, large);
  closed.Result();
  EXPECT_EQ(ErrorOf(read), SocketErrorCode::Shutdown);
}

TEST_P(ConnectionTest, ClosingAtOnceLosesNothingWhateverStaysUnread) {
  const Bytes large(3'000'000, 7);
  Bytes received(large.size()), one(1);
  // The client never reads these bytes. Closing a TCP socket with unread input commonly sends a
  // reset, which can destroy data still on its way to the peer; the test shows that this doesn't
  // happen here.
  Server->WriteAsync(Bytes(100'000)).Result();
  const Task<int32_t> write = Client->WriteAsync(large);
  const Task<> closed = Client->CloseAsync(CloseType::Immediate);
  EXPECT_EQ(Server->ReadAsync(std::span(received).first(1000)).Result(), 1000);
  // The client closes while the rest is on its way.
  Transport.Sockets->Delay(TimeSpan::FromMilliseconds(5)).Result();
  // 3'000'000 bytes less the 1000 already read.
  EXPECT_EQ(Server->ReadAsync(std::span(received).subspan(1000)).Result(), 2'999'000);
  EXPECT_EQ(received, large);
  EXPECT_EQ(ErrorOf(Server->ReadAsync(one)), SocketErrorCode::Shutdown);
}

TEST_P(ConnectionTest, ReportsQuietPeriodsWhileItIsOpen) {
  // Atomic, because the callbacks may run on another thread than the test.
  std::atomic<int> calls = 0, filtered = 0;
  Client->WatchIdle(ConnectionIdleHandler(TimeSpan::FromMilliseconds(5), {}, nullptr, [&] { calls++; }));
  Server->WatchIdle(ConnectionIdleHandler(
      TimeSpan::FromMilliseconds(5), [](SocketEvent waitsFor) { return waitsFor == SocketEvent::Read; },
      nullptr, [&] { filtered++; }));
  while (calls < 3) Transport.Sockets->Delay(TimeSpan::FromMilliseconds(1)).Result();
  // By now the client has reported three periods of 5 ms, time enough for the server's filter to
  // have been asked as well.
  EXPECT_EQ(filtered, 0) << "it waits for nothing yet";
  Bytes one(1);
  const Task<int32_t> read = Server->ReadAsync(one);
  while (filtered < 1) Transport.Sockets->Delay(TimeSpan::FromMilliseconds(1)).Result();
  Client->CloseAsync(CloseType::Forced).Result();
  const int atEnd = calls;
  // Long enough for about three more periods, had the watching gone on after the close.
  Transport.Sockets->Delay(TimeSpan::FromMilliseconds(15)).Result();
  EXPECT_EQ(calls, atEnd);
}

INSTANTIATE_TEST_SUITE_P(, ConnectionTest, testing::Bool(),
                         [](const auto& tls) { return tls.param ? "Tls" : "Plain"; });

}  // namespace
}  // namespace OrvexNet
