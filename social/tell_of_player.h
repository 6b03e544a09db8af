// A line that names another player, such as "{0} is your friend now!". None when his name can't be learned.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

Engine::Task<> TellOfPlayer(std::string key, int64_t account);

}  // namespace Zal
