// A thread's queue of work posted by other threads and by finished tasks. Code that awaits a task goes on
// through the dispatcher of the thread on which it awaited.
#pragma once
#include <mutex>
#include <vector>

#include "engine/tasks/work.h"

namespace Engine {

class Dispatcher {
 public:
  virtual ~Dispatcher() = default;

  // Any thread may post. Work runs in the order in which it was posted.
  virtual void Post(Work work) = 0;

  // The calling thread's dispatcher, or none: there, awaiting code goes on where the awaited task completes.
  static Dispatcher* Current();

  // Makes a dispatcher the calling thread's own while it lives.
  class Scope {
   public:
    explicit Scope(Dispatcher* dispatcher);
    ~Scope();
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

   private:
    Dispatcher* _previous;
  };
};

// Collects work until its thread runs it, a turn at a time. The main thread's turn comes once per frame.
class QueueDispatcher : public Dispatcher {
 public:
  void Post(Work work) override;

  // Runs what was posted before this turn. Work posted meanwhile waits for the next turn.
  // A piece of work that throws is logged, and the turn goes on.
  void RunOneTurn();
  bool IsEmpty() const;

 private:
  mutable std::mutex _lock;
  std::vector<Work> _waiting;
};

}  // namespace Engine
