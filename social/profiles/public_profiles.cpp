#include "social/profiles/public_profiles.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "net/services/gamer_ids.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Task;

namespace {

constexpr size_t MOST = OrvexNet::GetGamerIdsBody::MOST;
static_assert(MOST == OrvexNet::GuildShortProfileBody::MOST);

std::string KeyOf(int64_t owner) { return "PlayerPublicProfileCache." + std::to_string(owner); }

}  // namespace

void PublicProfile::Describe(Engine::Fields& fields) {
  fields("AccountId", AccountId);
  fields("GamerId", GamerId);
  fields("IconId", IconId);
  fields("GuildId", GuildId);
  fields("GuildAlias", GuildAlias);
  fields("GuildIconId", GuildIconId);
  fields("ExpirationTimestamp", ExpirationTimestamp);
}

// What can't be read is forgotten, and so is what isn't good any more.
void PublicProfiles::Load() {
  const int64_t owner = RunningGame::Current().AccountId();
  if (std::exchange(_owner, owner) == owner) return;
  _known.clear();
  try {
    const std::string stored = LocalDataManager::Instance().LoadStringEntry(KeyOf(owner), "[]");
    const int64_t now = NetworkTimer::GetServerTime();
    for (const auto& profile :
         Orvex::JsonMapper::To<std::vector<PublicProfile>>(Orvex::JsonValue::Parse(stored)))
      if (profile.ExpirationTimestamp > now) _known[profile.AccountId] = profile;
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogError(KeyOf(owner) + ": " + error.what());
  }
}

void PublicProfiles::Save() const {
  std::vector<PublicProfile> profiles;
  for (const auto& [_, profile] : _known) profiles.push_back(profile);
  LocalDataManager::Instance().SaveSingleEntry(KeyOf(_owner), Orvex::JsonMapper::From(profiles).ToJson());
}

Task<PublicProfiles::ByAccount> PublicProfiles::Get(std::vector<int64_t> accounts) {
  Instance().Load();
  std::vector<int64_t> missing;
  std::ranges::copy_if(accounts, std::back_inserter(missing),
                       [now = NetworkTimer::GetServerTime()](int64_t account) {
                         const auto known = Instance()._known.find(account);
                         return known == Instance()._known.end() || known->second.ExpirationTimestamp < now;
                       });
  for (size_t first = 0; first < missing.size(); first += MOST) {
    const auto begin = missing.begin() + ptrdiff_t(first);
    const Task<> fetched =
        Fetch(std::vector<int64_t>(begin, begin + ptrdiff_t(std::min(MOST, missing.size() - first))));
    co_await fetched;
  }
  ByAccount profiles;
  if (!IsValid()) co_return profiles;
  if (!missing.empty()) Instance().Save();
  for (const int64_t account : accounts) {
    const auto known = Instance()._known.find(account);
    if (known != Instance()._known.end()) profiles.insert(*known);
  }
  co_return profiles;
}

// Only what both services have answered is kept: a broken line makes nobody leave his alliance.
Task<> PublicProfiles::Fetch(std::vector<int64_t> accounts) {
  const auto names = Engine::New<OrvexNet::GetGamerIds>();
  const auto guilds = Engine::New<OrvexNet::GetGuildShortProfileRequest>();
  names->Body->AccountIds = guilds->Body->AccountIds = accounts;
  const Task<> namesSent = names->Send(), guildsSent = guilds->Send();
  co_await namesSent;
  co_await guildsSent;
  if (!names->HasPayloadData() || !guilds->HasPayloadData() || !IsValid()) co_return;
  const int64_t end = NetworkTimer::GetServerTime() + PublicProfile::EXPIRATION_DELAY;
  ByAccount& known = Instance()._known;
  for (const auto& entry : names->Response()->List)
    known[entry.AccountId] = {.AccountId = entry.AccountId,
                              .GamerId = entry.ValidatedGamerId,
                              .IconId = entry.IconId,
                              .ExpirationTimestamp = end};
  for (const auto& guild : guilds->Response()->Guilds) {
    const auto player = known.find(guild.AccountId);
    if (player == known.end()) continue;
    player->second.GuildId = guild.GuildId;
    player->second.GuildAlias = guild.GuildAlias;
    player->second.GuildIconId = guild.GuildIconId;
  }
}

}  // namespace Zal
