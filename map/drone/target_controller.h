// The target that floats before a creature and faces the drone: the nearer a dart lands to its middle, the better.
#pragma once
#include <optional>

#include "engine/math/vector.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/component.h"

namespace Zal {

class TargetController : public Engine::Component {
 public:
  static constexpr float RADIUS = 1;  // metres

  void SetLook(float centreRadius, Engine::Colour colour);
  void SetLookAt(const Engine::Ref<Engine::SceneObject>& eye) { _lookAt = eye; }
  // For good. Until then, it shows from the player's first touch on.
  void Hide() { Owner().SetActive(false); }

  // Where a way between two points goes through the target, if it does.
  std::optional<Engine::Vector3> Meet(Engine::Vector3 from, Engine::Vector3 to) const;
  Engine::Vector3 Middle() const { return _disc->Position(); }
  float DistanceFromCentre(Engine::Vector3 point) const { return (point - _disc->Position()).Length(); }
  // From 0 at the rim to 1 anywhere in the centre circle.
  float GetAccuracy(float distanceFromCentre) const;

  // A ring marks how far from the centre the dart has landed; a direct hit bursts open.
  void PlayHit(float accuracy);
  void PlayDeflected() { _shake = 1; }

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void ShowMark();

  Engine::Ref<Engine::SceneObject> _disc, _lookAt;
  Engine::Ref<Engine::MeshRenderer> _mark;
  float _centreRadius = 0.3f;
  float _lastAccuracy = 0;
  float _pulse = 0, _shake = 0, _markLeft = 0;  // fade to 0
};

}  // namespace Zal
