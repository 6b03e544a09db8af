// Floats over a place on the map where a creature is that the player tracks, and that is too far away to be seen. A tap
// tells how far.
#pragma once
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/sprite_renderer.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/spawns/dino_point_controller.h"

namespace Zal {

class CreatureTrackerObject : public MapObjectControllerBase {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None hides the icon.
  void SetDinoPoint(const Engine::Ref<DinoPointController>& point);
  const Engine::Ref<DinoPointController>& DinoPoint() const { return _dinoController; }

 protected:
  void OnCreated() override;
  void OnLateFrame() override;
  void Click() override;

 private:
  void SetFocusViewOpen(bool isOpen);
  void KeepBelowTopBar(const Engine::Camera& camera) const;

  // The nearer icons are smaller and clear; all sizes are metres.
  float _minDistance = 200, _maxDistance = 800;
  float _minSize = 26, _maxSize = 46;
  float _minDistanceAlpha = 500, _maxDistanceAlpha = 1200;

  Engine::Ref<Engine::SpriteRenderer> _icon;
  Engine::Ref<Engine::MeshRenderer> _pointer;
  Engine::Ref<DinoPointController> _dinoController;
  float _spriteSize = 1;
  bool _hasBeenDeactivatedByFocusMap = false;
};

}  // namespace Zal
