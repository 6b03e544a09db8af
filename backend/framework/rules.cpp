/*
 * Answers what the game's records ask while a Rules lives: for a player, for nobody, or for nobody
 * but with one account's data. Each public constructor ends in the private one, which holds the
 * data set and hands itself to the OwnData over its records. Discounts come from the running cost
 * reduction event.
 */
#include "backend/framework/rules.h"

#include "backend/framework/switches.h"
#include "commands/creatures/creature.h"
#include "features/constraints/constraints.h"

namespace Backend {

Rules::Rules(World& world) : Rules(world, nullptr, world.Data.Present()) {}
Rules::Rules(World& world, int64_t dataOf) : Rules(world, nullptr, world.Data.Of(dataOf)) {}
Rules::Rules(Account& player) : Rules(player.World, &player, player.World.Data.Of(player.Id)) {}
// The order of the members counts: _set takes the pointer first, since _data is made from it and
// needs the records to stay alive.
Rules::Rules(World& world, Account* player, std::shared_ptr<DataSet> data)
    : _world(world),
      _player(player),
      _set(std::move(data)),
      _data(_set->Assets, *this, &_set->Records()),
      _costs([this](const Zal::CreatureStaticData& species) { return CostReductionOf(species); }) {}

bool Rules::IsSwitchedOff(std::string_view part) const {
  return Switches::IsOff(_world, _player ? _player->Id : OnlineOption::EVERYBODY, part);
}

Engine::Ptr<Zal::ICreature> Rules::NewCreature(const std::string& speciesGuid, int32_t level) const {
  const auto creature = Engine::New<Zal::Creature>();
  creature->CreatureDataId = speciesGuid;
  creature->Level = level;
  creature->Initialize();
  // Looked at only after Initialize; a species without data gives null.
  return creature->Data ? creature : nullptr;
}

Engine::Ptr<Zal::IConstraint> Rules::MakeConstraint(const Engine::Ptr<Zal::ConstraintBaseData>& data) const {
  return Zal::ConstraintHelper::MakeConstraint(data);
}

// --- Discounts

Engine::Ptr<Zal::CreatureCostReductionObject> Rules::CostReductionOf(
    const Zal::CreatureStaticData& species) const {
  if (!IsTutorialComplete()) return nullptr;
  // The outer optional tells whether it was looked up, the pointer within whether an event runs.
  // So "none" is remembered too.
  if (!_costReduction) _costReduction = RunningCostReduction(_world);
  return *_costReduction ? (*_costReduction)->GetCostReductionByCreature(species) : nullptr;
}
int32_t Rules::EvolveDnaDiscount(const Zal::CreatureStaticData& species) const {
  const auto reduction = CostReductionOf(species);
  return reduction ? reduction->EvolutionDnaCostReductionPercentage : 0;
}

}  // namespace Backend
