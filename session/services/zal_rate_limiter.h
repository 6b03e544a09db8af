// Limits how often the player may repeat something, such as inviting others, and tells how long he has to wait.
// Whoever needs one adds it to his own object.
#pragma once
#include <deque>
#include <functional>

#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Zal {

class ZALRateLimiter : public Engine::Component {
 public:
  // So many calls within as many times the seconds between two.
  void Init(int32_t numOfCall, int32_t minTimeBetweenEachCall);

  // Calls the first one, or, when the player has to wait, the second one with the seconds.
  void RateLimit(const std::function<void()>& callback,
                 const std::function<void(int64_t seconds)>& rateLimitedCallback = {});
  bool IsRateLimited() const { return std::ssize(_callTimeQueue) > _numberOfCallBeforeRateLimit; }
  // Until the next call can be made, when the limit is reached.
  int64_t GetLastCallCooldown() const;

  // A wait of so many seconds begins, and ends.
  Engine::Event<float> RateLimitReachedEvent;
  Engine::Event<> RateLimitResetEvent;

 private:
  int64_t Now() const;
  void DequeueCallTime();
  Engine::Routine StartCooldown(float cooldownInSeconds);

  // The calls of the last while, in seconds, with the one that was too many.
  std::deque<int64_t> _callTimeQueue;
  int32_t _numberOfCallBeforeRateLimit = 0;
  int32_t _timerToResetCall = 0;
  bool _isRunning = false;
};

}  // namespace Zal
