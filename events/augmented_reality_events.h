// A creature in the player's own surroundings, as the camera sees them.
#pragma once
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

using ARButtonAnimationHandler = Handler<const std::string&>;
// The trigger is plain text and is not checked here: a misspelt one raises the event all the same,
// and only a listener can notice.
inline constinit Event<ARButtonAnimationHandler> ARButtonAnimationEvent;
inline void FireARButtonAnimationEvent(const std::string& animationTrigger) {
  ARButtonAnimationEvent.Raise(animationTrigger);
}

using AROptionsMenuClosedEventHandler = Handler<>;
inline constinit Event<AROptionsMenuClosedEventHandler> AROptionsMenuClosedEvent;
inline void FireAROptionsMenuClosed() { AROptionsMenuClosedEvent.Raise(); }

// --- For analytics
using ArPhotosTakenHandler = Handler<>;
// Carries no count. A listener learns that the event was raised, not how many photos there were;
// the same holds for videos.
inline constinit Event<ArPhotosTakenHandler> ArPhotosTakenEvent;
inline void FireArPhotosTakenEvent() { ArPhotosTakenEvent.Raise(); }

using ArVideosTakenHandler = Handler<>;
inline constinit Event<ArVideosTakenHandler> ArVideosTakenEvent;
inline void FireArVideosTaken() { ArVideosTakenEvent.Raise(); }

using ArSessionEndHandler = Handler<const ArSessionEndParameters&>;
// The parameters come as a plain reference and not as a Ptr, so there is no null to test for. A
// listener that needs them after the raise has to keep a copy.
inline constinit Event<ArSessionEndHandler> ArSessionEndEvent;
inline void FireArSessionEnd(const ArSessionEndParameters& parameters) {
  ArSessionEndEvent.Raise(parameters);
}

}  // namespace Zal::EventDelegate
