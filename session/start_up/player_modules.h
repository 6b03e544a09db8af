// Fetch what the game must know of the player before he can play.
#pragma once
#include "session/player/start_up_saves.h"
#include "session/start_up/bootstrap_module.h"

namespace Zal {

// What he holds of each resource.
class ResourcesBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ResourcesBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Resources") {}

 private:
  void OnEnter() override;
};

// His state: forgets the old one, and has commands fetch the new one. Features add what they save in their own
// setups (session/player/start_up_saves.h).
class SavesBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit SavesBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Save") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void Fetch(const StartUpSaves::One& save);

  size_t _pendingCount = 0;
};

// His mails. The mailbox (features/mailbox) keeps them.
class MailBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit MailBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Mail") {}

 private:
  void OnEnter() override;
};

// How far he is in the first-time tutorial.
class FtueBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit FtueBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Ftue") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
};

}  // namespace Zal
