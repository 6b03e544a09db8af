// A token that is cancelled when a time is up, or with another token. Ends with its scope.
#pragma once
#include <atomic>
#include <memory>

#include "net/transport/socket_manager.h"

namespace OrvexNet {

class TimeLimit {
 public:
  // Without a time, only the other token counts.
  TimeLimit(const Engine::Ptr<SocketManager>& manager, std::optional<Orvex::TimeSpan> time,
            const Engine::CancellationToken& token = {})
      : _source(token, {}) {
    if (time) Expire(manager->Delay(*time, _source.Token()), _source, _hasExpired).Forget();
  }
  ~TimeLimit() { _source.Cancel(); }
  TimeLimit(const TimeLimit&) = delete;
  TimeLimit& operator=(const TimeLimit&) = delete;

  Engine::CancellationToken Token() const { return _source.Token(); }
  bool HasExpired() const { return *_hasExpired; }

 private:
  static Engine::Task<> Expire(Engine::Task<> delay, Engine::CancellationSource source,
                               std::shared_ptr<std::atomic<bool>> hasExpired) {
    co_await delay;
    *hasExpired = true;
    source.Cancel();
  }

  const std::shared_ptr<std::atomic<bool>> _hasExpired = std::make_shared<std::atomic<bool>>(false);
  Engine::CancellationSource _source;
};

}  // namespace OrvexNet
