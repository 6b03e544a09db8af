// Tells the game server that the player's session begins.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class StartBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit StartBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Start") {}

 private:
  void OnEnter() override;
  void CleanupWhenFinished() override;
};

}  // namespace Zal
