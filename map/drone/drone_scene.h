// The world of a game with the drone: the ground and the sky, a drone, and a place for the creature.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class DroneScene : public Engine::Component {
 public:
  static constexpr const char* SCENE = "DroneNewMB";

 private:
  void OnCreated() override;
  void AddLand();
};

}  // namespace Zal
