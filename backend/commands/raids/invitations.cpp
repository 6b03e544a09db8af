// What players do about invitations to raid lobbies.
#include "backend/lobbies/invitations.h"

#include <algorithm>
#include <set>

#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/friendships.h"
#include "backend/player/status.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Nobody invites strangers.
bool Knows(Account& player, int64_t guest) {
  const Alliance* const alliance = AllianceOf(player);
  return guest != player.Id && (AreFriends(player, guest) || (alliance && alliance->Has(guest)));
}

// Only his own. Nobody's device rings twice for the same lobby.
void InviteAlliance(Session& session, Lobby& lobby, int64_t allianceId, const LobbyStoredInvite& invitation) {
  const Alliance* const alliance = AllianceOf(*session.Player);
  if (!alliance || alliance->Id != allianceId) throw Refused(CommandResults::INPUT_INVALID);
  for (const AllianceMember& member : alliance->Members) {
    const auto guest = session.World->FindAccount(member.Account);
    if (!guest || lobby.Data->ContainsPlayer(member.Account)) continue;
    const bool isInvited = Engine::Contains(lobby.Invited, member.Account);
    Invite(lobby, *guest, invitation, isInvited ? InvitationWay::OnlyInGame : InvitationWay::Rings);
  }
}

void InviteAll(Session& session, const LobbyInvite_Request& request, LobbyInvite_Response& answer) {
  World& world = *session.World;
  Lobby* const lobby = Lobbies(world).Find(request.LobbyLoopUuid);
  if (!lobby || !lobby->Data->ContainsPlayer(session.Player->Id))
    throw Refused(LobbyActionResult::LobbyNotExists);
  LobbyStoredInvite invitation = InvitationFrom(*lobby, session.Player->Id);
  const int64_t length = DataManager::Instance().Data.RadarSettings->LobbyInviteDurationInMs;
  invitation.InviteExpirationDate = std::min(world.Clock.Time() + length, invitation.InviteExpirationDate);
  std::set<int64_t> guests;
  for (const LobbyAccountToInvite& invited : request.AccountsToInvite) {
    const auto guest = world.FindAccount(invited.AccountId);
    if (guest && Knows(*session.Player, guest->Id) && guests.insert(guest->Id).second)
      Invite(*lobby, *guest, invitation,
             invited.SendPushNotification ? InvitationWay::Rings : InvitationWay::OnlyInGame);
  }
  if (request.LobbyGuildToInvite != 0)
    InviteAlliance(session, *lobby, request.LobbyGuildToInvite, invitation);
  answer.LobbyData = New<LobbyData>(*lobby->Data);
}

}  // namespace

const Area RAID_INVITATIONS([](CommandTable& commands) {
  commands.Add<LobbyInvite_Request>(&InviteAll);
  commands.Add<LobbyRemoveInvite_Request>(
      [](Session& session, const LobbyRemoveInvite_Request& request, LobbyRemoveInvite_Response&) {
        std::erase_if(session.Player->Get<Status>().RaidInviteList,
                      [&](const auto& invitation) { return invitation.LoopUUID == request.LobbyLoopUuid; });
      });
  commands.Add<MutePlayer_Request>(
      [](Session& session, const MutePlayer_Request& request, MutePlayer_Response&) {
        constexpr size_t MOST = 1000;
        auto& muted = session.Player->Get<Status>().MutedPlayerList;
        for (const int64_t account : request.AccountsToMute) {
          const bool isNew = !Engine::Contains(muted, account);
          if (isNew && muted.size() < MOST && session.World->FindAccount(account)) muted.push_back(account);
        }
      });
  commands.Add<UnmutePlayer_Request>(
      [](Session& session, const UnmutePlayer_Request& request, UnmutePlayer_Response&) {
        std::erase(session.Player->Get<Status>().MutedPlayerList, request.AccountToUnmute);
      });
  commands.Add<ToggleRaidOfflineInviteNotification_Request>(
      [](Session& session, const ToggleRaidOfflineInviteNotification_Request& request,
         ToggleRaidOfflineInviteNotification_Response&) {
        session.Player->Get<Status>().HasRaidOfflineInviteNotificationDisabled = request.NotificationDisabled;
      });
});

}  // namespace Backend
