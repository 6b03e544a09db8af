// Achievements: goals that last as long as an account, each with a requirement and rewards. Some open only
// after others.
#pragma once
#include "data/forward.h"
#include "data/records/features/requirement_data.h"

namespace Zal {

// The sections of the achievements' screen. Other is shown with Career.
enum class AchievementV2SectionType : int32_t { Other, Career, Battle, Map, Collection, Social, None };

// How much players see of an achievement before they have it.
struct Ach2VisibilityTypeData : Record {
  bool TitleHidden = false;
  std::string TitleHiddenKey;  // localisation keys of what stands there instead
  bool DescriptionHidden = false;
  std::string DescriptionHiddenKey;
  bool VisibleWhenLocked = true;  // otherwise the list hides it until it is done
  ImageLink SubTypeIcon;
  int32_t SortingOrder = 0;
  std::string DevName;

  void Describe(Fields& fields) override;
};
using Ach2VisibilityTypeDataWrapper = AuthoredObjectWrapper<Ach2VisibilityTypeData>;

struct AchievementV2Data : IProgressable {
  std::string TitleKey;  // localisation keys
  std::string DescriptionKey;
  std::string RewardDescriptionKey;
  std::string DescriptionHintKey;  // takes the place of the visibility type's text for a hidden description
  AchievementV2SectionType SectionType = AchievementV2SectionType::Other;
  DataLink<Ach2VisibilityTypeData> VisibilityType;
  int32_t SuggestedProgression = 0;  // the order in which players should come by them
  std::string DevName;
  std::vector<DataLink<AchievementV2Data>> PrerequisiteAchievements;
  std::vector<DataLink<AchievementV2Data>> AchievementsToUnlock;  // those that have this one as prerequisite
  DataLink<RewardList> Rewards;
  Ptr<RequirementData> Requirement;
  bool ReadyForRelease = false;  // otherwise no player sees it
  bool IsLegacy = false;         // for analytics

  Ptr<RequirementData> GetRequirement() const override { return Requirement; }
  // Some prerequisite is locked itself.
  bool AreAchievementRequirementsLocked() const;
  std::string GetDynamicDescription() const { return DescribeRequirement(DescriptionKey); }

  void Describe(Fields& fields) override;
};
using AchievementV2DataWrapper = AuthoredObjectWrapper<AchievementV2Data>;

}  // namespace Zal
