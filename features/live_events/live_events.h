// The live events of a kind: which run, and which comes next.
//
//   void OnEnabled() override {
//     LiveEvents<BrawlEvent>::Follow(_listeners, [this] { Refresh(); });
//     Refresh();
//   }
//   void Refresh() { _timer->CountDownTo(LiveEvents<BrawlEvent>::Current()); }
//
// Main thread only.
#pragma once
#include "engine/core/contains.h"
#include "engine/core/listeners.h"
#include "features/live_events/glimra_event_manager.h"

namespace Zal {

template <class T>
struct LiveEvents {
  using Events = std::vector<Ptr<T>>;

  // In the server's order.
  static Events Running() {
    return GlimraEventManager::IsValid() ? GlimraEventManager::Instance().GetActiveEvents<T>() : Events();
  }
  // Of those that run and have an end, the one that ends last; or none.
  static Ptr<T> Current() {
    return GlimraEventManager::IsValid() ? GlimraEventManager::Instance().GetActiveEvent<T>() : nullptr;
  }
  // The one that begins first, within a week, or none.
  static Ptr<T> Next() {
    return GlimraEventManager::IsValid() ? GlimraEventManager::Instance().GetEarliestFutureEventOfType<T>()
                                         : nullptr;
  }

  // Calls whenever this has changed: some have begun or ended, or they have been fetched. Not at once.
  static void Follow(Engine::Listeners& listeners, std::function<void()> whenChanged) {
    FollowEach(listeners, [whenChanged = std::move(whenChanged)](const Events&) { whenChanged(); });
  }
  // The same with those that have changed.
  static void FollowEach(Engine::Listeners& listeners,
                         std::function<void(const Events& changed)> whenChanged) {
    listeners.Add(Engine::World::Current().Get<LiveEventNews>().Changed,
                  [whenChanged = std::move(whenChanged)](const GlimraEventManager::Events& all) {
                    Events changed;
                    for (const auto& each : all) {
                      if (const auto event = each.As<T>()) changed.push_back(event);
                    }
                    if (!changed.empty()) whenChanged(changed);
                  });
  }
  // Calls for each that begins and for each that ends: once, however often they are fetched.
  static void FollowStartAndEnd(Engine::Listeners& listeners, std::function<void(const Ptr<T>&)> whenStarted,
                                std::function<void(const Ptr<T>&)> whenEnded = {}) {
    Follow(listeners, [whenStarted, whenEnded, known = Events()]() mutable {
      const Events before = std::exchange(known, Running()), now = known;
      for (const Ptr<T>& event : now)
        if (!IsAmong(before, *event)) whenStarted(event);
      for (const Ptr<T>& event : before)
        if (whenEnded && !IsAmong(now, *event)) whenEnded(event);
    });
  }

 private:
  static bool IsAmong(const Events& events, const T& event) {
    return Engine::Contains(events, event.TrackingId, &T::TrackingId);
  }
};

}  // namespace Zal
