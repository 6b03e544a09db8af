// Keeps the server's rate limits. Each response tells when its command may be called again; until then, and
// while the answer to an earlier request of the same command is awaited, requests of that command wait here.
// A very long delay holds everything back, except for what a login needs. Main thread.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "net/protocol/network_behavior.h"
#include "net/protocol/request_list.h"
#include "net/runtime/network_time.h"

namespace OrvexNet {

// The services that the backend has switched off.
class IDisabledServices {
 public:
  virtual ~IDisabledServices() = default;
  virtual bool IsDisabled(const std::string& serviceName) const = 0;
};

enum class LimitState : int32_t {
  None,
  Queued,      // an earlier request of the command comes first
  RateLimited  // the command's next call lies ahead
};

struct SfcLimit {
  LimitState State = LimitState::None;
  // Until the next call; only for RateLimited.
  Orvex::TimeSpan Remaining;
  // Those of the same command that wait ahead.
  int32_t NbOfQueuedRequests = 0;
};

struct SfcLimitCommand {
  std::string Key;
  // In milliseconds since 1970; 0 is no limit.
  int64_t NextCallTime;
};

class SfcLimiter {
 public:
  // Without the switchboard nothing is switched off.
  SfcLimiter(Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<NetworkTimeProvider> time,
             Engine::Ptr<SfcLimiterList> waiting, Engine::Ptr<IDisabledServices> disabledServices);

  bool IsDisabled() const;
  // Starts anew with the limits that a login is told, or with none when limiting is switched off by then. Before the
  // first login, nothing is held back.
  void Initialize(const std::vector<SfcLimitCommand>& commands);

  SfcLimit GetLimit(const SfcRequest& request) const;
  void AddToQueue(const Engine::Ptr<PendingRequest>& pending) { _waiting->Add(pending); }
  // Called each frame: sends the waiting requests whose limit has passed and that can leave now, those of one
  // command in their order. Requests that were lost with their connection leave one at a time: the one that
  // ends every connection then takes no other with it.
  void Update(const std::function<bool(const SfcRequest&)>& canLeave,
              const std::function<void(const Engine::Ptr<PendingRequest>&)>& send);
  // Cancels what waits.
  void ClearQueue();

  // The request is on its way: others of its command wait for the answer.
  void ExpectAnswer(PendingRequest& pending);
  // Nobody waits for the answer any more. False when the command awaits another request's.
  bool Cancel(const SfcRequest& request);
  // No answer comes from a connection that is gone.
  void ForgetExpectedAnswers();
  // What the answer told.
  void SetNextCallTime(const SfcRequest& request, int64_t unixMilliseconds);

 private:
  struct LimitInfo {
    std::optional<int64_t> AwaitedSequenceId;
    Orvex::MonotonicTime NextCallTime;
  };

  // How long from now, on the server's clock and with the configured margin.
  Orvex::TimeSpan CalculateDelay(int64_t unixMilliseconds) const;
  void Hold(LimitInfo& command, Orvex::TimeSpan delay);
  SfcLimit GetCommandLimit(const SfcRequest& request) const;

  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<NetworkTimeProvider> _time;
  const Engine::Ptr<SfcLimiterList> _waiting;
  const Engine::Ptr<IDisabledServices> _disabledServices;
  // Of the request that is on its way again after it was lost.
  std::optional<int64_t> _awaitedLostId;
  // None while nothing is limited.
  std::optional<std::unordered_map<std::string, LimitInfo>> _limits;
  Orvex::MonotonicTime _lockdown;
};

}  // namespace OrvexNet
