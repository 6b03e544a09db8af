// Invitations to lobbies. They wait in the guest's status until he answers, or until it is too late.
#pragma once
#include "backend/lobbies/lobbies.h"
#include "backend/messages/notify.h"
#include "commands/player/player_status.h"

namespace Backend {

// Whose invitations he wants to see is his own affair: his game hides those of players whom he has muted. While one to this
// lobby waits for his answer, his device doesn't ring again.
enum class InvitationWay { Rings, RingsOnceAsked, OnlyInGame };
void Invite(Lobby& lobby, Account& guest, const Zal::LobbyStoredInvite& invitation, InvitationWay way);
// From one of its members, for as long as the lobby is there.
Zal::LobbyStoredInvite InvitationFrom(const Lobby& lobby, int64_t member);
// Nobody can come any more.
void WithdrawInvitations(World& world, const Lobby& lobby);

}  // namespace Backend
