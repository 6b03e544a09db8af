/*
 * Ties data keys to the records of the referral programme and finds the prompt for a place in the
 * game. The steps of a friendship stand in their own tracker, apart from the configuration that
 * holds limits and prompts.
 */
#include "data/records/social/referred_friends.h"

namespace Zal {

void FriendshipProgressItem::Describe(Fields& fields) {
  fields("title", ProgressTitleLoc);
  fields("desc", ProgressDescLoc);
  fields("lvl", AssosiatedLevel);
  fields("rwdmor", RewardsForMentor);
  fields("rwdmee", RewardsForMentee);
}

void FriendshipProgressTracker::Describe(Fields& fields) { fields("frprl", FriendshipProgressItems); }

void ReferredFriendTriggers::Describe(Fields& fields) {
  fields("sce", Scenario);
  fields("taram", TargetAmountForScenario);
  fields("text1", ReferralText1Loc);
  fields("img1na", Image1Name);
  fields("img2", ReferralText2Loc);
  fields("img2na", Image2Name);
}

// Units differ: invitations and the notification cooldown are in hours, absence and automatic
// removal in days.
void ReferredFriendConfig::Describe(Fields& fields) {
  fields("inex", InvitationExpirationTimeInHours);
  fields("maxmentee", MaxMenteeCount);
  fields("maxpastmentee", MaxPastMenteeCount);
  fields("offti", MinimumOfflineTimeInDays);
  fields("maxlvl", MaxQualifiedLevel);
  fields("scli", ReferredFriendTriggersList);
  fields("noco", NotificationCooldown);
  fields("mlfar", MaxLevelForAutoRemoval);
  fields("nodbar", NumberOfDaysBeforeAutoRemoval);
  fields("ear", EnableAutoRemoval);
}

// A linear search, so the order of the list decides between two prompts for the same place.
Ptr<ReferredFriendTriggers> ReferredFriendConfig::GetFriendTriggersByScenario(
    ReferredFriendScenario scenario) const {
  for (const Ptr<ReferredFriendTriggers>& triggers : ReferredFriendTriggersList) {
    // Empty entries in the list are skipped.
    if (triggers && triggers->Scenario == scenario) return triggers;
  }
  return nullptr;
}

}  // namespace Zal
