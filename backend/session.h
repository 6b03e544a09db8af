// One client's connection, and who is logged in on it. Belongs to the server's thread.
#pragma once
#include <map>
#include <set>
#include <string>

#include "backend/account_store.h"
#include "backend/game_data.h"
#include "engine/core/error.h"
#include "net/protocol/sfc_response.h"
#include "net/transport/connection.h"

namespace Backend {

class Session;
using Fields = OrvexNet::GameServerMap;

// What all sessions share. It lives as long as one of them does.
struct World {
  AccountStore Accounts;
  GameData Data;
  // Who plays, by account.
  std::map<int64_t, Engine::WeakPtr<Session>> Players = {};
  // Where clients download content.
  std::string ContentUrl = {};
  // The servers have ended: nothing may change any more.
  bool HasEnded = false;

  Engine::Ptr<Session> FindPlayer(int64_t account) const;
};

// Thrown by a command that can't be done. The client gets an answer that isn't "ok", and the account stays as
// it was.
class Refused : public Engine::Error {
  using Error::Error;
};

class Session : public Engine::Object, public std::enable_shared_from_this<Session> {
 public:
  Session(Engine::Ptr<Backend::World> world, Engine::Ptr<OrvexNet::SocketManager> sockets,
          Engine::Ptr<OrvexNet::IConnection> connection);

  const Engine::Ptr<Backend::World> World;

  // None before the login.
  Engine::Ptr<Account> Player;
  // Ends the player's session on another device. From now on he gets a token every few minutes.
  void LogIn(const Engine::Ptr<Account>& player);

  // Sends a message of the server's own accord: after the answer to the command that is being handled.
  void Push(const std::string& command, const OrvexNet::SfcServerEvent& event);

  // Enters the hash of every request after the login.
  const std::string& Salt() const { return _salt; }
  // Opens the web services to the player.
  const std::string& Token() const { return _token; }
  // As the player told it at the login. He may ask for it again, and nobody keeps it.
  std::string VisitorSecret;

 private:
  friend class GameServer;
  static Engine::Task<> Write(Engine::Ptr<OrvexNet::SocketManager> sockets,
                              Engine::Ptr<OrvexNet::IConnection> connection, std::vector<uint8_t> frame);
  // Until the session ends.
  static Engine::Task<> RenewToken(Engine::Ptr<Session> session);
  void PushToken();
  // Whether a request's id is new.
  bool Take(int64_t sequenceId);
  void End();

  const Engine::Ptr<OrvexNet::SocketManager> _sockets;
  const Engine::Ptr<OrvexNet::IConnection> _connection;
  std::string _salt, _token;
  int64_t _tokenCount = 0;
  std::set<int64_t> _sequenceIds;
  Engine::CancellationSource _ending;
};

}  // namespace Backend
