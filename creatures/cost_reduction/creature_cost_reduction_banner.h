// Says that creatures cost less at the moment, and for how long. It is only to be seen while they do.
#pragma once
#include "creatures/cost_reduction/creature_cost_reduction_manager.h"
#include "ui/widgets/timer.h"

namespace Zal {

class CreatureCostReductionBanner : public Engine::Component {
 public:
  static constexpr float HEIGHT = 72;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // In two lines, which fit between the buttons at the edges of the map.
  void Fold();

 private:
  void OnEnabled() override;
  void Update(const CreatureCostReductionManager::DiscountStats& stats);

  Engine::Ref<Engine::SceneObject> _banner;
  Engine::Ref<Engine::Text> _discountText;
  Engine::Ref<Timer> _discountTimer;
};

}  // namespace Zal
