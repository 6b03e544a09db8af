// Small requests and answers over loopback, one after the other. The yardstick does the same with two threads
// that block on bare local sockets.
#include <benchmark/benchmark.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "net/transport/socket.h"
#include "net/transport/transport_fixture.h"

namespace OrvexNet {
namespace {

using Engine::Ptr;
using Engine::Task;

// Both sides read exactly this many bytes for a message, so no length has to be sent.
constexpr size_t SIZE = 40;

void BlockingSockets(benchmark::State& state) {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) return state.SkipWithError("no sockets");
  // MSG_WAITALL waits for the whole message even if it comes in pieces. The loop ends when recv
  // returns 0 after the shutdown, or -1 on an error.
  std::thread server([end = ends[1]] {
    char message[SIZE];
    while (recv(end, message, SIZE, MSG_WAITALL) > 0) send(end, message, SIZE, MSG_NOSIGNAL);
  });
  char message[SIZE] = {};
  for (auto _ : state) {
    send(ends[0], message, SIZE, 0);
    recv(ends[0], message, SIZE, MSG_WAITALL);
  }
  state.SetItemsProcessed(state.iterations());
  // The order matters: the shutdown wakes the server from its recv, so that join can return, and
  // the sockets are closed only when no thread uses them any more.
  shutdown(ends[0], SHUT_RDWR);
  server.join();
  for (const int end : ends) close(end);
}
BENCHMARK(BlockingSockets)->UseRealTime();

// The loop has no exit of its own; only an exception out of a read or a write finishes it.
Task<> Echo(Ptr<IConnection> connection) {
  std::vector<uint8_t> message(SIZE);
  while (true) {
    co_await connection->ReadAsync(message);
    co_await connection->WriteAsync(message);
  }
}

Task<> Ask(Ptr<IConnection> connection, int64_t times) {
  std::vector<uint8_t> message(SIZE);
  for (int64_t i = 0; i < times; i++) {
    co_await connection->WriteAsync(message);
    co_await connection->ReadAsync(message);
  }
}

// Client and server share one socket thread, which does the work of both.
void Connections(benchmark::State& state, bool secure) {
  TransportFixture transport;
  // Port 0 lets the system choose a free one, which the client then learns from listener.Port().
  const Listener listener(transport.Sockets, 0, secure ? transport.ServerFor({"localhost"}) : nullptr,
                          [](const Ptr<IConnection>& connection) { static_cast<void>(Echo(connection)); });
  const auto client = transport.Clients->ConnectAsync("localhost", listener.Port(), {}, {}, secure).Result();
  // The thread blocks once per 1,000 round trips, which spreads the cost of starting and awaiting
  // a task. KeepRunningBatch counts all 1,000, so an item is still one round trip.
  constexpr int64_t AT_ONCE = 1000;
  while (state.KeepRunningBatch(AT_ONCE)) Ask(client, AT_ONCE).Result();
  state.SetItemsProcessed(state.iterations());
}
BENCHMARK_CAPTURE(Connections, Plain, false)->UseRealTime();
BENCHMARK_CAPTURE(Connections, Tls, true)->UseRealTime();

}  // namespace
}  // namespace OrvexNet
