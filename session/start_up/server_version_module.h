// Makes sure that client and game server speak the same protocol.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class ServerVersionBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ServerVersionBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "ServerVersion") {}

  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void CleanupWhenFinished() override;
  void Compare(int64_t serverProtocol);
};

}  // namespace Zal
