// A player's expedition drones, and what he does with them.
#pragma once
#include <string>

#include "backend/framework/account.h"
#include "commands/expeditions/expedition_drone_save.h"

namespace Backend {

struct Expeditions : Zal::ExpeditionDroneSave {
  static constexpr const char* KIND = "expeditions";
  void Describe(Engine::Fields& fields) {
    fields("operation", LastOperation);
    ExpeditionDroneSave::Describe(fields);
  }
  int64_t LastOperation = 0;  // the client's number for the last drone that was sent
};

// --- Deeds (backend/framework/deeds.h)

struct ExpeditionDroneSent {
  std::string Species;  // its GUID
  int64_t Darts = 0;
};
struct ExpeditionDroneCollected {
  std::string Species;
  int64_t Dna = 0;
};

}  // namespace Backend
