// What the player is about to recycle: DNA of some of his creatures, until the tank is full. Nothing of it has
// left him yet. It follows the same rules as the server, which checks them.
#pragma once
#include <unordered_map>

#include "commands/creatures/creature.h"
#include "data/records/resources/recycling_data.h"

namespace Zal {

class RecyclingTank {
 public:
  static constexpr int32_t ALL = -1;

  // DNA of the creature can be recycled: it is old enough.
  bool IsRecyclable(const Creature& creature) const { return RulesFor(creature) != nullptr; }
  // From which level on; none when that never is.
  static std::optional<int32_t> LevelNeeded(const Creature& creature);
  int32_t RecyclesLeft(const Creature& creature) const;
  int32_t MostRecycles(const Creature& creature) const;

  enum class Entry { IsOpen, TooManyRarities, NoRecyclesLeft };
  Entry EntryFor(const Creature& creature) const;

  // How much of an amount fits, of what the creature has left. The last unit may fill the tank over its edge.
  int32_t Fitting(const Creature& creature, int32_t amount) const;
  // What that would add to the tank's points.
  int64_t PointsFor(const Creature& creature, int32_t amount) const;
  void Add(const Creature& creature, int32_t amount);
  void Remove(const Creature& creature, int32_t amount);
  void Clear() { _dna.clear(); }

  int32_t DnaOf(const Creature& creature) const;
  const std::unordered_map<std::string, int32_t>& Dna() const { return _dna; }  // by species
  bool IsEmpty() const { return _dna.empty(); }
  bool IsFull() const { return Points() >= Capacity(); }
  // Rare DNA fills it faster.
  int64_t Points() const;
  int64_t Capacity() const;
  // Both by the rarities' developer names.
  std::unordered_map<std::string, int64_t> PointsByRarity() const;
  std::unordered_map<std::string, int64_t> DnaByRarity() const;

 private:
  const RecyclingRewardData* RulesFor(const Creature& creature) const;

  std::unordered_map<std::string, int32_t> _dna;
};

}  // namespace Zal
