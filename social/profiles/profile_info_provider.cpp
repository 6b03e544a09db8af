#include "social/profiles/profile_info_provider.h"

#include "commands/framework/ask.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/friend_events.h"
#include "session/time/network_timer.h"

namespace Zal {

Engine::Task<Ptr<ShortProfileInfo>> ProfileInfoProvider::Get(int64_t account) {
  if (account < 1) co_return nullptr;
  ProfileInfoProvider& self = Instance();
  Ptr<ShortProfileInfo> profile;
  const auto known = self._known.find(account);
  if (known != self._known.end() && !known->second->IsExpired(NetworkTimer::GetServerTime())) {
    profile = known->second;
  } else {
    std::optional<Engine::Task<Profiles>>& fetch = self._fetches[account];
    if (!fetch || fetch->IsDone()) {
      self._missing.push_back(account);
      fetch = self._missing.size() == 1 ? FetchMissing() : self._fetches[self._missing.front()];
    }
    const Profiles fetched = co_await *fetch;
    if (const auto found = fetched.find(account); found != fetched.end()) profile = found->second;
  }
  if (profile) EventDelegate::OnProfileInfoFetched(profile);
  co_return profile;
}

Engine::Task<ProfileInfoProvider::Profiles> ProfileInfoProvider::FetchMissing() {
  co_await Engine::Delay(0);
  if (!IsValid()) co_return Profiles();
  GetProfileInfo_Request request;
  request.AccountIds = std::exchange(Instance()._missing, {});
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer) || !IsValid()) co_return Profiles();
  Profiles fetched;
  for (const Ptr<ShortProfileInfo>& profile : answer->Profiles) {
    profile->TimeStamp = NetworkTimer::GetServerTime();
    for (const auto& creature : profile->Creatures) creature->Initialize();
    fetched[profile->AccountId] = profile;
    if (profile->AccountId != RunningGame::Current().AccountId())
      Instance()._known[profile->AccountId] = profile;
  }
  co_return fetched;
}

}  // namespace Zal
