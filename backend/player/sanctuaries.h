// The sanctuaries of the map, which all players share, and what each player has in them.
#pragma once
#include "backend/framework/account.h"
#include "commands/sanctuaries/sanctuary_object.h"

namespace Backend {

// Those of one large cell of the map, by its id. Only sanctuaries that somebody has opened are there.
struct SanctuariesOfCell {
  static constexpr const char* KIND = "sanctuaries";
  void Describe(Engine::Fields& fields) { fields("all", All); }

  static SanctuariesOfCell* Find(World& world, uint64_t cellId) {
    return world.States.Find<SanctuariesOfCell>(std::to_string(cellId));
  }
  // None when it isn't open at the moment.
  Engine::Ptr<Zal::SanctuaryObject> FindOpen(uint64_t pointId) const;

  std::vector<Engine::Ptr<Zal::SanctuaryObject>> All;
};

// The player's creatures that are away, until he has them back.
struct CreaturesAway {
  static constexpr const char* KIND = "creatures away";
  void Describe(Engine::Fields& fields) {
    fields("all", All);
    fields("count", Count);
    fields("operation", LastOperation);
  }
  bool Has(const std::string& species) const;

  std::vector<Engine::Ptr<Zal::SanctuaryDinoObject>> All;
  int32_t Count = 0;          // of all that ever were away
  int64_t LastOperation = 0;  // of care
};

// What he cared for long ago needs it again.
void RefillNeeds(Account& player);

// --- Deeds (backend/framework/deeds.h)

struct SanctuaryVisited {
  std::string Latitude, Longitude;  // as the player's client has them
};
struct CreatureLeftInSanctuary {
  std::string Species;
  std::string Latitude, Longitude;
  bool IsThere = false;  // and doesn't visit from afar
};
struct CreatureCaredFor {
  std::string Species;
  int32_t ResourceId = 0;  // the item that it took
  int64_t Dna = 0;
};

}  // namespace Backend
