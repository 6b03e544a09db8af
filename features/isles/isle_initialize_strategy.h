// A battle on a trial isle: the creatures that it allows, with what they have left of their health.
#pragma once
#include "features/isles/isle.h"
#include "ui/team_selection/pve_initialize_strategy.h"

namespace Zal {

class IsleInitializeStrategy : public PveInitializeStrategy {
 public:
  // The node must be one on which somebody fights.
  IsleInitializeStrategy(Isle isle, std::string node);

  std::string GetEventTitle() const override;
  std::string GetEventDescription() const override;
  Ptr<IPveBattleData> GetBattleData() const override;
  // Before a boss, the player is only warned of empty places.
  bool MayBegin(const TeamPlaces& team) const override;
  Creatures GetEligibleCreatures() const override;
  bool HasListOfCreatures() const override { return true; }
  Creatures GetUndiscoveredCreatures() const override;
  // Says what it takes to win, and what the places of the team ask for.
  void OnInfoButtonClicked() const override;

  bool ShouldShowCta(const Creature& creature, int32_t requiredLevel) const override;
  void HandleCTACreateOrEvolveClick(const Creature& creature) const override;

  bool SharesTeam() const override { return true; }
  bool ShowsHealth() const override { return true; }
  Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const override;
  void HandleRestoreClick(const Ptr<Creature>& creature) const override;
  std::string GetSmallTeamWarning() const override;

 private:
  bool IsBoss() const { return bool(_node.As<BossIsleNodeData>()); }
  // As it is now: a revival changes it.
  Isle Now() const;

  const Isle _isle;
  const std::string _nodeId;
  Ptr<FightIsleNodeData> _node;
};

}  // namespace Zal
