// Computer players who come into raid lobbies, so that one person can play. They leave a place for somebody whom he knows,
// unless he looks for any players.
#pragma once
#include <string>

#include "backend/forward.h"

namespace Backend {

// From now on, until the lobby ends. Nothing more happens when somebody does so already.
void KeepCompany(World& world, const std::string& lobby);

}  // namespace Backend
