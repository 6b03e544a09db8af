// The device forgets the rankings that are over, and the log names live events whose own ranking the server doesn't have. The
// game can begin without that.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class LeaderboardBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit LeaderboardBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "Leaderboard") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
};

}  // namespace Zal
