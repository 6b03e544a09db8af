// On how many days a player has come, and which gifts he had for it.
#pragma once
#include "commands/daily_login/daily_login_save.h"

namespace Backend {

struct DailyLogins : Zal::DailyLoginSave {
  static constexpr const char* KIND = "daily-login";
};

}  // namespace Backend
