// A circle around the player on the map, by which developers see how far something is.
#pragma once
#include "engine/core/listeners.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

class RadarDebugCircleRuler : public Engine::Component {
 public:
  // world.Get<RadarDebugCircleRuler::State>(), until the game ends
  struct State {
    float Metres = 150;
    bool IsOn = false;
  };

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void OnDestroyed() override { _listeners.Clear(); }
  void Draw();

  Engine::Ref<Engine::MeshRenderer> _circle;
  Engine::Listeners _listeners;
};

}  // namespace Zal
