// Receives what the game server must be sure has arrived. The server repeats such a message until the client
// confirms its id, so the same one may come twice, pushed or in the answer to a poll: it is handled once.
// What is in it reaches the game like any other push, through IGameServer::Pushed(). Main thread.
#pragma once
#include <vector>

#include "commands/session/reliable_direct_message.h"
#include "engine/scene/component.h"
#include "net/protocol/game_server.h"

namespace Zal {

class ReliableDirectMessageFetcher : public Engine::Component {
 public:
  // Polls from now on, as often as the game state asks for.
  void RestartCheckLoop();
  void RequestDirectMessageSoon() { _timeToWait = 0; }

 private:
  void OnCreated() override;
  void OnEnabled() override { RestartCheckLoop(); }

  void OnPushed(const Engine::Ptr<ReliableDirectMessageData>& message);
  void Handle(const ReliableDirectMessageData& message);
  void Deliver(const ReliableDirectMessageData& message);
  Engine::Routine CheckLoop();
  Engine::Routine Poll();

  Engine::Ptr<OrvexNet::IGameServer> _gameServer;
  // Handled, but not known to be confirmed.
  std::vector<int64_t> _processedResponseIds;
  double _lastPoll = 0;
  double _timeToWait = 0;
  Engine::RoutineHandle _checkLoop;
};

}  // namespace Zal
