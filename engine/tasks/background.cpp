#include "engine/tasks/background.h"

#include <condition_variable>
#include <deque>
#include <thread>

#include "engine/core/log.h"

namespace Engine {

namespace {

class BackgroundThreads : public Dispatcher {
 public:
  BackgroundThreads() {
    for (int i = 0; i < THREADS; i++) _threads.emplace_back([this] { Run(); });
  }
  ~BackgroundThreads() override {
    {
      std::lock_guard lock(_lock);
      _ending = true;
      _changed.notify_all();
    }
    for (std::thread& thread : _threads) thread.join();
  }

  void Post(Work work) override {
    std::lock_guard lock(_lock);
    _waiting.push_back(std::move(work));
    _changed.notify_one();
  }

 private:
  static constexpr int THREADS = 4;

  void Run() {
    std::unique_lock lock(_lock);
    while (true) {
      _changed.wait(lock, [this] { return _ending || !_waiting.empty(); });
      if (_ending) return;
      Work work = std::move(_waiting.front());
      _waiting.pop_front();
      lock.unlock();
      try {
        work();
      } catch (...) {
        LogCaught("Engine.Tasks", "Background work failed: ");
      }
      lock.lock();
    }
  }

  std::mutex _lock;
  std::condition_variable _changed;
  std::deque<Work> _waiting;
  bool _ending = false;
  std::vector<std::thread> _threads;
};

}  // namespace

Dispatcher& Background() {
  static BackgroundThreads threads;
  return threads;
}

}  // namespace Engine
