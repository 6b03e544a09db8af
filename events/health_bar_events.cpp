/*
 * Names the events of health bars and player name banners at namespace scope, with the handler
 * types that the header gives them. They are constinit, so their starting state is fixed at
 * compile time and doesn't depend on the order in which files are initialised.
 */
#include "events/health_bar_events.h"

namespace Zal::EventDelegate {

constinit Event<AddHealthBarHandler> AddHealthBarEvent;
constinit Event<RemoveHealthBarHandler> RemoveHealthBarEvent;
constinit Event<HealthBarClickedHandler> HealthBarClickedEvent;
constinit Event<HealthBarVisibilityChangedHandler> HealthBarVisibilityChangedEvent;
constinit Event<InjectHealthBarNamePlateHandler> InjectHealthBarNamePlateEvent;
constinit Event<AddPlayerNameBannerHandler> AddPlayerNameBannerEvent;
constinit Event<RemovePlayerNameBannerHandler> RemovePlayerNameBannerEvent;

constinit Event<HealthChangeOverTimeHandler> HealthChangeOverTimeEvent;
constinit Event<UpdateHpBarSpeedBannerHandler> UpdateHpBarSpeedBannerEvent;
constinit Event<CheckIfCreatureHasAEPsHandler> CheckIfCreatureHasAEPs;
constinit Event<ShowWoundedVfxHandler> ShowWoundedVfx;
constinit Event<ShowHealingVfxHandler> ShowHealingVfx;
constinit Event<ShowSwapInVfxHandler> ShowSwapInVfxEvent;

}  // namespace Zal::EventDelegate
