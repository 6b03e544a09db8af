#include "net/protocol/sfc_limiter.h"

#include <algorithm>
#include <set>

#include "base/values/units_of_time.h"

namespace OrvexNet {

using Engine::Ptr;
using Orvex::MonotonicTime;
using Orvex::TimeSpan;

namespace {

// A single command that is held back for longer than this holds back all.
constexpr TimeSpan LOCKDOWN_THRESHOLD = TimeSpan::FromMilliseconds(100'000);
// Longer delays than ten years come from broken clocks, and may not fit into a span.
constexpr int64_t LONGEST_DELAY = 10 * 365 * Orvex::MS_PER_DAY;

}  // namespace

SfcLimiter::SfcLimiter(Ptr<NetworkBehaviorInformation> behavior, Ptr<NetworkTimeProvider> time,
                       Ptr<SfcLimiterList> waiting, Ptr<IDisabledServices> disabledServices)
    : _behavior(std::move(behavior)),
      _time(std::move(time)),
      _waiting(std::move(waiting)),
      _disabledServices(std::move(disabledServices)) {}

bool SfcLimiter::IsDisabled() const {
  return _disabledServices && _disabledServices->IsDisabled("ORVEXNETRATELIMITHANDLING");
}

TimeSpan SfcLimiter::CalculateDelay(int64_t unixMilliseconds) const {
  const int64_t now = _time->GetNetworkTime(Backend::Sorvel1).GetCurrentOrDefault().ToUnixMilliseconds();
  const int64_t delay = std::clamp(unixMilliseconds - now, -LONGEST_DELAY, LONGEST_DELAY);
  return TimeSpan::FromMilliseconds(delay) + _behavior->SfcRateLimitOffset.value_or(TimeSpan());
}

void SfcLimiter::Hold(LimitInfo& command, TimeSpan delay) {
  command.NextCallTime = MonotonicTime::Now() + delay;
  if (delay > LOCKDOWN_THRESHOLD) _lockdown = command.NextCallTime;
}

void SfcLimiter::Initialize(const std::vector<SfcLimitCommand>& commands) {
  _lockdown = {};
  _limits.reset();
  if (IsDisabled()) return;
  _limits.emplace();
  for (const auto& [key, nextCallTime] : commands) {
    LimitInfo& command = (*_limits)[key] = {};
    if (nextCallTime > 0) Hold(command, CalculateDelay(nextCallTime));
  }
}

SfcLimit SfcLimiter::GetLimit(const SfcRequest& request) const {
  const std::string& id = request.Id();
  const auto ahead =
      _waiting->Where([&id](const PendingRequest& pending) { return pending.Request->Id() == id; });
  if (!ahead.empty()) return {LimitState::Queued, {}, int32_t(ahead.size())};
  return GetCommandLimit(request);
}

SfcLimit SfcLimiter::GetCommandLimit(const SfcRequest& request) const {
  if (!_limits) return {};
  const MonotonicTime now = MonotonicTime::Now();
  // Without its login and its time the session would never hear that the lockdown is over.
  if (_lockdown > now && !request.BelongsToLogin()) return {LimitState::RateLimited, _lockdown - now};
  const auto found = _limits->find(request.Id());
  if (found == _limits->end()) return {};
  if (found->second.AwaitedSequenceId) return {LimitState::Queued};
  if (found->second.NextCallTime > now) return {LimitState::RateLimited, found->second.NextCallTime - now};
  return {};
}

void SfcLimiter::Update(const std::function<bool(const SfcRequest&)>& canLeave,
                        const std::function<void(const Ptr<PendingRequest>&)>& send) {
  if (_waiting->IsEmpty()) return;
  std::set<std::string_view> heldBack;
  for (const Ptr<PendingRequest>& pending : _waiting->All()) {
    const SfcRequest& request = *pending->Request;
    // Sending one makes the next of its command wait for the answer.
    if (heldBack.contains(request.Id()) || (pending->WasLost && _awaitedLostId) || !canLeave(request) ||
        GetCommandLimit(request).State != LimitState::None) {
      heldBack.insert(request.Id());
    } else if (_waiting->Remove(request.SequenceId)) {
      send(pending);
    }
  }
}

void SfcLimiter::ClearQueue() {
  _waiting->Purge();
  ForgetExpectedAnswers();
}

void SfcLimiter::ExpectAnswer(PendingRequest& pending) {
  const SfcRequest& request = *pending.Request;
  if (std::exchange(pending.WasLost, false)) _awaitedLostId = request.SequenceId;
  if (_limits) (*_limits)[request.Id()].AwaitedSequenceId = request.SequenceId;
}

bool SfcLimiter::Cancel(const SfcRequest& request) {
  if (_awaitedLostId == request.SequenceId) _awaitedLostId.reset();
  if (!_limits) return false;
  const auto found = _limits->find(request.Id());
  if (found == _limits->end() || found->second.AwaitedSequenceId != request.SequenceId) return false;
  found->second.AwaitedSequenceId.reset();
  return true;
}

void SfcLimiter::ForgetExpectedAnswers() {
  _awaitedLostId.reset();
  if (!_limits) return;
  for (auto& [_, command] : *_limits) command.AwaitedSequenceId.reset();
}

void SfcLimiter::SetNextCallTime(const SfcRequest& request, int64_t unixMilliseconds) {
  // Its answer has come, also when no limit applies to it.
  Cancel(request);
  if (!_limits || !request.CanBeRateLimited()) return;
  LimitInfo& command = (*_limits)[request.Id()] = {};
  if (unixMilliseconds <= 0) return;
  const TimeSpan delay = CalculateDelay(unixMilliseconds);
  Hold(command, delay);
  if (delay <= TimeSpan()) return;
  const auto isNext = [&request](const PendingRequest& pending) {
    return pending.Request->SendingState == SendingState::Queued && pending.Request->Id() == request.Id();
  };
  for (const Ptr<PendingRequest>& pending : _waiting->Where(isNext)) pending->Request->SetRateLimited(delay);
}

}  // namespace OrvexNet
