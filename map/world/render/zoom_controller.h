// Brings the map's camera nearer and farther: the player pinches, turns the mouse wheel, or taps twice and drags with
// the second tap.
#pragma once
#include "engine/interface/pointer_event.h"
#include "engine/rendering/camera.h"

namespace Zal {

class ZoomController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_camera", _camera, Engine::OnSameObject{}); }

  // Puts the camera where the present zoom has it.
  void PerformZoom();
  // By dragging, which turns the map otherwise.
  bool IsZooming() const { return _isZooming; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;  // pinches
  void ZoomBy(float amount);
  void OnPress(const Engine::PointerEvent& event);
  void OnMove(const Engine::PointerEvent& event);
  void OnRelease(const Engine::PointerEvent& event);

  Engine::Ref<Engine::Camera> _camera;
  bool _isZooming = false;
  double _releasedAt = -1;
  Engine::Vector2 _releasedWhere;
  float _lastHeight = 0;
};

}  // namespace Zal
