#include "social/profiles/last_login_provider.h"

#include <algorithm>

#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/social/profile_messages.h"
#include "core/util/batches.h"
#include "core/util/localize.h"
#include "events/alliance_events.h"
#include "events/friend_events.h"
#include "events/line_events.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"

namespace Zal {

void LastLoginProvider::OnEnabled() {
  _listeners.Add(EventDelegate::GetFriends, [] {
    Request(FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed)).Forget();
  });
  _listeners.Add(EventDelegate::GuildInformationChanged,
                 [] { Request(GuildProvider::Instance().AccountIds()).Forget(); });
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t account, PresenceStatus status) {
    if (status == PresenceStatus::Offline) _logins[account] = NetworkTimer::GetServerTime();
  });
  // Nobody has told who came and went meanwhile.
  _listeners.Add(EventDelegate::LineReturned, [this] {
    std::vector<int64_t> known;
    for (const auto& [account, _] : _logins) known.push_back(account);
    Fetch(std::move(known)).Forget();
  });
}

Engine::Task<> LastLoginProvider::Request(std::vector<int64_t> accounts) {
  std::erase_if(accounts, [](int64_t account) { return Instance()._logins.contains(account); });
  return Fetch(std::move(accounts));
}

Engine::Task<> LastLoginProvider::Fetch(std::vector<int64_t> accounts) {
  for (const auto& some : InBatches(accounts, GetLastLogin_Request::MOST)) {
    GetLastLogin_Request request;
    request.AccountIds = some;
    const auto answer = co_await Ask(request);
    if (!IsValid()) co_return;
    if (!HasSucceeded(answer)) continue;
    LastLoginProvider& self = Instance();
    const auto accountOf = [](const std::string& text) { return std::strtoll(text.c_str(), nullptr, 10); };
    for (const auto& [account, login] : answer->LastLogins) {
      int64_t& known = self._logins[accountOf(account)];
      known = std::max(known, login.To<int64_t>());  // the server tells when he came, not when he left
    }
    self.Changed.Raise();
  }
}

std::optional<int64_t> LastLoginProvider::GetLastLogin(int64_t account) const {
  const auto known = _logins.find(account);
  return known == _logins.end() || known->second < 1 ? std::nullopt : std::optional(known->second);
}

std::string LastLoginProvider::Format(int64_t lastLogin) {
  constexpr int64_t DAYS_OF_MONTH = 30, DAYS_OF_YEAR = 365;
  const int64_t days = (NetworkTimer::GetServerTime() - lastLogin) / Orvex::MS_PER_DAY;
  const auto say = [](const std::string& number, const char* unit) {
    return Localize("IDS_LAST_ONLINE_TRACKER", {number + Localize(unit)});
  };
  if (days > DAYS_OF_YEAR) return say(std::to_string(days / DAYS_OF_YEAR), "IDS_TIMER_VALUE_YEAR");
  if (days > DAYS_OF_MONTH) return say(std::to_string(days / DAYS_OF_MONTH), "IDS_TIMER_VALUE_MONTH");
  return say(days > 0 ? std::to_string(days) : "<1", "IDS_TIMER_VALUE_DAY");
}

std::string LastLoginProvider::Describe(int64_t account) const {
  const auto login = GetLastLogin(account);
  return login ? Format(*login) : "";
}

std::string DescribePresence(int64_t account, PresenceStatus presence) {
  const std::string login = presence == PresenceStatus::Offline && LastLoginProvider::IsValid()
                                ? LastLoginProvider::Instance().Describe(account)
                                : "";
  return login.empty() ? DescribePresence(presence) : "<color=#C3CFE0>" + login + "</color>";
}

}  // namespace Zal
