// Coming into an alliance: at once, by asking its members, or because one of them has invited somebody.
#pragma once
#include "backend/alliances/alliance.h"
#include "net/services/alliance_membership.h"

namespace Backend {

// Each answers what speaks against it; otherwise it has happened.
std::optional<OrvexNet::QuitJoinGuildFailure> EnterAlliance(Account& player, int64_t alliance);
std::optional<OrvexNet::JoinGuildFailure> AskForAdmission(Account& player, int64_t alliance);
std::optional<OrvexNet::AcceptJoinFailure> Admit(Account& member, Alliance& alliance, int64_t account);
std::optional<OrvexNet::GuildInviteFailure> InviteToAlliance(const Account& member, const Alliance& alliance,
                                                             Account& guest);
std::optional<OrvexNet::AcceptGuildInviteFailure> AcceptInvitation(Account& player, int64_t alliance,
                                                                   int64_t sender);

// Who was removed stays away for a day, unless a member invites him.
bool IsKeptAway(const World& world, const Alliance& alliance, int64_t account);

}  // namespace Backend
