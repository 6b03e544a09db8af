// Fetches what the player has had from the store. The game begins without it as well.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class StoreBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit StoreBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Store") {}

 private:
  void OnEnter() override;
  // An item that several limits name would count for the first one only.
  void CheckLimits() const;
};

}  // namespace Zal
