// Creatures that live on some continents only.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class Continent { Unknow, Africa, Antarctica, Asia, Europe, NorthAmerica, Oceania, SouthAmerica };

// The two letters by which the game's services name a continent.
struct ContinentAcronym {
  static constexpr std::string_view Unknow = "US";
  static constexpr std::string_view Africa = "AF";
  static constexpr std::string_view Antarctica = "AN";
  static constexpr std::string_view Asia = "AS";
  static constexpr std::string_view Europe = "EU";
  static constexpr std::string_view NorthAmerica = "NA";
  static constexpr std::string_view Oceania = "OC";
  static constexpr std::string_view SouthAmerica = "SA";

  static Continent ToContinent(std::string_view continentAcronym);
};

struct ContinentalCreature : Record {
  std::vector<Continent> Continents;
  DataLink<CreatureStaticData> Creature;

  void Describe(Fields& fields) override;
};

struct ContinentSettings : Record {
  using Creatures = std::vector<DataLink<CreatureStaticData>>;

  std::vector<ContinentalCreature> ContinentalCreatures;

  Creatures GetContinentalCreatures(Continent continent) const;
  // A creature that is listed twice comes twice.
  Creatures GetAllContinentalCreatures() const;
  // Empty for a creature that lives everywhere.
  std::vector<Continent> GetContinentFor(const Ptr<CreatureStaticData>& creature) const;
  bool IsContinentalCreature(const Ptr<CreatureStaticData>& creature) const {
    return !GetContinentFor(creature).empty();
  }

  void Describe(Fields& fields) override;
};
using ContinentSettingsWrapper = AuthoredObjectWrapper<ContinentSettings>;

}  // namespace Zal
