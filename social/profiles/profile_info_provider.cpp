#include "social/profiles/profile_info_provider.h"

#include "commands/framework/ask.h"
#include "data/framework/running_game.h"
#include "events/friend_events.h"
#include "session/time/network_timer.h"

namespace Zal {

Engine::Task<Ptr<ShortProfileInfo>> ProfileInfoProvider::Get(int64_t account) {
  if (account < 1) co_return nullptr;
  const auto known = Instance()._known.find(account);
  if (known != Instance()._known.end() && !known->second->IsExpired(NetworkTimer::GetServerTime())) {
    const Ptr<ShortProfileInfo> profile = known->second;
    EventDelegate::OnProfileInfoFetched(profile);
    co_return profile;
  }
  GetProfileInfo_Request request;
  request.AccountIds.push_back(account);
  const auto answer = co_await Ask(request);
  if (!HasSucceeded(answer) || answer->Profiles.empty() || !IsValid()) co_return nullptr;
  const Ptr<ShortProfileInfo> profile = answer->Profiles.front();
  profile->TimeStamp = NetworkTimer::GetServerTime();
  for (const auto& creature : profile->Creatures) creature->Initialize();
  if (account != RunningGame::Current().AccountId()) Instance()._known[account] = profile;
  EventDelegate::OnProfileInfoFetched(profile);
  co_return profile;
}

}  // namespace Zal
