// How players come into alliances and leave them, and what members may do with one another.
#include <algorithm>

#include "backend/accounts/deletion.h"
#include "backend/alliances/companion_alliances.h"
#include "backend/alliances/requests.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/framework/service_table.h"
#include "backend/names/gamer_name.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// None when he is in none, or may not do that there.
Alliance* FindOwn(const Account& player, GuildPermission permission) {
  // The request names no alliance here; it is always the caller's own, and the permission is read
  // only once there is one.
  Alliance* const alliance = AllianceOf(player);
  return alliance && alliance->RoleOf(player.Id).Has(permission) ? alliance : nullptr;
}

void CheckCount(const std::vector<int64_t>& accounts, size_t most) {
  // Throws before anything is done, so a list that is too long is not carried out in part.
  if (accounts.size() > most) throw Engine::FormatError("Too many players are named at once.");
}

// --- Coming

void Join(Account& player, const QuitJoinGuildBody& body, QuitJoinGuildResponse& answer) {
  // An id goes before a name, and the name is looked up only without one. If neither leads
  // anywhere, 0 is passed on and EnterAlliance gives the reason.
  const Alliance* const named =
      body.GuildId ? nullptr : FindAllianceByName(player.World, body.ExactGuildAlias.value_or(""));
  answer.Failure = EnterAlliance(player, named ? named->Id : body.GuildId.value_or(0));
}

void AskToJoin(Account& player, const GuildIdBody& body, JoinGuildResponse& answer) {
  answer.Failure = AskForAdmission(player, body.GuildId);
  // Companions are given their turn only when the request stands, so they can answer it at once.
  if (!answer.Failure) LetCompanionsAct(player.World, body.GuildId);
}

void Accept(Account& player, const JoinRequestsBody& body, AcceptJoinGuildResponse& answer) {
  CheckCount(body.AccountIdSenders, JoinRequestsBody::MOST);
  for (const int64_t account : body.AccountIdSenders) {
    // Looked up anew for each account, so that every admission is judged by the alliance and the
    // role as the one before has left them.
    Alliance* const alliance = FindOwn(player, GuildPermission::AcceptRefuseGuildJoinRequests);
    // Every account gets its own result. Without an alliance or the permission all of them get
    // InternalError.
    answer.Requests.push_back(
        {alliance ? Admit(player, *alliance, account) : AcceptJoinFailure::InternalError, account});
  }
}

void Refuse(Account& player, const JoinRequestsBody& body, RefuseJoinGuildResponse& answer) {
  CheckCount(body.AccountIdSenders, JoinRequestsBody::MOST);
  Alliance* const alliance = FindOwn(player, GuildPermission::AcceptRefuseGuildJoinRequests);
  for (const int64_t account : body.AccountIdSenders) {
    // True only with an alliance, so the block below may use it without asking again.
    const bool isAsked = alliance && Engine::Contains(alliance->Requests, account, &AccountSince::Account);
    if (isAsked) {
      Account asker(player.World, account);
      WithdrawRequest(asker, *alliance);
      // People decide for themselves whether they ask again.
      if (IsCompanion(account)) alliance->Removed.push_back({account, player.World.Clock.Time()});
    }
    // An account that has no request there counts as refused without failure, so repeating a
    // refusal does no harm.
    answer.Requests.push_back(
        {alliance ? std::optional<RefuseJoinFailure>() : RefuseJoinFailure::InternalError, account});
  }
}

// --- Invitations

bool MayInvite(const Account& player, const Alliance& alliance) {
  // A closed alliance needs a permission of its own for inviting, so a role may be allowed to
  // invite into an open one and not into this.
  return alliance.RoleOf(player.Id).Has(alliance.Type == GuildType::Closed
                                            ? GuildPermission::InvitePlayersGuildInviteOnly
                                            : GuildPermission::InvitePlayersGuildOpenToAll);
}

std::optional<GuildInviteFailure> InviteOne(const Account& player, int64_t account) {
  const Alliance* const alliance = AllianceOf(player);
  const auto guest = FindPerson(player.World, account);
  // An unknown guest, no alliance and a missing permission all end in the same failure;
  // InviteByName tells that one as NotInGuild.
  if (!guest || !alliance || !MayInvite(player, *alliance)) return GuildInviteFailure::ServerSideError;
  const auto failure = InviteToAlliance(player, *alliance, *guest);
  // Only after the invitation stands can a companion who is invited respond to it.
  if (!failure) LetCompanionsAct(player.World, alliance->Id);
  return failure;
}

void Invite(Account& player, const GuildInviteBody& body, GuildInviteResponse& answer) {
  CheckCount(body.AccountIds, GuildInviteBody::MOST);
  for (const int64_t account : body.AccountIds)
    answer.Invitations.push_back({account, InviteOne(player, account)});
}

void InviteByName(Account& player, const SendGuildInviteByGamerIdBody& body,
                  SendGuildInviteByGamerIdResponse& answer) {
  using enum SendGuildInviteByGamerIdResponse::FailureReason;
  const auto account = FindByGamerId(player.World, body.GamerId);
  if (!AllianceOf(player)) return void(answer.Failure = NotInGuild);
  // A player's own name is answered like one that nobody has.
  if (!account || *account == player.Id) return void(answer.Failure = GamerIdNotFound);
  // Set before inviting, so the client learns whose name it was even when the invitation fails.
  answer.AccountId = *account;
  const auto failure = InviteOne(player, *account);
  // An empty result equals none of these values, so after a success no failure is set.
  if (failure == GuildInviteFailure::PendingInvitationLimit) answer.Failure = OtherPlayerLimit;
  if (failure == GuildInviteFailure::InvitationExistAlready) answer.Failure = AlreadyExist;
  if (failure == GuildInviteFailure::ServerSideError) answer.Failure = NotInGuild;
}

void AcceptInvite(Account& player, const InvitationBody& body, AcceptGuildInviteResponse& answer) {
  answer.Failure = AcceptInvitation(player, body.GuildId, body.AccountIdSender);
}

void DeclineInvite(Account& player, const InvitationBody& body, DeclineGuildInviteResponse& answer) {
  // Goes by the alliance alone, not by the sender: if two of its members have invited the player,
  // declining removes both invitations.
  const auto removed = std::erase_if(TiesOf(player).Invitations, [&](const auto& invitation) {
    return invitation.Alliance == body.GuildId;
  });
  if (removed == 0) answer.Failure = DeclineGuildInviteFailure::InvitationNotFound;
}

// --- Links that members share. One lasts as long as an invitation.

struct AllianceLink {
  // Each link is a state of this kind with its token as the key, so the token is not among the
  // fields.
  static constexpr const char* KIND = "alliance_link";
  void Describe(Engine::Fields& fields) {
    fields("alliance", Alliance);
    fields("since", Since);
  }
  int64_t Alliance = 0;
  int64_t Since = 0;
};

void MakeLink(Account& player, const NoBody&, GuildJoinShareableLinkResponse& answer) {
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance || !MayInvite(player, *alliance)) {
    answer.Failure = GuildJoinShareableLinkResponse::FailureReason::CallerNotInAGuild;
    return;
  }
  auto& random = player.World.Random;
  // Two numbers with eight hexadecimal digits each give 16 characters: 255 and 4096 become
  // 000000ff00001000.
  const std::string token =
      Orvex::Format("{0:x8}{1:x8}", random.Next(0, INT32_MAX), random.Next(0, INT32_MAX));
  // Get makes the entry under the new token, and the two lines below fill it in.
  auto& link = player.World.States.Get<AllianceLink>(token);
  link.Alliance = alliance->Id;
  link.Since = player.World.Clock.Time();
  answer.DynamicLink = Orvex::Format("ourgame://alliance/{0}/{1}", DynamicLink::JOIN_GUILD, token);
}

void JoinByLink(Account& player, const JoinGuildByTokenBody& body, JoinGuildByTokenResponse& answer) {
  using enum JoinGuildByTokenResponse::FailureReason;
  // Find, unlike Get, makes no entry, so a token that nobody was given leaves nothing behind.
  const AllianceLink* const link = player.World.States.Find<AllianceLink>(body.Token);
  Alliance* const alliance = link ? FindAlliance(player.World, link->Alliance) : nullptr;
  const Alliance* const present = AllianceOf(player);
  // The order matters: the link has to exist before its time is read, and the alliance before its
  // members are. The last moment still counts: with a start of 1000 and a duration of 500, the
  // link works at 1500 and has expired at 1501.
  if (!link) {
    answer.Failure = BadFormatToken;
  } else if (link->Since + AllianceTies::DURATION < player.World.Clock.Time()) {
    answer.Failure = TokenHasExpired;
  } else if (!alliance) {
    answer.Failure = GuildNotFound;
  } else if (present) {
    // The leader gets a reason of his own, since he can't simply leave to join another.
    answer.Failure = present->Leader() == player.Id ? IsGuildMaster : AlreadyInGuild;
  } else if (IsKeptAway(player.World, *alliance, player.Id)) {
    answer.Failure = TokenHasExpired;  // for him
  } else if (alliance->IsFull()) {
    answer.Failure = GuildIsFull;
  } else if (alliance->Type == GuildType::Closed) {
    // A link doesn't open a closed alliance; it only leads to a request there. The id is told even
    // if that request fails.
    answer.GuildId = alliance->Id;
    const auto refused = AskForAdmission(player, alliance->Id);
    // Who has asked there before is as far as he would be now.
    if (refused && *refused != JoinGuildFailure::RequestAlreadyExists) answer.Failure = JoinLimitReached;
  } else {
    answer.GuildId = alliance->Id;
    EnterAlliance(player, alliance->Id);
  }
}

// --- Among members

void SetRoleOf(Account& player, const ChangeGuildRoleBody& body, ChangeGuildRoleResponse& answer) {
  using enum ChangeGuildRoleFailure;
  Alliance* const alliance = FindOwn(player, GuildPermission::PromoteDemoteOtherGuildMembers);
  const GuildRole* const next = Roles::Find(body.GuildRoleId);
  if (!alliance) return void(answer.Failure = IsNotAuthorized);
  // Leadership can't be given as a role; it changes hands through HandOver. This also makes sure
  // that next exists for the comparisons below.
  if (!next || next->GuildRoleId == Roles::LEADER) return void(answer.Failure = UnknownRoleId);
  if (!alliance->Has(body.AccountId) || body.AccountId == player.Id)
    return void(answer.Failure = UserNotInGuild);
  // A lower order is a higher rank. A caller of order 2 can raise a member from 3 to 2, but can
  // neither give order 1 nor change someone who has it.
  const int32_t own = alliance->RoleOf(player.Id).HierarchyOrder;
  const GuildRole& present = alliance->RoleOf(body.AccountId);
  if (present.HierarchyOrder < own) return void(answer.Failure = MemberHierarchyIsHigher);
  // The roles are compared by address, which relies on RoleOf and Roles::Find handing out the same
  // objects.
  if (next->HierarchyOrder < own || next == &present) return void(answer.Failure = SameRoleOrHigherHierarchy);
  Account member(player.World, body.AccountId);
  // The last argument is the one who makes the change, not the one whose role it is.
  ChangeRole(member, *alliance, next->GuildRoleId, player.Id);
}

void HandOver(Account& player, const TransferGuildMastershipBody& body,
              TransferGuildMastershipResponse& answer) {
  using enum TransferGuildMastershipFailure;
  Alliance* const alliance = FindOwn(player, GuildPermission::PromoteOtherMemberToLeader);
  if (!alliance) return void(answer.Failure = IsNotAuthorized);
  // Tested before membership, as the caller is a member himself and would pass that check.
  if (body.AccountId == player.Id) return void(answer.Failure = IsCallerAccountId);
  if (!alliance->Has(body.AccountId)) return void(answer.Failure = PlayerNotInGuild);
  ChangeLeader(player, *alliance, body.AccountId);
}

// Those of the two highest ranks may remove their equals, too.
bool MayRemove(const Alliance& alliance, int64_t member, int64_t other) {
  const int32_t own = alliance.RoleOf(member).HierarchyOrder, his = alliance.RoleOf(other).HierarchyOrder;
  // Order 2 can remove orders 2 and 3, but not 1; order 3 can remove only 4 and beyond. The leader
  // is ruled out separately, whatever the orders say.
  return alliance.Has(other) && member != other && other != alliance.Leader() &&
         (own <= 2 ? his >= own : his > own);
}

void Remove(Account& player, const RemoveGuildMemberBody& body, RemoveGuildMemberResponse& answer) {
  CheckCount(body.AccountIds, RemoveGuildMemberBody::MOST);
  Alliance* const alliance = FindOwn(player, GuildPermission::RemovePlayerFromGuild);
  if (!alliance) return void(answer.Failure = RemoveGuildMemberResponse::FailureReason::IsNotAuthorized);
  for (const int64_t account : body.AccountIds) {
    // Judged anew for each account. One that is named twice is removed the first time and then
    // listed among those not removed, since he is no longer a member.
    const bool isRemoved = MayRemove(*alliance, player.Id, account);
    (isRemoved ? answer.KickedAccountIds : answer.NotRemovedAccountIds).push_back(account);
    if (!isRemoved) continue;
    Account member(player.World, account);
    // The last argument tells who caused it; in Quit and Withdraw it is the leaving player
    // himself.
    LeaveAlliance(member, *alliance, player.Id);
  }
}

// Who leads others hands over first; alone, he ends it.
void Quit(Account& player, const NoBody&, QuitGuildResponse& answer) {
  Alliance* const alliance = AllianceOf(player);
  if (!alliance) return void(answer.Failure = QuitGuildFailure::IsNotInGuild);
  if (alliance->Leader() != player.Id) return LeaveAlliance(player, *alliance, player.Id);
  // An alliance must not be left without a leader, so he stays until HandOver has made him an
  // ordinary member.
  if (alliance->Members.size() > 1) return void(answer.Failure = QuitGuildFailure::IsNotAuthorized);
  EndAlliance(player, *alliance);
}

}  // namespace

const Area ALLIANCE_MEMBERS([](ServiceTable& services) {
  // Join does no leaving of its own; what becomes of a present alliance is up to EnterAlliance.
  services.Add<QuitJoinGuildRequest>(&Join);
  services.Add<JoinGuildRequest>(&AskToJoin);
  services.Add<AcceptJoinGuildRequest>(&Accept);
  services.Add<RefuseJoinGuildRequest>(&Refuse);
  services.Add<SendGuildInviteRequest>(&Invite);
  services.Add<SendGuildInviteByGamerId>(&InviteByName);
  services.Add<AcceptGuildInviteRequest>(&AcceptInvite);
  services.Add<DeclineGuildInviteRequest>(&DeclineInvite);
  services.Add<GetGuildJoinShareableLink>(&MakeLink);
  services.Add<JoinGuildByToken>(&JoinByLink);
  services.Add<ChangeGuildRoleRequest>(&SetRoleOf);
  services.SetPause<ChangeGuildRoleRequest>(3000);
  services.Add<TransferGuildMastershipRequest>(&HandOver);
  services.Add<RemoveGuildMemberRequest>(&Remove);
  services.Add<QuitGuildRequest>(&Quit);
});

// Whoever is highest then leads the others, and of those the one who has been there for longest.
void Withdraw(Account& player, const AccountDeleted&) {
  // Walks through a copy, because withdrawing a request changes the list that it comes from.
  for (const int64_t asked : std::vector(TiesOf(player).Asked))
    if (Alliance* const alliance = FindAlliance(player.World, asked)) WithdrawRequest(player, *alliance);
  Alliance* const alliance = AllianceOf(player);
  if (!alliance) return;
  // With nobody left to lead, the alliance ends. Below this line there are at least two members,
  // so the search for a new leader never works on an empty list.
  if (alliance->Members.size() == 1) return EndAlliance(player, *alliance);
  if (alliance->Leader() == player.Id) {
    const auto rank = [](const AllianceMember& member) {
      static constexpr int64_t ORDER[] = {Roles::COLEADER, Roles::OFFICER, Roles::VETERAN, Roles::MEMBER};
      // The place in ORDER is the rank: 0 for a coleader, 3 for a member. A role that isn't listed
      // gets 4 and comes last.
      return std::ranges::find(ORDER, member.Role) - std::begin(ORDER);
    };
    // A copy, so that taking the leaver out doesn't touch the real list before LeaveAlliance does.
    std::vector<AllianceMember> others = alliance->Members;
    std::erase_if(others, [&](const AllianceMember& member) { return member.Account == player.Id; });
    // min_element gives the first of equals. With a veteran, officer A and officer B in this
    // order, the ranks are 2, 1 and 1, and A leads.
    ChangeLeader(player, *alliance, std::ranges::min_element(others, {}, rank)->Account);
  }
  // Comes after the change of leader, so the others have one at every moment.
  LeaveAlliance(player, *alliance, player.Id);
}

// Runs Withdraw when an account is deleted, so that no alliance keeps a request, a member or a
// leader who is gone.
const Area LOST_MEMBERS([](Deeds& deeds) { deeds.On<AccountDeleted>(&Withdraw); });

}  // namespace Backend
