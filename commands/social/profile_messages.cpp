#include "commands/social/profile_messages.h"

#include <algorithm>

#include "commands/framework/command_ids.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {
const SfcCommand<GetProfileInfo_Request> GET_PROFILES(CommandIds::GET_PROFILES);
const SfcCommand<GetLastLogin_Request> GET_LAST_LOGINS(CommandIds::GET_LAST_LOGIN);
}  // namespace

void ShortProfileInfo::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("lvl", Level);
  fields("lgt", FirstLoginTime);
  fields("title", PlayerTitleIndex);
  fields("exp", Experience);
  fields("nxexp", ExperienceToNextLevel);
  fields("ul", GrantedUnlockables, Optional{});
  fields("cl", Creatures, Optional{});
  fields("cdl", Decks, Optional{});
  fields("rubds", RecentlyUnlockedBadges, Optional{});
}

bool ShortProfileInfo::IsFeatureUnlocked(Unlockable feature) const {
  return Engine::Contains(GrantedUnlockables, NameOf(feature));
}

std::vector<Ptr<Creature>> ShortProfileInfo::Team() const {
  const auto isMain = [](const Ptr<CreatureDeck>& deck) {
    return deck->GetContext() == CreatureDeckContextId::PVP &&
           deck->DeckSubId == CreatureDeck::DEFAULT_DECK_SUBID;
  };
  auto deck = std::ranges::find_if(Decks, isMain);
  if (deck == Decks.end()) deck = Decks.begin();
  std::vector<Ptr<Creature>> team;
  if (deck == Decks.end()) return team;
  for (const std::string& species : (*deck)->CreatureList) {
    const auto creature = std::ranges::find_if(
        Creatures, [&](const Ptr<Creature>& owned) { return owned->CreatureDataId == species; });
    if (creature != Creatures.end()) team.push_back(*creature);
  }
  return team;
}

void GetProfileInfo_Response::Describe(Fields& fields) {
  fields("spl", Profiles, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetProfileInfo_Request::Describe(Fields& fields) {
  fields("acc", AccountIds);
  SfcRequestFor::Describe(fields);
}

void GetLastLogin_Response::Describe(Fields& fields) {
  fields("plll", LastLogins);
  fields("plul", Languages);
  Command_Response_Results::Describe(fields);
}

void GetLastLogin_Request::Describe(Fields& fields) {
  fields("pids", AccountIds);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
