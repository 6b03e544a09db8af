// How a player flies the drone: he holds his finger, flies until the target is in the middle of the view, and lets go.
#pragma once
#include "engine/interface/interface_input.h"
#include "engine/scene/world.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/drone_ui_controller.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

struct DroneFlight {
  static bool HasBegun(const Engine::World& world) {
    const auto creature = world.Find<DroneDinoController>();
    return creature && creature->Owner().GetBelow<TargetController>() && world.Find<DroneUiController>() &&
           !LoadingScreenManager::Instance().IsLoadingScreenActive();
  }

  static void Aim(Engine::World& world) {
    Engine::InterfaceInput& finger = Engine::InterfaceInput::Of(world);
    const Engine::Vector2 touched(540, 700);
    finger.Press(touched);
    world.Step(3, 0.02f);
    const auto drone = world.Find<DroneController>();
    const auto creature = world.Find<DroneDinoController>();
    for (int i = 0; i < 250 && drone; i++) {
      const Engine::Vector3 seen = drone->Camera().WorldToView(creature->Target().Middle());
      const Engine::Vector2 way(seen.X - 0.5f, seen.Y - 0.5f);
      if (i > 40 && way.Length() < 0.012f) break;
      finger.MoveTo(touched + Engine::Vector2(way.X * 900, way.Y * 1500));
      world.Step(0.02f);
    }
  }
  static void Shoot(Engine::World& world) {
    Engine::InterfaceInput::Of(world).Release();
    world.Step(2, 0.02f);
  }
};

}  // namespace Zal
