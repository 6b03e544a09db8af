// How far the player has come in the campaign, as clients know it.
#pragma once
#include "commands/campaign/campaign_progression.h"

namespace Backend {

struct Campaign : Zal::CampaignProgression {
  static constexpr const char* KIND = "campaign";
  void Begin() { CampaignDataGuid = "campaign"; }

  // By the same rules as clients know.
  bool IsOpen(const std::string& missionId) const;
  // A chapter is cleared with the last of its missions.
  void ClearChapterOf(const std::string& missionId);
  // As if he had never fought it.
  void Forget(const std::string& missionId);
};

}  // namespace Backend
