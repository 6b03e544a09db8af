// What the servers beside the game's have in common, such as the one for presence. Each is a GameServer with commands of its
// own, and mostly a class that knows who is connected:
//
//   class Presence : public SideServer { ... };
//   AddEntrance<Presence>(commands);             // the login, and what every session asks
//   session.World->Live<Presence>().Find(account);
//
// Who enters shows the token of his game session, which counts at this moment only. He stays when that ends.
#pragma once
#include <map>

#include "backend/framework/command_table.h"
#include "net/protocol/sfc_endpoint.h"

namespace Backend {

class SideServer {
 public:
  virtual ~SideServer() = default;

  // None for a player who isn't connected.
  Engine::Ptr<Session> Find(int64_t account) const;
  // Lets the client in, or says why not. A new connection replaces the account's older one.
  void Admit(Session& session, const OrvexNet::LoginWithTokenRequest& request,
             OrvexNet::LoginWithTokenResponse& answer);

 protected:
  // He has no connection any more.
  virtual void OnLeft(int64_t account) = 0;

 private:
  void Leave(int64_t account, const Session* session);

  std::map<int64_t, Engine::WeakPtr<Session>> _sessions;
};

// The session of the game whose token the client shows. Without it there is none, and the answer says so.
Engine::Ptr<Session> FindGame(const Session& session, const OrvexNet::LoginWithTokenRequest& request,
                              OrvexNet::LoginWithTokenResponse& answer);

// What clients ask in each session, whatever the server is for.
void AddSessionBasics(CommandTable& commands);

template <class Server>
void AddEntrance(CommandTable& commands) {
  AddSessionBasics(commands);
  commands.Add<OrvexNet::LoginWithTokenRequest>([](Session& session,
                                                   const OrvexNet::LoginWithTokenRequest& request,
                                                   OrvexNet::LoginWithTokenResponse& answer) {
    session.World->Live<Server>().Admit(session, request, answer);
  });
}

}  // namespace Backend
