// How far a player is with each mission, chapter and course of his campaign, and with all of it. Client and server follow the
// same rules:
//
//   CampaignStates(progression).GetMissionState("mission_meadow_3")
//
// Missions open one after the other, and chapters when all that lead to them are cleared. In harder versions of a chapter, all
// missions open at once. It refers to the progression, which must outlive it.
#pragma once
#include "commands/campaign/campaign_entity_state.h"
#include "commands/campaign/campaign_progression.h"
#include "data/records/map/campaign_data.h"

namespace Zal {

class CampaignStates {
 public:
  using State = CampaignEntityState;
  using Difficulty = CampaignData::Difficulty;
  using ChapterLink = CampaignData::ChapterLink;
  using Guids = CampaignData::Guids;

  explicit CampaignStates(const CampaignProgression& progression);
  // Without a campaign, nothing exists in it.
  const CampaignData& Campaign() const { return *_campaign; }

  // --- Missions
  State GetMissionState(const std::string& missionGuid) const;
  bool IsOpen(const std::string& missionGuid) const;  // to be played, for the first time or again
  // He has won one that comes later on some way.
  bool HasClearedMissionFurther(const std::string& missionGuid) const;
  // Of a chapter; -1 when there is none.
  int32_t GetFirstStateMissionIndex(const std::string& chapterGuid, State state) const;
  int32_t GetMissionClearedCount(const std::string& chapterGuid) const;
  // Of a mission's versions, the easiest first: the last one that is open, or the first one.
  int32_t GetHighestAccessibleDifficultyIndex(const std::vector<CampaignMissionData::Link>& versions) const;

  // --- Chapters. One that is cleared is open as long as he has skipped a mission in it.
  State GetChapterState(const std::string& chapterGuid) const;
  bool IsChapterCleared(const std::string& chapterGuid) const;
  Guids GetPreviousNotClearedMissions(const std::string& chapterGuid) const;
  // The first one of the easiest chapters that is so far; empty when none is.
  std::string GetChapterFirstState(State state) const;
  // The same among a chapter's versions.
  std::string GetChapterFirstStateDifficulty(const std::string& chapterGuid, State state) const;
  int32_t GetChapterCount(int32_t courseIndex, Difficulty difficulty) const;
  int32_t GetChapterClearedCount(int32_t courseIndex, Difficulty difficulty) const;

  // --- Above them
  State GetChapterCourseState(int32_t courseIndex) const;
  State GetCampaignState() const;

 private:
  bool IsMissionUnlocked(const std::string& missionGuid) const;
  bool IsChapterUnlocked(const CampaignChapterData& chapter) const;
  bool IsChapterCompleted(const CampaignChapterData& chapter) const;
  bool AreCleared(const std::vector<ChapterLink>& chapters) const;
  bool AreCompleted(const std::vector<ChapterLink>& chapters) const;

  const CampaignProgression& _progression;
  Ptr<CampaignData> _campaign;
};

}  // namespace Zal
