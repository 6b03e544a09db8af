#include "engine/core/listeners.h"

#include <utility>

namespace Engine {

void Listeners::Clear() {
  while (!_subscriptions.empty()) {
    const Subscription last = std::move(_subscriptions.back());
    _subscriptions.pop_back();
    if (!last.EventLife.expired()) last.Event->Remove(last.Handler);
  }
}

}  // namespace Engine
