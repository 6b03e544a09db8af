// The player's team, alive, on the ground of an arena, and its opponents before it: what he sees below its places once
// nobody is missing.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/figure/figure_view.h"
#include "ui/widgets/images/arena_backdrop.h"

namespace Zal {

class TeamStage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  using Creatures = std::vector<Ptr<Creature>>;

  // Nobody leaves the stage empty. Of a large team, the first ones are there. The arena is the name of its scene.
  void Show(const Creatures& team, const Creatures& opponents, const std::string& arena);

 private:
  using Figures = std::vector<Engine::Ref<FigureView>>;
  // Side by side, on feet that stand so high above the lower edge.
  static void PutInRow(const Figures& figures, const Creatures& creatures, float ground, float largest);

  Engine::Ref<ArenaBackdrop> _land;
  Figures _opponents, _figures;
};

}  // namespace Zal
