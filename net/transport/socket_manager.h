// The thread that waits for all sockets at once. It sleeps until a socket that somebody waits for is ready, a
// time is up, or work was posted to its scheduler; an idle connection wakes nobody. Any thread may call.
#pragma once
#include <atomic>
#include <memory>
#include <optional>
#include <thread>

#include "base/services/service_provider.h"
#include "base/values/time.h"
#include "engine/core/ptr.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/transport/forward.h"

namespace OrvexNet {

enum class SocketEvent : uint32_t { None = 0, Read = 1, Write = 2, Error = 4, Timeout = 8, All = 15 };
constexpr SocketEvent operator|(SocketEvent a, SocketEvent b) {
  return SocketEvent(uint32_t(a) | uint32_t(b));
}
constexpr SocketEvent operator&(SocketEvent a, SocketEvent b) {
  return SocketEvent(uint32_t(a) & uint32_t(b));
}
constexpr bool Has(SocketEvent events, SocketEvent event) { return (events & event) != SocketEvent::None; }

// Counts since the last report, which sets them back to 0.
struct SocketMetrics {
  std::atomic<int32_t> NotifyCount, NotifyRiseCount, NotifyFallCount, NotifyShutdownCount, WakeupCount,
      SelectFailureCount, ReadEventCount, WriteEventCount, ErrorEventCount, TimeoutEventCount, TaskCount;
};

class SocketManager : public Orvex::IDisposable {
 public:
  explicit SocketManager(Engine::Ptr<SocketScheduler> scheduler);
  ~SocketManager() override { Dispose(); }

  // Ends the thread. What still waits is cancelled, and so are later calls. Connections that wait for their
  // peer keep the manager alive: whoever made it calls this.
  void Dispose() override;

  // Ends on the socket thread when the socket is ready for one of these events, telling which, or with
  // Timeout. Closing the socket cancels it.
  Engine::Task<SocketEvent> Select(Engine::Ptr<Socket> socket, SocketEvent events,
                                   std::optional<Orvex::TimeSpan> timeout = {},
                                   Engine::CancellationToken token = {});
  // Ends on the socket thread when the time is up.
  Engine::Task<> Delay(Orvex::TimeSpan time, Engine::CancellationToken token = {});

  const Engine::Ptr<SocketScheduler>& Scheduler() const { return _scheduler; }
  SocketMetrics& Metrics() const;

 private:
  class Loop;

  const Engine::Ptr<SocketScheduler> _scheduler;
  const std::shared_ptr<Loop> _loop;
  std::thread _thread;
};

}  // namespace OrvexNet
