#include "session/services/zal_rate_limiter.h"

#include "engine/scene/world.h"

namespace Zal {

void ZALRateLimiter::Init(int32_t numOfCall, int32_t minTimeBetweenEachCall) {
  _numberOfCallBeforeRateLimit = numOfCall;
  _timerToResetCall = numOfCall * minTimeBetweenEachCall;
}

int64_t ZALRateLimiter::Now() const { return static_cast<int64_t>(GetWorld().Clock.Time()); }

int64_t ZALRateLimiter::GetLastCallCooldown() const {
  return _callTimeQueue.empty() ? 0 : _callTimeQueue.front() + _timerToResetCall - Now();
}

void ZALRateLimiter::DequeueCallTime() {
  while (!_callTimeQueue.empty() && GetLastCallCooldown() <= 0) _callTimeQueue.pop_front();
}

void ZALRateLimiter::RateLimit(const std::function<void()>& callback,
                               const std::function<void(int64_t)>& rateLimitedCallback) {
  DequeueCallTime();
  const bool wasLimited = IsRateLimited();
  if (!wasLimited) _callTimeQueue.push_back(Now());
  if (!IsRateLimited()) return callback();
  if (!wasLimited && _isRunning) return;
  const int64_t cooldown = GetLastCallCooldown();
  if (rateLimitedCallback) rateLimitedCallback(cooldown);
  if (!wasLimited) Start(StartCooldown(static_cast<float>(cooldown)));
}

Engine::Routine ZALRateLimiter::StartCooldown(float cooldownInSeconds) {
  _isRunning = true;
  RateLimitReachedEvent.Raise(cooldownInSeconds);
  co_await Engine::Seconds(cooldownInSeconds);
  DequeueCallTime();
  _isRunning = false;
  RateLimitResetEvent.Raise();
}

}  // namespace Zal
