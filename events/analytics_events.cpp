#include "events/analytics_events.h"

namespace Zal::EventDelegate {

constinit Event<ButtonClickHandler> OnButtonClick;
constinit Event<OnStoreItemSelectedHandler> OnStoreItemSelected;

constinit Event<DebugInfoHandler> OnDebugInfo;
constinit Event<DebugInfoHandler> OnFTUEDebugInfo;

constinit Event<TrackingStartMatchmaking> TrackingStartMatchmakingEvent;
constinit Event<TrackingEndMatchmaking> TrackingEndMatchmakingEvent;

constinit Event<TrackingSaveLoadedHandler> TrackingSaveLoaded;

}  // namespace Zal::EventDelegate
