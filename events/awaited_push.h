// Waits for what the server tells once, after it has answered a request with "OK". A server that begins anew in between forgets
// what it had to tell: then whoever waits gives up a moment after the line has returned, when what the server repeats has come.
//
//   AwaitedPush _storage;                                                  // a member
//   _storage.Begin([this] { SetRequestingStorage(false); });               // what is done when it won't come any more
//   _storage.End();                                                        // it has come
#pragma once
#include <functional>

#include "engine/core/listeners.h"
#include "engine/scene/routine.h"

namespace Zal {

class AwaitedPush {
 public:
  AwaitedPush() = default;
  ~AwaitedPush() { End(); }
  AwaitedPush(const AwaitedPush&) = delete;
  AwaitedPush& operator=(const AwaitedPush&) = delete;

  // In place of an earlier wait. Until End, the function is called anew each time the line returns.
  void Begin(std::function<void()> whenGivenUp);
  void End();

 private:
  Engine::Listeners _listeners;
  Engine::RoutineHandle _repetition;
};

}  // namespace Zal
