#include "backend/lobbies/invitations.h"

#include <algorithm>

#include "backend/player/status.h"
#include "commands/social/raid_messages.h"

namespace Backend {

using namespace Zal;

void Invite(Lobby& lobby, Account& guest, const LobbyStoredInvite& invitation) {
  Status& status = guest.Get<Status>();
  const int64_t now = guest.World.Clock.Time();
  std::erase_if(status.RaidInviteList, [&](const LobbyStoredInvite& known) {
    return known.InviteExpirationDate < now ||
           (known.LoopUUID == invitation.LoopUUID && known.InviterAccountId == invitation.InviterAccountId);
  });
  status.RaidInviteList.push_back(invitation);
  if (std::ranges::find(lobby.Invited, guest.Id) == lobby.Invited.end()) lobby.Invited.push_back(guest.Id);
  Notify(guest, RaidInvite(invitation));
}

void WithdrawInvitations(World& world, const Lobby& lobby) {
  RaidStartedNotification message;
  message.LoopUUID = lobby.Id();
  for (const int64_t account : lobby.Invited) {
    const auto guest = world.FindAccount(account);
    if (!guest) continue;
    std::erase_if(guest->Get<Status>().RaidInviteList,
                  [&lobby](const auto& invitation) { return invitation.LoopUUID == lobby.Id(); });
    Notify(*guest, message);
  }
}

}  // namespace Backend
