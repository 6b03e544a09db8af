// The older achievements: chains of steps, each with a reward. Requirements of newer ones may link to the step that
// they follow (LegacyRetroactive); the backend doesn't count on from there.
#pragma once
#include "data/records/record.h"

namespace Zal {

// A step.
struct AbstractAchievement : Record {
  int32_t CompletionCap = 0;  // how much it takes; the server counts to the same number
  DataLink<RewardData> Reward;
  std::string UniqueDescription;

  void Describe(Fields& fields) override;

 protected:
  AbstractAchievement() = default;
};

struct AchievementStaticData : AbstractAchievement {
  std::string AchievementKey;  // for servers that don't know it by its GUID, as ours does

  void Describe(Fields& fields) override;
};
using AchievementStaticDataWrapper = AuthoredObjectWrapper<AchievementStaticData>;

struct ArenaUnlockAchievementData : AchievementStaticData {};
struct BattleWinsAchievementData : AchievementStaticData {};
struct CollectCoinsAchievementData : AchievementStaticData {};
struct CollectDinosAchievementData : AchievementStaticData {};
struct CollectDnaEpicAchievementData : AchievementStaticData {};
struct CollectDnaRareAchievementData : AchievementStaticData {};
struct CreateHybridsAchievementData : AchievementStaticData {};
struct DirectHitsAchievementData : AchievementStaticData {};
struct EvolveDinosAchievementData : AchievementStaticData {
  int32_t Level = 0;  // which the creatures must reach

  void Describe(Fields& fields) override;
};
struct TutorialCompleteAchievementData : AchievementStaticData {};

struct AchievementGroupStaticData : Record {
  std::string DevName;
  std::string LocalizedKeyTitle = "LOCALIZATION_KEY_TITLE";
  std::string LocalizedKeyDescription = "LOCALIZATION_KEY_DESC";
  std::vector<DataLink<AbstractAchievement>> AchievementList;  // in the order in which they are done
  bool IsDisabled = false;

  void Describe(Fields& fields) override;
};
using AchievementGroupStaticDataWrapper = AuthoredObjectWrapper<AchievementGroupStaticData>;

}  // namespace Zal
