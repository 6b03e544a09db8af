// Whether the player has a right that is bought and used up later, such as that to another name.
#pragma once
#include <optional>
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

// None when the server doesn't answer. Whoever sells one asks again right before the player pays: the price that he reads may be
// older, as when the line broke after he had paid.
Engine::Task<std::optional<bool>> OwnsRight(std::string resourceId);

}  // namespace Zal
