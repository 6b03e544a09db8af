#include "engine/core/event.h"

#include <memory>
#include <mutex>

#include "engine/core/main_thread.h"

namespace Engine {

constinit thread_local int ReplacedHandlerLists::Running = 0;
constinit thread_local bool ReplacedHandlerLists::Waiting = false;

namespace {

using Lists = std::vector<std::unique_ptr<const ReplacedHandlerLists::List>>;

// Replaced while this thread was raising.
thread_local Lists OfThisThread;

// Replaced by other threads, in events that the main thread may be raising.
std::mutex OfOthersLock;
Lists OfOthers;

}  // namespace

std::weak_ptr<void> LifeToken::Watch() {
  static std::mutex lock;
  std::lock_guard guard(lock);
  if (!_life) _life = std::make_shared<char>();
  return _life;
}

void ReplacedHandlerLists::Add(const List* list) {
  std::unique_ptr<const List> kept(list);
  if (Running > 0) {
    OfThisThread.push_back(std::move(kept));
    Waiting = true;
  } else if (!IsMainThread()) {
    std::lock_guard lock(OfOthersLock);
    OfOthers.push_back(std::move(kept));
  }
}

void ReplacedHandlerLists::RaisesEnded() {
  Waiting = false;
  Lists ended;
  ended.swap(OfThisThread);
  if (IsMainThread()) return;
  std::lock_guard lock(OfOthersLock);
  for (auto& list : ended) OfOthers.push_back(std::move(list));
}

void ReplacedHandlerLists::FreeThoseOfOtherThreads() {
  if (Running > 0) return;
  std::lock_guard lock(OfOthersLock);
  OfOthers.clear();
}

}  // namespace Engine
