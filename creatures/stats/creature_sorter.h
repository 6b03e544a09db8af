// The orders in which the game shows creatures. Each is a list of keys: the first one that tells two species
// apart decides. Levels, DNA and stats are those of the player's own creature of a species.
//
//   CreatureSorter::Sort(creatures, CreatureSorter::BY_LEVEL);
#pragma once
#include <functional>
#include <span>
#include <vector>

#include "data/records/creatures/creature_interface.h"

namespace Zal {

// Sections of a collection that is one list, from its bottom to its top. (The collection screen has a list for each:
// RosterSectionController.)
enum class RosterOrder { Undiscovered, Discovered, Collection, Create, Team };

struct CreatureSorter {
  enum class Key {
    Level,
    Rarity,
    Name,
    DnaAmount,
    Attack,  // stats with boosts; the others without
    Health,
    Speed,
    BasicAttack,
    BasicHealth,
    BasicSpeed,
    Class,
    TimeActive,
    Fallen,  // the living first
    Bookmark,
    DatabaseNumber,
    MissingAndAccumulatedDna,
    DiscoveredState,
    Action  // those that can be made or fused now come first
  };
  using Keys = std::span<const Key>;
  using enum Key;

  static constexpr Key BY_DEFAULT[] = {Level, Rarity, Name};
  static constexpr Key BY_ATTACK[] = {Attack, Level, Rarity, Name};
  static constexpr Key BY_HEALTH[] = {Health, Level, Rarity, Name};
  static constexpr Key BY_SPEED[] = {Speed, Level, Rarity, Name};
  static constexpr Key BY_BASIC_ATTACK[] = {BasicAttack, Level, Rarity, Name};
  static constexpr Key BY_BASIC_HEALTH[] = {BasicHealth, Level, Rarity, Name};
  static constexpr Key BY_BASIC_SPEED[] = {BasicSpeed, Level, Rarity, Name};
  static constexpr Key BY_FALLEN[] = {Fallen, Level, Rarity, Name};
  static constexpr Key BY_LEVEL[] = {Level, DnaAmount, Rarity, Name};
  static constexpr Key BY_DNA[] = {DnaAmount, Rarity, Level, Name};
  static constexpr Key BY_NAME[] = {Name};
  static constexpr Key BY_RARITY[] = {Rarity, Level, DnaAmount, Name};
  static constexpr Key BY_CLASS[] = {Class, Rarity, Level, DnaAmount, Name};
  static constexpr Key BY_TIME_ACTIVE[] = {TimeActive, Rarity, Level, DnaAmount, Name};
  static constexpr Key BY_BOOKMARK[] = {Bookmark, Level, DnaAmount, Rarity, Name};
  static constexpr Key NOT_COLLECTED[] = {Action, MissingAndAccumulatedDna, DiscoveredState, Name,
                                          DatabaseNumber};

  // Below 0 when a goes first, above 0 when b does, and 0 when no key tells them apart.
  static int Compare(const CreatureStaticData& a, const CreatureStaticData& b, Keys keys);
  static void Sort(std::vector<Ptr<CreatureStaticData>>& species, Keys keys);
  static void Sort(std::vector<Ptr<ICreature>>& creatures, Keys keys);
  // The order within a deck. Species that aren't in it come first.
  static int CompareInDeck(const std::vector<Ptr<ICreature>>& deck, const CreatureStaticData& a,
                           const CreatureStaticData& b);

  // How such a list is shown.
  struct Roster {
    Keys Order = BY_DEFAULT;
    std::function<bool(const CreatureStaticData&)> IsFiltered;  // hides a species; none hides nothing
    bool IsCreateSectionCollapsed = false;
  };
  static RosterOrder GetRosterOrderState(const CreatureStaticData& species, const Roster& roster);
  // By sections, the highest first, and each section in its own order.
  static void SortByRosterLoadOrder(std::vector<Ptr<CreatureStaticData>>& species, const Roster& roster);
};

}  // namespace Zal
