// Asks the server for the rate limits of all commands, once per login. Main thread.
#pragma once
#include <memory>

#include "net/protocol/sfc_request_manager.h"

namespace OrvexNet {

struct CommandInfo {
  void Describe(Engine::Fields& fields);

  std::string Key;
  int64_t NextCallTime = 0;
};
class RateLimiterResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;

  std::vector<CommandInfo> Limits;
};
class RateLimiterRequest : public SfcRequestFor<RateLimiterResponse> {
 public:
  bool RequiresLogin() const override { return false; }
};

class SfcLimiterManager : public std::enable_shared_from_this<SfcLimiterManager> {
 public:
  SfcLimiterManager(Engine::Ptr<AccountInformation> account, Engine::Ptr<SfcLimiter> limiter,
                    Engine::Ptr<SfcRequestManager> requests)
      : _account(std::move(account)), _limiter(std::move(limiter)), _requests(std::move(requests)) {}

  // Cancels what was held back for another account. Fails when the server can't be asked.
  Engine::Task<> InitializeAsync() { return Initialize(shared_from_this()); }

 private:
  static Engine::Task<> Initialize(std::shared_ptr<SfcLimiterManager> self);

  const Engine::Ptr<AccountInformation> _account;
  const Engine::Ptr<SfcLimiter> _limiter;
  const Engine::Ptr<SfcRequestManager> _requests;
  std::optional<int64_t> _lastAccountId;
};

}  // namespace OrvexNet
