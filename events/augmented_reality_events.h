// The augmented-reality mode.
#pragma once
#include "events/event.h"
#include "platform/forward.h"

namespace Zal::EventDelegate {

// --- The button that leads there, and the menu within
using ARButtonAnimationHandler = Handler<const std::string&>;
extern Event<ARButtonAnimationHandler> ARButtonAnimationEvent;
inline void FireARButtonAnimationEvent(const std::string& animationTrigger) {
  ARButtonAnimationEvent.Raise(animationTrigger);
}

using AROptionsMenuClosedEventHandler = Handler<>;
extern Event<AROptionsMenuClosedEventHandler> AROptionsMenuClosedEvent;
inline void FireAROptionsMenuClosed() { AROptionsMenuClosedEvent.Raise(); }

// --- What the player did there
using ArPhotosTakenHandler = Handler<>;
extern Event<ArPhotosTakenHandler> ArPhotosTakenEvent;
inline void FireArPhotosTakenEvent() { ArPhotosTakenEvent.Raise(); }

using ArVideosTakenHandler = Handler<>;
extern Event<ArVideosTakenHandler> ArVideosTakenEvent;
inline void FireArVideosTaken() { ArVideosTakenEvent.Raise(); }

using ArSessionEndHandler = Handler<const Ptr<ArSessionEndParameters>&>;
extern Event<ArSessionEndHandler> ArSessionEndEvent;
inline void FireArSessionEnd(const Ptr<ArSessionEndParameters>& parameters) {
  ArSessionEndEvent.Raise(parameters);
}

}  // namespace Zal::EventDelegate
