// What client and server say to one another about the gifts of the day.
#pragma once
#include "commands/daily_login/daily_login_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetDailyLoginSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  DailyLoginSave Save;  // among the answer's own fields
};
class GetDailyLoginSave_Request : public SfcRequestFor<GetDailyLoginSave_Response> {};

// A new day may have begun.
class GetDailyLoginDailyReset_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<DailyLoginSave> Save;
};
class GetDailyLoginDailyReset_Request : public SfcRequestFor<GetDailyLoginDailyReset_Response> {
 public:
  void Describe(Fields& fields) override;
  // For developers (backend/framework/developers.h): with IsCheatActive, the player is on this day of his grid, and has
  // today's gift to collect.
  bool IsCheatActive = false;
  int64_t CheatGridDay = 1;     // from 1 on
  int64_t CheatMissedDays = 0;  // of those before
  int64_t CheatTotalLogins = 0;
  bool CheatResetsBigGifts = false;
};

class DailyLoginReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::optional<DailyLoginSave> Save;
};
// The gift of the present day, or the next of the big ones that he has reached.
class DailyLoginReward_Request : public CriticalRequest<DailyLoginReward_Response> {
 public:
  static constexpr const char *GRID = "dlgt", *BIG_GIFT = "dlbgt";

  explicit DailyLoginReward_Request(std::string type = "") : DailyLoginRewardType(std::move(type)) {}
  void Describe(Fields& fields) override;
  std::string DailyLoginRewardType;
};

}  // namespace Zal
