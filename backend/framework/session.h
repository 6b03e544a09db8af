// One client's connection, and who is logged in on it. Belongs to the server's thread.
#pragma once
#include <limits>
#include <set>
#include <string>

#include "backend/framework/account.h"
#include "backend/framework/refused.h"
#include "net/protocol/forward.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

using OrvexNet::GameServerMap;

class Session : public Engine::Object, public std::enable_shared_from_this<Session> {
 public:
  using Sender = std::function<void(const std::string& command, const Engine::Ptr<GameServerMap>& event)>;

  // The sender takes its turn behind the work that is being done.
  Session(Engine::Ptr<Backend::World> world, Sender send) : World(std::move(world)), _send(std::move(send)) {}

  const Engine::Ptr<Backend::World> World;

  // None before the login, and once the session has ended.
  Engine::Ptr<Account> Player;
  // Ends the player's session on another device. From now on he gets a token every few minutes.
  void LogIn(const Engine::Ptr<Account>& player);
  // Enters a server beside the game's (backend/framework/side_server.h), where he isn't one of the world's players. Calls back once
  // he has gone.
  void Enter(const Engine::Ptr<Account>& player, std::function<void()> left);
  void End();

  // Sends a message of the server's own accord: after the answer to the command that is being handled, and
  // only if that succeeds.
  void Push(const OrvexNet::SfcServerEvent& event) const;
  // Whether a request's id is new.
  bool Take(int64_t sequenceId);

  // Enters the hash of every request after the login.
  const std::string& Salt() const { return _salt; }
  // Opens the web services to the player.
  const std::string& Token() const { return _token; }
  // With which the web services tell him as what he is known.
  std::string CredentialsTicket;
  // Accounts that the player could log in with as well, as he has proved.
  std::set<int64_t> OtherAccounts;

 private:
  // Until the session ends.
  void PushTokens();

  const Sender _send;
  std::function<void()> _left;
  std::string _salt, _token;
  int64_t _tokenCount = 0;
  std::set<int64_t> _sequenceIds;
  int64_t _lastForgottenId = std::numeric_limits<int64_t>::min();  // those up to it count as taken
};

}  // namespace Backend
