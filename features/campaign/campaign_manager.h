// The campaign as the player sees it: the chapter that its map shows, what has changed since he last looked, and the marks on
// chapters in which he has skipped missions. How far he is stands in PlayerSave; CampaignStates has the rules. Main
// thread only.
#pragma once
#include "commands/campaign/campaign_states.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

// Since the map last showed it.
struct CampaignNews {
  using Guids = std::vector<std::string>;
  int32_t UnlockedCourse = -1;  // none
  Guids UnlockedChapters, CompletedChapters;
  std::string ClearedMission;  // that he has won for the first time; of several, the last one tried; or empty
  // Cleared or Completed when he has come that far now; else Unlocked.
  CampaignEntityState Campaign = CampaignEntityState::Unlocked;

  // Beyond a single mission.
  bool IsAboutChapters() const;
};

class CampaignManager : public ComponentSingleton<CampaignManager> {
 public:
  using Guids = std::vector<std::string>;

  // Of the progress as it is now; not to be kept.
  static CampaignStates States();
  // A mission at each difficulty that it has, the easiest first, whichever of them is given.
  static std::vector<CampaignMissionData::Link> VersionsOf(const std::string& missionGuid);

  // --- The chapter on the map, at its easiest; empty without a campaign
  std::string SelectedChapterGuid();
  // The map shows it, if it is open.
  void SwitchChapter(const std::string& chapterGuid);
  // Its version that the player plays now: the easiest one that isn't cleared, or itself.
  std::string GetPlayedChapter();
  // Of its map.
  std::string GetSceneName();

  // --- What the last battles have changed
  const CampaignNews& News() const { return _news; }
  // To be called when a map is built. The map shows the chapter in which something has happened.
  void LookForNews();
  // Its map comes next. It stays as it is when no chapter has opened.
  void ChooseOpenedChapter();
  void MarkNewsAsShown();

  // --- Missions that were skipped are marked until the player has looked at their chapter
  void SetChapterMissionsAsSeen(const std::string& chapterGuid);
  // The first one with such missions, or empty.
  const std::string& FirstChapterWithNewMissions() const { return _firstChapterWithNewMissions; }

 private:
  // The map leads back to it.
  static void OnMissionStarted(const std::string& missionGuid);
  void OnCreated() override;
  void RefreshMarks();
  std::string GetChapterOfNews(const CampaignStates& states) const;

  std::string _selectedChapterGuid, _firstChapterWithNewMissions;
  CampaignNews _news;
};

}  // namespace Zal
