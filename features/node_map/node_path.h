// The ways that lead from one place of a map to the next: trodden earth, with stones on it. What the player has gone shines.
#pragma once
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "features/node_map/node_map_plan.h"
#include "fx/paths/path_builder.h"

namespace Zal {

class NodePath : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // None of the ways is gone.
  void Lay(NodeMapPlan plan);
  // Neither a hidden place nor the ways at it are seen.
  void SetHidden(size_t place, bool isHidden);
  // How far the player is on one way: from 0 to 1.
  void SetFill(size_t way, float share);
  // The same for a trail: 2.5 lies midway between the third place and the fourth.
  void SetTrailFill(float places);

 private:
  void Draw();
  void LayGround();
  void ColourGround(size_t way) const;
  void AddPlace(Engine::MeshBuilder& builder, size_t place) const;
  bool IsHidden(const NodeMapPlan::Way& way) const { return _areHidden[way.From] || _areHidden[way.To]; }

  Engine::Ref<Engine::MeshRenderer> _stones, _litStones;
  std::vector<Engine::Ref<PathBuilder>> _ground;  // of each way
  NodeMapPlan _plan;
  std::vector<float> _fills;
  std::vector<bool> _areHidden;  // of the places
  float _trailFill = 0;
};

}  // namespace Zal
