// The map of the running tour.
#pragma once
#include "data/records/events/tour_events.h"
#include "features/node_map/node_map_scene_strategy.h"

namespace Zal {

class TourMapSceneStrategy : public NodeMapSceneStrategy {
 public:
  TourMapSceneStrategy();

  bool DataIsValid() const override { return bool(_tour); }
  int32_t GetNodeCount() const override { return static_cast<int32_t>(_tour->BattleNodeList.size()); }
  Engine::Ptr<MissionNodeStrategy> MakeNode(int32_t index) const override;
  bool IsBossNode(int32_t index) const override;
  int32_t GetFirstLockedNodeIndex() const override;
  int32_t GetInitialScrollIndex() const override;
  std::string GetSceneName() const override { return SceneName(); }
  Unlock GetUnlock() const override;
  void OnUnlockShown() override;

  static std::string SceneName();

 private:
  Ptr<TourBattleEvent> _tour;  // none when none runs, or its save isn't there yet
};

}  // namespace Zal
