// Reports how each battle of the player's has ended. The maker's analytics learn which of his creatures fought, and what became
// of them.
#pragma once
#include "battle/match/battle_end_event_parameters.h"
#include "commands/campaign/campaign_progression.h"
#include "core/singleton/component_singleton.h"
#include "sdk/analytics/records/item_events.h"

namespace Zal {

class BattleReports : public ComponentSingleton<BattleReports> {
 public:
  // --- Only while its end is reported
  Kestova::Analytics::UpiPvpPlayer ToPvpPlayer() const;
  // Against the game itself.
  Kestova::Analytics::UpiGameplayEpisode ToEpisode() const;

 private:
  void OnEnabled() override;
  void Tell(const Ptr<BattleEndEventParameters>& battle);

  Ptr<BattleEndEventParameters> _battle;
  CampaignProgression _campaignBefore;
};

}  // namespace Zal
