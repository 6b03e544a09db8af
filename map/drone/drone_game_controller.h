// The game that is played for the DNA of a creature on the map. It reports its end to the server.
#pragma once
#include "commands/map/drone_messages.h"
#include "map/drone/drone_game_controller_base.h"
#include "map/drone/drone_session.h"

namespace Zal {

class DroneGameController : public DroneGameControllerBase {
 private:
  void OnEnabled() override;
  void Init(const Engine::Ptr<DroneLaunch>& launch);
  void UpdateObjectives() override;
  bool CountsHighScore() const override;
  void OnCompleted(End end) override;

  Engine::Ptr<DroneEndEventParameters> DescribeFlight() const;
  DroneCompleted_Request WhatWasWon() const;
  DroneExited_Request WhatWasUsed() const;
  int32_t CountCommonDarts() const;

  Engine::Ptr<DroneLaunch> _launch;
};

}  // namespace Zal
