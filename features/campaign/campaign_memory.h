// What the device remembers of the campaign for the account that plays: how far the player was when the map last showed it to
// him, which skipped missions he has seen, and the one that he tried last. So the map shows what a battle has changed also
// when the game ended before he came back to it. Main thread only.
#pragma once
#include <string>
#include <vector>

#include "commands/campaign/campaign_progression.h"

namespace Zal {

struct CampaignMemory {
  using Guids = std::vector<std::string>;

  // Nothing when the campaign was never seen on this device.
  static bool HasShownProgress();
  static CampaignProgression GetShownProgress();
  static void SetShownProgress(const CampaignProgression& progress);

  static Guids GetSeenMissions();
  static void SetSeenMissions(const Guids& missions);

  // Empty for none.
  static std::string GetLastMissionTried();
  static void SetLastMissionTried(const std::string& missionGuid);

  // The player's choice, for all accounts: an objective leads to the campaign without asking him.
  static bool GoesToCampaignUnasked();
  static void SetGoesToCampaignUnasked(bool isUnasked);
};

}  // namespace Zal
