// Invitations to lobbies. They wait in the guest's status until he answers, or until it is too late.
#pragma once
#include "backend/lobbies/lobbies.h"
#include "commands/player/player_status.h"
#include "commands/social/notification_provider.h"

namespace Backend {

// Whose invitations he wants to see is his own affair: his game hides those of players whom he has muted.
void Invite(Lobby& lobby, Account& guest, const Zal::LobbyStoredInvite& invitation);
// Nobody can come any more.
void WithdrawInvitations(World& world, const Lobby& lobby);

// Brings a message to a player who is there.
template <class Message>
void Notify(const Account& player, const Message& message) {
  player.Push(Zal::SocialNotification::ID, Zal::SocialNotification::Of(message));
}

}  // namespace Backend
