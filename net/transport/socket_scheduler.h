// The socket thread's queue of work. Everything that belongs to a connection runs here, one piece at a time,
// and so needs no locks:
//
//   co_await Orvex::ContinueOn(*scheduler);
//
// While no socket thread runs (before it starts and after it ends) the work runs on the shared background
// threads, still one piece at a time. A scheduler lives at least as long as code that waits on it.
#pragma once
#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/tasks/dispatcher.h"

namespace OrvexNet {

class SocketScheduler : public Engine::Dispatcher, public std::enable_shared_from_this<SocketScheduler> {
 public:
  void Post(Engine::Work work) override;

  // The socket thread's side. The thread takes the queue over, is notified of work that other threads post,
  // and runs the work when it drains, also the work that this work posts. Draining answers how much there
  // was.
  void Register(std::function<void()> notify);
  int32_t Drain();
  void Unregister();

 private:
  void RunInBackground();
  void StartInBackgroundLocked();
  void CheckAccess() const;

  std::mutex _lock;
  std::vector<Engine::Work> _tasks;
  std::function<void()> _notify;  // set while a socket thread is registered
  bool _inBackground = false;
  std::condition_variable _backgroundEnded;
};

}  // namespace OrvexNet
