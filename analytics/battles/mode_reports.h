// What reports say of battles by their mode, and as which event.
#pragma once
#include <optional>

#include "analytics/hub/analytics_utilities.h"
#include "battle/match/battle_end_event_parameters.h"
#include "commands/campaign/campaign_progression.h"

namespace Zal {

struct BattleReport {
  AnalyticsUtilities::EventEntry Event;
  EventDelegate::Properties Properties;
};

// Counts the battle among those that the player has fought, so that each is to be passed once. None for one whose tournament,
// tour or brawl isn't there any more. The campaign is as it was before the battle.
std::optional<BattleReport> CountAndReport(const BattleEndEventParameters& battle,
                                           const CampaignProgression& campaignBefore);

}  // namespace Zal
