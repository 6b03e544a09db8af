// How far the player has come in the campaign, as clients know it.
#pragma once
#include "commands/campaign/campaign_progression.h"

namespace Backend {

struct Campaign : Zal::CampaignProgression {
  static constexpr const char* KIND = "campaign";
  void Begin() { CampaignDataGuid = "campaign"; }
};

}  // namespace Backend
