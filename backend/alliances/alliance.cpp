#include "backend/alliances/alliance.h"

#include <algorithm>

#include "backend/companions/companions.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/forbidden_words.h"
#include "base/values/units_of_time.h"
#include "commands/alliance/alliance_messages.h"

namespace Backend {

using Zal::SocialNotification;

// --- What is kept

void AllianceMember::Describe(Engine::Fields& fields) {
  fields("account", Account);
  fields("role", Role);
  fields("since", Since);
}

void AccountSince::Describe(Engine::Fields& fields) {
  fields("account", Account);
  fields("since", Since);
}

void ModeratedText::Describe(Engine::Fields& fields) {
  fields("text", Text);
  fields("requested", Requested);
  fields("state", State);
  fields("looks", Looks);
  fields("requested_at", RequestedAt);
}

void Alliance::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("name", Name);
  fields("description", Description);
  fields("renames_left", RenamesLeft);
  fields("icon", Icon);
  fields("country", Country);
  fields("type", Type);
  fields("created", CreatedAt);
  fields("members", Members);
  fields("requests", Requests);
  fields("removed", Removed);
  fields("scores", Scores);
}

void AllianceTies::Invitation::Describe(Engine::Fields& fields) {
  fields("alliance", Alliance);
  fields("sender", Sender);
  fields("since", Since);
}

void AllianceTies::Describe(Engine::Fields& fields) {
  fields("alliance", Alliance);
  fields("invitations", Invitations);
  fields("asked", Asked);
}

namespace {

constexpr const char* ALL = "all";

struct AllianceCount {
  static constexpr const char* KIND = "alliance_count";
  void Describe(Engine::Fields& fields) { fields("last", Last); }
  int64_t Last = 0;
};

// To which alliance a name belongs, by the name in small letters.
struct AllianceName {
  static constexpr const char* KIND = "alliance_name";
  void Describe(Engine::Fields& fields) { fields("alliance", Alliance); }
  int64_t Alliance = 0;
};

}  // namespace

// --- Names and descriptions

void ModeratedText::Request(const std::string& text, int64_t now) {
  Requested = text;
  State = Status::Pending;
  Looks = 0;
  RequestedAt = now;
}

std::optional<std::string> ModeratedText::LookAtRequested(int64_t now, bool isAsked) {
  constexpr int64_t LONGEST = Orvex::MS_PER_MINUTE;
  if (State != Status::Pending) return std::nullopt;
  if (isAsked) ++Looks;
  if (Looks < 2 && now - RequestedAt < LONGEST) return std::nullopt;
  std::string rejected = std::exchange(Requested, "");
  const bool isRefused = HasForbiddenWord(rejected);
  State = isRefused ? Status::Refused : Status::Validated;
  if (!isRefused) std::swap(Text, rejected);
  return rejected;
}

// --- Roles

const std::vector<OrvexNet::GuildRole>& Roles::All() {
  using enum OrvexNet::GuildPermission;
  using Permissions = std::vector<OrvexNet::GuildPermission>;
  static const auto ROLES = [] {
    const Permissions member = {ViewGuildMembersProfile, ChatWithinGuild, ViewGuildMembersList,
                                GiftingResources,        LeaveGuild,      InvitePlayersGuildOpenToAll};
    const auto with = [](Permissions some, const Permissions& more) {
      some.insert(some.end(), more.begin(), more.end());
      return some;
    };
    const Permissions veteran = with(member, {InvitePlayersGuildInviteOnly});
    const Permissions officer = with(veteran, {AcceptRefuseGuildJoinRequests, RemovePlayerFromGuild});
    const Permissions coleader = with(officer, {PromoteDemoteOtherGuildMembers, EditGuildSettings,
                                                UpdateGuildBasicInformation, BanUnbanPlayers});
    const Permissions leader = with(coleader, {PromoteOtherMemberToLeader, DeleteGuild});
    return std::vector<OrvexNet::GuildRole>{{LEADER, leader, "Leader", 1},
                                            {COLEADER, coleader, "Coleader", 2},
                                            {OFFICER, officer, "Officer", 3},
                                            {VETERAN, veteran, "Veteran", 98},
                                            {MEMBER, member, "Member", 99}};
  }();
  return ROLES;
}

const OrvexNet::GuildRole* Roles::Find(int64_t id) {
  const auto role = std::ranges::find(All(), id, &OrvexNet::GuildRole::GuildRoleId);
  return role == All().end() ? nullptr : &*role;
}

const AllianceMember* Alliance::Find(int64_t account) const {
  const auto member = std::ranges::find(Members, account, &AllianceMember::Account);
  return member == Members.end() ? nullptr : &*member;
}

int64_t Alliance::Leader() const {
  const auto leader = std::ranges::find(Members, Roles::LEADER, &AllianceMember::Role);
  return leader == Members.end() ? 0 : leader->Account;
}

const OrvexNet::GuildRole& Alliance::RoleOf(int64_t account) const {
  static const OrvexNet::GuildRole NONE;
  const AllianceMember* const member = Find(account);
  const OrvexNet::GuildRole* const role = member ? Roles::Find(member->Role) : nullptr;
  return role ? *role : NONE;
}

// --- Finding them

Alliance* FindAlliance(World& world, int64_t id) { return world.States.Find<Alliance>(std::to_string(id)); }

Alliance* FindAllianceByName(World& world, const std::string& name) {
  const AllianceName* const known = world.States.Find<AllianceName>(Orvex::ToLower(name));
  return known ? FindAlliance(world, known->Alliance) : nullptr;
}

Alliance* AllianceOf(World& world, int64_t account) {
  const AllianceTies* const ties = world.States.Find<AllianceTies>(std::to_string(account));
  return ties && ties->Alliance != 0 ? FindAlliance(world, ties->Alliance) : nullptr;
}

Alliance* AllianceOf(const Account& player) { return AllianceOf(player.World, player.Id); }

std::vector<int64_t> AllAlliances(World& world) {
  std::vector<int64_t> ids;
  for (const std::string& owner : world.States.Owners<Alliance>()) ids.push_back(std::stoll(owner));
  return ids;
}

// --- News

void TellNews(const Account& player, const SocialNotification& news) {
  if (!IsCompanion(player.Id)) player.Push(news);
}

void TellMembers(World& world, const Alliance& alliance, const SocialNotification& news, int64_t except) {
  for (const AllianceMember& member : alliance.Members)
    if (member.Account != except) TellNews(Account(world, member.Account), news);
}

// --- Names belong to one alliance at a time.

void RequestName(World& world, Alliance& alliance, const std::string& name) {
  world.States.Get<AllianceName>(Orvex::ToLower(name)).Alliance = alliance.Id;
  alliance.Name.Request(name, world.Clock.Time());
}

void LookAtTexts(World& world, Alliance& alliance, bool isAsked) {
  const int64_t now = world.Clock.Time();
  alliance.Description.LookAtRequested(now, isAsked);
  const auto unused = alliance.Name.LookAtRequested(now, isAsked);
  const bool isRefused = unused && alliance.Name.State == ModeratedText::Status::Refused;
  if (isRefused && !alliance.Name.Text.empty()) ++alliance.RenamesLeft;
  if (unused && !Orvex::EqualsIgnoringCase(*unused, alliance.Name.Text))
    world.States.Remove<AllianceName>(Orvex::ToLower(*unused));
}

// --- What happens to members

Alliance& FoundAlliance(Account& leader, const AllianceFoundation& what) {
  World& world = leader.World;
  const int64_t id = ++world.States.Get<AllianceCount>(ALL).Last;
  auto& alliance = world.States.Get<Alliance>(std::to_string(id));
  alliance.Id = id;
  alliance.Icon = what.Icon;
  alliance.Country = what.Country;
  alliance.Type = what.Type;
  alliance.CreatedAt = world.Clock.Time();
  RequestName(world, alliance, what.Name);
  alliance.Description.Request(what.Description, world.Clock.Time());
  JoinAlliance(leader, alliance, leader.Id);
  return alliance;
}

void JoinAlliance(Account& player, Alliance& alliance, int64_t by) {
  AllianceTies& ties = player.Get<AllianceTies>();
  for (const int64_t asked : std::exchange(ties.Asked, {})) {
    if (Alliance* const other = FindAlliance(player.World, asked))
      std::erase_if(other->Requests, [&](const AccountSince& one) { return one.Account == player.Id; });
  }
  ties.Alliance = alliance.Id;
  std::erase_if(ties.Invitations, [&](const auto& one) { return one.Alliance == alliance.Id; });
  std::erase_if(alliance.Removed, [&](const AccountSince& one) { return one.Account == player.Id; });
  const int64_t role = alliance.Members.empty() ? Roles::LEADER : Roles::MEMBER;
  alliance.Members.push_back({player.Id, role, player.World.Clock.Time()});

  Zal::GuildMemberJoined news;
  news.NewMemberAccountId = player.Id;
  TellMembers(player.World, alliance, SocialNotification::Of(news), player.Id);
  if (by != player.Id) {
    Zal::GuildJoinRequestAccepted accepted;
    accepted.GuildId = alliance.Id;
    Ring(player, SocialNotification::Of(accepted), {"", "IDS_ALLIANCE_NEWS_WELCOME", {alliance.Name.Text}});
  }
  player.Did(AllianceJoined{alliance.Id, by});
}

void LeaveAlliance(Account& player, Alliance& alliance, int64_t by) {
  const auto isHis = [&](const auto& one) { return one.Account == player.Id; };
  std::erase_if(alliance.Members, isHis);
  std::erase_if(alliance.Scores, isHis);
  player.Get<AllianceTies>().Alliance = 0;
  StopRinging(player, NewsOf(alliance));
  if (by != player.Id) {
    std::erase_if(alliance.Removed, isHis);
    alliance.Removed.push_back({player.Id, player.World.Clock.Time()});
    Zal::GuildMemberKicked news;
    news.GuildId = alliance.Id;
    Ring(player, SocialNotification::Of(news), {"", "IDS_ALLIANCE_NEWS_REMOVED"});
  }
  Zal::GuildMemberLeft news;
  news.AccountId = player.Id;
  TellMembers(player.World, alliance, SocialNotification::Of(news), by);
  player.Did(AllianceLeft{alliance.Id, by});
}

void EndAlliance(Account& leader, Alliance& alliance) {
  World& world = leader.World;
  Zal::GuildDeleted news;
  news.GuildId = alliance.Id;
  for (const AccountSince& request : std::exchange(alliance.Requests, {}))
    std::erase(Account(world, request.Account).Get<AllianceTies>().Asked, alliance.Id);
  const int64_t id = alliance.Id;
  for (const AllianceMember& one : std::exchange(alliance.Members, {})) {
    Account member(world, one.Account);
    member.Get<AllianceTies>().Alliance = 0;
    StopRinging(member, NewsOf(alliance));
    if (member.Id != leader.Id) Ring(member, SocialNotification::Of(news), {"", "IDS_ALLIANCE_NEWS_ENDED"});
    member.Did(AllianceLeft{id, leader.Id, true});
  }
  for (const std::string& name : {alliance.Name.Text, alliance.Name.Requested})
    if (!name.empty()) world.States.Remove<AllianceName>(Orvex::ToLower(name));
  world.States.Remove<Alliance>(std::to_string(id));
}

namespace {

void SetRole(Alliance& alliance, int64_t account, int64_t role) {
  std::ranges::find(alliance.Members, account, &AllianceMember::Account)->Role = role;
}

}  // namespace

void ChangeRole(Account& player, Alliance& alliance, int64_t role, int64_t by) {
  const int64_t former = alliance.RoleOf(player.Id).GuildRoleId;
  SetRole(alliance, player.Id, role);
  Zal::GuildRoleChanged news;
  news.AccountId = player.Id;
  news.GuildRoleId = role;
  TellMembers(player.World, alliance, SocialNotification::Of(news), by);
  player.Did(AllianceRoleChanged{alliance.Id, by, role, former});
}

void ChangeLeader(Account& leader, Alliance& alliance, int64_t next) {
  SetRole(alliance, leader.Id, Roles::MEMBER);
  SetRole(alliance, next, Roles::LEADER);
  Zal::GuildMastershipTransfered news;
  news.AccountIdGuildMaster = next;
  news.GuildId = alliance.Id;
  TellMembers(leader.World, alliance, SocialNotification::Of(news), leader.Id);
  leader.Did(AllianceRoleChanged{alliance.Id, leader.Id, Roles::MEMBER, Roles::LEADER});
  Account(leader.World, next).Did(AllianceRoleChanged{alliance.Id, leader.Id, Roles::LEADER});
}

// --- What players and alliances want of one another

AllianceTies& TiesOf(Account& player) {
  AllianceTies& ties = player.Get<AllianceTies>();
  const int64_t oldest = player.World.Clock.Time() - AllianceTies::DURATION;
  std::erase_if(ties.Invitations, [&](const auto& invitation) {
    return invitation.Since <= oldest || !FindAlliance(player.World, invitation.Alliance);
  });
  for (const int64_t asked : std::vector(ties.Asked))
    if (Alliance* const alliance = FindAlliance(player.World, asked))
      ForgetOldRequests(player.World, *alliance);
  return ties;
}

void ForgetOldRequests(World& world, Alliance& alliance) {
  const int64_t oldest = world.Clock.Time() - AllianceTies::DURATION;
  std::erase_if(alliance.Requests, [&](const AccountSince& request) {
    if (request.Since > oldest) return false;
    std::erase(Account(world, request.Account).Get<AllianceTies>().Asked, alliance.Id);
    return true;
  });
}

void WithdrawRequest(Account& player, Alliance& alliance) {
  std::erase_if(alliance.Requests, [&](const AccountSince& request) { return request.Account == player.Id; });
  std::erase(player.Get<AllianceTies>().Asked, alliance.Id);
}

}  // namespace Backend
