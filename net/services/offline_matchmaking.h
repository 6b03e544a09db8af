// A queue at the server for matchmaking, in which the player hears whom his group could join, while he does something else. It
// is open from the first Connect on, whenever the game's session is there. Main thread.
#pragma once
#include "net/services/matchmaking_messages.h"
#include "net/services/side_client.h"

namespace OrvexNet {

class OfflineMatchmaking : public SideClient {
 public:
  explicit OfflineMatchmaking(Engine::Ptr<SideClientServices> services);

  Engine::Event<const Engine::Ptr<MatchmakingOfflineAnswerReceived>&> AnswerReceived;
  // The server has made it.
  bool IsOpen() const { return _isOpen; }

 private:
  void OnConnected() override;
  void OnLost() override { _isOpen = false; }
  void OnAccountChanged() override {}

  bool _isOpen = false;
};

}  // namespace OrvexNet
