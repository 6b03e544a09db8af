#include "net/transport/socket_manager.h"

#include <cerrno>
#include <mutex>
#include <poll.h>
#include <vector>

#include "base/support/monotonic_time.h"
#include "net/transport/socket_pair.h"
#include "net/transport/socket_scheduler.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Ptr;
using Engine::Task;
using Engine::TaskSource;
using Orvex::MonotonicTime;

namespace {

struct PendingSelect {
  Ptr<Socket> Waited;  // none for a mere delay
  SocketEvent Events = SocketEvent::None;
  std::optional<MonotonicTime> Expiration;
  CancellationToken Token;
  CancellationToken::Registration WakesThread;
  TaskSource<SocketEvent> Source;
  SocketEvent Result = SocketEvent::None;

  bool IsCancelled() const { return Token.IsCancelled() || (Waited && Waited->Handle() < 0); }
};

pollfd ToPoll(const PendingSelect& select) {
  const int events = (Has(select.Events, SocketEvent::Read) ? POLLIN : 0) |
                     (Has(select.Events, SocketEvent::Write) ? POLLOUT : 0);
  return {.fd = select.Waited->Handle(), .events = static_cast<short>(events)};
}

SocketEvent FromPoll(int events, SocketEvent wanted) {
  SocketEvent ready = SocketEvent::None;
  if (events & POLLIN) ready = ready | SocketEvent::Read;
  if (events & POLLOUT) ready = ready | SocketEvent::Write;
  // A broken socket is ready for everything: the next call on it tells what happened.
  if (events & (POLLERR | POLLHUP | POLLNVAL))
    ready = SocketEvent::Read | SocketEvent::Write | SocketEvent::Error;
  return ready & wanted;
}

}  // namespace

// What the thread shares with those who call. It lives until both are done with it.
class SocketManager::Loop : public std::enable_shared_from_this<Loop> {
 public:
  explicit Loop(Ptr<SocketScheduler> scheduler) : _scheduler(std::move(scheduler)) {}

  Task<SocketEvent> Add(PendingSelect select);
  void Run();
  void End();
  bool IsThisThread() const { return _thread == std::this_thread::get_id(); }

  SocketMetrics Metrics{};

 private:
  void Notify();
  void NotifyLocked();
  void LowerSignal();
  // False when the thread shall end.
  bool TakeRequests();
  void Wait();
  // Takes out those for which the function answers a result, and ends them with it. None stands for
  // cancelled.
  template <class Judge>
  void EndThose(Judge judge);
  void Count(SocketEvent result);

  const Ptr<SocketScheduler> _scheduler;

  std::mutex _lock;
  std::vector<PendingSelect> _added;
  SocketPair _signal;
  bool _raised = false;
  bool _ending = false;

  // The thread's own.
  std::atomic<std::thread::id> _thread;
  std::vector<PendingSelect> _selects;
  std::vector<pollfd> _polled;
  bool _signalReady = false;
};

Task<SocketEvent> SocketManager::Loop::Add(PendingSelect select) {
  const Task<SocketEvent> task = select.Source.GetTask();
  if (select.Token.IsCancelled()) {
    select.Source.SetCancelled();
    return task;
  }
  select.WakesThread = select.Token.WhenCancelled([self = shared_from_this()] { self->Notify(); });
  std::lock_guard lock(_lock);
  if (_ending) {
    select.Source.SetCancelled();
    return task;
  }
  _added.push_back(std::move(select));
  if (!IsThisThread()) NotifyLocked();
  return task;
}

void SocketManager::Loop::Notify() {
  std::lock_guard lock(_lock);
  NotifyLocked();
}

void SocketManager::Loop::NotifyLocked() {
  Metrics.NotifyCount++;
  if (std::exchange(_raised, true)) return;
  Metrics.NotifyRiseCount++;
  if (!_signal.Raise()) Metrics.NotifyShutdownCount++;
}

void SocketManager::Loop::End() {
  std::lock_guard lock(_lock);
  _ending = true;
  NotifyLocked();
}

void SocketManager::Loop::Run() {
  _thread = std::this_thread::get_id();
  const Engine::Dispatcher::Scope scope(_scheduler.Get());
  _scheduler->Register([this] { Notify(); });
  while (true) {
    // In this order, so that whatever comes after it was looked for raises the signal again and ends the
    // wait.
    LowerSignal();
    Metrics.TaskCount += _scheduler->Drain();
    if (!TakeRequests()) break;
    Wait();
    EndThose([now = MonotonicTime::Now()](const PendingSelect& select) -> std::optional<SocketEvent> {
      if (select.IsCancelled()) return SocketEvent::None;
      if (select.Result != SocketEvent::None) return select.Result;
      if (select.Expiration && *select.Expiration <= now) return SocketEvent::Timeout;
      return {};
    });
  }
  EndThose([](const PendingSelect&) { return std::optional(SocketEvent::None); });
  _scheduler->Drain();
  _scheduler->Unregister();
}

void SocketManager::Loop::LowerSignal() {
  std::lock_guard lock(_lock);
  if (!_raised && !_signalReady) return;
  Metrics.NotifyFallCount++;
  if (!_signal.Lower()) Metrics.NotifyShutdownCount++;
  _raised = false;
}

bool SocketManager::Loop::TakeRequests() {
  std::lock_guard lock(_lock);
  for (PendingSelect& added : _added) _selects.push_back(std::move(added));
  _added.clear();
  _polled.assign(1, {.fd = _signal.Waited().Handle(), .events = POLLIN});
  return !_ending;
}

void SocketManager::Loop::Wait() {
  std::optional<MonotonicTime> earliest;
  for (const PendingSelect& select : _selects) {
    // The system takes no more entries than a program may have files: mere delays stay out.
    if (select.Waited) _polled.push_back(ToPoll(select));
    if (select.IsCancelled()) earliest = MonotonicTime();
    if (select.Expiration && (!earliest || select.Expiration < earliest)) earliest = select.Expiration;
  }
  timespec time{};
  if (earliest) {
    const int64_t ticks = std::max<int64_t>(0, (*earliest - MonotonicTime::Now()).Ticks);
    time = {.tv_sec = ticks / Orvex::TimeSpan::TICKS_PER_SECOND,
            .tv_nsec = ticks % Orvex::TimeSpan::TICKS_PER_SECOND * 100};
  }
  if (ppoll(_polled.data(), _polled.size(), earliest ? &time : nullptr, nullptr) < 0) {
    if (errno != EINTR) Metrics.SelectFailureCount++;
    _signalReady = false;
    return;
  }
  Metrics.WakeupCount++;
  _signalReady = _polled[0].revents != 0;
  size_t place = 0;
  for (PendingSelect& select : _selects)
    if (select.Waited) select.Result = FromPoll(_polled[++place].revents, select.Events);
}

template <class Judge>
void SocketManager::Loop::EndThose(Judge judge) {
  std::vector<std::pair<TaskSource<SocketEvent>, SocketEvent>> ended;
  std::erase_if(_selects, [&](const PendingSelect& select) {
    const std::optional<SocketEvent> result = judge(select);
    if (result) ended.emplace_back(select.Source, *result);
    return result.has_value();
  });
  // The waiting code goes on right here, and may ask for the next event.
  for (const auto& [source, result] : ended) {
    Count(result);
    if (result == SocketEvent::None) {
      source.SetCancelled();
    } else {
      source.SetResult(result);
    }
  }
}

void SocketManager::Loop::Count(SocketEvent result) {
  if (Has(result, SocketEvent::Read)) Metrics.ReadEventCount++;
  if (Has(result, SocketEvent::Write)) Metrics.WriteEventCount++;
  if (Has(result, SocketEvent::Error)) Metrics.ErrorEventCount++;
  if (Has(result, SocketEvent::Timeout)) Metrics.TimeoutEventCount++;
}

SocketManager::SocketManager(Ptr<SocketScheduler> scheduler)
    : _scheduler(std::move(scheduler)),
      _loop(std::make_shared<Loop>(_scheduler)),
      _thread([loop = _loop] { loop->Run(); }) {}

void SocketManager::Dispose() {
  if (!_thread.joinable()) return;
  _loop->End();
  // The last connection may be dropped by the thread itself, which then ends alone.
  if (_loop->IsThisThread()) {
    _thread.detach();
  } else {
    _thread.join();
  }
}

Task<SocketEvent> SocketManager::Select(Ptr<Socket> socket, SocketEvent events,
                                        std::optional<Orvex::TimeSpan> timeout, CancellationToken token) {
  if (!socket) throw Engine::ArgumentMissing("socket");
  if (events == SocketEvent::None || uint32_t(events) > uint32_t(SocketEvent::All)) {
    throw Engine::RangeError("No such events. (Parameter 'events')");
  }
  std::optional<MonotonicTime> expiration;
  if (timeout) expiration = MonotonicTime::Now() + *timeout;
  return _loop->Add(
      {.Waited = std::move(socket), .Events = events, .Expiration = expiration, .Token = std::move(token)});
}

Task<> SocketManager::Delay(Orvex::TimeSpan time, CancellationToken token) {
  co_await _loop->Add({.Expiration = MonotonicTime::Now() + time, .Token = std::move(token)}).OnAnyThread();
}

SocketMetrics& SocketManager::Metrics() const { return _loop->Metrics; }

}  // namespace OrvexNet
