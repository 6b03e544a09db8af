// The laboratory's room: the pedestal on which the creature stands, and what is behind it.
#pragma once
#include <cstdint>

#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

struct LabRoom {
  static constexpr float PEDESTAL_RADIUS = 1.55f;
  static const Engine::Colour HAZE, SKY;

  // Pedestals stand in the colours of the creature's rarity: what they are made of, their lamps, and what these throw on
  // the room, more or less brightly.
  struct Colours {
    Engine::Colour Body, Lamps, Light;
    float Brightness = 1;
  };
  static Engine::Ptr<Engine::Mesh> MakePedestal(const Colours& colours);
  // So many around the pedestal.
  static Engine::Ptr<Engine::Mesh> MakeLamps(int32_t count, const Engine::Colour& colour);
  static Engine::Ptr<Engine::Mesh> MakeRoom();
};

}  // namespace Zal
