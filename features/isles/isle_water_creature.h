// A creature in the sea beside an isle: it comes up with a splash, looks around, and dives again.
#pragma once
#include "data/records/forward.h"
#include "engine/animation/animator.h"
#include "engine/rendering/mesh_renderer.h"
#include "features/node_map/node_map_plan.h"

namespace Zal {

class IsleWaterCreature : public Engine::Component {
 public:
  // In sight of the first place.
  static void PlaceBeside(Engine::SceneObject& land, const NodeMapPlan& plan,
                          const CreatureStaticData& species);

 private:
  void OnFrame() override;
  // Where the water has been broken. Seconds since then; it is calm before and afterwards.
  void ShowSplash(float seconds);

  Engine::Ref<Engine::SceneObject> _creature, _ripple, _drops;
  Engine::Ref<Engine::Animator> _animator;
  float _time = 0;  // of one coming and going
  bool _hasGreeted = false;
};

}  // namespace Zal
