#include "engine/core/event.h"

#include <algorithm>
#include <mutex>

#include "engine/core/log.h"
#include "engine/core/main_thread.h"

namespace Engine {

constinit thread_local int ReplacedHandlerLists::Running = 0;
constinit thread_local bool ReplacedHandlerLists::Waiting = false;

namespace {

using Lists = std::vector<std::unique_ptr<const HandlerList>>;

// Replaced while this thread was raising.
thread_local Lists OfThisThread;

// Replaced by other threads, in events that the main thread may be raising.
std::mutex OfOthersLock;
Lists OfOthers;

// Held while a list is replaced. Raising takes no lock, and nothing of a handler's own runs under it.
constinit std::mutex ChangeLock;

}  // namespace

void ReplacedHandlerLists::Add(std::unique_ptr<const HandlerList> list) {
  if (!list) return;
  if (Running > 0) {
    OfThisThread.push_back(std::move(list));
    Waiting = true;
  } else if (!IsMainThread()) {
    std::lock_guard lock(OfOthersLock);
    OfOthers.push_back(std::move(list));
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
  Lists ended;
  std::lock_guard lock(OfOthersLock);
  ended.swap(OfOthers);
}

void FailedHandlers::Add() {
  if (_first) return LogCaught("Event", "Another listener failed: ");
  _first = std::current_exception();
}

void EventGroup::Clear() {
  std::vector<AnyEvent*> used;
  {
    std::lock_guard lock(ChangeLock);
    used.swap(_used);
    for (AnyEvent* event : used) event->_unknownTo = this;
  }
  for (AnyEvent* event : used) event->Clear();
}

void AnyEvent::Add(const AnyHandler& handler) {
  auto next = std::make_unique<HandlerList>();
  std::unique_ptr<const HandlerList> last;
  {
    std::lock_guard lock(ChangeLock);
    const HandlerList* current = _handlers.load(std::memory_order_relaxed);
    next->reserve((current ? current->size() : 0) + 1);
    if (current) next->assign(current->begin(), current->end());
    next->push_back(handler);
    if (_unknownTo) {
      _unknownTo->_used.push_back(this);
      _unknownTo = nullptr;
    }
    last.reset(current);
    _handlers.store(next.release(), std::memory_order_release);
  }
  ReplacedHandlerLists::Add(std::move(last));
}

void AnyEvent::Remove(const AnyHandler& handler) {
  std::unique_ptr<const HandlerList> last;
  {
    std::lock_guard lock(ChangeLock);
    const HandlerList* current = _handlers.load(std::memory_order_relaxed);
    if (!current) return;
    const auto found = std::find(current->rbegin(), current->rend(), handler);
    if (found == current->rend()) return;
    std::unique_ptr<HandlerList> next;
    if (current->size() > 1) {
      next = std::make_unique<HandlerList>(*current);
      next->erase(next->end() - 1 - (found - current->rbegin()));
    }
    last.reset(current);
    _handlers.store(next.release(), std::memory_order_release);
  }
  ReplacedHandlerLists::Add(std::move(last));
}

void AnyEvent::Clear() {
  std::unique_ptr<const HandlerList> last;
  {
    std::lock_guard lock(ChangeLock);
    last.reset(_handlers.exchange(nullptr, std::memory_order_acq_rel));
  }
  ReplacedHandlerLists::Add(std::move(last));
}

size_t AnyEvent::Count() const {
  const HandlerList* list = Handlers();
  return list ? list->size() : 0;
}

std::weak_ptr<void> AnyEvent::Life() {
  std::lock_guard lock(ChangeLock);
  if (!_life) _life = new std::shared_ptr<void>(std::make_shared<char>());
  return *_life;
}

void AnyEvent::End() {
  Clear();
  delete _life;
}

}  // namespace Engine
