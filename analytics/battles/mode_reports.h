// What reports say of battles by their mode: each mode has an event of its own.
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

// None for a battle whose tournament, tour or brawl isn't there any more. The campaign is as it was before the battle.
std::optional<BattleReport> ReportOf(const BattleEndEventParameters& battle,
                                     const CampaignProgression& campaignBefore);

}  // namespace Zal
