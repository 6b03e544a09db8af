// How far the player has come in the campaign. The server owns it: whatever changes it brings it anew as a whole.
//
// A mission is cleared when its battle has been won, and completed when its special objectives have been reached, too;
// these may be reached in several victories, and only developers reach them before it is won.
#pragma once
#include <string>
#include <vector>

#include "commands/forward.h"
#include "data/records/forward.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/fields/fields.h"

namespace Zal {

using Engine::Fields;

struct CampaignMissionProgression {
  void Describe(Fields& fields);
  bool IsSpecialObjectiveComplete(int32_t index) const;
  bool IsSpecialObjectiveNew(int32_t index) const;

  std::string MissionGUID;
  bool BaseMissionNotDone = false;                       // there is only progress in its special objectives
  std::vector<int32_t> CompletedSpecialObjectives;       // by their places in the mission's record
  std::vector<int32_t> NewlyCompletedSpecialObjectives;  // by the latest battle; the client finds them out
};

class CampaignProgression : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  // None for a mission in which the player hasn't reached anything.
  const CampaignMissionProgression* GetCampaignMissionProgression(const std::string& missionGuid) const;
  CampaignMissionProgression& MakeMissionProgression(const std::string& missionGuid);
  bool IsClearedOrCompletedState(const std::string& missionGuid) const;
  bool IsCompletedState(const std::string& missionGuid) const;
  std::vector<std::string> GetClearedMissions() const;
  // What it has more than the former one.
  void MarkNewSince(const CampaignProgression& former);

  std::string CampaignDataGuid;
  std::vector<std::string> ClearedChapters;
  std::vector<CampaignMissionProgression> MissionsProgressions;
  std::vector<std::string> PlayerSavedTeam;  // species, as he last chose them for a mission
};

}  // namespace Zal
