/*
 * Ties four developer commands on mentors and recruits to their ids and names the fields that they
 * send. Each Describe lists its own fields and then hands over to its base, which adds what all
 * such messages share.
 */
#include "commands/social/referral_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<DebugAddMentorOrMentee_Request> ADD(CommandIds::DEBUG_ADD_MENTOR_OR_MENTEE);
const SfcCommand<DebugChangeRecruitProgress_Request> CHANGE(CommandIds::DEBUG_CHANGE_RECRUIT_PROGRESS);
const SfcCommand<DebugWipeMentorMentees_Request> WIPE(CommandIds::DEBUG_WIPE_MENTOR_OR_MENTEES);
const SfcCommand<DebugSendErrorMail_Request> SEND_MAIL(CommandIds::DEBUG_SEND_RAF_ERROR_MAIL);

}  // namespace

void ReferralCheat_Response::Describe(Fields& fields) {
  fields("er", ErrorReason, Optional{});
  // Without this call the answer would lose the changed save and the rewards, which the base
  // describes.
  ReferredFriend_Response::Describe(fields);
}

void DebugAddMentorOrMentee_Request::Describe(Fields& fields) {
  fields("morid", MentorId);
  fields("meeid", MenteeId);
  SfcRequestFor::Describe(fields);
}

void DebugChangeRecruitProgress_Request::Describe(Fields& fields) {
  fields("im", IsMentor);
  // Has a meaning only when IsMentor is false; its default of -1 is no account.
  fields("meeid", MenteeId, Optional{});
  fields("nv", NewValue);
  SfcRequestFor::Describe(fields);
}

// With IsMentor false and MenteeId left at -1, no single recruit is named, and all of them are
// meant.
void DebugWipeMentorMentees_Request::Describe(Fields& fields) {
  fields("im", IsMentor);
  fields("meeid", MenteeId, Optional{});
  SfcRequestFor::Describe(fields);
}

void DebugSendErrorMail_Request::Describe(Fields& fields) {
  fields("morid", MentorId);
  fields("meeid", MenteeId);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
