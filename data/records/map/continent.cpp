/*
 * Translates continent letters and answers which creatures belong to which continent. The lookups
 * walk the authored entries in order, and their results are copies that a caller may change
 * freely.
 */
#include "data/records/map/continent.h"

#include "engine/core/contains.h"

namespace Zal {

// The match is exact, so "AF" gives Africa but "af" gives Unknow, as does any text that is not in
// the table.
Continent ContinentAcronym::ToContinent(std::string_view continentAcronym) {
  static constexpr std::pair<std::string_view, Continent> CONTINENTS[] = {
      {Africa, Continent::Africa},
      {Antarctica, Continent::Antarctica},
      {Asia, Continent::Asia},
      {Europe, Continent::Europe},
      {Oceania, Continent::Oceania},
      {NorthAmerica, Continent::NorthAmerica},
      {SouthAmerica, Continent::SouthAmerica}};
  for (const auto& [acronym, continent] : CONTINENTS) {
    if (acronym == continentAcronym) return continent;
  }
  return Continent::Unknow;
}

void ContinentalCreature::Describe(Fields& fields) {
  fields("cont", Continents);
  fields("crt", Creature);
}

void ContinentSettings::Describe(Fields& fields) { fields("crts", ContinentalCreatures); }

ContinentSettings::Creatures ContinentSettings::GetContinentalCreatures(Continent continent) const {
  Creatures creatures;
  for (const ContinentalCreature& entry : ContinentalCreatures) {
    const bool livesThere = Engine::Contains(entry.Continents, continent);
    // Entries without a creature link are skipped here, so callers get no empty links.
    if (livesThere && !entry.Creature.IsEmpty()) creatures.push_back(entry.Creature);
  }
  return creatures;
}

ContinentSettings::Creatures ContinentSettings::GetAllContinentalCreatures() const {
  Creatures creatures;
  for (const ContinentalCreature& entry : ContinentalCreatures) {
    if (!entry.Creature.IsEmpty()) creatures.push_back(entry.Creature);
  }
  return creatures;
}

// The first entry for the creature decides; continents from a later entry are not added. If that
// entry names no continents, the creature counts as not continental.
std::vector<Continent> ContinentSettings::GetContinentFor(const Ptr<CreatureStaticData>& creature) const {
  // Without this, a missing creature would equal the first link that leads to nothing.
  if (!creature) return {};
  for (const ContinentalCreature& entry : ContinentalCreatures) {
    if (entry.Creature.GetNoWarning() == creature) return entry.Continents;
  }
  return {};
}

}  // namespace Zal
