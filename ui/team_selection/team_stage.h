// The player's team, alive: what he sees below its places once nobody is missing.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/figure/figure_view.h"

namespace Zal {

class TeamStage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Nobody leaves the stage empty. Of a large team, the first ones are there.
  void Show(const std::vector<Ptr<Creature>>& team);

 private:
  std::vector<Engine::Ref<FigureView>> _figures;
};

}  // namespace Zal
