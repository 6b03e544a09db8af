// Players who bring friends into the game, and what both get as the friend progresses.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct FriendshipProgressItem : Record {
  std::string ProgressTitleLoc;
  std::string ProgressDescLoc;
  int32_t AssosiatedLevel = 0;  // that the friend must reach
  DataLink<RewardList> RewardsForMentor;
  DataLink<RewardList> RewardsForMentee;

  void Describe(Fields& fields) override;
};

struct FriendshipProgressTracker : Record {
  std::vector<Ptr<FriendshipProgressItem>> FriendshipProgressItems;

  void Describe(Fields& fields) override;
};
using FriendshipProgressTrackerWrapper = AuthoredObjectWrapper<FriendshipProgressTracker>;

// Where the game proposes to invite a friend.
enum class ReferredFriendScenario { FriendTab, Campaign, TournamentLeaderboard, Achievement, Inventory };

struct ReferredFriendTriggers : Record {
  ReferredFriendScenario Scenario = ReferredFriendScenario::FriendTab;
  int64_t TargetAmountForScenario = 0;
  std::string ReferralText1Loc;
  std::string Image1Name;
  std::string ReferralText2Loc;
  std::string Image2Name;

  void Describe(Fields& fields) override;
};

struct ReferredFriendConfig : Record {
  int32_t InvitationExpirationTimeInHours = 0;
  int32_t MaxMenteeCount = 3;
  int32_t MaxPastMenteeCount = 10;
  int64_t MinimumOfflineTimeInDays = 0;  // away, after which who has left a mentor can be brought in anew
  int32_t MaxQualifiedLevel = 0;         // above it nobody can be brought in any more
  std::vector<Ptr<ReferredFriendTriggers>> ReferredFriendTriggersList;
  int32_t NotificationCooldown = 24;   // in hours
  int32_t MaxLevelForAutoRemoval = 5;  // recruits who stay away are removed up to this level
  int32_t NumberOfDaysBeforeAutoRemoval = 28;
  bool EnableAutoRemoval = true;

  // The first one for this place, or none.
  Ptr<ReferredFriendTriggers> GetFriendTriggersByScenario(ReferredFriendScenario scenario) const;

  void Describe(Fields& fields) override;
};
using ReferredFriendConfigWrapper = AuthoredObjectWrapper<ReferredFriendConfig>;

}  // namespace Zal
