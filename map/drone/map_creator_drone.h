// The town under the drone: the streets around the place where the player has met the creature. Houses and trees bow down
// where it runs, and between it and the drone, so that it is always in view; behind it they rise again.
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class MapCreatorDrone : public Engine::Component {
 public:
  // The place lies in the middle of the scene.
  void Create(const OrvLatLng& place);

 private:
  struct Building {
    Engine::Ref<Engine::SceneObject> Object;
    Engine::Vector3 Place, Half;  // its middle, and how far its walls are from there
    float Height = 1;             // of its own, from 0 to 1
  };
  // On the ground: where the creature is, and the way from there to the drone.
  struct Sight {
    Engine::Vector3 Creature, Way;
    float HeightOf(const Building& building) const;  // as a share of its own
  };

  void OnCreated() override;
  void OnLateFrame() override;
  void SetLight() const;
  Sight PresentSight() const;

  std::vector<Building> _buildings;  // those that the creature can reach
  Engine::Ref<Engine::SceneObject> _creature;
};

}  // namespace Zal
