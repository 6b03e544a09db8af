// What client and server say to one another about login calendars.
#pragma once
#include "commands/login_calendar/login_calendar_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class LoginCalendar_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<LoginCalendarSave> Save;
};

// The player is there: what that opens is in the answer.
class UpdateLoginCalendarSave_Response : public LoginCalendar_Response {};
class UpdateLoginCalendarSave_Request : public SfcRequestFor<UpdateLoginCalendarSave_Response> {
 public:
  void Describe(Fields& fields) override;
  bool ModifyOnly = false;  // he is looking at the calendars
};

class ClaimLoginCalendarReward_Response : public LoginCalendar_Response, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
  // What he has no room for, by calendar. It stays ready.
  std::map<std::string, std::vector<int64_t>> OverflowSegmentIndexes;
};
// One segment of a calendar, or all that is ready in several.
class ClaimLoginCalendarReward_Request : public CriticalRequest<ClaimLoginCalendarReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SegmentIndex = 0;
  std::vector<std::string> EventIdList;
  bool ClaimAllRewards = false;
  bool ClaimIfOverflow = false;  // what he has no room for goes to his mailbox
};

// For developers (backend/framework/developers.h): how far the player is with a calendar.
class CheatModifyLoginCalendarSave_Response : public LoginCalendar_Response {};
class CheatModifyLoginCalendarSave_Request : public SfcRequestFor<CheatModifyLoginCalendarSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EventId;
  int32_t LoginCount = 0;
  int32_t LoginTimeFrame = 0;  // how many had passed when the one ended in which he was last there
  int32_t HighestUnlockedSegmentIndex = -1;
  std::vector<int32_t> UncollectedSegmentIndexes;
};

}  // namespace Zal
