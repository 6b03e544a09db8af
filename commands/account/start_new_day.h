// Tells the server that a new game day has begun, which renews the player's daily limits. Ends with
// EventDelegate::DawnOfANewDay.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/gifts/donation_save.h"
#include "commands/isles/isle_save.h"
#include "commands/map/daily_limits.h"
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

class StartNewDay_Dispatcher : public NetworkCommand<StartNewDay_Request> {
 public:
  // Developers don't wait for the morning.
  static constexpr const char* IS_CHEAT = "c";

  explicit StartNewDay_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::START_NEW_DAY, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void Fill(StartNewDay_Request& request) override { request.IsCheat = Arguments().getParam<bool>(IS_CHEAT); }
  void CommandCallBack(const Ptr<StartNewDay_Response>& response) override;
};

}  // namespace Zal
