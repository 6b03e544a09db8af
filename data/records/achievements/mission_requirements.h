// Requirements about missions, battle passes, the campaign, and what players do besides.
#pragma once
#include <limits>

#include "data/records/achievements/counted_requirement.h"

namespace Zal {

// --- Missions

struct MissionRequirement : CountedRequirement {
  // The type is written with its namespace because the member has the same name and hides it
  // within the struct.
  Ptr<Zal::MissionV2FilterList> MissionV2FilterList;

  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;

 protected:
  // Keeps this from being made by itself: it has the filters and the description, while the
  // derived requirements supply the trigger.
  MissionRequirement() = default;
};

// Gives a trigger but no progress text, as do the other mission requirements that share this base.
struct CompleteMissonV2Requirement : MissionRequirement {
  RequirementKind GetKind() const override { return {RequirementTriggers::CompleteMissionV2}; }
};

struct CollectMissionV2BonusRewardRequirement : MissionRequirement {
  RequirementKind GetKind() const override { return {RequirementTriggers::CollectMissionV2BonusReward}; }
};

// Its trigger is named for the update of the streak, not for reaching it: the event may come many
// times before the target is met.
struct ReachMissionV2StreakRequirement : MissionRequirement {
  RequirementKind GetKind() const override { return {RequirementTriggers::UpdateMissionV2Streak}; }
};

struct RerollMissionV2Requirement : MissionRequirement {
  RequirementKind GetKind() const override { return {RequirementTriggers::RerollMissionV2}; }
};

struct CompleteGGMissionForTheDayRequirement : AmountRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::CompleteGGMissionForTheDay, "Nodes completed: {0}"};
  }
};

// Isn't a MissionRequirement and so has no list of mission filters to narrow it.
struct ContributeToAllianceMissionRequirement : CountedRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::ContributeToAllianceMission, "Current Creatures: {0}"};
  }
};

// --- Battle passes

struct CollectBattlePassExperienceRequirement : AmountRequirement {
  static constexpr std::string_view LOC_PASS_DATA = "IDS_PASS_EXP_TITLE_LOWERCASE";

  // Kept here and again in CompleteBattlePassNodesRequirement, since the two have different base
  // classes; both describe it under the same key, "isp".
  bool InSamePass = false;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::CollectBattlePassExperience, "Experience Earned: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Doesn't override GetDynamicSubstrings, unlike the requirement for experience, so its description
// values are those of the base class.
struct CompleteBattlePassNodesRequirement : OptionalRetroactiveRequirementData {
  bool InSamePass = false;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::CompleteBattlePassNodes, "Nodes completed: {0}"};
  }
  void Describe(Fields& fields) override;
};

struct CompleteBattlePassRequirement : AmountRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::CompleteBattlePass, "Nodes completed: {0}"};
  }
};

// --- The campaign

// Made for an older campaign; nobody can fulfil it any more.
struct CampaignProgressionRequirement : RequirementData {
  int32_t ReachChapter = 0;  // both count from 0
  int32_t ReachMission = 0;

  int64_t GetCurrentAmount(const OrvexNet::GameServerMap&) const override { return 0; }
  // Together with a current amount that stays 0, the largest possible target makes sure that no
  // comparison can find this fulfilled.
  int64_t GetTargetAmount() const override { return std::numeric_limits<int64_t>::max(); }
  bool IsAchievementDeprecated() const override { return true; }
  RequirementKind GetKind() const override {
    // CampaignProgressionV2Requirement has the same trigger and text. The trigger therefore
    // doesn't tell which of the two types a requirement has.
    return {RequirementTriggers::CampaignProgression, "Campaign Progression: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Counts cleared chapters out of a given list instead of a place to be reached in the campaign, so
// the order of the chapters doesn't matter.
struct CampaignProgressionV2Requirement : RequirementData {
  std::string SpecificChapterTitle;  // a localisation key
  std::vector<DataLink<CampaignChapterData>> ChaptersToComplete;

  int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const override;
  // An empty list makes the target 0, which the current amount of 0 already equals.
  int64_t GetTargetAmount() const override { return static_cast<int64_t>(ChaptersToComplete.size()); }
  RequirementKind GetKind() const override {
    return {RequirementTriggers::CampaignProgression, "Campaign Progression: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// --- The player

struct PlayerLevelRequirement : RequirementData {
  // The level is the target itself, not a number of level-ups: a player at level 7 with a target
  // of 10 stands at 7 of 10.
  int32_t TargetLevel = 1;

  int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const override;
  int64_t GetTargetAmount() const override { return TargetLevel; }
  RequirementKind GetKind() const override {
    return {RequirementTriggers::PlayerLevelUp, "Player Level: {0}"};
  }
  Substrings GetDynamicSubstrings() const override { return {TargetLevel}; }
  void Describe(Fields& fields) override;
};

// The tutorial at the beginning of the game.
struct FTUECompleteRequirement : RequirementData {
  // Turns a yes or no into 1 or 0, so that it can be compared with the target of 1 like any other
  // amount.
  int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const override;
  int64_t GetTargetAmount() const override { return 1; }
  RequirementKind GetKind() const override { return {RequirementTriggers::FTUEComplete}; }
};

// Doesn't override GetCurrentAmount, unlike the tutorial requirement, so its progress comes from
// the base class and not from the running game.
struct JoinGuildRequirement : RequirementData {
  int64_t GetTargetAmount() const override { return 1; }
  RequirementKind GetKind() const override { return {RequirementTriggers::JoinGuild}; }
};

struct DailyLoginRequirement : CountedRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::DailyLogin, "Current Daily logins: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
};

// Two numbers are at work: the amount from AmountRequirement says how many friends, the tier how
// far each must have come.
struct ReferredFriendProgressRequirement : AmountRequirement {
  int64_t TargetFriendshipProgressTier = 0;  // which so many friends must reach

  RequirementKind GetKind() const override { return {RequirementTriggers::ReferredFriendProgress}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
