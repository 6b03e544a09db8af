// The close-up of a supply drop: a box that opens when the player swipes it fast enough, or taps it.
#pragma once
#include <set>

#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/objects/rotation.h"
#include "map/world/objects/supply_drop_face.h"

namespace Zal {

class SDController;
struct IDefaultSDFeature;

class SDFocusController : public MapObjectControllerBase {
 public:
  static constexpr const char* TEMPLATE = "SupplyDropFocusView";

  // Puts what the drop holds on the sides of its box, without goods of which the player can't get more today. The third side
  // has what the drop only teases with, when there is such a thing.
  void SetFaceRewards(const IDefaultSDFeature& feature, const std::set<int32_t>& fullResources);
  // As if the player had swiped: the box opens, if it can.
  void Spin();

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnCreated() override;
  void OnFrame() override;
  void OnPressed() override;
  void Click() override { Spin(); }
  bool IsInRange() const override;

 private:
  bool CanOpen() const;
  void Open();
  void OnCollected(bool ok);
  Engine::Routine PlayOpening();
  void OnEndOpenAnim();
  void UpdateCooldownVisual();

  float _rotationSpeedThreshold = 1000;  // degrees a second
  Engine::Ref<Engine::MeshRenderer> _box;
  std::vector<Engine::Ref<SupplyDropFace>> _faces;
  Engine::Ref<SDController> _drop;
  Engine::Ref<AutoRotate> _autoRotate;
  Engine::Ref<ManualRotate> _manualRotate;
  bool _isOpening = false;
};

}  // namespace Zal
