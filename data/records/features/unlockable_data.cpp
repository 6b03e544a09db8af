/*
 * Keeps the one table that joins each unlockable feature to its code in the data and its name
 * elsewhere, and looks features up in the configuration. The conversions all go through that
 * table, with the enumeration's number as the index. The configuration's lookup finds a feature's
 * record in the list, and the required level is read through it, so a failed lookup is logged by
 * both.
 */
#include "data/records/features/unlockable_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {
namespace {

struct FeatureNames {
  std::string_view Code;  // in the data
  std::string_view Name;  // everywhere else
};
// The place of a row is the feature's number, so rows must stand in the order of the enumeration.
// Raid is 5 and finds the sixth row, "r" and "Raid".
constexpr FeatureNames FEATURES[] = {{"n", "None"},
                                     {"b", "Battle"},
                                     {"aep", "AEPs"},
                                     {"s", "Sanctuaries"},
                                     {"t", "Tournament"},
                                     {"r", "Raid"},
                                     {"rr", "RaidReveal"},
                                     {"mf", "MultiFusion"},
                                     {"pvp", "Pvp"},
                                     {"er", "EpicRaid"},
                                     {"lr", "LegendaryRaid"},
                                     {"ur", "UniqueRaid"},
                                     {"ar", "ApexRaid"},
                                     {"c", "Championship"},
                                     {"bp", "BattlePass"},
                                     {"mvt", "MissionV2"},
                                     {"ct", "CreatureTracker"},
                                     {"tte", "Tour"},
                                     {"rec", "Recycling"},
                                     {"co", "ContextualOffers"},
                                     {"lc", "LoginCalendar"},
                                     {"or", "OmegaRaid"},
                                     {"bwl", "Brawl"},
                                     {"exdr", "ExpeditionDrone"},
                                     {"gg", "GrowthGuide"},
                                     {"gd", "GenericDna"},
                                     {"riot", "NormalIsleOfTrials"},
                                     {"hiot", "HardIsleOfTrials"}};
// Stops the build when a feature is added without a row, or a row without a feature. It compares
// only the counts, so two swapped rows would pass.
static_assert(std::size(FEATURES) == size_t(Unlockable::HardIsleOfTrials) + 1);

}  // namespace

std::string NameOf(Unlockable feature) {
  const auto number = static_cast<size_t>(feature);
  // A number beyond the table, such as 40, comes back as its digits, so a message can still show
  // it. A negative one becomes a very large number first and ends up here too.
  return number < std::size(FEATURES) ? std::string(FEATURES[number].Name) : std::to_string(number);
}

std::optional<Unlockable> UnlockableOf(std::string_view name) {
  // Searches the names, not the codes, and letter case counts: "EpicRaid" gives EpicRaid, while
  // "er" gives nothing. "None" is found as well and gives Unlockable::None, which isn't the same
  // as no result.
  const auto* const place = std::ranges::find(FEATURES, name, &FeatureNames::Name);
  if (place == std::end(FEATURES)) return std::nullopt;
  return static_cast<Unlockable>(place - FEATURES);
}

EnumerationNames NamesOf(Unlockable) {
  // Built at compile time from the same rows, so the codes can't drift from the names. Being
  // static, it outlives the call.
  static constexpr auto NAMES = [] {
    std::array<Engine::EnumerationName, std::size(FEATURES)> names{};
    for (size_t i = 0; i < names.size(); i++) names[i] = {int64_t(i), FEATURES[i].Code};
    return names;
  }();
  return NAMES;
}

std::optional<Unlockable> UnlockableOfRaids(std::string_view rarity) {
  // Raids of the rarity "Rare" open with the plain Raid feature; the others have one named after
  // them. A rarity that isn't listed opens nothing.
  constexpr std::pair<std::string_view, Unlockable> RAIDS[] = {{"Rare", Unlockable::Raid},
                                                               {"Epic", Unlockable::EpicRaid},
                                                               {"Legendary", Unlockable::LegendaryRaid},
                                                               {"Unique", Unlockable::UniqueRaid},
                                                               {"Apex", Unlockable::ApexRaid},
                                                               {"Omega", Unlockable::OmegaRaid}};
  for (const auto& [name, feature] : RAIDS) {
    if (rarity == name) return feature;
  }
  return std::nullopt;
}

void UnlockableData::Describe(Fields& fields) {
  fields("fn", FeatureName);
  fields("tlk", TitleLocID);
  fields("i", IconData);
  fields("su", IsSilentUnlock);
  fields("uate", IsUnlockedAtFTUEEnd);
  fields("rl", RequiredLevel);
  fields("dinc", NumberOfDaysInNC);
  fields("ufnj", UnlockFeatureNewsJson);
  fields("upfnj", UpcomingFeatureNewsJson);
}

void UnlockableListItem::Describe(Fields& fields) {
  fields("f", FeatureUnlocked);
  fields("ufdl", Data);
}

void UnlockableConfiguration::Describe(Fields& fields) {
  fields("ptmu", DefaultTitle);
  fields("pdmu", DefaultMultiUnlockDescription);
  fields("pdou", DefaultDescription);
  fields("iufd", DefaultIcon);
  fields("ucfd", UnlockList);
}

Ptr<UnlockableData> UnlockableConfiguration::GetUnlockableDataFromList(Unlockable unlockable) const {
  for (const auto& item : UnlockList) {
    // Entries are matched by their own FeatureUnlocked; the FeatureName within the linked record
    // isn't looked at. Null entries are passed over.
    if (!item || item->FeatureUnlocked != unlockable) continue;
    if (Ptr<UnlockableData> data = item->Data.GetNoWarning()) return data;
    // The first entry for a feature decides. If its link leads nowhere, a later entry for the same
    // feature isn't tried.
    break;
  }
  LogWrapper::LogError("Unlockable data not found in config: " + NameOf(unlockable));
  return nullptr;
}

int32_t UnlockableConfiguration::GetUnlockableRequiredLevel(Unlockable unlockable) const {
  if (const Ptr<UnlockableData> data = GetUnlockableDataFromList(unlockable)) return data->RequiredLevel;
  LogWrapper::LogError("Couldn't find level on unlockable: " + NameOf(unlockable) +
                       ". Data might be broken in UnlockableConfig.");
  // Test for -1 before comparing it with a player's level, since any real level is above it and
  // the feature would seem open.
  return -1;
}

}  // namespace Zal
