// The campaign: chapters of missions against the computer. Chapters lead to further chapters, and each may
// exist again at higher difficulties. The records name these ways; the current campaign makes a graph of
// them.
#pragma once
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/map/isle_node_data.h"

namespace Zal {

// An extra goal of a mission's battle, with its own reward.
struct CampaignSpecialObjectiveData : Record {
  std::string DevNameKey;
  std::string DescriptionKey;  // a localisation key
  Ptr<Zal::SpecialObjectiveRequirementData> SpecialObjectiveRequirementData;
  Ptr<Zal::RewardItem> RewardItem;

  // In the player's language; "Error: " and the reason when the text and its values don't fit.
  std::string GetDynamicDescription() const;
  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using CampaignSpecialObjectiveDataWrapper = AuthoredObjectWrapper<CampaignSpecialObjectiveData>;

struct CampaignMissionData : Record {
  using Link = DataLink<CampaignMissionData>;

  DataLink<PVEBattleData> BattleData;
  DataLink<Zal::NarrativeData> NarrativeData;  // what is said around the mission
  std::vector<Ptr<CampaignMissionRewardWrapper>> RewardList;
  std::string FailureTip;  // localisation keys
  std::string MissionTitle;
  std::string MissionObjective;
  ImageLink MissionObjectiveIcon;
  bool IsTutorial = false;
  bool ShowRewardWidget = false;
  std::vector<Ptr<DescriptionData>> Descriptions;
  std::vector<Ptr<CampaignSpecialObjectiveData>> SpecialObjectives;  // saves know them by their places here

  std::vector<Link> PreviousMissions;  // to clear before this one; the current campaign fills it

  int32_t GetCampaignMissionWinCount() const;
  int32_t GetCampaignMissionLoseCount() const;
  bool AnyRewardShownInWidget() const;
  // It gives some reward, and more than a single coin; its descriptions are whole, and its objectives valid.
  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using CampaignMissionDataWrapper = AuthoredObjectWrapper<CampaignMissionData>;

// One chapter at one difficulty.
struct CampaignChapterData : Record {
  using Link = DataLink<CampaignChapterData>;

  std::string ChapterSceneName = "Campaign_TrainingGround";
  int32_t ArenaTypeId = 0;
  std::string ArenaSceneName = "Battle_Jungle_Tutorial";
  std::vector<CampaignMissionData::Link> Missions;  // in the order in which they are played
  std::string Title = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";
  ImageLink Icon;
  std::vector<Link> NextChapters;
  int32_t CourseIndex = 0;
  Link NextDifficultyChapter;

  // The current campaign computes these.
  PveDifficultyKind ChapterDifficulty = PveDifficultyKind::Friendly;
  int32_t MaxDepth = 1;
  std::vector<Link> PreviousChapters;
  bool IsOptional = false;  // no way to the last course needs it

  void Describe(Fields& fields) override;
};
using CampaignChapterDataWrapper = AuthoredObjectWrapper<CampaignChapterData>;

// A stage of the campaign, under one banner.
struct CampaignCourseData : Record {
  std::string CourseTitle;

  void Describe(Fields& fields) override;
};

struct CampaignChapterListData : Record {
  std::vector<CampaignChapterData::Link> ChapterList;

  void Describe(Fields& fields) override;
};

// The graph is built by InitChapterData. Before, and when chapters lead in a circle, most questions below find
// no chapters.
struct CampaignData : Record {
  using ChapterLink = CampaignChapterData::Link;
  using Difficulty = PveDifficultyKind;  // None asks for any
  using Guids = std::vector<std::string>;
  static constexpr int32_t ANY_COURSE = -1;

  ChapterLink FirstChapter;
  std::vector<CampaignCourseData> Courses;
  int32_t CampaignVersion = 0;
  std::string DefaultTip;
  std::string RecommendationsTip;
  std::vector<CampaignChapterListData> LegacyUsersConversionTable;  // for old saves; the game doesn't read it
  std::vector<std::string> DifficultyName;                          // localisation keys, from Friendly on

  void Reset();
  // Also writes into the chapters and missions what it finds out about them.
  void InitChapterData();

  // Chapters: the easiest first, and among these by their depth
  std::vector<ChapterLink> GetChapterList(int32_t courseIndex, Difficulty difficulty,
                                          bool includeOptionalChapters) const;
  // The chapter of a mission; an empty link when there is none.
  ChapterLink GetChapterDataLink(const std::string& missionGuid) const;
  const CampaignCourseData* GetChapterCourseData(int32_t index) const;
  Guids GetPreviousChapters(const std::string& chapterGuid) const;
  bool AreAllChaptersInCourse(const Guids& chapters, int32_t courseIndex) const;
  // All that lie on some way between the two, in either direction.
  Guids GetChapterRange(const std::string& start, const std::string& end) const;

  // The same chapter at several difficulties
  Guids GetNextDifficultyChapters(const std::string& chapterGuid) const;  // itself first
  std::string GetLowestDifficultyChapter(const Guids& chapters) const;
  std::string GetLowestDifficultyOfChapter(const std::string& chapterGuid) const;
  bool AreChaptersSameButDifferentDifficulties(const std::string& lower, const std::string& higher) const;
  std::string GetDifficultyLocId(Difficulty difficulty, bool lowercase) const;
  std::string GetDifficultyLocalizedName(Difficulty difficulty, bool lowercase) const;

  // Missions
  Guids GetAllMissions() const;
  int32_t GetMissionIndex(const std::string& missionGuid) const;  // in its chapter; -1 for none
  static Ptr<CampaignMissionData> GetMission(const ChapterLink& chapter, int32_t missionIndex);
  Difficulty GetMissionDifficulty(const std::string& missionGuid) const;
  Guids GetMissionRange(const std::string& start, const std::string& end) const;
  // Whether one of them comes after the reference on some way; the reference itself doesn't count.
  bool IsAnyMissionFurther(const Guids& missions, const std::string& missionRef) const;
  // A mission and its harder versions, the easiest first. An easier one comes before them only when an earlier
  // chapter holds it.
  std::vector<CampaignMissionData::Link> GetNextDifficultyMissions(const std::string& missionGuid) const;

  // Reports the first problem. Needs no graph, and leaves the chapters alone.
  bool IsValid() const;

  void Describe(Fields& fields) override;

 private:
  Ptr<CampaignChapterData> FindChapter(const std::string& guid) const;
  void MarkOptionalChapters();

  bool _isCyclic = false;
  std::vector<ChapterLink> _chapterList;
};
using CampaignDataWrapper = AuthoredObjectWrapper<CampaignData>;

}  // namespace Zal
