// A companion who is the player's friend gathers people for a raid on some days, and asks him to come. He hears of it when he
// begins to play.
#include <algorithm>

#include "backend/battle/raid.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/goals/play_deeds.h"
#include "backend/lobbies/invitations.h"
#include "backend/player/daily_limits.h"
#include "backend/player/friendships.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/raid_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr OrvLatLng PLACE = {51.48, 0.01};  // a raid's day is that of its place

// None when he has no friend among them who is free.
std::optional<int64_t> FindHost(Account& player) {
  for (const Friendship& known : player.Get<Friendships>().All) {
    const bool isFriend = known.Kind == static_cast<int32_t>(Friendships::Status::Confirmed);
    if (isFriend && IsCompanion(known.Account) && !Lobbies(player.World).FindOf(known.Account))
      return known.Account;
  }
  return std::nullopt;
}

std::string FindRaid(Account& player) {
  std::vector<std::string> raids;
  for (const auto& [guid, _] : GetTable<RaidData>()) {
    if (IsRaidOpenTo(player, guid) && IsRaidOfToday(player.World, guid, PLACE)) raids.push_back(guid);
  }
  return raids.empty() ? "" : *std::ranges::min_element(raids);
}

void InviteToRaid(Account& player, const DayBegun&) {
  const auto host = IsCompanion(player.Id) ? std::nullopt : FindHost(player);
  const std::string raid = host ? FindRaid(player) : "";
  if (raid.empty()) return;
  Companion companion(player.World, *host - FIRST_COMPANION);
  Lobby& lobby = Lobbies(player.World).Open({companion.Player()}, raid);
  lobby.Data->LobbyLat = Orvex::ToText(PLACE.Lat);
  lobby.Data->LobbyLng = Orvex::ToText(PLACE.Lng);
  Invite(lobby, player, InvitationFrom(lobby, *host), InvitationWay::RingsOnceAsked);
}

}  // namespace

const Area COMPANIONS([](Deeds& deeds) { deeds.On<DayBegun>(&InviteToRaid); });

}  // namespace Backend
