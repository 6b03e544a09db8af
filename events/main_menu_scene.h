// The screens of the main menu.
#pragma once
#include "events/forward.h"

namespace Zal {

enum class MainMenuScene : int32_t {
  Unknown = -1,
  Store,
  Roster,
  Radar,
  Battle,
  Guild,
  CharSheet,
  ArenaInfo,
  Campaign
};

}  // namespace Zal
