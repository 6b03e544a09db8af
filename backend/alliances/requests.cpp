#include "backend/alliances/requests.h"

#include <algorithm>

#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "base/values/units_of_time.h"
#include "commands/alliance/alliance_messages.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace OrvexNet;

bool IsKeptAway(const World& world, const Alliance& alliance, int64_t account) {
  return std::ranges::any_of(alliance.Removed, [&](const AccountSince& one) {
    return one.Account == account && one.Since > world.Clock.Time() - Orvex::MS_PER_DAY;
  });
}

std::optional<QuitJoinGuildFailure> EnterAlliance(Account& player, int64_t id) {
  using enum QuitJoinGuildFailure;
  Alliance* const alliance = FindAlliance(player.World, id);
  if (!alliance) return GuildNotFound;
  if (const Alliance* const present = AllianceOf(player))
    return present->Leader() == player.Id ? IsGuildMaster : ConcurrentAccess;
  if (alliance->Type == GuildType::Closed) return ClosedGuild;
  if (IsKeptAway(player.World, *alliance, player.Id)) return Banned;
  if (alliance->IsFull()) return GuildIsFull;
  JoinAlliance(player, *alliance, player.Id);
  return std::nullopt;
}

std::optional<JoinGuildFailure> AskForAdmission(Account& player, int64_t id) {
  using enum JoinGuildFailure;
  Alliance* const alliance = FindAlliance(player.World, id);
  if (!alliance) return GuildNotFound;
  if (AllianceOf(player)) return AlreadyInGuild;
  if (IsKeptAway(player.World, *alliance, player.Id)) return Banned;
  ForgetOldRequests(player.World, *alliance);
  if (Engine::Contains(alliance->Requests, player.Id, &AccountSince::Account)) return RequestAlreadyExists;
  auto& asked = player.Get<AllianceTies>().Asked;
  if (alliance->Requests.size() >= Alliance::MOST_REQUESTS || asked.size() >= Alliance::MOST_REQUESTS)
    return TooManyPendingRequests;
  alliance->Requests.push_back({player.Id, player.World.Clock.Time()});
  asked.push_back(alliance->Id);
  Zal::GuildJoinRequest news;
  news.AccountIdSender = player.Id;
  for (const AllianceMember& member : alliance->Members)
    if (alliance->RoleOf(member.Account).Has(GuildPermission::AcceptRefuseGuildJoinRequests))
      Ring(Account(player.World, member.Account), Zal::SocialNotification::Of(news),
           {"", "IDS_ALLIANCE_NEWS_ASKS", {GamerInfoOf(player).GamerId}}, {NewsOf(*alliance)});
  return std::nullopt;
}

std::optional<AcceptJoinFailure> Admit(Account& member, Alliance& alliance, int64_t account) {
  using enum AcceptJoinFailure;
  ForgetOldRequests(member.World, alliance);
  if (!Engine::Contains(alliance.Requests, account, &AccountSince::Account)) return RequestNotFound;
  if (AllianceOf(member.World, account)) return AlreadyInGuild;
  if (alliance.IsFull()) return GuildFull;
  Account newcomer(member.World, account);
  JoinAlliance(newcomer, alliance, member.Id);
  return std::nullopt;
}

std::optional<GuildInviteFailure> InviteToAlliance(const Account& member, const Alliance& alliance,
                                                   Account& guest) {
  using enum GuildInviteFailure;
  if (alliance.Has(guest.Id)) return ServerSideError;
  auto& invitations = TiesOf(guest).Invitations;
  const bool isKnown = std::ranges::any_of(invitations, [&](const auto& invitation) {
    return invitation.Alliance == alliance.Id && invitation.Sender == member.Id;
  });
  if (isKnown) return InvitationExistAlready;
  if (invitations.size() >= AllianceTies::MOST_INVITATIONS) return PendingInvitationLimit;
  invitations.push_back({alliance.Id, member.Id, guest.World.Clock.Time()});
  Zal::GuildInviteRequest news;
  news.GuildId = alliance.Id;
  news.AccountIdSender = member.Id;
  Ring(guest, Zal::SocialNotification::Of(news),
       {"", "IDS_ALLIANCE_NEWS_INVITED", {GamerInfoOf(member).GamerId, alliance.Name.Text}});
  return std::nullopt;
}

std::optional<AcceptGuildInviteFailure> AcceptInvitation(Account& player, int64_t id, int64_t sender) {
  using enum AcceptGuildInviteFailure;
  const auto& invitations = TiesOf(player).Invitations;
  const bool isInvited = std::ranges::any_of(invitations, [&](const auto& invitation) {
    return invitation.Alliance == id && invitation.Sender == sender;
  });
  Alliance* const alliance = FindAlliance(player.World, id);
  if (!alliance) return GuildNotFound;
  if (!isInvited) return InvitationNotFound;
  if (AllianceOf(player)) return IsNotAuthorized;
  if (alliance->IsFull()) return GuildIsFull;
  JoinAlliance(player, *alliance, player.Id);
  return std::nullopt;
}

}  // namespace Backend
