#include "net/protocol/sfc_limiter_manager.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {

const SfcCommand<RateLimiterRequest> RATE_LIMITS("c.r");

}  // namespace

void CommandInfo::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("nt", NextCallTime);
}

void RateLimiterResponse::Describe(Engine::Fields& fields) {
  fields("l", Limits);
  SfcResponse::Describe(fields);
}

Engine::Task<> SfcLimiterManager::Initialize(std::shared_ptr<SfcLimiterManager> self) {
  const std::optional<int64_t> account = self->_account->Identifier();
  if (self->_lastAccountId && self->_lastAccountId != account) self->_limiter->ClearQueue();
  self->_lastAccountId = account;
  if (self->_limiter->IsDisabled()) {
    self->_limiter->Initialize({});
    co_return;
  }
  const auto request = Engine::New<RateLimiterRequest>();
  // The limits are limited, too.
  if (self->_limiter->GetLimit(*request).State == LimitState::RateLimited) co_return;
  const Engine::Ptr<RateLimiterResponse> response = co_await self->_requests->SendAsync(request);
  if (!request->Continue()) co_return;
  std::vector<SfcLimitCommand> commands;
  for (const auto& [key, nextCallTime] : response->Limits) commands.push_back({key, nextCallTime});
  self->_limiter->Initialize(commands);
}

}  // namespace OrvexNet
