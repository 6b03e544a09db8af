// The alliances of a server: who is in which, as what, and who wants to be.
//
//   if (Alliance* alliance = AllianceOf(player)) TellMembers(player.World, *alliance, SocialNotification::Of(news));
//   if (alliance->RoleOf(player.Id).Has(OrvexNet::GuildPermission::ChatWithinGuild)) …
//
// What happens to members is told as deeds (backend/framework/deeds.h), each about the member, within the same change:
//
//   deeds.On<AllianceLeft>([](Account& player, const AllianceLeft& deed) { … });
//
// As all state, alliances are there until the command ends: ask anew in the next one.
#pragma once
#include "backend/framework/account.h"
#include "base/values/units_of_time.h"
#include "commands/social/notification_provider.h"
#include "net/services/alliance_info.h"

namespace Backend {

struct AllianceMember {
  void Describe(Engine::Fields& fields);
  int64_t Account = 0;
  int64_t Role = 0;
  int64_t Since = 0;  // milliseconds since 1970, as all times
};

// Who has asked, who was removed, and the like.
struct AccountSince {
  void Describe(Engine::Fields& fields);
  int64_t Account = 0;
  int64_t Since = 0;
};

// A name or a description, with the next one that somebody has yet to look at.
struct ModeratedText {
  using Status = OrvexNet::AliasInformation::Status;
  void Describe(Engine::Fields& fields);
  void Request(const std::string& text, int64_t now);
  // Decides after a minute, as people would who look at texts, or already when a member asks for the second time what has
  // become of it. Answers what is no longer used.
  std::optional<std::string> LookAtRequested(int64_t now, bool isAsked);
  // What members see.
  const std::string& Latest() const { return State == Status::Pending ? Requested : Text; }

  std::string Text, Requested;
  Status State = Status::Validated;
  int32_t Looks = 0;
  int64_t RequestedAt = 0;
};

struct Alliance {
  static constexpr const char* KIND = "alliance";
  static constexpr size_t MOST_MEMBERS = 50, MOST_REQUESTS = 25;
  void Describe(Engine::Fields& fields);

  int64_t Id = 0;
  ModeratedText Name, Description;
  int32_t RenamesLeft = 3;
  int64_t Icon = 0;
  std::string Country;  // three letters, or none
  OrvexNet::GuildType Type = OrvexNet::GuildType::Open;
  int64_t CreatedAt = 0;
  std::vector<AllianceMember> Members;  // in the order in which they came, with the leader
  std::vector<AccountSince> Requests;   // to be let in
  std::vector<AccountSince> Removed;    // who can't come back at once
  std::vector<AccountSince> Scores;     // see backend/commands/alliance

  const AllianceMember* Find(int64_t account) const;
  bool Has(int64_t account) const { return Find(account); }
  bool IsFull() const { return Members.size() >= MOST_MEMBERS; }
  int64_t Leader() const;
  // Of somebody who is no member, one that may do nothing.
  const OrvexNet::GuildRole& RoleOf(int64_t account) const;
};

// --- Roles. There are five, of which the leader's is the first.

namespace Roles {
inline constexpr int64_t LEADER = 1, COLEADER = 2, MEMBER = 3, OFFICER = 4, VETERAN = 5;
const std::vector<OrvexNet::GuildRole>& All();
// None for an id that no role has.
const OrvexNet::GuildRole* Find(int64_t id);
}  // namespace Roles

// --- Finding alliances. Each answers none when there is none.

Alliance* FindAlliance(World& world, int64_t id);
Alliance* FindAllianceByName(World& world, const std::string& name);
Alliance* AllianceOf(const Account& player);
Alliance* AllianceOf(World& world, int64_t account);
std::vector<int64_t> AllAlliances(World& world);

// --- What happens to members. Who it was is the member himself, unless somebody else did it.

struct AllianceJoined {
  int64_t Alliance = 0;
  int64_t By = 0;
};
struct AllianceLeft {
  int64_t Alliance = 0;
  int64_t By = 0;
  bool HasEnded = false;  // the alliance itself
};
struct AllianceRoleChanged {
  int64_t Alliance = 0;
  int64_t By = 0;
  int64_t Role = 0, FormerRole = 0;
};

// Members hear of all this at once, and the player himself of what others did. Who joins one has withdrawn all that he asked
// of others.
struct AllianceFoundation {
  std::string Name, Description;
  int64_t Icon = 0;
  std::string Country;
  OrvexNet::GuildType Type = OrvexNet::GuildType::Open;
};
Alliance& FoundAlliance(Account& leader, const AllianceFoundation& what);
// Nobody else can have it from now on, unless it is refused.
void RequestName(World& world, Alliance& alliance, const std::string& name);
// Whenever an alliance is told to somebody.
void LookAtTexts(World& world, Alliance& alliance, bool isAsked = false);
void JoinAlliance(Account& player, Alliance& alliance, int64_t by);
void LeaveAlliance(Account& player, Alliance& alliance, int64_t by);
void EndAlliance(Account& leader, Alliance& alliance);
void ChangeRole(Account& player, Alliance& alliance, int64_t role, int64_t by);
// The old leader is a member like all others then.
void ChangeLeader(Account& leader, Alliance& alliance, int64_t next);

// Under which members' devices keep what rings about it, until they leave.
inline std::string NewsOf(const Alliance& alliance) { return "alliance " + std::to_string(alliance.Id); }
void TellNews(const Account& player, const Zal::SocialNotification& news);
// Everybody but one of them.
void TellMembers(World& world, const Alliance& alliance, const Zal::SocialNotification& news,
                 int64_t except = 0);

// --- What players and alliances want of one another. It lasts three days.

struct AllianceTies {
  static constexpr const char* KIND = "alliance_ties";
  static constexpr size_t MOST_INVITATIONS = 25;
  static constexpr int64_t DURATION = 3 * Orvex::MS_PER_DAY;
  struct Invitation {
    void Describe(Engine::Fields& fields);
    int64_t Alliance = 0;
    int64_t Sender = 0;
    int64_t Since = 0;
  };
  void Describe(Engine::Fields& fields);
  int64_t Alliance = 0;  // in which he is
  std::vector<Invitation> Invitations;
  std::vector<int64_t> Asked;  // alliances
};
// Without what is too old.
AllianceTies& TiesOf(Account& player);
void ForgetOldRequests(World& world, Alliance& alliance);
void WithdrawRequest(Account& player, Alliance& alliance);

}  // namespace Backend
