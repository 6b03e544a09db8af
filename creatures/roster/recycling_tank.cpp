#include "creatures/roster/recycling_tank.h"

#include <algorithm>

#include "commands/recycling/recycling_save.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const RecyclingRewardData* RulesForRarityOf(const Creature& creature) {
  const auto rules = GetConfiguration<RecyclingData>();
  if (!rules || !creature.Data) return nullptr;
  const auto& list = rules->RewardsList;
  const auto found = std::ranges::find(list, creature.Data->RarityData.Guid,
                                       [](const RecyclingRewardData& entry) { return entry.Rarity.Guid; });
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

std::optional<int32_t> RecyclingTank::LevelNeeded(const Creature& creature) {
  const RecyclingRewardData* const rules = RulesForRarityOf(creature);
  return rules ? std::optional(rules->LevelNeeded) : std::nullopt;
}

const RecyclingRewardData* RecyclingTank::RulesFor(const Creature& creature) const {
  const RecyclingRewardData* const rules = RulesForRarityOf(creature);
  return rules && creature.Level >= rules->LevelNeeded ? rules : nullptr;
}

int32_t RecyclingTank::MostRecycles(const Creature& creature) const {
  const RecyclingRewardData* const rules = RulesFor(creature);
  return rules ? rules->NbRecycle : 0;
}

int32_t RecyclingTank::RecyclesLeft(const Creature& creature) const {
  const auto& recycled = PlayerSave::Instance().Get<RecyclingSave>().CreaturesRecycledMap;
  const auto times = recycled.find(creature.CreatureDataId);
  return MostRecycles(creature) - (times == recycled.end() ? 0 : times->second);
}

int64_t RecyclingTank::Capacity() const {
  const auto rules = GetConfiguration<RecyclingData>();
  return rules ? rules->TankCapacity : 0;
}

std::unordered_map<std::string, int64_t> RecyclingTank::PointsByRarity() const {
  std::unordered_map<std::string, int64_t> points;
  for (const auto& [species, dna] : _dna) {
    const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(species);
    const RecyclingRewardData* const rules = creature ? RulesFor(*creature) : nullptr;
    if (rules) points[creature->Data->Rarity()->DevName] += int64_t(dna) * rules->Weight;
  }
  return points;
}

std::unordered_map<std::string, int64_t> RecyclingTank::DnaByRarity() const {
  std::unordered_map<std::string, int64_t> sums;
  for (const auto& [species, dna] : _dna) {
    const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(species);
    if (creature) sums[creature->Data->Rarity()->DevName] += dna;
  }
  return sums;
}

int64_t RecyclingTank::Points() const {
  int64_t sum = 0;
  for (const auto& [_, points] : PointsByRarity()) sum += points;
  return sum;
}

int32_t RecyclingTank::DnaOf(const Creature& creature) const {
  const auto dna = _dna.find(creature.CreatureDataId);
  return dna == _dna.end() ? 0 : dna->second;
}

RecyclingTank::Entry RecyclingTank::EntryFor(const Creature& creature) const {
  const auto rarities = PointsByRarity();
  const auto rules = GetConfiguration<RecyclingData>();
  const bool isKnown = rarities.contains(creature.Data->Rarity()->DevName);
  if (!isKnown && rules && std::ssize(rarities) >= rules->NbDifferentRarity) return Entry::TooManyRarities;
  return RecyclesLeft(creature) > 0 ? Entry::IsOpen : Entry::NoRecyclesLeft;
}

int32_t RecyclingTank::Fitting(const Creature& creature, int32_t amount) const {
  const RecyclingRewardData* const rules = RulesFor(creature);
  if (!rules || rules->Weight <= 0) return 0;
  const int64_t left = creature.Dna - DnaOf(creature);
  const int64_t room = std::max<int64_t>(Capacity() - Points(), 0);
  const int64_t fitting = (room + rules->Weight - 1) / rules->Weight;
  const int64_t wanted = amount == ALL ? left : amount;
  return static_cast<int32_t>(std::max<int64_t>(std::min({wanted, left, fitting}), 0));
}

int64_t RecyclingTank::PointsFor(const Creature& creature, int32_t amount) const {
  const RecyclingRewardData* const rules = RulesFor(creature);
  return rules ? int64_t(Fitting(creature, amount)) * rules->Weight : 0;
}

void RecyclingTank::Add(const Creature& creature, int32_t amount) {
  const int32_t dna = Fitting(creature, amount);
  if (dna > 0) _dna[creature.CreatureDataId] += dna;
}

void RecyclingTank::Remove(const Creature& creature, int32_t amount) {
  const int32_t present = DnaOf(creature);
  if (amount == ALL || amount >= present) {
    _dna.erase(creature.CreatureDataId);
  } else {
    _dna[creature.CreatureDataId] = present - amount;
  }
}

}  // namespace Zal
