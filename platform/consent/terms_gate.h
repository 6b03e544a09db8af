// Lets a player on who has agreed to the terms of service as they are now, and asks him to when he hasn't. Main thread.
#pragma once
#include <functional>

#include "engine/core/listeners.h"

namespace Zal {

class TermsGate {
 public:
  // Calls back once he has agreed, which may be at once. A later call takes the place of one that waits.
  static void Pass(std::function<void()> whenAgreed = nullptr);

 private:
  void OnAgreed();

  std::function<void()> _whenAgreed;
  Engine::Listeners _listeners;
};

}  // namespace Zal
