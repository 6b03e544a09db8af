/*
 * Lets players of the game into a server beside it. Admit checks the token against the game's
 * session, records the new connection under the account and hands it a callback to Leave, which
 * End runs later. An account has one entry at a time, and OnLeft is called only when no newer
 * connection has taken it.
 */
#include "backend/framework/side_server.h"

#include "net/protocol/messages.h"
#include "net/protocol/sfc_limiter_manager.h"

namespace Backend {

using Engine::Ptr;
using namespace OrvexNet;

Ptr<Session> SideServer::Find(int64_t account) const {
  const auto session = _sessions.find(account);
  return session == _sessions.end() ? nullptr : session->second.Lock();
}

Ptr<Session> FindGame(const Session& session, const LoginWithTokenRequest& request,
                      LoginWithTokenResponse& answer) {
  if (session.Player) throw BadRequest("Somebody is logged in already.");
  const Ptr<Session> game = session.World->FindSession(request.AccountId);
  // An empty token never matches, even when the request's is empty too.
  if (game && !game->Token().empty() && game->Token() == request.Token) return game;
  answer.Result = ResultKind::InvalidToken;
  return nullptr;
}

void SideServer::Admit(Session& session, const LoginWithTokenRequest& request,
                       LoginWithTokenResponse& answer) {
  const Ptr<Session> game = FindGame(session, request, answer);
  if (!game) return;
  const int64_t account = request.AccountId;
  const Ptr<Session> other = Find(account);
  // The new session is recorded before the older one ends. The older one's Leave then finds
  // somebody else present and returns, so a change of connection doesn't count as leaving.
  _sessions[account] = Ptr<Session>(session.shared_from_this());
  // The session's address is only compared in Leave, never followed, so it needn't be alive by
  // then.
  session.Enter(game->Player, [this, account, entered = &session] { Leave(account, entered); });
  answer.Salt = session.Salt();
  if (!other) return;
  other->Push(BumpResponse());
  other->End();
}

// Who was replaced is still there.
void SideServer::Leave(int64_t account, const Session* session) {
  const Ptr<Session> present = Find(account);
  if (present && present.Get() != session) return;
  _sessions.erase(account);
  OnLeft(account);
}

void AddSessionBasics(CommandTable& commands) {
  commands.Add<KeepAliveRequest>([](Session&, const KeepAliveRequest&, KeepAliveResponse&) {});
  // No command is limited, so that there is nothing to list.
  commands.Add<RateLimiterRequest>([](Session&, const RateLimiterRequest&, RateLimiterResponse&) {});
}

}  // namespace Backend
