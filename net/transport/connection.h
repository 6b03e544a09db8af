// A connection to a peer, plain or TLS, and what all connections share.
#pragma once
#include <functional>
#include <optional>
#include <span>

#include "base/values/time.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/transport/socket_manager.h"

namespace OrvexNet {

enum class CloseType : uint32_t {
  Graceful =
      0,  // sends what waits to be sent, then waits until reads have seen the end of what the peer sends
  Immediate = 1,  // sends what waits to be sent; pending reads fail
  Forced = 2,     // at once: pending reads and writes fail, and the peer sees a broken connection
};

// Calls back whenever the connection has been quiet for the delay. A filter is asked first, with what the
// connection is waiting for (Read, Write). Without a context the call comes on the socket thread.
struct ConnectionIdleHandler {
  ConnectionIdleHandler(Orvex::TimeSpan delay, std::function<bool(SocketEvent)> filter,
                        Engine::Dispatcher* context, std::function<void()> callback);

  Orvex::TimeSpan Delay;
  std::function<bool(SocketEvent)> Filter;
  Engine::Dispatcher* Context;
  std::function<void()> Callback;
};

// Any thread may call. Reads are served in the order in which they were asked for, and so are writes. A read
// or write that can't end, because the peer or this side closed the connection, fails with a SocketError.
// Buffers stay the caller's and must live until the task ends.
class IConnection {
 public:
  virtual ~IConnection() = default;

  // Ends when at least the required number of bytes have come, by default all that the buffer holds, with
  // their number. None required still waits for the first ones.
  virtual Engine::Task<int32_t> ReadAsync(std::span<uint8_t> buffer, int32_t required = -1) = 0;
  // Ends when at least the required number of bytes have been handed to the system, by default all of them.
  virtual Engine::Task<int32_t> WriteAsync(std::span<const uint8_t> data, int32_t required = -1) = 0;
  // Fails with NotConnected when the connection is closed, or closing, already; one with TLS only when this
  // side has closed it.
  virtual Engine::Task<> CloseAsync(CloseType type) = 0;

  // Replaces the idle handler; none ends the watch. Closing ends it, too.
  virtual void WatchIdle(std::optional<ConnectionIdleHandler> handler) = 0;
};

// While the registration lives, cancelling the token breaks the connection off, and so ends every read and
// write.
[[nodiscard]] Engine::CancellationToken::Registration CloseWhenCancelled(
    const Engine::Ptr<IConnection>& connection, const Engine::CancellationToken& token);

}  // namespace OrvexNet
