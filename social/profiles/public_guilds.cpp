#include "social/profiles/public_guilds.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "net/services/leaderboard_scores.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Task;

namespace {

constexpr size_t MOST = OrvexNet::GuildShortProfileBatchBody::MOST;

std::string KeyOf(int64_t owner) { return "GuildPublicProfileCache." + std::to_string(owner); }

}  // namespace

void PublicGuild::Describe(Engine::Fields& fields) {
  fields("GuildId", GuildId);
  fields("IsValid", IsValid);
  fields("GuildAlias", GuildAlias);
  fields("GuildIconId", GuildIconId);
  fields("NbrMembers", NbrMembers);
  fields("ExpirationTimestamp", ExpirationTimestamp);
}

// What can't be read is forgotten, and so is what isn't good any more.
void PublicGuilds::Load() {
  const int64_t owner = RunningGame::Current().AccountId();
  if (std::exchange(_owner, owner) == owner) return;
  _known.clear();
  try {
    const std::string stored = LocalDataManager::Instance().LoadStringEntry(KeyOf(owner), "[]");
    const int64_t now = NetworkTimer::GetServerTime();
    for (const auto& guild : Orvex::JsonMapper::To<std::vector<PublicGuild>>(Orvex::JsonValue::Parse(stored)))
      if (guild.ExpirationTimestamp > now) _known[guild.GuildId] = guild;
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogError(KeyOf(owner) + ": " + error.what());
  }
}

void PublicGuilds::Save() const {
  std::vector<PublicGuild> guilds;
  for (const auto& [_, guild] : _known) guilds.push_back(guild);
  LocalDataManager::Instance().SaveSingleEntry(KeyOf(_owner), Orvex::JsonMapper::From(guilds).ToJson());
}

Task<PublicGuilds::ById> PublicGuilds::Get(std::vector<int64_t> guilds) {
  Instance().Load();
  std::vector<int64_t> missing;
  std::ranges::copy_if(guilds, std::back_inserter(missing),
                       [now = NetworkTimer::GetServerTime()](int64_t guild) {
                         const auto known = Instance()._known.find(guild);
                         return known == Instance()._known.end() || known->second.ExpirationTimestamp < now;
                       });
  for (size_t first = 0; first < missing.size(); first += MOST) {
    const auto begin = missing.begin() + ptrdiff_t(first);
    const Task<> fetched =
        Fetch(std::vector<int64_t>(begin, begin + ptrdiff_t(std::min(MOST, missing.size() - first))));
    co_await fetched;
  }
  ById found;
  if (!IsValid()) co_return found;
  if (!missing.empty()) Instance().Save();
  for (const int64_t guild : guilds) {
    const auto known = Instance()._known.find(guild);
    if (known != Instance()._known.end()) found.insert(*known);
  }
  co_return found;
}

// Of those that have ended, the server tells nothing.
Task<> PublicGuilds::Fetch(std::vector<int64_t> guilds) {
  const auto request = Engine::New<OrvexNet::GetGuildShortProfileBatch>();
  request->Body->GuildIds = guilds;
  const Task<> sent = request->Send();
  co_await sent;
  if (!request->Continue() || !request->HasPayloadData() || !IsValid()) co_return;
  const int64_t end = NetworkTimer::GetServerTime() + PublicGuild::EXPIRATION_DELAY;
  ById& known = Instance()._known;
  for (const int64_t guild : guilds) known[guild] = {.GuildId = guild, .ExpirationTimestamp = end};
  for (const auto& told : request->Response()->Guilds)
    known[told.GuildId] = {.GuildId = told.GuildId,
                           .IsValid = true,
                           .GuildAlias = told.GuildAlias,
                           .GuildIconId = told.GuildIconId,
                           .NbrMembers = told.MemberCount,
                           .ExpirationTimestamp = end};
}

}  // namespace Zal
