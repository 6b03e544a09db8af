// What stands in the laboratory because of the creature: what it is tied to, as its family needs it, and lamps around the
// pedestal for the rarer ones.
#pragma once
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// Those that fly or swim hang over the pedestal, and are never quite still.
class LabStand : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  float Height = 0;  // metres above the pedestal
  float Sway = 0;    // metres up and down

 private:
  void OnFrame() override;
};

class RarityPod : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void Light(const Engine::Colour& colour);

  int32_t Lamps = 3;

 private:
  Engine::Ref<Engine::MeshRenderer> _model;
};

}  // namespace Zal
