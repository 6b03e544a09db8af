/*
 * Lists the event objects of the camera view, constant-initialized, so that no initialization
 * order between source files matters to them.
 */
#include "events/augmented_reality_events.h"

namespace Zal::EventDelegate {

constinit Event<ARButtonAnimationHandler> ARButtonAnimationEvent;
constinit Event<AROptionsMenuClosedEventHandler> AROptionsMenuClosedEvent;

constinit Event<ArPhotosTakenHandler> ArPhotosTakenEvent;
constinit Event<ArVideosTakenHandler> ArVideosTakenEvent;
constinit Event<ArSessionEndHandler> ArSessionEndEvent;

}  // namespace Zal::EventDelegate
