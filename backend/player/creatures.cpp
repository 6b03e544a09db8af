#include "backend/player/creatures.h"

#include <algorithm>

namespace Backend {

void Creatures::Describe(Engine::Fields& fields) {
  fields("owned", Owned);
  fields("discovered", Discovered);
}

Engine::Ptr<Zal::Creature> Creatures::Find(const List& list, const std::string& speciesGuid) {
  const auto place = std::ranges::find(
      list, speciesGuid, [](const auto& creature) -> const auto& { return creature->CreatureDataId; });
  if (place == list.end()) return nullptr;
  // The resources know its DNA.
  (*place)->Data = nullptr;
  (*place)->Dna = -1;
  (*place)->Initialize();
  return *place;
}

}  // namespace Backend
