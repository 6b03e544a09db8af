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

// All that a screen asks for in one frame are asked for together.
Engine::Task<> KnownNames::Fetch() {
  while (IsValid() && !Instance()._missing.empty()) {
    const Engine::Task<> frame = Engine::Delay(0);
    co_await frame;
    if (!IsValid()) co_return;
    const std::set<int64_t> missing = std::exchange(Instance()._missing, {});
    const Engine::Task<GamerInfos> asked =
        GamerIdProvider::Instance().GetGamerIds({missing.begin(), missing.end()});
    const GamerInfos infos = co_await asked;
    if (!IsValid()) co_return;
    std::vector<int64_t> unanswered;
    for (const int64_t account : missing) {
      if (const auto info = infos.find(account); info != infos.end())
        Instance()._known[account] = info->second;
      else
        unanswered.push_back(account);
    }
    if (!unanswered.empty()) AskAgain(std::move(unanswered)).Forget();
    if (!infos.empty()) EventDelegate::OnChatMissingInfoFetched();
  }
  if (IsValid()) Instance()._isFetching = false;
}

// The line was broken.
Engine::Task<> KnownNames::AskAgain(std::vector<int64_t> accounts) {
  constexpr double PAUSE = 10;
  const Engine::Task<> waited = Engine::Delay(PAUSE);
  co_await waited;
  if (!IsValid()) co_return;
  for (const int64_t account : accounts) Instance().Find(account);
}

}  // namespace Zal
