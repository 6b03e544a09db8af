/*
 * Puts invitations to a lobby into the guest's status, tells him of them, and takes them back when
 * the lobby closes. Both sides are kept: the guest's RaidInviteList holds the invitation, and the
 * lobby's Invited holds the guest, which is how WithdrawInvitations finds him.
 */
#include "backend/lobbies/invitations.h"

#include <algorithm>

#include "backend/messages/reliable_messages.h"
#include "backend/player/status.h"
#include "commands/social/raid_messages.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

void Invite(Lobby& lobby, Account& guest, const LobbyStoredInvite& invitation, InvitationWay way) {
  Status& status = guest.Get<Status>();
  const int64_t now = guest.World.Clock.Time();
  // Has to be asked before the list is changed: afterwards the new invitation would count as one
  // that waits, and the device would never ring.
  const bool isWaiting = std::ranges::any_of(status.RaidInviteList, [&](const LobbyStoredInvite& known) {
    return known.LoopUUID == invitation.LoopUUID && known.InviteExpirationDate >= now;
  });
  // Expired ones go, and a repeated one replaces that of the same inviter. Invitations from others
  // to the same lobby stay.
  std::erase_if(status.RaidInviteList, [&](const LobbyStoredInvite& known) {
    return known.InviteExpirationDate < now ||
           (known.LoopUUID == invitation.LoopUUID && known.InviterAccountId == invitation.InviterAccountId);
  });
  status.RaidInviteList.push_back(invitation);
  if (!Engine::Contains(lobby.Invited, guest.Id)) lobby.Invited.push_back(guest.Id);
  std::erase(lobby.Removed, guest.Id);  // he is wanted again
  // Settings only keep the device quiet; the invitation is in the list by now either way.
  const bool isWanted = !status.HasRaidOfflineInviteNotificationDisabled &&
                        !Engine::Contains(status.MutedPlayerList, invitation.InviterAccountId);
  if (way == InvitationWay::OnlyInGame || isWaiting || !isWanted)
    return Notify(guest, RaidInvite(invitation));
  // Each reads it in his own language, and nobody puts words on another's device.
  const auto boss = RaidData::GetBossStaticData(invitation.RaidDataId);
  // The lobby's id goes along, and StopRinging is later called with the same one.
  Ring(guest, SocialNotification::Of(RaidInvite(invitation)),
       {RaidInvite::GetTitleKey(invitation.RaidDataId),
        "IDS_RAID_INVITE_DESC",
        {invitation.InviterGamerName, boss ? boss->LocalizedKeyName : ""}},
       {lobby.Id(), way == InvitationWay::RingsOnceAsked});
}

// The member must be in the lobby, as his name and icon are read from his place in it.
LobbyStoredInvite InvitationFrom(const Lobby& lobby, int64_t member) {
  LobbyStoredInvite invitation;
  invitation.LoopUUID = lobby.Id();
  invitation.LobbyLat = lobby.Data->LobbyLat;
  invitation.LobbyLng = lobby.Data->LobbyLng;
  invitation.RaidDataId = lobby.Data->LobbyRaidDataId;
  invitation.InviterAccountId = member;
  invitation.InviterGamerName = lobby.Data->GetPlayer(member)->ProfileName;
  invitation.InviterGamerIcon = lobby.Data->GetPlayer(member)->PlayerGamerIcon;
  invitation.InviteExpirationDate = lobby.Data->GetEndTime();
  return invitation;
}

// Needs the lobby and its Invited, so Close calls it before it removes the state.
void WithdrawInvitations(World& world, const Lobby& lobby) {
  RaidStartedNotification message;
  message.LoopUUID = lobby.Id();
  for (const int64_t account : lobby.Invited) {
    const auto guest = world.FindAccount(account);
    if (!guest) continue;
    std::erase_if(guest->Get<Status>().RaidInviteList,
                  [&lobby](const auto& invitation) { return invitation.LoopUUID == lobby.Id(); });
    StopRinging(*guest, lobby.Id());
    Notify(*guest, message);
  }
}

}  // namespace Backend
