// What players see of one another.
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/login.h"
#include "backend/player/collectibles.h"
#include "backend/player/status.h"
#include "backend/player/teams.h"
#include "backend/player/unlocks.h"
#include "commands/social/profile_messages.h"
#include "data/records/features/player_badge_data.h"

namespace Backend {

using namespace Zal;

namespace {

// The first limits one request for profiles: 100 ids pass, 101 are refused as a whole and not cut
// short. The second limits the badges within each profile.
constexpr size_t MOST_PROFILES = 100, MOST_BADGES = 6;

std::vector<std::string> LatestBadgesOf(Account& player) {
  std::vector<std::string> badges;
  const auto& owned = player.Get<Collectibles>().Owned;
  // Goes from the end of the list, so the badges come out in reverse order. Other collectibles are
  // skipped without counting towards the six: of eight badges in a row, the eighth down to the
  // third are told.
  for (auto guid = owned.rbegin(); guid != owned.rend() && badges.size() < MOST_BADGES; ++guid)
    if (DataLink<PlayerBadgeData>(*guid).GetNoWarning()) badges.push_back(*guid);
  return badges;
}

Engine::Ptr<ShortProfileInfo> Describe(Account& player) {
  const auto profile = New<ShortProfileInfo>();
  const Status& status = player.Get<Status>();
  profile->AccountId = player.Id;
  profile->Level = status.Level;
  profile->FirstLoginTime = status.FirstLoginDate;
  profile->PlayerTitleIndex = status.Title;
  profile->Experience = status.Experience;
  profile->ExperienceToNextLevel = status.ExperienceToNextLevel;
  for (const auto& [feature, _] : player.Get<Unlocks>().Times) profile->GrantedUnlockables.push_back(feature);
  profile->Creatures = MainTeamOf(player);
  // The deck is built from the creatures just found, so the two views of the team in one profile
  // can't differ.
  const auto team =
      New<CreatureDeck>(CreatureDeckContextId::PVP, std::string(CreatureDeck::DEFAULT_DECK_SUBID));
  for (const auto& creature : profile->Creatures) team->CreatureList.push_back(creature->CreatureDataId);
  profile->Decks = {team};
  profile->RecentlyUnlockedBadges = LatestBadgesOf(player);
  return profile;
}

void TellProfiles(Session& session, const GetProfileInfo_Request& request, GetProfileInfo_Response& answer) {
  if (request.AccountIds.size() > MOST_PROFILES) throw Refused(CommandResults::INVALID);
  for (const int64_t id : request.AccountIds) {
    const auto player = FindPerson(*session.World, id);
    // Ids that lead to nobody are skipped, so the profiles may be fewer than the ids and must be
    // matched by AccountId, not by position. An id asked twice gives two profiles.
    if (player) player->Act([&] { answer.Profiles.push_back(Describe(*player)); });
  }
}

void TellLastLogins(Session& session, const GetLastLogin_Request& request, GetLastLogin_Response& answer) {
  if (request.AccountIds.size() > GetLastLogin_Request::MOST) throw Refused(CommandResults::INVALID);
  for (const int64_t id : request.AccountIds) {
    const auto player = FindPerson(*session.World, id);
    if (!player) continue;
    const Login& login = player->Get<Login>();
    // Both maps use the id as text. Somebody who isn't found is missing from both, and an id asked
    // twice still has one entry.
    answer.LastLogins[std::to_string(id)] = login.LastLogin;
    answer.Languages[std::to_string(id)] = login.Language;
  }
}

}  // namespace

const Area PROFILES([](CommandTable& commands) {
  commands.Add<GetProfileInfo_Request>(&TellProfiles);
  commands.Add<GetLastLogin_Request>(&TellLastLogins);
});

}  // namespace Backend
