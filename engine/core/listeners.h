// The subscriptions of one owner, ended together: by Clear, or when the owner that holds this member is
// destroyed. Events that are gone by then are no matter. Components have theirs from their base.
#pragma once
#include <memory>

#include "engine/core/event.h"

namespace Engine {

class Listeners {
 public:
  Listeners() = default;
  Listeners(const Listeners&) = delete;
  Listeners& operator=(const Listeners&) = delete;
  ~Listeners();

  template <class Target, class Owner, class... Arguments>
  void Add(LastingEvent<Arguments...>& event, Target* target, void (Owner::*operation)(Arguments...)) {
    Add(event, Handler<Arguments...>(target, operation));
  }

  template <class... Arguments>
  void Add(LastingEvent<Arguments...>& event, const std::type_identity_t<Handler<Arguments...>>& handler) {
    event.Add(handler);
    Keep(event, handler.Any());
  }

  // Ends the subscriptions, the latest first.
  void Clear();

  // What is added while this is set is brief: ClearBrief ends it, and leaves the others.
  bool AreBrief = false;
  void ClearBrief();

 private:
  // A list, since every component has this member and most subscribe to nothing.
  struct Subscription {
    AnyEvent* Event;
    std::weak_ptr<void> EventLife;
    AnyHandler Handler;
    bool IsBrief;
    std::unique_ptr<Subscription> Earlier;
  };
  void Keep(AnyEvent& event, const AnyHandler& handler);

  std::unique_ptr<Subscription> _latest;
};

}  // namespace Engine
