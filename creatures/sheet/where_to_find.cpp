#include "creatures/sheet/where_to_find.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/map/continent.h"
#include "data/records/map/raid_schedule.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_data.h"
#include "engine/core/contains.h"
#include "map/habitats/continental_creatures_manager.h"

namespace Zal {

namespace {

std::string WordsFor(TimePeriodInGeo period) {
  switch (period) {
    case TimePeriodInGeo::Day:
      return Localize("IDS_TOD_CREATURE_SHEET_DAY");
    case TimePeriodInGeo::Night:
      return Localize("IDS_TOD_CREATURE_SHEET_NIGHT");
    case TimePeriodInGeo::DawnDusk:
      return Localize("IDS_TOD_CREATURE_SHEET_DAWNDUSK");
    case TimePeriodInGeo::AllTimes:
      return Localize("IDS_TOD_CREATURE_SHEET_ALLTIME");
    default:
      return "";
  }
}

// With its sign. Empty for a period that players aren't told.
std::string TimeOf(const CreatureStaticData& species) {
  const TimePeriodInGeo period =
      RunningGame::Current().MostActivePeriod(species).value_or(TimePeriodInGeo::Undefined);
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const std::string icon = config ? config->GetTimeActiveIconForCharacterSheet(period).Guid : "";
  const std::string sign = icon.empty() ? "" : "<sprite=" + icon.substr(0, icon.rfind('.')) + "> ";
  const std::string words = WordsFor(period);
  return words.empty() ? "" : sign + words;
}

std::string ContinentsOf(const Ptr<CreatureStaticData>& species) {
  // In the order of the enumeration.
  static constexpr const char* KEYS[] = {"",
                                         "IDS_CONTINENT_AFRICA",
                                         "IDS_CONTINENT_ANTARCTICA",
                                         "IDS_CONTINENT_ASIA",
                                         "IDS_CONTINENT_EUROPE",
                                         "IDS_CONTINENT_NORTHAMERICA",
                                         "IDS_CONTINENT_OCEANIA",
                                         "IDS_CONTINENT_SOUTHAMERICA"};
  const auto settings = ContinentalCreaturesManager::GetContinentSettings();
  if (!settings) return "";
  std::string names;
  for (const Continent continent : settings->GetContinentFor(species)) {
    if (continent != Continent::Unknow) {
      names += (names.empty() ? "" : ", ") + Localize(KEYS[static_cast<size_t>(continent)]);
    }
  }
  return names;
}

// The lowest arena in whose incubators the species is frequent.
std::string ArenaOf(const Ptr<CreatureStaticData>& species) {
  Ptr<ArenaStaticData> lowest;
  const auto isIt = [&](const DataLink<CreatureStaticData>& link) { return link.GetNoWarning() == species; };
  for (const auto& arena : DataManager::Instance().GetAllArenaStaticDatas()) {
    const bool hasIt = std::ranges::any_of(arena->IncubatorUnlockedCreatureIcons, isIt) ||
                       std::ranges::any_of(arena->ExclusiveIncubatorUnlockedCreatureIcons, isIt);
    if (hasIt && (!lowest || arena->TypeId < lowest->TypeId)) lowest = arena;
  }
  return lowest ? Localize("IDS_SPAWN_BATTLE", {Localize(lowest->LocalizedKeyName)}) : "";
}

bool IsRewardOf(const RaidData& raid, const Ptr<CreatureStaticData>& species) {
  if (!raid.RewardPile) return false;
  return std::ranges::any_of(raid.RewardPile->Pile, [&](const RewardPileItem& item) {
    const Ptr<RewardData> reward = item.Reward.GetNoWarning();
    if (!reward) return false;
    return std::ranges::any_of(reward->GetMaxResource(), [&](const auto& amount) {
      const auto dna = amount.first.template As<CreatureDNAResource>();
      return dna && dna->CreatureData.GetNoWarning() == species;
    });
  });
}

// A line for each day with such raids, from Monday on.
std::string RaidsOf(const Ptr<CreatureStaticData>& species) {
  static constexpr const char* DAYS[] = {"IDS_SUNDAY",   "IDS_MONDAY", "IDS_TUESDAY", "IDS_WEDNESDAY",
                                         "IDS_THURSDAY", "IDS_FRIDAY", "IDS_SATURDAY"};
  std::vector<std::string> raidsByDay[std::size(DAYS)];
  for (const auto& [guid, week] : GetTable<RaidWeeklyData>()) {
    for (const RaidDailyData& day : week->WeekDays) {
      std::vector<std::string>& raids = raidsByDay[static_cast<size_t>(day.Day)];
      for (const auto& link : day.GetRaidList()) {
        const Ptr<RaidData> raid = link.GetNoWarning();
        if (!raid || !IsRewardOf(*raid, species)) continue;
        const std::string name = Localize(raid->Name);
        if (!Engine::Contains(raids, name)) raids.push_back(name);
      }
    }
  }
  std::string lines;
  for (size_t i = 1; i <= std::size(DAYS); i++) {
    const size_t day = i % std::size(DAYS);
    if (raidsByDay[day].empty()) continue;
    lines += (lines.empty() ? "" : "\n") + Localize(DAYS[day]) + ": " + Orvex::Join(raidsByDay[day], ", ");
  }
  return lines;
}

}  // namespace

void WhereToFindDino::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_ways", _ways);
}

// A species of some continents is told by those alone.
bool WhereToFindDino::Refresh(const Ptr<CreatureStaticData>& species) {
  _title->SetText(Localize("IDS_WHERE_TO_FIND"));
  const std::string time = TimeOf(*species), continents = ContinentsOf(species);
  std::vector<std::string> ways;
  if (!continents.empty()) {
    ways = {time.empty() ? continents : continents + ": " + time};
  } else {
    ways = {time.empty() ? "" : Localize("IDS_SPAWN_MAP", {time}), ArenaOf(species), RaidsOf(species)};
    std::erase(ways, "");
  }
  // Hybrids are fused: their sheet says from whom.
  if (ways.empty() && !species->IsHybrid() && species->IsPlayable()) ways = {Localize("IDS_ONLY_IN_EVENTS")};
  _ways->SetText(Orvex::Join(ways, "\n"));
  return !ways.empty();
}

}  // namespace Zal
