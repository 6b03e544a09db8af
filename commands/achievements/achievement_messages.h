// What client and server say to one another about achievements: V2 for the present ones, without it for the older chains.
#pragma once
#include "commands/achievements/achievement_saves.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetAchievementV2List_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<AchievementsByGuid> AchievementMap;
};
class GetAchievementV2List_Request : public SfcRequestFor<GetAchievementV2List_Response> {};

class GetAchievementList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<AchievementStepsByGuid> AchievementMap;
};
class GetAchievementList_Request : public SfcRequestFor<GetAchievementList_Response> {};

// Pushed: the player has come further.
class UpdateAchievementV2_Response : public OrvexNet::SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  AchievementsByGuid ModifiedAchievements;
};
class UpdateAchievement_Response : public OrvexNet::SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  AchievementStepsByGuid ModifiedAchievements;
};

class ClaimAchievementV2_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string AchievementGuid;
  AchievementsByGuid ModifiedAchievements;
};
class ClaimAchievementV2_Request : public CriticalRequest<ClaimAchievementV2_Response> {
 public:
  explicit ClaimAchievementV2_Request(std::string guid = "") : AchievementGuid(std::move(guid)) {}
  void Describe(Fields& fields) override;
  std::string AchievementGuid;
};

class ClaimAchievement_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string AchievementGuid;
  AchievementStepsByGuid ModifiedAchievements;
};
class ClaimAchievement_Request : public CriticalRequest<ClaimAchievement_Response> {
 public:
  explicit ClaimAchievement_Request(std::string guid = "") : AchievementGuid(std::move(guid)) {}
  void Describe(Fields& fields) override;
  std::string AchievementGuid;  // of the step
  int32_t AchievementStep = 0;
  bool AchievementSkipCondition = false;  // for developers: also before it is reached
};

// For developers (backend/framework/developers.h): one, those of a list, or all that there are.
class CheatAchievementV2Progress_Response : public GetAchievementV2List_Response {};
class CheatAchievementV2Progress_Request : public SfcRequestFor<CheatAchievementV2Progress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string AchievementGuid;
  std::vector<std::string> AchievementSection;
  bool SetAll = false;
  std::string AchievementAdjustType;  // GoalAdjustment
  int64_t ProgressValue = 0;
  bool IsCompleted = false;  // by this change
};

}  // namespace Zal
