// Lets one request of a kind run at a time; the next one waits for its end. Those of other kinds don't wait.
//
//   Start(WaitForRequestType<LeaderboardRequest>::GatedRequest(SendRequest(player)));
#pragma once
#include "engine/scene/routine.h"

namespace Zal {

template <class T>
class WaitForRequestType {
 public:
  static Engine::Routine GatedRequest(Engine::Routine performRequestSend) {
    while (_busy) co_await Engine::NextFrame();
    const Gate gate;
    co_await std::move(performRequestSend);
  }

 private:
  // Opened again also when the request fails, or is stopped on the way.
  struct Gate {
    Gate() { _busy = true; }
    ~Gate() { _busy = false; }
    Gate(const Gate&) = delete;
  };
  static inline bool _busy = false;
};

}  // namespace Zal
