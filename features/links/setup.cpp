#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "core/setup/definitions.h"
#include "features/links/closest_object_focus.h"
#include "features/links/in_app_event_redirect_state.h"
#include "features/links/waiting_links.h"
#include "map/world/map_parts.h"

namespace Zal {

const Setup LINKS([](Engine::World& world) {
  DefineManager<WaitingLinks>(world);
  DefineMapPart<ClosestObjectFocus>(world);
  DefineMainMenuStep<InAppEventRedirectState>(world);
  world.Get<OpeningLink>().Find = [&world] { return world.Get<InAppLink>().Word(); };
  world.Get<MainMenuSteps>().IsLinkDue = &WaitingLinks::IsOneDue;
  world.Get<MainMenuSteps>().LeadsToEvent = [&world] {
    const auto& link = world.Get<InAppLink>();
    return link.Type() != InAppEventType::None && link.FindBlocker() == InAppLink::Blocker::None;
  };
});

}  // namespace Zal
