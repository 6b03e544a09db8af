/*
 * Lists five event objects at namespace scope; constinit makes the compiler reject any whose
 * initial state would need code at startup.
 */
#include "events/analytics_events.h"

namespace Zal::EventDelegate {

constinit Event<ButtonClickHandler> OnButtonClick;
constinit Event<OnStoreItemSelectedHandler> OnStoreItemSelected;

constinit Event<DebugInfoHandler> OnDebugInfo;
constinit Event<DebugInfoHandler> OnFTUEDebugInfo;

constinit Event<TrackingSaveLoadedHandler> TrackingSaveLoaded;

}  // namespace Zal::EventDelegate
