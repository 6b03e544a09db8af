#include "session/player/creature_collection.h"

#include <algorithm>

namespace Zal {

Engine::Ptr<Creature> CreatureCollection::Find(const std::string& speciesGuid) const {
  const auto place = _byGuid.find(speciesGuid);
  return place == _byGuid.end() ? nullptr : place->second;
}

Engine::Ptr<Creature> CreatureCollection::Find(const CreatureStaticData& species) const {
  const auto place = _bySpecies.find(&species);
  return place == _bySpecies.end() ? nullptr : place->second;
}

bool CreatureCollection::Put(const CreaturePtr& creature) {
  const CreaturePtr old = Find(creature->CreatureDataId);
  if (old) {
    *std::ranges::find(_creatures, old) = creature;
    _bySpecies.erase(old->Data.Get());
  } else {
    _creatures.push_back(creature);
  }
  _byGuid[creature->CreatureDataId] = creature;
  if (creature->Data) _bySpecies[creature->Data.Get()] = creature;
  return !old;
}

bool CreatureCollection::Remove(const std::string& speciesGuid) {
  const CreaturePtr creature = Find(speciesGuid);
  if (!creature) return false;
  std::erase(_creatures, creature);
  _byGuid.erase(speciesGuid);
  _bySpecies.erase(creature->Data.Get());
  return true;
}

void CreatureCollection::Clear() {
  _creatures.clear();
  _byGuid.clear();
  _bySpecies.clear();
}

}  // namespace Zal
