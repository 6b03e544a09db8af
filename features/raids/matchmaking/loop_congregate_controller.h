// Moves the player to the game server of a lobby, one lobby at a time. Ends with EventDelegate::LoopCongregateEvent in every
// case. Main thread only.
#pragma once
#include "commands/raids/lobby_data.h"
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"

namespace Zal {

class LoopCongregateController : public Singleton<LoopCongregateController> {
 public:
  void GoToServer(const Ptr<LobbyData>& lobby);

 private:
  Engine::Task<> Move(Ptr<LobbyData> lobby);

  bool _isMoving = false;
};

}  // namespace Zal
