// The player's alliance, its members and what they may do, as the server last told it. Classes say "guild" where players read
// "alliance". Main thread only.
//
//   const GuildProvider& guild = GuildProvider::Instance();
//   if (guild.HasPermission(GuildPermission::ChatWithinGuild)) …
//   for (const int64_t account : guild.AccountIds()) …                        // the leader first
//
// It follows what happens to the alliance, whoever does it, and says so (events/alliance_events.h):
//
//   _listeners.Add(EventDelegate::GuildStatusChanged, …);        // he founded, joined, changed or left one, or has a new leader
//   _listeners.Add(EventDelegate::GuildInformationChanged, …);   // anything may be new, such as its members
//
// What the player does in it is in guild_actions.h.
#pragma once
#include <map>

#include "core/singleton/singleton.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "events/alliance_events.h"
#include "net/services/alliance_info.h"

namespace Zal {

using OrvexNet::GuildPermission;
using OrvexNet::GuildRole;
using OrvexNet::GuildType;
using GuildProfile = Engine::Ptr<OrvexNet::GuildProfileResponse>;  // none for an alliance that isn't there
using GuildShortProfiles = std::map<int64_t, OrvexNet::GuildShortProfile>;  // by account

class GuildProvider : public Singleton<GuildProvider> {
 public:
  static constexpr int32_t MAX_MEMBERS = 50, MAX_ALIAS_UPDATES = 3;

  // The server has told since the game began whether he has one.
  bool IsKnown() const { return _isKnown; }

  // --- The player's own. Without one, there is nothing in it.
  int64_t GuildId() const { return _info.GuildId.value_or(0); }
  bool HasGuild() const { return GuildId() != 0; }
  const std::string& Alias() const { return OwnInfo().GuildAlias; }
  int64_t IconId() const { return OwnInfo().GuildIconId; }
  bool IsGuildMaster() const { return OwnInfo().IsGuildMaster; }
  // None as long as it couldn't be fetched.
  const GuildProfile& Profile() const { return _profile; }
  bool IsInGuild(int64_t account) const { return _profile && _profile->HasMember(account); }
  std::vector<int64_t> AccountIds() const {
    return _profile ? _profile->AccountIds() : std::vector<int64_t>();
  }
  bool IsGuildFull() const { return std::ssize(AccountIds()) >= MAX_MEMBERS; }
  // Why the name isn't that which its leader has asked for.
  OrvexNet::AliasInformation::Status AliasState() const;

  // --- Who wants whom in which alliance
  const std::vector<OrvexNet::JoinRequest>& JoinRequests() const { return _info.JoinRequests; }
  const std::vector<OrvexNet::GuildInvitation>& Invitations() const { return _info.Invitations; }
  const std::vector<OrvexNet::RequestSent>& SentRequests() const { return _info.SentRequests; }

  // --- What members may do
  bool HasPermission(GuildPermission permission) const;
  bool CanInviteMembers() const;
  const std::vector<GuildRole>& Roles() const { return _roles; }
  // Each answers none for somebody who has none.
  const GuildRole* OwnRole() const { return FindRole(OwnInfo().GuildRoleId); }
  const GuildRole* FindRole(int64_t roleId) const;
  const GuildRole* RoleOfMember(int64_t account) const;

  // Nobody may call an alliance what players read where there is none.
  static bool IsFallbackAlias(const std::string& alias);
  // Says no to who asks to come in too often.
  bool CountTryToJoin();

  // Asks the server how it stands now. Who knows what has happened says so; otherwise the player has joined or left.
  static Engine::Task<> Refresh(std::optional<EventDelegate::GuildStatus> reason = {});
  // The same for who must know it: whatever the device remembers. Answers whether the server has told all.
  static Engine::Task<bool> Look(std::optional<EventDelegate::GuildStatus> reason = {});
  // When the game begins, and again when nobody has answered then.
  static Engine::Task<> FetchRoles();

  // --- Other alliances
  // By its exact name, in any case.
  static Engine::Task<GuildProfile> GetProfile(std::string alias);
  // For who must know whether there is none, or whether nobody has answered. A part of a name finds one, too.
  struct SearchResult {
    GuildProfile Found;
    bool IsAnswered = false;
  };
  static Engine::Task<SearchResult> Search(std::string alias);
  static Engine::Task<SearchResult> Search(int64_t guildId);
  // Who is in none isn't in the answer.
  static Engine::Task<GuildShortProfiles> GetShortProfiles(std::vector<int64_t> accounts);
  // Such as may suit the player, the best first.
  static Engine::Task<std::vector<OrvexNet::ActiveGuild>> GetSuggestedGuilds();

  // --- What the server says. Developers say it themselves, to see how screens look: it holds until the server is asked again
  const OrvexNet::AccountGuildInfoResponse& Info() const { return _info; }
  void TakeOver(const OrvexNet::AccountGuildInfoResponse& info, const GuildProfile& profile,
                std::optional<EventDelegate::GuildStatus> reason);

 private:
  const OrvexNet::GuildInfo& OwnInfo() const;
  static Engine::Task<bool> Fetch(std::optional<EventDelegate::GuildStatus> reason);

  OrvexNet::AccountGuildInfoResponse _info;
  GuildProfile _profile;
  bool _isKnown = false;
  std::vector<GuildRole> _roles;  // the highest first
  // Answers may overtake one another: only newer ones count.
  int32_t _lastAsked = 0, _lastTaken = 0;
  int64_t _askingSince = 0;  // server time
  int32_t _timesAsked = 0;   // since then
};

}  // namespace Zal
