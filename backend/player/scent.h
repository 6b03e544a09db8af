// The scent that a player has used last; its time may be over.
#pragma once
#include "commands/map/pheromones.h"

namespace Backend {

struct Scent {
  static constexpr const char* KIND = "scent";
  void Describe(Engine::Fields& fields) { fields("active", Active); }
  Zal::PheromoneSave Active;
};

}  // namespace Backend
