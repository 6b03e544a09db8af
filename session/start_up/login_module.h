// Logs the player in. A game that is already playing is reloaded when the account was used on another device
// meanwhile.
#pragma once
#include "session/start_up/bootstrap_module.h"

namespace Zal {

class LoginBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit LoginBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Login") {}

 private:
  void OnEnter() override;
  void OnBootstrapCancel(const EventDelegate::Properties& properties);
  void LoginCallback(bool success);
  bool MustReload() const;
};

}  // namespace Zal
