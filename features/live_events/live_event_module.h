// Fetches the live events, and hands them to the features that live by them.
#pragma once
#include "features/live_events/glimra_event_manager.h"
#include "session/startup/bootstrap_module.h"

namespace Zal {

class GlimraEventBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit GlimraEventBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Glimra") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void OnEventsFetched(const GlimraEventManager::Events& active);
};

}  // namespace Zal
