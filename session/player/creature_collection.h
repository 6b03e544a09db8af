// A list of creatures, one for each species, that also finds them at once.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "commands/creatures/creature.h"

namespace Zal {

class CreatureCollection {
 public:
  using CreaturePtr = Engine::Ptr<Creature>;

  // In the order in which they came.
  const std::vector<CreaturePtr>& All() const { return _creatures; }
  // None for an empty GUID, and for a species that isn't here.
  CreaturePtr Find(const std::string& speciesGuid) const;
  CreaturePtr Find(const CreatureStaticData& species) const;

  // Takes the place of the one of the same species, if there is one. Tells whether it is a new species.
  bool Put(const CreaturePtr& creature);
  bool Remove(const std::string& speciesGuid);
  void Clear();

 private:
  std::vector<CreaturePtr> _creatures;
  std::unordered_map<std::string, CreaturePtr> _byGuid;
  std::unordered_map<const CreatureStaticData*, CreaturePtr> _bySpecies;
};

}  // namespace Zal
