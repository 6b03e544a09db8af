// What players see of alliances.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/alliances/companion_alliances.h"
#include "backend/framework/area.h"
#include "backend/framework/login.h"
#include "backend/framework/service_table.h"
#include "backend/player/status.h"
#include "base/json/json_mapper.h"
#include "engine/core/contains.h"
#include "net/services/alliance_info.h"

namespace Backend {

using namespace OrvexNet;

namespace {

// Answers what players ask about alliances: their own with its requests and invitations, profiles,
// suggestions and the scores of members. ALLIANCES registers the handlers, and each fills in the
// answer that it is handed; an alliance that isn't found is left out rather than reported. Members
// see the latest texts, others the decided ones, which is why LookAtTexts runs before texts are
// told. Asking can change the world, as companions may act, their alliances be founded and old
// requests be forgotten on the way. MOST_SUGGESTED limits both the suggestions and the scores
// asked for at once.
constexpr size_t MOST_SUGGESTED = 30;

// Others know a name only once it is decided.
const std::string& NameFor(const Account& player, const Alliance& alliance) {
  return alliance.Has(player.Id) ? alliance.Name.Latest() : alliance.Name.Text;
}

void TellOwn(Account& player, const NoBody&, AccountGuildInfoResponse& answer) {
  constexpr int64_t DURATION = AllianceTies::DURATION;
  World& world = player.World;
  // A copy, since companions may change the player's ties while the loop walks through them.
  const AllianceTies ties = TiesOf(player);
  // Comes before AllianceOf, so that whatever the companions change is already told in this
  // answer.
  for (const int64_t asked : ties.Asked) LetCompanionsAct(world, asked);
  if (Alliance* const alliance = AllianceOf(player)) {
    LookAtTexts(world, *alliance);
    LetCompanionsAct(world, alliance->Id);
    const GuildRole& role = alliance->RoleOf(player.Id);
    answer.GuildId = alliance->Id;
    answer.Info = {alliance->Leader() == player.Id, NameFor(player, *alliance), alliance->Icon,
                   role.GuildRoleId};
    // Has to come before the list is made, or requests past their time would be told as open.
    ForgetOldRequests(world, *alliance);
    if (role.Has(GuildPermission::AcceptRefuseGuildJoinRequests))
      for (const AccountSince& request : alliance->Requests)
        answer.JoinRequests.push_back({request.Account, request.Since + DURATION, request.Since});
  }
  for (const auto& invitation : ties.Invitations) {
    const Alliance& alliance = *FindAlliance(world, invitation.Alliance);
    answer.Invitations.push_back({alliance.Id, alliance.Name.Text, alliance.Icon, invitation.Sender,
                                  invitation.Since + DURATION, invitation.Since});
  }
  for (const int64_t asked : ties.Asked) {
    const Alliance* const alliance = FindAlliance(world, asked);
    if (!alliance) continue;
    // The copied ties may be out of date by now, so a request is told only if the alliance still
    // has it. Its time comes from there, too.
    const auto request = std::ranges::find(alliance->Requests, player.Id, &AccountSince::Account);
    if (request == alliance->Requests.end()) continue;
    answer.SentRequests.push_back(
        {alliance->Id, alliance->Name.Text, alliance->Icon, request->Since + DURATION, request->Since});
  }
}

// By its name, or by the beginning or a part of it.
Alliance* Search(World& world, const std::string& name) {
  // A shorter text would be a part of nearly every name, so it finds an exact match or nothing.
  constexpr size_t SHORTEST = 2;
  Alliance* found = FindAllianceByName(world, name);
  if (found || name.size() < SHORTEST) return found;
  const std::string part = Orvex::ToLower(name);
  for (const int64_t id : AllAlliances(world)) {
    Alliance* const alliance = FindAlliance(world, id);
    const size_t place = Orvex::ToLower(alliance->Name.Text).find(part);
    // A beginning wins at once, while a part is only remembered. "fox" finds "Foxhole" at place 0
    // even if "Red Foxes", with place 4, came earlier.
    if (place == 0) return alliance;
    // Of several that merely contain the text, the first one is kept.
    if (place != std::string::npos && !found) found = alliance;
  }
  return found;
}

void TellProfile(Account& player, const GuildProfileBody& body, GuildProfileResponse& answer) {
  // Without an id the search goes by name, and companion alliances have to exist before it can
  // find them.
  if (!body.GuildId) FoundCompanionAlliances(player.World, player.Get<Login>().Language);
  Alliance* const alliance = body.GuildId ? FindAlliance(player.World, *body.GuildId)
                                          : Search(player.World, body.GuildAlias.value_or(""));
  if (!alliance) return;
  LookAtTexts(player.World, *alliance);
  const bool isOwn = alliance->Has(player.Id);
  answer.GuildId = alliance->Id;
  answer.Type = alliance->Type;
  answer.IsJoinRequestPending = Engine::Contains(alliance->Requests, player.Id, &AccountSince::Account);
  answer.GuildAlias = NameFor(player, *alliance);
  answer.GuildDescription = isOwn ? alliance->Description.Latest() : alliance->Description.Text;
  answer.GuildIconId = alliance->Icon;
  // Others are told that the name is validated whatever its state, as they are given the decided
  // one anyway.
  answer.Alias = {isOwn ? alliance->Name.State : AliasInformation::Status::Validated, alliance->RenamesLeft};
  answer.GuildMasterAccountId = alliance->Leader();
  answer.CreationDate = alliance->CreatedAt;
  answer.LocationCode = alliance->Country;
  for (const AllianceMember& member : alliance->Members) {
    // The leader is left out here because he is told as the master, but he is among the roles: an
    // alliance of three gives two ids and three roles.
    if (member.Role != Roles::LEADER) answer.MembersAccountIds.push_back(member.Account);
    answer.Roles.push_back({member.Account, member.Role});
  }
}

void TellShortProfiles(Account& player, const GuildShortProfileBody& body,
                       GuildShortProfileResponse& answer) {
  if (body.AccountIds.size() > GuildShortProfileBody::MOST)
    throw Engine::FormatError("Too many alliances are asked for.");
  for (const int64_t account : body.AccountIds) {
    Alliance* const alliance = AllianceOf(player.World, account);
    // Players without an alliance are skipped, so the answer may be shorter than the question;
    // each entry names its account. Two members of one alliance give two entries.
    if (!alliance) continue;
    LookAtTexts(player.World, *alliance);
    answer.Guilds.push_back({alliance->Id, account, NameFor(player, *alliance), alliance->Icon,
                             alliance->Find(account)->Role, alliance->Leader() == account});
  }
}

void Suggest(Account& player, const NoBody&, BrowseActiveGuildResponse& answer) {
  FoundCompanionAlliances(player.World, player.Get<Login>().Language);
  for (const int64_t id : AllAlliances(player.World)) {
    Alliance& alliance = *FindAlliance(player.World, id);
    LookAtTexts(player.World, alliance);
    // LookAtTexts comes first, so a name that it settles counts already. An alliance without a
    // decided name is not suggested.
    if (alliance.Name.Text.empty() || alliance.IsFull() || alliance.Has(player.Id)) continue;
    // Stands after the skipping, so only alliances that are really suggested count towards the
    // limit.
    if (answer.Guilds.size() == MOST_SUGGESTED) break;
    answer.Guilds.push_back({id, alliance.Name.Text, alliance.Icon,
                             static_cast<int32_t>(alliance.Members.size()), alliance.Type,
                             alliance.CreatedAt});
  }
}

// How strong the members are, by which alliances are ordered for whom they may suit.
void TellStorages(Account& player, const GetGuildOnlineStoragesBody& body,
                  GetGuildOnlineStoragesResponse& answer) {
  const bool wantsScores = Engine::Contains(body.Keys, "SortingValues");
  // Too many ids give an empty answer here, not an error as with the short profiles.
  if (!wantsScores || body.GuildIds.size() > MOST_SUGGESTED) return;
  for (const int64_t id : body.GuildIds) {
    const Alliance* const alliance = FindAlliance(player.World, id);
    if (!alliance) continue;
    Orvex::JsonValue::Array scores;
    for (const AccountSince& score : alliance->Scores) {
      // The trophies are those of this moment; only the time is taken from the stored score.
      const int64_t trophies = Account(player.World, score.Account).Get<Status>().Trophies;
      scores.push_back(Orvex::JsonValue::Object{{"id", score.Account}, {"s", trophies}, {"t", score.Since}});
    }
    // The scores travel as JSON text within a property, such as [{"id":7,"s":1200,"t":5000}], and
    // not as a nested list.
    answer.Guilds.push_back({id, {{"SortingValues", 1, {{"gms", Orvex::JsonValue(scores).ToJson()}}}}});
  }
}

}  // namespace

const Area ALLIANCES([](ServiceTable& services) {
  services.Add<GetAccountGuildInfoRequest>(&TellOwn);
  services.Add<GetGuildProfileRequest>(&TellProfile);
  services.Add<GetGuildShortProfileRequest>(&TellShortProfiles);
  // The roles are the same in every alliance, so neither the player nor the world is looked at.
  services.Add<GetGuildRolesRequest>(
      [](Account&, const NoBody&, GetGuildRolesResponse& answer) { answer.Roles = Roles::All(); });
  services.Add<BrowseActiveGuildRequest>(&Suggest);
  services.Add<GetGuildOnlineStorages>(&TellStorages);
});

}  // namespace Backend
