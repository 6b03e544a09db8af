// What is told to analytics alone.
#pragma once
#include "events/event.h"
#include "social/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- Buttons, with what they stood for
using ButtonClickHandler = Handler<const Ptr<ButtonClickParameters>&>;
inline constinit Event<ButtonClickHandler> OnButtonClick;
inline void FireButtonClick(const Ptr<ButtonClickParameters>& parameters) { OnButtonClick.Raise(parameters); }

using OnStoreItemSelectedHandler = Handler<const Properties&>;
inline constinit Event<OnStoreItemSelectedHandler> OnStoreItemSelected;
inline void FireOnOfferSelected(const Properties& parameters) { OnStoreItemSelected.Raise(parameters); }

// --- Traces of what went wrong
using DebugInfoHandler = Handler<const Properties&, const std::string&>;
inline constinit Event<DebugInfoHandler> OnDebugInfo;
inline void FireDebugInfo(const Properties& debugInfo, const std::string& errorCode) {
  OnDebugInfo.Raise(debugInfo, errorCode);
}

inline constinit Event<DebugInfoHandler> OnFTUEDebugInfo;
inline void FireFTUEDebugInfo(const Properties& debugInfo, const std::string& errorCode) {
  OnFTUEDebugInfo.Raise(debugInfo, errorCode);
}

// --- The server's memory of what was tracked already
using TrackingSaveLoadedHandler = Handler<>;
inline constinit Event<TrackingSaveLoadedHandler> TrackingSaveLoaded;
inline void FireTrackingSaveLoaded() { TrackingSaveLoaded.Raise(); }

}  // namespace Zal::EventDelegate
