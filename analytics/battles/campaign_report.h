// What reports say of a battle of the campaign.
#pragma once
#include "analytics/hub/properties.h"
#include "battle/match/battle_end_event_parameters.h"
#include "commands/campaign/campaign_progression.h"

namespace Zal {

// The campaign is as it was before the battle.
Properties CampaignReportOf(const BattleEndEventParameters& battle, const CampaignProgression& before);

}  // namespace Zal
