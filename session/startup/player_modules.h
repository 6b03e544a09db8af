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
  // Sends a command, and waits for the event with its answer. One that is missing or refused fails the module.
  template <class Response>
  void Fetch(const char* commandId, Engine::Event<const Ptr<Response>&>& event);

  std::vector<const char*> _commands;
  size_t _awaited = 0;
};

}  // namespace Zal
