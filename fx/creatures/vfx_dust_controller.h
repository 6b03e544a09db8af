// Dust under a creature's feet: a puff where one lands, and a trail while it slides. It stays where it rose while the
// creature goes on. Those that fly raise none.
//
//   VfxDustController::AddTo(AddFigure(unit, *species), FigurePlan::Of(*species));
#pragma once
#include <vector>

#include "creatures/figure/figure_plan.h"
#include "engine/core/event.h"
#include "engine/rendering/particle_system.h"

namespace Zal {

class VfxDustController : public Engine::Component {
 public:
  static constexpr const char* DUST = "EffectFootDust";  // the template

  // To the model that AddFigure answers.
  static VfxDustController& AddTo(Engine::SceneObject& model, const FigurePlan& plan);

  // A foot touches the ground, or several do at once.
  Engine::Event<> Landed;
  void SetShown(bool isShown);

 private:
  struct Foot {
    Engine::Ref<Engine::SceneObject> Sole;
    Engine::Ref<Engine::ParticleSystem> Dust;
    Engine::Vector3 Last;
    bool IsOnGround = true;
  };

  void AddFoot(Engine::SceneObject& bone, Engine::Vector3 sole);
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  // Answers whether it has landed.
  bool Follow(Foot& foot);

  std::vector<Foot> _feet;
  bool _isShown = true;
};

}  // namespace Zal
