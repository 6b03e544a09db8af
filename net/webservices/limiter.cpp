#include "net/webservices/limiter.h"

namespace OrvexNet {

using Orvex::DateTime;
using Orvex::TimeSpan;

LimiterKey::LimiterKey(std::string_view command, HttpMethod method)
    : Command(Orvex::ToLower(command)), Method(method) {
  if (command.empty()) throw Engine::ArgumentMissing("uri");
}

Limit Limiter::GetLimit(const LimiterKey& key) const {
  const DateTime now = _time->GetCurrentOrDefault();
  if (_lockdownEnd > now) return {LimitState::RateLimited, _lockdownEnd - now};
  const auto place = _limits.find(key);
  if (place == _limits.end()) return {};
  const LimitInfo& limit = place->second;
  if (limit.WaitForResponse) return {LimitState::Queued};
  if (limit.NextCallTime > now) return {LimitState::RateLimited, limit.NextCallTime - now};
  return {};
}

void Limiter::UpdateRequestLimit(const LimiterKey& key, std::optional<DateTime> nextCallTime) {
  LimitInfo& limit = _limits[key];
  limit.WaitForResponse = false;
  if (!nextCallTime) return;
  limit.NextCallTime = *nextCallTime;
  if (*nextCallTime - _time->GetCurrentOrDefault() > TimeSpan::FromSeconds(100)) _lockdownEnd = *nextCallTime;
}

}  // namespace OrvexNet
