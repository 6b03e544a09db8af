/*
 * Binds the commands about recruited friends to their ids, describes their messages, and answers
 * questions about the player's save. Nearly every answer derives from ReferredFriend_Response and
 * so brings the whole ReferredFriendSave along, next to any rewards. The save keeps former
 * recruits too, so callers choose between Recruits, which leaves them out, and GetMenteeInfo,
 * which finds them as well. The short keys are agreed with the server and can't be changed on one
 * side alone.
 */
#include "commands/social/referral_messages.h"

#include "commands/framework/command_ids.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {
const SfcCommand<GetReferredFriend_Request> GET(CommandIds::GET_REFERRED_FRIEND_SAVE);
const SfcCommand<RAFTokenCreated_Request> INVITE(CommandIds::RAF_TOKEN_CREATED);
const SfcCommand<AddOrUpdateReferredFriend_Request> JOIN(CommandIds::ADD_OR_UPDATE_REFERRED_FRIEND);
const SfcCommand<ClaimReferredFriendReward_Request> CLAIM(CommandIds::CLAIM_REFERRED_FRIEND_REWARD);
const SfcCommand<RemoveRecruit_Request> REMOVE(CommandIds::REMOVE_RECRUIT, {.Critical = CriticalLevel::Low});
const SfcCommand<UpdateReferredFriendFlags_Request> FLAGS(CommandIds::UPDATE_REFERRED_FRIEND_FLAGS);
const SfcCommand<StartAutoAcceptFriend_Request> ACCEPT(CommandIds::START_AUTO_ACCEPT_REFERRED_FRIEND,
                                                       {.Critical = CriticalLevel::Low});
const SfcCommand<ForceCleanReferredFriendSave_Request> CLEAN(CommandIds::FORCE_CLEAN_REFERRED_FRIEND_SAVE,
                                                             {.Critical = CriticalLevel::Low});
}  // namespace

void ReferralFriendInfo::Describe(Fields& fields) {
  fields("id", FriendAccountId, Optional{});
  fields("frre", Relationship, Optional{});
  fields("into", InvitationToken, Optional{});
  // By the last entry of TOKEN_STATES, a name that this game doesn't know counts as Canceled, so
  // such a friend isn't among the Recruits.
  fields("itos", TokenState, Optional{});
  fields("insed", InvitationSendDate, Optional{});
  fields("red", RelationshipEndDate, Optional{});
  fields("pcl", CurrentLevel, Optional{});
}

void RecruitSlotProgress::Describe(Fields& fields) {
  fields("cpt", CurrentProgressTier, Optional{});
  fields("ptc", LastProgressTierCollected, Optional{});
  fields("rfi", ReferredFriendInfo, Optional{});
}

// The list holds each collected tier, not just the highest, so gaps are possible: with 1 and 3 in
// it and CurrentProgressTier at 3, tier 2 isn't collected and IsReady(2) is true.
bool RecruitSlotProgress::IsCollected(int32_t tier) const {
  return Engine::Contains(LastProgressTierCollected, tier);
}

void ReferralInvitation::Describe(Fields& fields) {
  fields("t", Token, Optional{});
  fields("s", State, Optional{});
  fields("ct", CreationTime, Optional{});
}

void ReferredFriendSave::Describe(Fields& fields) {
  // Stays without a value when nobody has brought the player, so test it before use.
  fields("morpi", MentorProgress, Optional{});
  fields("rspl", RecruitSlotProgresses, Optional{});
  fields("cts", CreatedTokens, Optional{});
  fields("hst", HasSeenTab, Optional{});
  fields("aru", AutoRemovalUsed, Optional{});
  fields("armids", AutoRemovedMenteeIds, Optional{});
  fields("ltctams", LastTimeCTAForMenteeSlot, Optional{});
}

// Returns copies in the order of the slots: of three whose tokens are Ongoing, Used and Active,
// the first and the third. Changing them leaves the save as it was.
std::vector<RecruitSlotProgress> ReferredFriendSave::Recruits() const {
  std::vector<RecruitSlotProgress> recruits;
  for (const RecruitSlotProgress& each : RecruitSlotProgresses)
    if (each.ReferredFriendInfo.IsTokenStateValid()) recruits.push_back(each);
  return recruits;
}

// Looks through all slots, former recruits included, and returns the first match or null. The
// pointer leads into RecruitSlotProgresses, so it must not be kept once that vector is changed or
// the save is replaced.
const RecruitSlotProgress* ReferredFriendSave::GetMenteeInfo(int64_t account) const {
  for (const RecruitSlotProgress& each : RecruitSlotProgresses)
    if (each.ReferredFriendInfo.FriendAccountId == account) return &each;
  return nullptr;
}

void ReferredFriend_Response::Describe(Fields& fields) {
  // The save writes straight into the answer's own fields, not into a nested object. Its keys
  // therefore share one level with those of the rewards and of derived answers, and a new key must
  // differ from all of them.
  Save.Describe(fields);
  Reward_Response::Describe(fields);
}

void RecruitCame::Describe(Fields& fields) { fields("account", Account); }

void AddOrUpdateReferredFriend_Request::Describe(Fields& fields) {
  fields("into", InvitationToken, Optional{});
  OperationRequest::Describe(fields);
}

// The tier alone doesn't say whose reward is meant: MenteeId names the recruit, or IsMentor points
// to the player's own mentor.
void ClaimReferredFriendReward_Request::Describe(Fields& fields) {
  fields("rt", RewardTier, Optional{});
  fields("id", MenteeId, Optional{});
  fields("imr", IsMentor, Optional{});
  OperationRequest::Describe(fields);
}

// Unlike the other answers here, this one carries no save, only the time.
void UpdateReferredFriendFlags_Response::Describe(Fields& fields) {
  fields("ltctams", LastTimeCTAForMenteeSlot, Optional{});
  Command_Response_Results::Describe(fields);
}
// A time of 0 is none, and then the request tells that the player has seen all that was new.
void UpdateReferredFriendFlags_Request::Describe(Fields& fields) {
  fields("ltctams", LastTimeCTAForMenteeSlot, Optional{});
  SfcRequestFor::Describe(fields);
}

void StartAutoAcceptFriend_Response::Describe(Fields& fields) {
  fields("acctoacc", AccountsToAccept, Optional{});
  fields("acctodeny", AccountsToDeny, Optional{});
  // Brings the save as well, so the two lists of accounts arrive together with the state of the
  // slots.
  ReferredFriend_Response::Describe(fields);
}
void StartAutoAcceptFriend_Request::Describe(Fields& fields) {
  fields("morid", MentorId);
  fields("meeids", MenteeIds, Optional{});
  CriticalRequest::Describe(fields);
}

void ForceCleanReferredFriendSave_Request::Describe(Fields& fields) {
  fields("morid", MentorId);
  fields("meeid", MenteeId);
  fields("into", InvitationToken, Optional{});
  fields("shouldsendmail", ShouldSendMail, Optional{});
  CriticalRequest::Describe(fields);
}

void RemoveRecruit_Request::Describe(Fields& fields) {
  fields("id", MenteeId, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
