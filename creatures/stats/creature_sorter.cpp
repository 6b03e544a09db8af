#include "creatures/stats/creature_sorter.h"

#include <algorithm>
#include <limits>
#include <variant>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {
namespace {

using SortKey = CreatureSorter::Key;
using BoostType = AepTierData::AttributeType;

// A species and the player's creature of it, if there is one.
struct Entry {
  explicit Entry(const CreatureStaticData& species)
      : Species(species), Creature(RunningGame::Current().FindCreature(species)) {}

  const CreatureStaticData& Species;
  const Ptr<ICreature> Creature;
};

int64_t Truncate(float value) { return Orvex::ToInteger<int64_t>(value); }

// Without boosts, tokens and milestones; 0 at a level that the rarity doesn't know.
int64_t GetBasicStat(const Entry& entry, SortKey key) {
  const LabEvolutionTable* const level = entry.Species.Rarity()->GetEvoTable(entry.Creature->GetLevel());
  if (!level || entry.Species.RoundDataList.empty()) return 0;
  const Ptr<CreatureAttributesData> base = entry.Species.GetAttribute(0);
  const auto prestige = [&](BoostType type) {
    return CreaturePrestigeHelper::GetPrestigeBonusStatByType(entry.Species,
                                                              entry.Creature->GetPrestigeLevel(), type);
  };
  if (key == SortKey::BasicSpeed) {
    return Truncate(Orvex::RoundHalfToEven(prestige(BoostType::Speed) + static_cast<float>(base->Speed)));
  }
  const bool isAttack = key == SortKey::BasicAttack;
  const int32_t points = isAttack ? base->MinAttackPower : base->HealthPoint;
  return Truncate(prestige(isAttack ? BoostType::Attack : BoostType::Health) *
                  (level->PowerCoef * static_cast<float>(points) / 100));
}

int64_t GetBoostedStat(const Entry& entry, SortKey key) {
  const Stats stats = CreatureHelper::CalculateStats(*entry.Creature);
  if (key == SortKey::Attack) return Truncate(stats.AttackStat.Attack);
  if (key == SortKey::Health) return Truncate(stats.HealthStat.Total);
  return Truncate(Orvex::RoundHalfToEven(stats.SpeedStat.Speed));
}

int64_t RankOf(std::optional<TimePeriodInGeo> period) {
  switch (period.value_or(TimePeriodInGeo::Undefined)) {
    case TimePeriodInGeo::AllTimes:
      return 5;
    case TimePeriodInGeo::Day:
      return 4;
    case TimePeriodInGeo::DawnDusk:
      return 3;
    case TimePeriodInGeo::Night:
      return 2;
    case TimePeriodInGeo::Rarely:
      return 1;
    default:
      return 0;
  }
}

// What depends on the player's creature.
int64_t GetCreatureValue(const Entry& entry, SortKey key) {
  const ICreature& creature = *entry.Creature;
  switch (key) {
    case SortKey::Level:
      return creature.GetLevel();
    case SortKey::DnaAmount:
      return creature.GetDna();
    case SortKey::Bookmark:
      return creature.HasBookmark();
    case SortKey::Action:
      return creature.IsUnlockReady() ? 2 : creature.IsFuseReady();
    case SortKey::DiscoveredState:
      return 1;
    case SortKey::Fallen:
      return creature.IsOwned() && creature.IsFallen() ? -1 : 0;
    case SortKey::MissingAndAccumulatedDna:
      // The less is missing the better, and any DNA is better than none.
      return creature.GetDna() == 0
                 ? 0
                 : std::numeric_limits<int64_t>::max() - creature.GetMissingDnaForNextLevel();
    case SortKey::Attack:
    case SortKey::Health:
    case SortKey::Speed:
      return GetBoostedStat(entry, key);
    default:
      return GetBasicStat(entry, key);
  }
}

// The greater value goes first. Without a creature, whatever depends on it is 0.
int64_t GetValue(const Entry& entry, SortKey key) {
  switch (key) {
    case SortKey::Rarity:
      return entry.Species.Rarity()->OrderingPriority;
    case SortKey::Class:
      return entry.Species.CreatureClass()->SortingOrder;
    case SortKey::TimeActive:
      return RankOf(RunningGame::Current().MostActivePeriod(entry.Species));
    case SortKey::DatabaseNumber:
      return -entry.Species.SortingOrder;
    default:
      return entry.Creature ? GetCreatureValue(entry, key) : 0;
  }
}

// What the keys say of a species, computed once however often it is compared. The smaller place goes first.
using Place = std::vector<std::variant<int64_t, std::string>>;

Place PlaceOf(const CreatureStaticData& species, CreatureSorter::Keys keys) {
  const Entry entry(species);
  Place place;
  for (const SortKey key : keys) {
    if (key == SortKey::Name) {
      place.emplace_back(Orvex::SortingKey(Localize(species.LocalizedKeyName)));
    } else {
      place.emplace_back(-GetValue(entry, key));
    }
  }
  return place;
}

template <class T, class FindPlace>
void SortByPlace(std::vector<T>& items, const FindPlace& findPlace) {
  std::vector<std::pair<Place, T>> placed;
  for (const T& item : items) placed.emplace_back(findPlace(item), item);
  std::ranges::stable_sort(placed, {}, &std::pair<Place, T>::first);
  std::ranges::transform(placed, items.begin(), &std::pair<Place, T>::second);
}

}  // namespace

int CreatureSorter::Compare(const CreatureStaticData& a, const CreatureStaticData& b, Keys keys) {
  const Place first = PlaceOf(a, keys), second = PlaceOf(b, keys);
  return first < second ? -1 : second < first ? 1 : 0;
}

void CreatureSorter::Sort(std::vector<Ptr<CreatureStaticData>>& species, Keys keys) {
  SortByPlace(species, [&](const Ptr<CreatureStaticData>& one) { return PlaceOf(*one, keys); });
}

void CreatureSorter::Sort(std::vector<Ptr<ICreature>>& creatures, Keys keys) {
  SortByPlace(creatures, [&](const Ptr<ICreature>& one) { return PlaceOf(*one->GetSpecies(), keys); });
}

int CreatureSorter::CompareInDeck(const std::vector<Ptr<ICreature>>& deck, const CreatureStaticData& a,
                                  const CreatureStaticData& b) {
  const auto placeOf = [&](const CreatureStaticData& species) {
    for (size_t i = 0; i < deck.size(); i++) {
      if (deck[i]->GetSpecies().Get() == &species) return static_cast<int>(i);
    }
    return -1;
  };
  return placeOf(a) - placeOf(b);
}

RosterOrder CreatureSorter::GetRosterOrderState(const CreatureStaticData& species, const Roster& roster) {
  const Ptr<ICreature> creature = RunningGame::Current().FindCreature(species);
  if (!creature) return RosterOrder::Undiscovered;
  if (creature->IsOwned() && creature->IsInTeam()) return RosterOrder::Team;
  if (roster.IsFiltered && roster.IsFiltered(species)) return RosterOrder::Undiscovered;
  if (creature->IsOwned()) return RosterOrder::Collection;
  if (!creature->IsUnlockReady()) return RosterOrder::Discovered;
  return roster.IsCreateSectionCollapsed ? RosterOrder::Undiscovered : RosterOrder::Create;
}

void CreatureSorter::SortByRosterLoadOrder(std::vector<Ptr<CreatureStaticData>>& species,
                                           const Roster& roster) {
  SortByPlace(species, [&](const Ptr<CreatureStaticData>& one) {
    const RosterOrder section = GetRosterOrderState(*one, roster);
    Place place = PlaceOf(*one, section <= RosterOrder::Discovered ? Keys(NOT_COLLECTED) : roster.Order);
    place.insert(place.begin(), -static_cast<int64_t>(section));
    return place;
  });
}

}  // namespace Zal
