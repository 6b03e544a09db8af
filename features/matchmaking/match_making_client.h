// Looks for opponents at the game server, one search at a time. There once, and in every scene. Main thread only.
//
//   MatchMakingClient::Instance().Begin(FindMatchParameters::ForPvP(0), [](const auto& opponent) { ... });
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"
#include "features/matchmaking/find_match_parameters.h"
#include "net/protocol/game_server.h"

namespace Zal {

class MatchMakingClient : public ComponentSingleton<MatchMakingClient> {
 public:
  using Opponent = Ptr<MatchmakingAnswerReceived>;
  using Callback = std::function<void(const Opponent&)>;

  // Calls back once: with none when nobody was found, or nobody could be asked. Waits for the end of an earlier search.
  void Begin(FindMatchParameters search, Callback whenDone);
  // The running search ends by itself, and doesn't call back.
  void Cancel();

 private:
  void FindGameServer();
  Engine::Routine Search(FindMatchParameters search, std::shared_ptr<Callback> whenDone);
  Engine::Routine Look(FindMatchParameters search, std::shared_ptr<Callback> whenDone);

  Ptr<OrvexNet::IGameServer> _gameServer;
  std::shared_ptr<Callback> _current;  // empty once it is cancelled
  Opponent _opponent;
  bool _isSearching = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
