// Reports what the player does on the map: games with the drone, scents, sanctuaries, and play without his position.
#pragma once
#include "core/singleton/component_singleton.h"
#include "map/forward.h"

namespace Zal {

class MapReports : public ComponentSingleton<MapReports> {
 private:
  void OnEnabled() override;
  void FollowSanctuaries();
  static void TellDroneStart(const DroneStartEventParameters& drone);
  static void TellDroneEnd(const DroneEndEventParameters& drone);
};

// A game with the drone is a round: its end refers to its start.
void DefineDroneRounds(Engine::World& world);

}  // namespace Zal
