// A typed event. Raising it calls its handlers in the order in which they were added, at once, on the raising
// thread. The list is read once: what a handler adds or removes shows from the next raise on.
//
// Threads: an event is raised by one thread, its own. Any thread may add and remove handlers of an event that
// the main thread raises; events of other threads are touched by their own thread only.
#pragma once
#include <atomic>
#include <memory>
#include <vector>

#include "engine/core/handler.h"

namespace Engine {

// Keeps lists that a running raise may still read, and frees them when nobody can.
class ReplacedHandlerLists {
 public:
  struct List {
    virtual ~List() = default;
  };
  static void Add(const List* list);
  // Frees what other threads replaced in events of the main thread; the main thread's frame ends with it.
  static void FreeThoseOfOtherThreads();

  // One raise on this thread. Not locked, not atomic: it counts for its thread alone.
  struct Raise {
    Raise() { ++Running; }
    ~Raise() {
      if (--Running == 0 && Waiting) [[unlikely]]
        RaisesEnded();
    }
  };

 private:
  static void RaisesEnded();
  static constinit thread_local int Running;
  static constinit thread_local bool Waiting;
};

// Lets subscriptions find out that their event is gone. Made when somebody first asks for it.
class LifeToken {
 public:
  std::weak_ptr<void> Watch();

 private:
  std::shared_ptr<void> _life;
};

template <class... Arguments>
class Event {
 public:
  using Handler = Engine::Handler<Arguments...>;

  constexpr Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;
  ~Event() { Clear(); }

  void Add(const Handler& handler) {
    Replace([&](const List* current) {
      auto next = std::make_unique<List>();
      next->Handlers.reserve((current ? current->Handlers.size() : 0) + 1);
      if (current) next->Handlers = current->Handlers;
      next->Handlers.push_back(handler);
      return next;
    });
  }

  // Takes out the last handler that is equal to this one, if there is one.
  void Remove(const Handler& handler) {
    if (!Has(handler)) return;
    Replace([&](const List* current) -> std::unique_ptr<List> {
      if (!current) return nullptr;
      auto next = std::make_unique<List>(*current);
      for (size_t i = next->Handlers.size(); i-- > 0;) {
        if (!(next->Handlers[i] == handler)) continue;
        next->Handlers.erase(next->Handlers.begin() + i);
        break;
      }
      return next->Handlers.empty() ? nullptr : std::move(next);
    });
  }

  void Clear() {
    if (const List* last = _handlers.exchange(nullptr)) ReplacedHandlerLists::Add(last);
  }

  void Raise(Arguments... arguments) const {
    const List* list = _handlers.load(std::memory_order_acquire);
    if (!list) return;
    ReplacedHandlerLists::Raise running;
    for (const Handler& handler : list->Handlers) handler(arguments...);
  }

  bool HasHandlers() const { return _handlers.load(std::memory_order_acquire) != nullptr; }
  std::weak_ptr<void> Life() { return _life.Watch(); }
  size_t Count() const {
    const List* list = _handlers.load(std::memory_order_acquire);
    return list ? list->Handlers.size() : 0;
  }

 private:
  struct List : ReplacedHandlerLists::List {
    std::vector<Handler> Handlers;
  };

  bool Has(const Handler& handler) const {
    const List* list = _handlers.load(std::memory_order_acquire);
    if (!list) return false;
    for (const Handler& known : list->Handlers) {
      if (known == handler) return true;
    }
    return false;
  }

  template <class Build>
  void Replace(Build build) {
    const List* current = _handlers.load(std::memory_order_acquire);
    std::unique_ptr<List> next;
    do {
      next = build(current);
    } while (!_handlers.compare_exchange_weak(current, next.get(), std::memory_order_acq_rel));
    next.release();
    if (current) ReplacedHandlerLists::Add(current);
  }

  std::atomic<const List*> _handlers = nullptr;
  LifeToken _life;
};

}  // namespace Engine
