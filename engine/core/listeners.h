// The subscriptions of one owner, ended together: by Clear, or when the owner that holds this member is
// destroyed. Events that are gone by then are no matter.
#pragma once
#include <memory>
#include <vector>

#include "engine/core/event.h"

namespace Engine {

class Listeners {
 public:
  Listeners() = default;
  Listeners(const Listeners&) = delete;
  Listeners& operator=(const Listeners&) = delete;
  ~Listeners() { Clear(); }

  template <class Target, class Owner, class... Arguments>
  void Add(LastingEvent<Arguments...>& event, Target* target, void (Owner::*operation)(Arguments...)) {
    Add(event, Handler<Arguments...>(target, operation));
  }

  template <class... Arguments>
  void Add(LastingEvent<Arguments...>& event, const std::type_identity_t<Handler<Arguments...>>& handler) {
    event.Add(handler);
    _subscriptions.push_back({&event, event.Life(), handler.Any()});
  }

  // Ends the subscriptions, the latest first.
  void Clear();

 private:
  struct Subscription {
    AnyEvent* Event;
    std::weak_ptr<void> EventLife;
    AnyHandler Handler;
  };
  std::vector<Subscription> _subscriptions;
};

}  // namespace Engine
