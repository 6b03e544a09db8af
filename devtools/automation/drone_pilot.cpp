#include "devtools/automation/drone_pilot.h"

#include "engine/interface/interface_input.h"
#include "engine/scene/world.h"
#include "map/drone/drone_controller.h"
#include "map/drone/drone_dino_controller.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

float DronePilot::Follow(Engine::World& world) {
  const auto drone = world.Find<DroneController>();
  const auto creature = world.Find<DroneDinoController>();
  if (!drone || !creature) return 0;
  const Engine::Vector3 seen = drone->Camera().WorldToView(creature->Target().Middle());
  const Engine::Vector2 way(seen.X - 0.5f, seen.Y - 0.5f);
  Engine::InterfaceInput::Of(world).MoveTo(TOUCHED + Engine::Vector2(way.X * 900, way.Y * 1500));
  return way.Length();
}

void DronePilot::Fly(Engine::World& world) {
  constexpr double CHARGE = 0.6, PATIENCE = 3, REST = 0.4;  // seconds
  constexpr float CLOSE = 0.03f;
  const double past = world.Clock.Time() - _since;
  Engine::InterfaceInput& finger = Engine::InterfaceInput::Of(world);
  if (_isTouching) {
    const bool isAimed = Follow(world) < CLOSE;
    if (past < (isAimed ? CHARGE : PATIENCE)) return;
    // Within a frame, those who look at the finger in each frame would miss it.
    world.MainThread.Post(std::function<void()>([&finger] { finger.Release(); }));
  } else {
    const auto creature = world.Find<DroneDinoController>();
    const bool canFly = creature && creature->Owner().GetBelow<TargetController>() &&
                        world.Find<DroneController>() &&
                        !LoadingScreenManager::Instance().IsLoadingScreenActive();
    if (!canFly || past < REST) return;
    finger.Press(TOUCHED);
  }
  _isTouching = !_isTouching;
  _since = world.Clock.Time();
}

}  // namespace Zal
