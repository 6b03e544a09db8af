// Remembers when each command of a route may be called again. One that lies far ahead holds back all of them.
// Main thread only.
#pragma once
#include <map>

#include "net/protocol/sfc_limiter.h"
#include "net/webservices/http_request.h"

namespace OrvexNet {

// A command, in any case, with its method.
struct LimiterKey {
  // Throws ArgumentMissing for an empty command.
  LimiterKey(std::string_view command, HttpMethod method);
  auto operator<=>(const LimiterKey&) const = default;

  std::string Command;
  HttpMethod Method;
};

struct Limit {
  LimitState State = LimitState::None;
  // Until the next call; only for RateLimited.
  Orvex::TimeSpan Remaining = {};
};

class Limiter {
 public:
  explicit Limiter(Engine::Ptr<NetworkTime> time) : _time(std::move(time)) {}

  Limit GetLimit(const LimiterKey& key) const;
  // A request of the command is under way.
  void SetWaitForResponse(const LimiterKey& key) { _limits[key].WaitForResponse = true; }
  // It has ended, and perhaps told the next call time.
  void UpdateRequestLimit(const LimiterKey& key, std::optional<Orvex::DateTime> nextCallTime);

 private:
  struct LimitInfo {
    Orvex::DateTime NextCallTime;
    bool WaitForResponse = false;
  };
  const Engine::Ptr<NetworkTime> _time;
  Orvex::DateTime _lockdownEnd;
  std::map<LimiterKey, LimitInfo> _limits;
};

}  // namespace OrvexNet
