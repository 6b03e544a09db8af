// A battle of the tour: creatures from the tour's pool, with what they have left of their health.
#pragma once
#include "data/records/events/tour_events.h"
#include "ui/team_selection/pve_initialize_strategy.h"

namespace Zal {

class TourInitializeStrategy : public PveInitializeStrategy {
 public:
  explicit TourInitializeStrategy(Ptr<TourBattleNodeObject> node) : _node(std::move(node)) {}

  const TourBattleNodeObject& Node() const { return *_node; }

  std::string GetEventTitle() const override;
  std::string GetEventDescription() const override;
  // With the opponents who have fallen already.
  Ptr<IPveBattleData> GetBattleData() const override;
  Creatures GetEligibleCreatures() const override;
  bool HasListOfCreatures() const override { return true; }
  Creatures GetUndiscoveredCreatures() const override;
  // Tells about the tour and its creatures.
  void OnInfoButtonClicked() const override;
  bool ShouldShowCta(const Creature& creature, int32_t requiredLevel) const override;
  void HandleCTACreateOrEvolveClick(const Creature& creature) const override;

  bool SharesTeam() const override { return true; }
  bool ShowsHealth() const override { return true; }
  Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const override;
  void HandleRestoreClick(const Ptr<Creature>& creature) const override;
  std::string GetSmallTeamWarning() const override;

 private:
  Ptr<TourBattleNodeObject> _node;
};

}  // namespace Zal
