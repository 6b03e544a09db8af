// Fetches the live events.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class GlimraEventBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit GlimraEventBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Glimra") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
};

}  // namespace Zal
