#include "features/raids/matchmaking/raid_reports.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/location_accuracy.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

// Keeps the lobby of the last invitation.
constexpr const char* INVITATION = "raid_offline_invite_uuid_key";

// Those of all players who have chosen.
void AddCreatures(EventDelegate::Properties& report, const LobbyData& lobby) {
  std::vector<std::string> ids, names, rarities;
  std::vector<int32_t> levels, strengths;
  for (const auto& player : lobby.LobbyPlayers) {
    if (!player->HasSelectedCreature()) continue;
    const auto creature = player->Creature();
    ids.push_back(creature->CreatureDataId);
    levels.push_back(creature->Level);
    if (!creature->Data) continue;
    names.push_back(creature->Data->DevName);
    rarities.push_back(creature->Data->Rarity()->DevName);
    strengths.push_back(creature->Data->Rarity()->GetMetascore(creature->Level));
  }
  report["player_battle_creatures_ids"] = ids;
  report["player_battle_creatures_name"] = names;
  report["player_battle_creatures_rarity"] = rarities;
  report["player_battle_creatures_level"] = levels;
  report["player_battle_creatures_metascore"] = strengths;
}

}  // namespace

// --- Looking for further players

void RaidReports::OnSearchBegun(Search search) {
  const bool isAtOnce = search == Search::WithTheLobby;
  (isAtOnce ? _hasSearchedAtOnce : _hasSearchedFromLobby) = true;
  _run = {.Place = isAtOnce ? "Flyby" : "Lobby", .Since = NetworkTimer::GetServerTime()};
}

void RaidReports::OnRole(RaidMatchmakingRole role, int32_t pool) {
  const int64_t now = NetworkTimer::GetServerTime();
  if (_run.RoleSince != 0) _run.Durations[_run.Role] += now - _run.RoleSince;
  _run.RoleSince = role == RaidMatchmakingRole::None ? 0 : now;
  _run.Role = std::string(NamesOf(role)[size_t(role)].Name) + std::to_string(pool);
}

// Who came to the lobby of somebody else learns from it whether it looks for others.
void RaidReports::OnLobby(const Ptr<LobbyData>& former, const Ptr<LobbyData>& lobby) {
  if (_lobby && _lobby->LobbyLoopUUID != lobby->LobbyLoopUUID && _run.Since != 0) _run.Transfers++;
  _lobby = lobby;
  if (!former) return;
  if (!former->IsMatchmaking && lobby->IsMatchmaking && _run.Since == 0)
    _run = {.Place = "Lobby", .Since = NetworkTimer::GetServerTime()};
  if (former->IsMatchmaking && !lobby->IsMatchmaking)
    OnSearchEnded(lobby->IsLobbyFull() ? "Success" : "Canceled");
}

void RaidReports::OnSearchEnded(const std::string& result) {
  if (_run.Since == 0) return;
  OnRole(RaidMatchmakingRole::None, 0);
  const auto boss = _lobby ? RaidData::GetBossStaticData(_lobby->LobbyRaidDataId) : nullptr;
  std::vector<std::string> roles;
  std::vector<int64_t> durations;
  for (const auto& [role, duration] : _run.Durations) roles.push_back(role), durations.push_back(duration);
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::RaidMatchmakingEnd,
      {{"role_duration", durations},
       {"role", roles},
       {"match_make_location", _run.Place},
       {"raid_lobby_id", _lobby ? _lobby->LobbyLoopUUID : NOT_AVAILABLE},
       {"nb_of_transferred_lobbies", _run.Transfers},
       {"raid_boss_creature_name", boss ? boss->LocalizedKeyName : NOT_AVAILABLE},
       {"raid_boss_creature_rarity", boss ? Localize(boss->Rarity()->LocalizedName) : NOT_AVAILABLE},
       {"duration", NetworkTimer::GetServerTime() - _run.Since},
       {"result", result}});
  _run = {};
}

// --- Lobbies

void RaidReports::OnInvitation(const std::string& lobby) {
  LocalDataManager::Instance().SaveSingleEntry(INVITATION, lobby);
}

// The server doesn't always say which lobby it speaks of: then it is the present one.
void RaidReports::OnLobbyEnded(const Ptr<LobbyData>& told, const std::string& result) {
  const Ptr<LobbyData> lobby = told ? told : _lobby;
  if (!lobby) return;
  const auto boss = RaidData::GetBossStaticData(lobby->LobbyRaidDataId);
  EventDelegate::Properties report = {
      {"raid_lobby_id", lobby->LobbyLoopUUID},
      {"raid_data_id", lobby->LobbyRaidDataId},
      {"boss_name", boss ? boss->DevName : ""},
      {"raid_boss_creature_rarity", boss ? boss->Rarity()->DevName : ""},
      {"lobby_owner", lobby->IsLobbyOwner(RunningGame::Current().AccountId())},
      {"duration", NetworkTimer::GetServerTime() - lobby->LobbyCreationTime},
      {"result", result},
      {"offline_raid_invitation",
       LocalDataManager::Instance().LoadStringEntry(INVITATION, "") == lobby->LobbyLoopUUID},
      {"auto_join", std::exchange(_hasSearchedAtOnce, false)},
      {"match_make_from_lobby", std::exchange(_hasSearchedFromLobby, false)}};
  AddCreatures(report, *lobby);
  AddLocationAccuracy(report);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::RaidLobbyEnd, std::move(report));
}

}  // namespace Zal
