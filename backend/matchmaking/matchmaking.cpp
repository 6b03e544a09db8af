/*
 * Answers the commands of matchmaking connections and pushes messages to players who wait in a
 * queue. A login ties the connection to the player of a running game, and registers Leave for its
 * end. Searches go on to BeginSearch and EndSearch, while queues stand in a map that the world
 * holds, where TellQueue looks them up by account.
 */
#include "backend/matchmaking/matchmaking.h"

#include "backend/battle/searches.h"
#include "backend/framework/side_server.h"

namespace Backend {

using Engine::Ptr;
using namespace OrvexNet;

namespace {

struct Queues {
  // Weak, so that an entry doesn't keep a connection alive that is otherwise gone.
  std::map<int64_t, Engine::WeakPtr<Session>> ByAccount;
};

Ptr<Session> Shared(Session& session) { return Ptr<Session>(session.shared_from_this()); }

void Leave(World& world, int64_t account, const Session* session) {
  EndSearch(world, account, session);
  auto& queues = world.Live<Queues>().ByAccount;
  const auto queue = queues.find(account);
  // The same account may have its queue on another connection, which has to outlast the end of
  // this one.
  if (queue != queues.end() && queue->second.Lock().Get() == session) queues.erase(queue);
}

// A player has a connection for each search, and one for his queue.
void Enter(Session& session, const LoginWithTokenRequest& request, LoginWithTokenResponse& answer) {
  const Ptr<Session> game = FindGame(session, request, answer);
  // Without a game the session gets no player, and the answer no salt.
  if (!game) return;
  session.Enter(game->Player, [&world = *session.World, account = request.AccountId, entered = &session] {
    Leave(world, account, entered);
  });
  answer.Salt = session.Salt();
}

}  // namespace

CommandTable MatchmakingCommands() {
  CommandTable commands;
  AddSessionBasics(commands);
  commands.Add<LoginWithTokenRequest>(&Enter);
  commands.Add<MatchmakingMakeRequest>(
      [](Session& session, const MatchmakingMakeRequest& request, MatchmakingMakeResponse&) {
        BeginSearch(*session.World, *session.Player, request, Shared(session));
      });
  commands.Add<MatchmakingCancelRequest>(
      [](Session& session, const MatchmakingCancelRequest&, MatchmakingCancelResponse&) {
        EndSearch(*session.World, session.Player->Id, &session);
      });
  commands.Add<MatchmakingCreateNotificationQueueRequest>([](Session& session,
                                                             const MatchmakingCreateNotificationQueueRequest&,
                                                             MatchmakingCreateNotificationQueueResponse&) {
    // One queue for each account: a later request replaces the connection that was entered before.
    session.World->Live<Queues>().ByAccount[session.Player->Id] = Shared(session);
  });
  return commands;
}

bool TellQueue(World& world, int64_t account, const MatchmakingOfflineAnswerReceived& answer) {
  const auto& queues = world.Live<Queues>().ByAccount;
  const auto found = queues.find(account);
  // Null both for an account without an entry and for one whose connection no longer exists.
  const Ptr<Session> queue = found == queues.end() ? nullptr : found->second.Lock();
  if (queue) queue->Push(answer);
  return bool(queue);
}

}  // namespace Backend
