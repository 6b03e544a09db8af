// Who is connected to the servers beside the game's, by account (side_server.h).
#pragma once
#include <map>

#include "backend/framework/session.h"

namespace Backend {

struct SideSessions {
  std::multimap<int64_t, Engine::WeakPtr<Session>> All;
};

}  // namespace Backend
