// Has the server begin a new game day, once its own clock has come to it, which renews the player's daily limits. Ends with
// EventDelegate::DawnOfANewDay.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/gifts/donation_save.h"
#include "commands/isles/isle_save.h"
#include "commands/new_day/daily_limits.h"
#include "commands/recycling/recycling_save.h"

namespace Zal {

class StartNewDay_Response : public DailyLimits_Response {
 public:
  void Describe(Fields& fields) override;
  // Further saves that the day has changed.
  std::optional<Zal::DonationSave> DonationSave;
  std::optional<Zal::RecyclingSave> RecyclingSave;
  std::optional<Zal::IOTSave> IOTSave;
};

class StartNewDay_Request : public CriticalRequest<StartNewDay_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsCheat = false;
};

}  // namespace Zal
