// Decides what has to be loaded: everything, nothing, or the whole game anew.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class ColdStartBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ColdStartBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "ColdStart") {}

  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void PassLoading(const std::string& why);
};

}  // namespace Zal
