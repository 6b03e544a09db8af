// Arenas: their scene, and the ladder on which the player climbs from one to the next.
#pragma once
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// The scenes of the coming battle are there. Its creatures may still be loading.
using ArenaBgAssetsPreloadedHandler = Handler<>;
inline constinit Event<ArenaBgAssetsPreloadedHandler> ArenaBgAssetsPreloadedEvent;
inline void FireArenaBgAssetsPreloadedEvent() { ArenaBgAssetsPreloadedEvent.Raise(); }

// --- The ladder: a creature on it was tapped, and one of its arenas has all in its place
using ArenaInfoCreatureSelectedHandler = Handler<const Ptr<CreatureStaticData>&>;
inline constinit Event<ArenaInfoCreatureSelectedHandler> ArenaInfoCreatureSelected;
inline void ArenaInfoCreatureSelectedEvent(const Ptr<CreatureStaticData>& creature) {
  ArenaInfoCreatureSelected.Raise(creature);
}

using ArenaPageLayoutDoneHandler = Handler<>;
inline constinit Event<ArenaPageLayoutDoneHandler> ArenaPageLayoutDone;
inline void OnArenaPageLayoutDone() { ArenaPageLayoutDone.Raise(); }

}  // namespace Zal::EventDelegate
