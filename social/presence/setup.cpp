#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/start_up/bootstrap_modules.h"
#include "session/start_up/player_modules.h"
#include "social/presence/presence_controller.h"

namespace Zal {

namespace {

class PresenceBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit PresenceBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Presence") {}
  Modules GetDependencies() const override { return {typeid(SavesBootstrapModule)}; }

 private:
  void OnEnter() override {
    PresenceController::Instance().Begin();
    Done();
  }
};

}  // namespace

const Setup PRESENCE([](Engine::World& world) {
  DefineManager<PresenceController>(world);
  DefineStartUpModule<PresenceBootstrapModule>(world);
});

}  // namespace Zal
