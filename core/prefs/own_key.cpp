#include "core/prefs/own_key.h"

#include "data/framework/running_game.h"

namespace Zal {

std::string OwnKey(std::string_view name) {
  return std::string(name) + "." + std::to_string(RunningGame::Current().AccountId());
}

}  // namespace Zal
