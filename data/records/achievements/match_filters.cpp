/*
 * Gives the filters their field keys and turns them into words for descriptions. Enumerators are
 * matched to names and localisation keys by number, so the tables here must keep the order of the
 * enums in the header. Ability filters build the full list of names first, and the short form is
 * cut from it.
 */
#include "data/records/achievements/match_filters.h"

#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"

namespace Zal {

EnumerationNames NamesOf(MatchResult) {
  static constexpr auto NAMES = NumberedNames("Win", "Lose", "Tie", "Surrender");
  return NAMES;
}

EnumerationNames NamesOf(MatchGameModeFilter::GameMode) {
  // In the order of GameMode: "pve" is fourth and so stands for PvEChallenge, number 3. A mode put
  // in the middle would shift all names after it.
  static constexpr auto NAMES =
      NumberedNames("pc2", "bf1", "bf2", "pve", "tour", "seas", "frc", "raid", "cmpn", "tte");
  return NAMES;
}

EnumerationNames NamesOf(OpponentType) {
  static constexpr auto NAMES = NumberedNames("AIOnly", "HumanOnly");
  return NAMES;
}

void MatchResultFilter::Describe(Fields& fields) { fields("drl", DesiredResultList); }
void MatchGameModeFilter::Describe(Fields& fields) { fields("dgm", DesiredGameModes); }
void MatchOpponentFilter::Describe(Fields& fields) { fields("do", DesiredOpponent); }
void MatchFilterList::Describe(Fields& fields) { fields("fts", Filters); }
void AbilityFilterSpecific::Describe(Fields& fields) { fields("afs", SpecificAbilityList); }
void AbilityFilterList::Describe(Fields& fields) { fields("fts", Filters); }

std::vector<std::string> MatchGameModeFilter::GetDynamicSubstrings() const {
  static constexpr std::string_view KEYS[] = {
      "IDS_PVP_LEGACY_LOWERCASE",        "IDS_BATTLE_FTUE_1_LOWERCASE",
      "IDS_BATTLE_FTUE_2_LOWERCASE",     "IDS_PVECHALLENGE_LOWERCASE",
      "IDS_TOURNAMENT_LOWERCASE",        "IDS_SEASONAL_LOWERCASE",
      "IDS_FRIENDLYCHALLENGE_LOWERCASE", "IDS_RAID_LOWERCASE",
      "IDS_CAMPAIGN_LOWERCASE",          "IDS_TOUR_LOWERCASE"};
  if (DesiredGameModes.empty()) return {};
  // Tournament, number 4, picks KEYS[4], "IDS_TOURNAMENT_LOWERCASE". The cast to an unsigned type
  // turns a negative number into a huge one, so the single comparison below guards both ends of
  // the table.
  const auto mode = static_cast<size_t>(DesiredGameModes.front());
  return {Localize(mode < std::size(KEYS) ? KEYS[mode] : "")};
}

std::vector<std::string> AbilityFilterSpecific::GetDynamicSubstrings() const {
  std::vector<std::string> names = GetDynamicSubstringsForSpecialObjectives();
  // Cuts to one name but never grows: a plain resize(1) would add an empty name when no ability
  // was found.
  names.resize(std::min<size_t>(names.size(), 1));
  return names;
}

std::vector<std::string> AbilityFilterSpecific::GetDynamicSubstringsForSpecialObjectives() const {
  std::vector<std::string> names;
  for (const auto& link : SpecificAbilityList) {
    // Links that lead to no ability are skipped, so there may be fewer names than links, and the
    // short form names the first ability that was found.
    if (const auto ability = link.Get()) names.push_back(Localize(ability->Name));
  }
  return names;
}

std::vector<std::string> AbilityFilterList::GetDynamicSubstringsForSpecialObjectives() const {
  std::vector<std::string> all;
  for (const auto& filter : Filters) {
    if (!filter) continue;
    // The list is a temporary that lives until the loop ends, so its strings can be moved out
    // instead of copied.
    for (std::string& name : filter->GetDynamicSubstringsForSpecialObjectives())
      all.push_back(std::move(name));
  }
  return all;
}

}  // namespace Zal
