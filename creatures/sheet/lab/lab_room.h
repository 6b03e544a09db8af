// The laboratory's room: the pedestal on which the creature stands, and what is behind it.
#pragma once
#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

struct LabRoom {
  static constexpr float PEDESTAL_RADIUS = 1.55f;
  static const Engine::Colour HAZE, SKY;

  // Pedestals stand in the colour of the creature's rarity; the species' own makes the difference for hybrids.
  static Engine::Ptr<Engine::Mesh> MakePedestal(const Engine::Colour& light);
  static Engine::Ptr<Engine::Mesh> MakeRoom();
};

}  // namespace Zal
