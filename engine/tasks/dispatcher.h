// A thread's queue of work posted by other threads and by finished tasks. Code that awaits a task goes on
// through the dispatcher of the thread on which it awaited.
#pragma once
#include <memory>
#include <mutex>
#include <vector>

#include "engine/tasks/work.h"

namespace Engine {

class Dispatcher {
 public:
  Dispatcher();
  virtual ~Dispatcher();
  Dispatcher(const Dispatcher&) = delete;
  Dispatcher& operator=(const Dispatcher&) = delete;

  // Any thread may post. Work begins in the order in which it was posted.
  virtual void Post(Work work) = 0;
  // The same for code that has awaited something, which may go on sooner.
  virtual void Resume(Work code) { Post(std::move(code)); }

  // Reaches a dispatcher that may be gone before the work is ready, as a world may end before a download
  // does: what comes too late is dropped.
  class Address {
   public:
    explicit operator bool() const { return _place != nullptr; }
    bool operator==(const Address&) const = default;
    void Post(Work work) const;
    void Resume(Work code) const;

   private:
    friend class Dispatcher;
    struct Place;
    std::shared_ptr<Place> _place;
  };
  const Address& GetAddress() const { return _address; }

  // The calling thread's dispatcher, or none: there, awaiting code goes on where the awaited task completes.
  static Dispatcher* Current();
  static Address CurrentAddress() { return Current() ? Current()->GetAddress() : Address(); }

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

 protected:
  // Its address leads nowhere from now on. A dispatcher to which others may still post begins its destructor
  // with this.
  void Close();

 private:
  Address _address;
};

// Collects work until its thread runs it, a turn at a time. The main thread's turn comes once per frame.
class QueueDispatcher : public Dispatcher {
 public:
  ~QueueDispatcher() override;
  void Post(Work work) override;
  void Resume(Work code) override;

  // Runs what was posted before this turn, and code that awaited some of it. Other work that is posted meanwhile waits
  // for the next turn. A piece of work that throws is logged, and the turn goes on.
  void RunOneTurn();
  bool IsEmpty() const;

 private:
  std::vector<Work> TakeTurn();

  mutable std::mutex _lock;
  std::vector<Work> _waiting;
  // Only its own thread uses these.
  std::vector<Work> _resumed;
  bool _isInTurn = false;
};

}  // namespace Engine
