// How far the player has come in the campaign, as clients know it.
#pragma once
#include "backend/framework/forward.h"
#include "commands/campaign/campaign_progression.h"
#include "data/framework/link.h"
#include "data/records/forward.h"

namespace Backend {

// With which a player's tutorial begins the campaign, in place of those of the first chapter.
using OwnMissions = std::vector<Zal::DataLink<Zal::CampaignMissionData>>;
OwnMissions MissionsOfTutorial(Account& player);

struct Campaign : Zal::CampaignProgression {
  static constexpr const char* KIND = "campaign";
  void Begin() { CampaignDataGuid = "campaign"; }

  // By the same rules as clients know.
  bool IsOpen(const std::string& missionId, const OwnMissions& own) const;
  // A chapter is cleared with the last of its missions.
  void ClearChapterOf(const std::string& missionId, const OwnMissions& own);
  // As if he had never fought it.
  void Forget(const std::string& missionId, const OwnMissions& own);
};

}  // namespace Backend
