#include "battle/model/match_data.h"

#include <algorithm>

#include "battle/model/match_result_unit.h"
#include "battle/model/match_update.h"
#include "battle/model/unit_descriptor.h"
#include "commands/creatures/creature.h"
#include "data/framework/running_game.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

using OrvexNet::SfcSerializer;

void MatchAccount::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("seq_id", SequenceId);
  fields("level", Level, Optional{});
  fields("trop", Trophies, Optional{});
  fields("cpsr", CurrentPvpSeasonalRank, Optional{});
  fields("ppn", PlayerProfileName, Optional{});
  fields("ppu", PlayerPictureUrl, Optional{});
  fields("pgi", PlayerGamerIcon, Optional{});
  fields("title", PlayerTitle, Optional{});
  fields("gldid", PlayerGuildId, Optional{});
  fields("pga", PlayerGuildAlias, Optional{});
  fields("pgii", PlayerGuildIconId, Optional{});
}

void MatchAccount::Read(const GameServerMap& map) { SfcSerializer::InitializeObject(*this, map); }

void MatchPlayer::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("sid", SeatId);
  fields("deck", Deck);
  fields("pts", Points);
}

void MatchPlayer::Read(const GameServerMap& map) {
  if (map.Contains("deck")) Deck.clear();
  SfcSerializer::InitializeObject(*this, map);
}

void MatchTeam::Describe(Fields& fields) {
  fields("playerids", Players);
  fields("teamindex", TeamIndex);
}

void MatchTeam::Read(const GameServerMap& map) {
  if (map.Contains("playerids")) Players.clear();
  SfcSerializer::InitializeObject(*this, map);
}

std::vector<int64_t> MatchTeam::GetAccountIdList() const {
  std::vector<int64_t> accounts;
  for (const Ptr<MatchPlayer>& player : Players) accounts.push_back(player->AccountId);
  return accounts;
}

std::vector<int64_t> MatchTeam::GetPlayerSeatIdList() const {
  std::vector<int64_t> seats;
  for (const Ptr<MatchPlayer>& player : Players) seats.push_back(player->SeatId);
  return seats;
}

Ptr<MatchPlayer> MatchTeam::GetPlayer(int64_t accountId) const {
  for (const Ptr<MatchPlayer>& player : Players) {
    if (player->AccountId == accountId) return player;
  }
  return nullptr;
}

std::vector<Ptr<MatchPlayer>> MatchTeam::GetHumanPlayers() const {
  std::vector<Ptr<MatchPlayer>> humans;
  for (const Ptr<MatchPlayer>& player : Players) {
    if (player->IsHuman()) humans.push_back(player);
  }
  return humans;
}

bool MatchTeam::HasHuman() const {
  return std::any_of(Players.begin(), Players.end(), [](const auto& player) { return player->IsHuman(); });
}

bool MatchTeam::IsMyTeam() const { return GetPlayer(RunningGame::Current().AccountId()) != nullptr; }

void MatchData::Describe(Fields& fields) {
  fields("gm", GameMode);
  fields("btm", BattleTimerMode);
  fields("ct", MatchCreationTime);
  fields("st", StartTime);
  fields("et", EndTime);
  fields("acc", Accounts);
  fields("playerteams", PlayerTeams);
  fields("units", Units);
  fields("fl", FrameLength);
  fields("mus", Match_Update);
  fields("mp", Phase, Optional{});
  fields("teid", TournamentEventId, Optional{});
  fields("cmid", CampaignMissionId, Optional{});
  fields("eid", PveEventId, Optional{});
  fields("pvecdid", PVEChallengeId, Optional{});
  fields("ruid", RaidId, Optional{});
  fields("moid", MatchOwnerId, Optional{});
  fields("mru", PlayerUnitListForRaid, Optional{});
  fields("tteni", TourBattleNodeIndex, Optional{});
  fields("beid", BrawlEventId, Optional{});
  fields("iotnguid", IotNodeGuid, Optional{});
  fields("iguid", IsleGuid, Optional{});
  fields("mwid", MatchWinnerIds, Optional{});
  fields("mahi", MatchHistoryRaw, Optional{});
}

std::vector<std::vector<int64_t>> MatchData::GetAllAccountId() const {
  std::vector<std::vector<int64_t>> accounts;
  for (const Ptr<MatchTeam>& team : PlayerTeams) accounts.push_back(team->GetAccountIdList());
  return accounts;
}

}  // namespace Zal
