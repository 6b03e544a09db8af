// Flies the drone as a player does: holds his finger, follows the creature until it is in the middle of the view, and lets
// go. Called once each frame.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Zal {

class DronePilot {
 public:
  // Nothing happens before the player can fly, and once he can't any more.
  void Fly(Engine::World& world);

  // Where he puts his finger.
  static constexpr Engine::Vector2 TOUCHED{540, 700};
  // Moves it so that the drone comes nearer to the creature. Answers how far that is from the middle of the view, as a share
  // of the view.
  static float Follow(Engine::World& world);

 private:
  bool _isTouching = false;
  double _since = 0;  // he touched the screen, or let go
};

}  // namespace Zal
