// A brawl: four creatures against four. Whom the player meets is found out later.
#pragma once
#include "data/records/events/brawl_event.h"
#include "ui/team_selection/pve_initialize_strategy.h"

namespace Zal {

class BrawlInitializeStrategy : public PveInitializeStrategy {
 public:
  static constexpr std::string_view BRAWL_INFO_POPUP_ID = "PopupBrawlInfo";

  explicit BrawlInitializeStrategy(Ptr<BrawlEvent> brawl) : _brawl(std::move(brawl)) {}

  std::string GetEventTitle() const override;
  std::string GetEventDescription() const override;
  Ptr<IPveBattleData> GetBattleData() const override { return nullptr; }
  int32_t GetPlayerCount() const override;
  bool MayBegin(const TeamPlaces& team) const override;
  // Those that the brawl's rule lets take part, also those that the player has only met.
  Creatures GetEligibleCreatures() const override;
  Creatures GetUndiscoveredCreatures() const override;
  std::string GetPlaceName(int32_t index) const override;
  std::vector<Ptr<IBrawlPosPassive>> GetRowPerks() const override {
    return {_brawl->GetFrontRowPassive(), _brawl->GetBackRowPassive()};
  }
  void OnInfoButtonClicked() const override;
  bool ShouldShowCta(const Creature& creature, int32_t requiredLevel) const override;
  void HandleCTACreateOrEvolveClick(const Creature& creature) const override;

 private:
  Ptr<BrawlEvent> _brawl;
};

}  // namespace Zal
