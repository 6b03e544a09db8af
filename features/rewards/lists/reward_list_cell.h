// What one place brings, such as "1st to 3rd" of a tournament: a title, and a cell for each reward.
#pragma once
#include "features/rewards/lists/reward_cell.h"

namespace Zal {

class RewardListCell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  template <class Item>
  void Initialize(const std::vector<Item>& rewards, std::string_view locName) {
    SetTitle(locName);
    AddRewardCells(*_grid, rewards);
  }
  // The player's own place stands out.
  void SetCurrentCell(bool isCurrent);

 private:
  void SetTitle(std::string_view locName);

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::SceneObject> _grid;
};

}  // namespace Zal
