// Who looks for an opponent at the moment (backend/commands/battles/matchmaking.cpp).
#pragma once
#include <cstdint>

namespace Backend {

class World;

// Whom he finds, although that one doesn't look for him: somebody whom the computer plays. Nothing when he doesn't look any more.
void AnswerSearch(World& world, int64_t account, int64_t opponent);

}  // namespace Backend
