// Loads the game data: fetches the units that have changed from the game server, takes the others from the
// device, and hands all of them to the data manager.
#pragma once
#include "commands/session/authored_data.h"
#include "session/start_up/authored_data_cache.h"
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class AuthoredDataV2BootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit AuthoredDataV2BootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "AuthoredData") {}

  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void CleanupWhenFinished() override { _cache.reset(); }

  std::vector<AuthoredDataUnitChecksum> FindKeptUnits();
  void OnGetAuthoredData(const AuthoredData_Response& response);
  // Fills in the data of those that the server didn't send again. Answers which can't be had.
  std::vector<InvalidAuthoredDataUnit> Complete(std::vector<AuthoredDataUnit>& units);

  std::optional<GameServerCache> _cache;
};

}  // namespace Zal
