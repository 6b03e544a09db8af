// One step of a creature's milestones or prestige: what it brings, what it costs, and the button that buys it.
#pragma once
#include "creatures/growth/growth_cell.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct TrackStepView {
  std::string State;  // such as "Next milestone"
  std::string Level;
  std::vector<GrowthReward> Rewards;
  std::vector<Ptr<ResourceCost>> Costs;
  std::pair<Ptr<CreatureDNAResource>, int32_t> Dna;  // of the creature's own; none and 0 for none
  std::string ButtonLabel;                           // empty: there is nothing to buy
  bool IsInteractable = true;
};

class TrackStep : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const TrackStepView& view);
  Engine::Button& BuyButton() const { return *_buyButton; }

 private:
  using Cells = std::vector<Engine::Ref<GrowthCell>>;
  // The next one of a row that is filled anew.
  static GrowthCell& NextCell(Engine::SceneObject& row, Cells& cells, size_t& shown);
  static void HideRest(const Cells& cells, size_t shown);

  Engine::Ref<Engine::Text> _stateText;
  Engine::Ref<Engine::Text> _requirement;
  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::SceneObject> _costs;
  Engine::Ref<Engine::Button> _buyButton;
  Cells _rewardCells, _costCells;
};

}  // namespace Zal
