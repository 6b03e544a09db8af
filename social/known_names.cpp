#include "social/known_names.h"

#include "engine/scene/world.h"
#include "events/chat_events.h"
#include "social/gamer_id_provider.h"

namespace Zal {

std::optional<GamerInfo> KnownNames::Find(int64_t account) {
  const GamerInfos own = GamerIdProvider::Instance().GetMyGamerInfo();
  if (const auto me = own.find(account); me != own.end()) return me->second;
  if (const auto known = _known.find(account); known != _known.end()) return known->second;
  _missing.insert(account);
  if (!std::exchange(_isFetching, true)) Fetch().Forget();
  return std::nullopt;
}

std::string KnownNames::Of(int64_t account) {
  const auto info = Find(account);
  return info ? GamerIdProvider::GetPseudoFromGamerId(info->GamerId) : "";
}

int64_t KnownNames::IconOf(int64_t account) {
  const auto info = Find(account);
  return info ? info->IconId : 0;
}

// All that a screen asks for in one frame are asked for together. What screens do with the answer comes last: one that fails
// must not end the search for others.
Engine::Task<> KnownNames::Fetch() {
  co_await Engine::Delay(0);
  if (!IsValid()) co_return;
  const std::set<int64_t> missing = std::exchange(Instance()._missing, {});
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds({missing.begin(), missing.end()});
  if (!IsValid()) co_return;
  KnownNames& self = Instance();
  for (const int64_t account : missing) self._missing.erase(account);
  for (const auto& [account, info] : infos) self._known[account] = info;
  self._isFetching = !self._missing.empty();
  if (self._isFetching) Fetch().Forget();
  if (!infos.empty()) EventDelegate::OnChatMissingInfoFetched();
}

}  // namespace Zal
