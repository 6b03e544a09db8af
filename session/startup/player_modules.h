// Fetch what the game must know of the player before he can play.
#pragma once
#include "session/startup/bootstrap_module.h"

namespace Zal {

// What he holds of each resource.
class ResourcesBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ResourcesBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Resources") {}

 private:
  void OnEnter() override;
};

// His state: forgets the old one, and has commands fetch the new one. A feature's save joins it here.
class SavesBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit SavesBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Save") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
};

}  // namespace Zal
