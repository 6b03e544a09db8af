// What operators have switched off while the server runs. They name it in an online option, for everybody or for one
// account, and games ask for it when they start (tools/options, docs/backend.md):
//
//   tools/options set KILL_SWITCHES '{"version_check": true}'
#pragma once
#include <string_view>

#include "backend/framework/forward.h"
#include "commands/session/kill_switch.h"
#include "data/manager/option_data.h"

namespace Backend {

struct Switches {
  static constexpr const char* OPTION = Zal::OptionData::KILL_SWITCHES;

  static Zal::KillSwitchConfig For(const World& world, int64_t account);
  static bool IsOff(const World& world, int64_t account, std::string_view part);
};

}  // namespace Backend
