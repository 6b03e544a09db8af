#include "engine/tasks/together.h"

#include <algorithm>
#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <thread>
#include <vector>

namespace Engine {

namespace {

class Helpers {
 public:
  Helpers() {
    for (unsigned i = 1; i < std::min(std::thread::hardware_concurrency(), MOST); i++)
      _threads.emplace_back([this](const std::stop_token& end) { Help(end); });
  }

  void Share(const std::function<void()>& work) {
    std::unique_lock lock(_lock);
    _work = &work;
    _turn++;
    _begun.notify_all();
    lock.unlock();
    work();
    lock.lock();
    _work = nullptr;  // who hasn't come yet isn't needed any more
    _ended.wait(lock, [this] { return _busy == 0; });
  }

 private:
  static constexpr unsigned MOST = 8;  // threads, with the main one

  void Help(const std::stop_token& end) {
    std::unique_lock lock(_lock);
    uint64_t last = 0;
    while (_begun.wait(lock, end, [&] { return _work && _turn != last; })) {
      last = _turn;
      const std::function<void()>& work = *_work;
      _busy++;
      lock.unlock();
      work();
      lock.lock();
      if (--_busy == 0) _ended.notify_one();
    }
  }

  std::mutex _lock;
  std::condition_variable_any _begun;
  std::condition_variable _ended;
  const std::function<void()>* _work = nullptr;
  uint64_t _turn = 0;
  int _busy = 0;
  std::vector<std::jthread> _threads;  // the last member: they end before what they use
};

}  // namespace

void DoTogether(const std::function<void()>& work) noexcept {
  static Helpers helpers;
  helpers.Share(work);
}

}  // namespace Engine
