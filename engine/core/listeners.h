// The subscriptions of one owner, ended together: by Clear, or when the owner that holds this member is
// destroyed. Events that are gone by then are no matter.
#pragma once
#include <functional>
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
  void Add(Event<Arguments...>& event, Target* target, void (Owner::*operation)(Arguments...)) {
    Add(event, Handler<Arguments...>(target, operation));
  }

  template <class... Arguments>
  void Add(Event<Arguments...>& event, const std::type_identity_t<Handler<Arguments...>>& handler) {
    event.Add(handler);
    _subscriptions.push_back(std::make_unique<To<Arguments...>>(event, handler));
  }

  // Ends the subscriptions, the latest first.
  void Clear() {
    while (!_subscriptions.empty()) {
      std::unique_ptr<Subscription> last = std::move(_subscriptions.back());
      _subscriptions.pop_back();
      last->End();
    }
  }

 private:
  struct Subscription {
    virtual ~Subscription() = default;
    virtual void End() = 0;
  };
  template <class... Arguments>
  struct To : Subscription {
    To(Event<Arguments...>& event, const Handler<Arguments...>& handler)
        : From(event), Life(event.Life()), With(handler) {}
    void End() override {
      if (!Life.expired()) From.Remove(With);
    }
    Event<Arguments...>& From;
    std::weak_ptr<void> Life;
    Handler<Arguments...> With;
  };
  std::vector<std::unique_ptr<Subscription>> _subscriptions;
};

}  // namespace Engine
