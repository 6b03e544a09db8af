// A circle around the player on the map, by which developers see how far something is.
#pragma once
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
  void Draw();

  Engine::Ref<Engine::MeshRenderer> _circle;
};

}  // namespace Zal
