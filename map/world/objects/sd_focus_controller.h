// The close-up of a supply drop: a box that opens when the player swipes it fast enough, or taps it.
#pragma once
#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/objects/rotation.h"

namespace Zal {

class SDController;

class SDFocusController : public MapObjectControllerBase {
 public:
  static constexpr const char* TEMPLATE = "SupplyDropFocusView";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnFrame() override;
  void OnPressed() override;
  void Click() override { FakeMaxSpeed(); }
  bool IsInRange() const override;

 private:
  bool CanOpen() const;
  void Open();
  // As if the player had swiped.
  void FakeMaxSpeed();
  void OnCollected(bool ok);
  Engine::Routine PlayOpening();
  void OnEndOpenAnim();
  void UpdateCooldownVisual();

  float _rotationSpeedThreshold = 1000;  // degrees a second
  Engine::Ref<Engine::MeshRenderer> _box;
  Engine::Ref<SDController> _drop;
  Engine::Ref<AutoRotate> _autoRotate;
  Engine::Ref<ManualRotate> _manualRotate;
  bool _isOpening = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
