// A typed event. Raising it calls its handlers in the order in which they were added, at once, on the raising
// thread. The list is read once: what a handler adds or removes shows from the next raise on. Without
// handlers, raising costs one load and one test.
//
// One handler that throws keeps the news from nobody else: the others are called first, then the raiser gets what was
// thrown.
//
// Threads: an event is raised by one thread, its own. Any thread may add and remove handlers of an event that
// the main thread raises; events of other threads are touched by their own thread only.
#pragma once
#include <atomic>
#include <exception>
#include <memory>
#include <vector>

#include "engine/core/handler.h"

namespace Engine {

// What an event calls. Never changed once an event holds it.
using HandlerList = std::vector<AnyHandler>;

// Keeps lists that a running raise may still read, and frees them when nobody can.
class ReplacedHandlerLists {
 public:
  static void Add(std::unique_ptr<const HandlerList> list);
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

// What the handlers of one raise have thrown.
class FailedHandlers {
 public:
  // In a catch block. The log has those after the first.
  void Add();
  void ThrowFirst() const {
    if (_first) [[unlikely]]
      std::rethrow_exception(_first);
  }

 private:
  std::exception_ptr _first;
};

class AnyEvent;

// Events that live as long as the process and are cleared together.
class EventGroup {
 public:
  constexpr EventGroup() = default;
  void Clear();

 private:
  friend class AnyEvent;
  std::vector<AnyEvent*> _used;  // those that had handlers since the last Clear
};

// What events have in common, whatever they carry.
class AnyEvent {
 public:
  AnyEvent(const AnyEvent&) = delete;
  AnyEvent& operator=(const AnyEvent&) = delete;

  void Clear();
  bool HasHandlers() const { return Handlers() != nullptr; }
  size_t Count() const;
  // Lets subscriptions find out that their event is gone.
  std::weak_ptr<void> Life();

 protected:
  constexpr AnyEvent() = default;
  constexpr explicit AnyEvent(EventGroup& group) : _unknownTo(&group) {}
  void End();

  const HandlerList* Handlers() const { return _handlers.load(std::memory_order_acquire); }
  void Add(const AnyHandler& handler);
  void Remove(const AnyHandler& handler);

 private:
  friend class EventGroup;
  friend class Listeners;

  std::atomic<const HandlerList*> _handlers = nullptr;
  std::shared_ptr<void>* _life = nullptr;  // made when somebody asks for it
  EventGroup* _unknownTo = nullptr;        // the group that is yet to hear that this event is used
};

// One that lasts as long as the process: a constant, which nothing makes or ends.
template <class... Arguments>
class LastingEvent : public AnyEvent {
 public:
  using Handler = Engine::Handler<Arguments...>;

  constexpr explicit LastingEvent(EventGroup& group) : AnyEvent(group) {}

  void Add(const Handler& handler) { AnyEvent::Add(handler.Any()); }
  // Takes out the last handler that is equal to this one, if there is one.
  void Remove(const Handler& handler) { AnyEvent::Remove(handler.Any()); }

  void Raise(Arguments... arguments) const {
    if (const HandlerList* list = Handlers()) [[unlikely]]
      CallAll(*list, arguments...);
  }

 protected:
  constexpr LastingEvent() = default;

 private:
  static void CallAll(const HandlerList& list, Arguments... arguments) {
    const ReplacedHandlerLists::Raise running;
    FailedHandlers failed;
    for (const AnyHandler& handler : list) {
      try {
        Handler::Call(handler, arguments...);
      } catch (...) {
        failed.Add();
      }
    }
    failed.ThrowFirst();
  }
};

template <class... Arguments>
class Event : public LastingEvent<Arguments...> {
 public:
  constexpr Event() = default;
  ~Event() { AnyEvent::End(); }
};

}  // namespace Engine
