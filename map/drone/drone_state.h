// The game with the drone: its world, and over it what the player sees of the game. On a trial isle both are others.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class DroneStateBase : public AbstractState<GameStateController> {
 protected:
  using AbstractState::AbstractState;

  virtual GameState Id() const = 0;
  virtual const char* SceneName() const = 0;
  virtual const char* UiSceneName() const = 0;
  virtual void TellThatItIsThere() const = 0;

  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

class Drone_State : public DroneStateBase {
 public:
  using DroneStateBase::DroneStateBase;

 private:
  GameState Id() const override { return GameState::Drone; }
  const char* SceneName() const override;
  const char* UiSceneName() const override;
  void TellThatItIsThere() const override;
};

class Iot_Drone_State : public DroneStateBase {
 public:
  using DroneStateBase::DroneStateBase;

 private:
  GameState Id() const override { return GameState::IotDrone; }
  const char* SceneName() const override;
  const char* UiSceneName() const override;
  void TellThatItIsThere() const override;
};

}  // namespace Zal
