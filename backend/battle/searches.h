// Who looks for opponents at the moment, at the game's server or at the one for matchmaking: all of them may meet. Players
// come together when each is within the scores that the others look for.
#pragma once
#include "backend/framework/session.h"
#include "backend/framework/world.h"
#include "net/services/matchmaking_messages.h"

namespace Backend {

// A search comes again with wider limits. Whoever asks the server for matchmaking is told there, on this connection.
void BeginSearch(World& world, const Account& player, const OrvexNet::MatchmakingMakeRequest& wanted,
                 const Engine::Ptr<Session>& aside = nullptr);
// Nothing when he looks by another way by now.
void EndSearch(World& world, int64_t account, const Session* aside = nullptr);
// Whom he finds, although that one doesn't look for him: somebody whom the computer plays. Nothing when he doesn't look
// any more.
void AnswerSearch(World& world, int64_t account, int64_t opponent);

}  // namespace Backend
