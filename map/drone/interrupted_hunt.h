// What a hunt has brought so far, kept on the device: when the game ends with it, the server is told at the next start, and the
// player has his DNA after all.
#pragma once
#include "commands/map/drone_messages.h"
#include "session/start_up/bootstrap_module.h"

namespace Zal {

struct InterruptedHunt {
  static void Keep(const DroneCompleted_Request& won);
  // What failed on the way or in the server is told again before the next hunt, or at the next start.
  static void OnTold(const Ptr<DroneCompleted_Response>& answer);
  // There is nothing to tell.
  static void Forget();
  // Tells what is kept, and answers whether it has brought something, which waits for the main menu.
  static Engine::Task<bool> TellAgain();
};

class InterruptedHuntModule : public BaseStateBootstrapModule {
 public:
  explicit InterruptedHuntModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "InterruptedHunt") {}

 private:
  void OnEnter() override;
};

}  // namespace Zal
