#include "core/setup/setup.h"

#include "features/links/in_app_event_redirect_state.h"

namespace Zal {

const Setup LINKS([](Engine::World& world) {
  DefineMainMenuStep<InAppEventRedirectState>(world);
  world.Get<MainMenuSteps>().LeadsToEvent = [&world] {
    const auto& link = world.Get<InAppLink>();
    return link.Type() != InAppEventType::None && link.FindBlocker() == InAppLink::Blocker::None;
  };
});

}  // namespace Zal
