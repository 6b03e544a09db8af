/*
 * Ties the lobby, its players and its messages to their keys in the server's data, and answers
 * questions about one such copy. The answers are worked out anew at each call from the fields that
 * Describe names, with the game's data for limits and durations and the server's clock for the
 * time. For matchmaking a lobby is shortened to a line of five texts and rebuilt from it, with
 * everything else left at its defaults.
 */
#include "commands/raids/lobby_data.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/map/radar_setting.h"
#include "engine/fields/fields.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Optional;

// The numbers must stay those of MessageDestination, 0 to 2. The array is static because the span
// only points to it and is used after the return.
std::span<const Engine::EnumerationName> NamesOf(LobbyData::MessageDestination) {
  static constexpr std::array<Engine::EnumerationName, 3> NAMES = {
      {{0, "Unknown"}, {1, "System"}, {2, "Chat"}}};
  return NAMES;
}

void LobbyPlayer::Describe(Fields& fields) {
  fields("pid", AccountId, Optional{});
  fields("ppn", ProfileName, Optional{});
  fields("ppu", PictureUrl, Optional{});
  fields("pgi", PlayerGamerIcon, Optional{});
  fields("plt", Lat, Optional{});
  fields("pln", Lng, Optional{});
  fields("pcl", _creature, Optional{});
  fields("lbisn", IsOwner, Optional{});
  fields("plite", LastInteractionTime, Optional{});
}

// Initialize runs at each call, before the creature is handed out. HasSelectedCreature looks at
// the field itself and so doesn't cause it.
Ptr<Creature> LobbyPlayer::Creature() const {
  if (_creature) _creature->Initialize();
  return _creature;
}

void LobbyMessage::Describe(Fields& fields) {
  fields("lmi", MessageId, Optional{});
  fields("lmlid", LocId, Optional{});
  fields("lmp", Parameters, Optional{});
  fields("lmsp", StringParameters, Optional{});
}

GamerInfo LobbyMessage::ExtractSenderGamerInfo() const {
  if (ContainsPseudoInformation()) return {GetSenderGamerId(), GetSenderIconId()};
  LogWrapper::LogError(
      "Attempted to extract the GamerInfo of the sender of a LobbyMessage that does not have a sender.");
  return {};
}

bool LobbyMessage::WasSentByCurrentPlayer() const {
  // The test for empty must come first: GetSenderAccountId reads Parameters.at(0), which throws on
  // an empty list. The names aren't needed here, so this asks for less than
  // ContainsPseudoInformation.
  return !Parameters.empty() && GetSenderAccountId() == RunningGame::Current().AccountId();
}

void LobbyData::Describe(Fields& fields) {
  fields("lu", LobbyLoopUUID, Optional{});
  fields("lbact", LobbyLoopAccessToken, Optional{});
  fields("lcrt", LobbyCreationTime, Optional{});
  fields("rdid", LobbyRaidDataId, Optional{});
  fields("lbplrs", LobbyPlayers, Optional{});
  fields("lbmsgc", LobbyMessagesCount, Optional{});
  fields("lbcmsgc", LobbyChatMessagesCount, Optional{});
  fields("lbmsg", LobbyMessages, Optional{});
  fields("lbcmsg", LobbyChatMessages, Optional{});
  fields("lbimm", IsMatchmaking, Optional{});
  fields("lblt", LobbyLat, Optional{});
  fields("lbln", LobbyLng, Optional{});
  fields("lbst", LobbyState, Optional{});
}

// --- Its players

int64_t LobbyData::GetOwnerId() const {
  const auto owner = std::ranges::find_if(LobbyPlayers, [](const auto& player) { return player->IsOwner; });
  return owner == LobbyPlayers.end() ? 0 : (*owner)->AccountId;
}

Ptr<LobbyPlayer> LobbyData::GetPlayer(int64_t accountId) const {
  const auto isHe = [accountId](const auto& player) { return player->AccountId == accountId; };
  const auto found = std::ranges::find_if(LobbyPlayers, isHe);
  return found == LobbyPlayers.end() ? nullptr : *found;
}

std::vector<int64_t> LobbyData::GetAccountIds() const {
  std::vector<int64_t> accounts;
  for (const auto& player : LobbyPlayers) accounts.push_back(player->AccountId);
  return accounts;
}

bool LobbyData::IsLobbyReady() const {
  // True for a lobby without players too, as all_of is for an empty range.
  return std::ranges::all_of(LobbyPlayers, [](const auto& player) { return player->HasSelectedCreature(); });
}

bool LobbyData::IsLobbyFull() const {
  const Ptr<RaidData> raid = GetRaidData();
  // A lobby whose raid can't be found is never full. With a HumanPlayerCount of 4, three players
  // leave room and four don't.
  return raid && std::ssize(LobbyPlayers) >= raid->HumanPlayerCount;
}

// --- Its raid and its time

Ptr<RaidData> LobbyData::GetRaidData() const {
  return LobbyRaidDataId.empty() ? nullptr : DataLink<RaidData>(LobbyRaidDataId).GetNoWarning();
}

// At the very millisecond of the end it is already over.
bool LobbyData::IsActive() const { return NetworkTimer::GetServerTime() < GetEndTime(); }

int64_t LobbyData::GetEndTime() const {
  return LobbyCreationTime + DataManager::Instance().Data.RadarSettings->LobbyDurationInMS;
}

int64_t LobbyData::GetLobbyInviteExpirationDate() const {
  const int64_t length = DataManager::Instance().Data.RadarSettings->LobbyInviteDurationInMs;
  // If the lobby ends at 1,300,000 and an invitation lasts 60,000, one sent at 1,270,000 would run
  // until 1,330,000 and is cut to 1,300,000; one sent at 1,200,000 keeps its full length, until
  // 1,260,000.
  return std::min(GetEndTime(), NetworkTimer::GetServerTime() + length);
}

std::string LobbyData::ToMatchmakingLobby() const {
  // FromMatchmakingLobby reads these by position, so both must change together, and no value may
  // contain a semicolon: it would shift those behind it.
  return LobbyLoopUUID + ";" + LobbyLoopAccessToken + ";" + LobbyLat + ";" + LobbyLng + ";" + LobbyRaidDataId;
}

Ptr<LobbyData> LobbyData::FromMatchmakingLobby(const std::string& text) {
  const std::vector<std::string> parts = Orvex::Split(text, ';');
  // Parts beyond the fifth are ignored.
  if (parts.size() < 5) {
    LogWrapper::LogError("No lobby can be read from the text of a found one");
    return nullptr;
  }
  // Only five fields get filled. LobbyCreationTime stays 0 and the list of players empty, so
  // questions about time or members mean nothing for this lobby.
  const auto lobby = Engine::New<LobbyData>();
  lobby->LobbyLoopUUID = parts[0];
  lobby->LobbyLoopAccessToken = parts[1];
  lobby->LobbyLat = parts[2];
  lobby->LobbyLng = parts[3];
  lobby->LobbyRaidDataId = parts[4];
  return lobby;
}

}  // namespace Zal
