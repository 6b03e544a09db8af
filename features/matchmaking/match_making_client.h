// Looks for opponents, one search at a time: at the server for matchmaking when the game's data says so, and otherwise, or when
// that one can't be reached, at the game server. There once, and in every scene. Main thread only.
//
//   MatchMakingClient::Instance().Begin(FindMatchParameters::ForPvP(0), [](const auto& opponent) { ... });
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"
#include "features/matchmaking/find_match_parameters.h"
#include "net/protocol/game_server.h"
#include "net/services/global_matchmaking.h"

namespace Zal {

class MatchMakingClient : public ComponentSingleton<MatchMakingClient> {
 public:
  using Opponent = Ptr<MatchmakingAnswerReceived>;
  using Callback = std::function<void(const Opponent&)>;

  // Calls back once: with none when nobody was found, or nobody could be asked. Cancels an earlier search.
  void Begin(FindMatchParameters search, Callback whenDone);
  // The running search ends by itself, and doesn't call back.
  void Cancel();
  // Somebody is looked for within these scores.
  Engine::Event<const MatchmakingMakeRequest&> Widened;

 private:
  void FindServers();
  Engine::Routine Search(FindMatchParameters search, std::shared_ptr<Callback> whenDone);
  // At the server for matchmaking. Throws when it doesn't answer.
  Engine::Routine LookEverywhere(FindMatchParameters search, std::shared_ptr<Callback> whenDone);
  Engine::Routine LookAtGameServer(FindMatchParameters search, std::shared_ptr<Callback> whenDone);
  Engine::Routine Widen(FindMatchParameters search, std::shared_ptr<Callback> whenDone);

  Ptr<OrvexNet::IGameServer> _gameServer;
  Ptr<OrvexNet::GlobalMatchmaking> _globalMatchmaking;
  std::shared_ptr<Callback> _current;  // empty once it is cancelled
  Opponent _opponent;
  bool _isSearching = false;
};

}  // namespace Zal
