// By these, developers make recruits of any players, and say how far they are.
#pragma once
#include "commands/social/referral_messages.h"

namespace Zal {

// Why a pair can't be made.
struct ReferralCheatResults {
  static constexpr const char *INVALID = "i", *NO_SLOT = "sf", *IS_RECRUIT = "de", *HAS_MENTOR = "me";
};

class ReferralCheat_Response : public ReferredFriend_Response {
 public:
  void Describe(Fields& fields) override;
  std::string ErrorReason;  // empty when it was done
};

// One of the two is the player himself.
class DebugAddMentorOrMentee_Response : public ReferralCheat_Response {};
class DebugAddMentorOrMentee_Request : public SfcRequestFor<DebugAddMentorOrMentee_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MentorId = 0, MenteeId = 0;
};

class DebugChangeRecruitProgress_Response : public ReferralCheat_Response {};
class DebugChangeRecruitProgress_Request : public SfcRequestFor<DebugChangeRecruitProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsMentor = false;  // about the player's mentor
  int64_t MenteeId = -1;
  int32_t NewValue = 0;  // how many tiers are reached
};

// The player has never known his mentor, this recruit, or, without one, any of them.
class DebugWipeMentorMentees_Response : public ReferredFriend_Response {};
class DebugWipeMentorMentees_Request : public SfcRequestFor<DebugWipeMentorMentees_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsMentor = false;
  int64_t MenteeId = -1;
};

// Both get the mail that tells that they couldn't become friends.
class DebugSendErrorMail_Response : public Command_Response_Results {};
class DebugSendErrorMail_Request : public SfcRequestFor<DebugSendErrorMail_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MentorId = 0, MenteeId = 0;
};

}  // namespace Zal
