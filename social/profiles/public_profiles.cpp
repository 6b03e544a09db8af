#include "social/profiles/public_profiles.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "core/logging/log_handler.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/batches.h"
#include "data/framework/running_game.h"
#include "net/services/alliance_info.h"
#include "net/services/gamer_ids.h"
#include "net/services/leaderboard_scores.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Task;
using OrvexNet::WithoutLine;

void PublicProfile::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("name", Name);
  fields("icon", IconId);
  fields("guildId", GuildId);
  fields("guildName", GuildAlias);
  fields("members", MemberCount);
  fields("expires", ExpirationTimestamp);
}

// --- On the device

std::string PublicProfiles::KeyOf(Kind kind) {
  return OwnKey(kind == Kind::Player ? "PublicPlayers" : "PublicAlliances");
}

// What can't be read is forgotten, and so is what isn't good any more.
void PublicProfiles::OnInitialize() {
  const int64_t now = NetworkTimer::GetServerTime();
  for (const Kind kind : {Kind::Player, Kind::Guild}) {
    ById& known = _known[static_cast<size_t>(kind)];
    try {
      const std::string stored = LocalDataManager::Instance().LoadStringEntry(KeyOf(kind), "[]");
      for (const auto& profile :
           Orvex::JsonMapper::To<std::vector<PublicProfile>>(Orvex::JsonValue::Parse(stored)))
        if (profile.ExpirationTimestamp > now) known[profile.Id] = profile;
    } catch (const Engine::FormatError& error) {
      LogHandler::GetLogger(kind == Kind::Player ? "ZAL.Player.Profile.Cache" : "ZAL.Guild.Profile.Cache")
          .LogError(KeyOf(kind) + ": " + error.what());
    }
  }
}

void PublicProfiles::Save(Kind kind) const {
  std::vector<PublicProfile> profiles;
  for (const auto& [_, profile] : _known[static_cast<size_t>(kind)]) profiles.push_back(profile);
  LocalDataManager::Instance().SaveSingleEntry(KeyOf(kind), Orvex::JsonMapper::From(profiles).ToJson());
}

// --- From the server

Task<PublicProfiles::ById> PublicProfiles::GetPlayers(std::vector<int64_t> accounts) {
  return Get(Kind::Player, std::move(accounts), WithoutLine::Waits);
}
Task<PublicProfiles::ById> PublicProfiles::GetPlayersAtOnce(std::vector<int64_t> accounts) {
  return Get(Kind::Player, std::move(accounts), WithoutLine::Fails);
}
Task<PublicProfiles::ById> PublicProfiles::GetGuilds(std::vector<int64_t> guilds) {
  return Get(Kind::Guild, std::move(guilds), WithoutLine::Waits);
}

Task<PublicProfiles::ById> PublicProfiles::Get(Kind kind, std::vector<int64_t> ids, WithoutLine forUnknown) {
  constexpr size_t MOST = OrvexNet::GetGamerIdsBody::MOST;
  static_assert(MOST == OrvexNet::GuildShortProfileBody::MOST &&
                MOST == OrvexNet::GuildShortProfileBatchBody::MOST);
  constexpr int64_t TIME_OF_PLAYERS = 15 * Orvex::MS_PER_MINUTE, TIME_OF_GUILDS = Orvex::MS_PER_DAY;
  const auto find = [kind](int64_t id) {
    const ById& known = Instance()._known[static_cast<size_t>(kind)];
    const auto found = known.find(id);
    return found == known.end() ? nullptr : &found->second;
  };
  std::vector<int64_t> missing;
  for (const int64_t id : ids) {
    const PublicProfile* const known = find(id);
    const bool isOwn = kind == Kind::Player && id == RunningGame::Current().AccountId();
    if (isOwn || !known || known->ExpirationTimestamp < NetworkTimer::GetServerTime()) missing.push_back(id);
  }
  for (const std::vector<int64_t>& some : InBatches(missing, MOST)) {
    const auto question = std::ranges::all_of(some, find) ? WithoutLine::Fails : forUnknown;
    const Told asked = kind == Kind::Player ? AskForPlayers(some, question) : AskForGuilds(some, question);
    const std::vector<PublicProfile> told = co_await asked;
    if (!IsValid()) co_return ById();
    const int64_t end =
        NetworkTimer::GetServerTime() + (kind == Kind::Player ? TIME_OF_PLAYERS : TIME_OF_GUILDS);
    for (const PublicProfile& profile : told) {
      PublicProfile& kept = Instance()._known[static_cast<size_t>(kind)][profile.Id] = profile;
      kept.ExpirationTimestamp = end;
    }
  }
  if (!missing.empty()) Instance().Save(kind);
  ById profiles;
  for (const int64_t id : ids)
    if (const PublicProfile* const known = find(id)) profiles[id] = *known;
  co_return profiles;
}

// Only what both services have answered counts: a broken line makes nobody leave his alliance.
PublicProfiles::Told PublicProfiles::AskForPlayers(std::vector<int64_t> accounts, WithoutLine question) {
  const auto names = Engine::New<OrvexNet::GetGamerIds>();
  const auto guilds = Engine::New<OrvexNet::GetGuildShortProfileRequest>();
  names->Body->AccountIds = guilds->Body->AccountIds = accounts;
  const Task<> namesSent = names->Send(question), guildsSent = guilds->Send(question);
  co_await namesSent;
  co_await guildsSent;
  std::vector<PublicProfile> players;
  if (!names->HasPayloadData() || !guilds->HasPayloadData()) co_return players;
  for (const auto& entry : names->Response()->List)
    players.push_back({.Id = entry.AccountId, .Name = entry.ValidatedGamerId, .IconId = entry.IconId});
  for (const auto& guild : guilds->Response()->Guilds) {
    const auto player = std::ranges::find(players, guild.AccountId, &PublicProfile::Id);
    if (player != players.end()) {
      player->GuildId = guild.GuildId;
      player->GuildAlias = guild.GuildAlias;
    }
  }
  co_return players;
}

// Of those that have ended, the server tells nothing.
PublicProfiles::Told PublicProfiles::AskForGuilds(std::vector<int64_t> guilds, WithoutLine question) {
  const auto request = Engine::New<OrvexNet::GetGuildShortProfileBatch>();
  request->Body->GuildIds = guilds;
  co_await request->Send(question);
  std::vector<PublicProfile> told;
  if (!request->Continue() || !request->HasPayloadData()) co_return told;
  for (const int64_t guild : guilds) told.push_back({.Id = guild});
  for (const auto& guild : request->Response()->Guilds) {
    const auto found = std::ranges::find(told, guild.GuildId, &PublicProfile::Id);
    if (found == told.end()) continue;
    found->Name = guild.GuildAlias;
    found->IconId = guild.GuildIconId;
    found->MemberCount = guild.MemberCount;
  }
  co_return told;
}

}  // namespace Zal
