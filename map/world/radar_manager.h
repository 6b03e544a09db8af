// The map around the player. Main thread only.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class RadarManager : public ComponentSingleton<RadarManager> {
 public:
  void Describe(Engine::Fields& fields) override { fields("_rotationZone", _rotationZone); }

  // Whether the player sees the map.
  bool isMapActive() const { return _rotationZone && _rotationZone->IsActive(); }

 private:
  // On it, fingers turn the map.
  Engine::Ref<Engine::SceneObject> _rotationZone;
};

}  // namespace Zal
