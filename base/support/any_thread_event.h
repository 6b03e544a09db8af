// An event that any thread may raise, and of which any thread may add and remove handlers. Engine::Event is
// the quicker one for what only one thread raises. Handlers run on the raising thread; one that is removed
// meanwhile may still be called by a raise that has begun.
#pragma once
#include <algorithm>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/handler.h"

namespace Orvex {

template <class... Arguments>
class AnyThreadEvent {
 public:
  using Handler = Engine::Handler<Arguments...>;

  void Add(const Handler& handler) {
    const std::lock_guard lock(_lock);
    auto next = std::make_shared<std::vector<Handler>>(*_handlers);
    next->push_back(handler);
    _handlers = std::move(next);
  }

  // Takes out the last handler that is equal to this one, if there is one.
  void Remove(const Handler& handler) {
    const std::lock_guard lock(_lock);
    auto next = std::make_shared<std::vector<Handler>>(*_handlers);
    const auto last = std::find(next->rbegin(), next->rend(), handler);
    if (last == next->rend()) return;
    next->erase(std::next(last).base());
    _handlers = std::move(next);
  }

  void Raise(Arguments... arguments) const {
    std::unique_lock lock(_lock);
    const std::shared_ptr<const std::vector<Handler>> handlers = _handlers;
    lock.unlock();
    for (const Handler& handler : *handlers) handler(arguments...);
  }

  bool HasHandlers() const {
    const std::lock_guard lock(_lock);
    return !_handlers->empty();
  }

 private:
  mutable std::mutex _lock;
  std::shared_ptr<const std::vector<Handler>> _handlers = std::make_shared<std::vector<Handler>>();
};

}  // namespace Orvex
