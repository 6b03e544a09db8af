// The world of a game with the drone: the ground and the sky, a drone, and a place for the creature.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class DroneGameControllerBase;

class DroneScene : public Engine::Component {
 public:
  static constexpr const char* SCENE = "DroneNewMB";

 protected:
  // What the game is played for.
  virtual DroneGameControllerBase& AddGame(Engine::SceneObject& place) const;
  // What it is played on.
  virtual void AddGround();
  // A meadow, where there is no town.
  void AddLand();

 private:
  void OnCreated() override;
};

class IsleDroneScene : public DroneScene {
 public:
  static constexpr const char* SCENE = "DroneIot";

 private:
  DroneGameControllerBase& AddGame(Engine::SceneObject& place) const override;
  void AddGround() override { AddLand(); }
};

}  // namespace Zal
