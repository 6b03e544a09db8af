// The creatures on the board: their animations, sounds and cameras.
#pragma once
#include "battle/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Asks a creature for an animation
using TriggerDamageHandler = Handler<const Ptr<HitResult>&>;
// The one request in this group that passes a HitResult and not a unit id, so a listener has to
// learn from the hit whom it concerns.
inline constinit Event<TriggerDamageHandler> TriggerDamage;
// The On functions in this header raise events and are called by whoever has something to ask or
// tell. To listen, add a handler to the event object.
inline void OnTriggerDamage(const Ptr<HitResult>& hit) { TriggerDamage.Raise(hit); }

using TriggerStunHandler = Handler<int32_t>;
inline constinit Event<TriggerStunHandler> TriggerStun;
inline void OnTriggerStun(int32_t unitId) { TriggerStun.Raise(unitId); }

using TriggerChargeUpHandler = Handler<int32_t>;
inline constinit Event<TriggerChargeUpHandler> TriggerChargeUp;
inline void OnTriggerChargeUp(int32_t unitId) { TriggerChargeUp.Raise(unitId); }

using TriggerSwapOutHandler = Handler<int32_t>;
inline constinit Event<TriggerSwapOutHandler> TriggerSwapOut;
inline void OnTriggerSwapOut(int32_t unitId) { TriggerSwapOut.Raise(unitId); }

using TriggerDeathHandler = Handler<int32_t>;
inline constinit Event<TriggerDeathHandler> TriggerDeath;
inline void OnTriggerDeath(int32_t unitId) { TriggerDeath.Raise(unitId); }

using TriggerDeathIdleHandler = Handler<int32_t>;
// OnTriggerDeath does not raise this one. The idle has to be asked for by a call of its own, and
// the same goes for victory and its idle.
inline constinit Event<TriggerDeathIdleHandler> TriggerDeathIdleEvent;
inline void FireTriggerDeathIdleEvent(int32_t unitId) { TriggerDeathIdleEvent.Raise(unitId); }

using TriggerVictoryHandler = Handler<int32_t>;
inline constinit Event<TriggerVictoryHandler> TriggerVictory;
inline void OnTriggerVictory(int32_t unitId) { TriggerVictory.Raise(unitId); }

using TriggerVictoryIdleHandler = Handler<int32_t>;
inline constinit Event<TriggerVictoryIdleHandler> TriggerVictoryIdle;
inline void OnTriggerVictoryIdle(int32_t unitId) { TriggerVictoryIdle.Raise(unitId); }

// --- Creatures that are a crowd of tiny ones lose and regain them one by one
using TriggerTinyCountChangeHandler = Handler<int32_t, int32_t>;
// The second number is an index, though the handler's name speaks of a count:
// OnTriggerTinyDeath(7, 2) means the tiny creature with index 2 in unit 7, not two deaths.
inline constinit Event<TriggerTinyCountChangeHandler> TriggerTinyDeath;
inline void OnTriggerTinyDeath(int32_t unitId, int32_t tinyIndex) {
  TriggerTinyDeath.Raise(unitId, tinyIndex);
}

// One function can listen to both this and TriggerTinyDeath, but from its arguments it cannot tell
// a loss from a return.
inline constinit Event<TriggerTinyCountChangeHandler> TriggerTinyReinforcement;
inline void OnTriggerTinyReinforcement(int32_t unitId, int32_t tinyIndex) {
  TriggerTinyReinforcement.Raise(unitId, tinyIndex);
}

using TriggerTinyDeathIdleHandler = Handler<int32_t, int32_t>;
inline constinit Event<TriggerTinyDeathIdleHandler> TriggerTinyDeathIdleEvent;
inline void FireTriggerTinyDeathIdleEvent(int32_t unitId, int32_t tinyIndex) {
  TriggerTinyDeathIdleEvent.Raise(unitId, tinyIndex);
}

using TinyAliveVisualCountUpdatedHandler = Handler<int32_t, int32_t>;
// Here the second number is a count and not an index: FireTinyAliveVisualCountUpdated(7, 2) says
// that two of unit 7 are alive. The argument types are those of the events above, so a mix-up
// compiles.
inline constinit Event<TinyAliveVisualCountUpdatedHandler> TinyAliveVisualCountUpdatedEvent;
inline void FireTinyAliveVisualCountUpdated(int32_t unitId, int32_t tinyAliveCount) {
  TinyAliveVisualCountUpdatedEvent.Raise(unitId, tinyAliveCount);
}

// --- What a creature's animator does
// States have names; a tiny creature has an animator of its own, by index.
using UnitAnimationEnterHandler = Handler<int32_t, const std::string&, int32_t>;
// The numbers on either side of the string are both int32_t, so swapped ones compile:
// OnUnitAnimationEnter(2, name, 7) would mean animator 7 of unit 2.
inline constinit Event<UnitAnimationEnterHandler> UnitAnimationEnter;
inline void OnUnitAnimationEnter(int32_t unitId, const std::string& stateName, int32_t subAnimatorIndex) {
  UnitAnimationEnter.Raise(unitId, stateName, subAnimatorIndex);
}

// How long the state's animation is, in seconds.
using UnitAnimationTimeAtStartHandler = Handler<int32_t, const std::string&, float>;
// The float stands where the neighbouring events have the animator's index, and an index put there
// converts implicitly: 2 would be read as two seconds. For a unit with several animators the event
// does not say which one has started.
inline constinit Event<UnitAnimationTimeAtStartHandler> UnitAnimationTimeAtStart;
inline void OnUnitAnimationTimeAtStart(int32_t unitId, const std::string& stateName, float duration) {
  UnitAnimationTimeAtStart.Raise(unitId, stateName, duration);
}

using UnitAnimationDoneHandler = Handler<int32_t, const std::string&, int32_t>;
// Has the same arguments as UnitAnimationEnter, so an end can be matched to its start. That takes
// all three values, since two tiny creatures of one unit may be in the same state.
inline constinit Event<UnitAnimationDoneHandler> UnitAnimationDone;
inline void OnUnitAnimationDone(int32_t unitId, const std::string& stateName, int32_t subAnimatorIndex) {
  UnitAnimationDone.Raise(unitId, stateName, subAnimatorIndex);
}

using ChangedBattleCreatureStateHandler = Handler<int32_t, const std::string&, int32_t>;
// The text is called stateType here and in the sound events, but stateName in the animation events
// above. Check before comparing one with the other.
inline constinit Event<ChangedBattleCreatureStateHandler> ChangedBattleCreatureState;
inline void OnChangedBattleCreatureState(int32_t unitId, const std::string& stateType,
                                         int32_t subAnimatorIndex) {
  ChangedBattleCreatureState.Raise(unitId, stateType, subAnimatorIndex);
}

using StateCompletedHandler = Handler<int32_t, int32_t>;
// Leaves out the state. A listener that waits for a certain one to end has to remember which state
// the animator was in, for instance from ChangedBattleCreatureState.
inline constinit Event<StateCompletedHandler> StateCompleted;
inline void OnStateCompleted(int32_t unitId, int32_t subAnimatorIndex) {
  StateCompleted.Raise(unitId, subAnimatorIndex);
}

// --- A creature on its place
using UnitSetEnableHandler = Handler<int32_t, bool>;
// Numbers and bools convert implicitly, so swapped arguments compile: OnUnitSetEnable(false, 7)
// would mean unit 0, enabled.
inline constinit Event<UnitSetEnableHandler> UnitSetEnable;
inline void OnUnitSetEnable(int32_t unitId, bool isEnabled) { UnitSetEnable.Raise(unitId, isEnabled); }

using UnitSetVisibleHandler = Handler<int32_t, bool>;
// Separate from UnitSetEnable: neither function raises the other's event, so a caller that means
// both has to call both.
inline constinit Event<UnitSetVisibleHandler> UnitSetVisible;
inline void OnUnitSetVisible(int32_t unitId, bool isVisible) { UnitSetVisible.Raise(unitId, isVisible); }

// --- Its sounds. Of some, such as a tiny creature's death, nobody tells the end
using PlayCreatureSfxHandler = Handler<int32_t, const std::string&, int32_t, int32_t>;
// The two indices at the end are the animation's first and the animator's second: (7, state, 1, 0)
// is animation 1 on animator 0 of unit 7.
inline constinit Event<PlayCreatureSfxHandler> PlayCreatureSfx;
inline void OnPlayCreatureSfx(int32_t unitId, const std::string& stateType, int32_t subAnimationIndex,
                              int32_t subAnimatorIndex) {
  PlayCreatureSfx.Raise(unitId, stateType, subAnimationIndex, subAnimatorIndex);
}

using PlayCreatureAbilitySfxHandler = Handler<int32_t, const std::string&, int32_t, int32_t>;
// Has the same argument types as PlayCreatureSfx, but the text is an ability type and the third
// value is altSound. A listener meant for the one would compile on the other and misread both.
inline constinit Event<PlayCreatureAbilitySfxHandler> PlayCreatureAbilitySfx;
inline void OnPlayCreatureAbilitySfx(int32_t unitId, const std::string& abilityType, int32_t altSound,
                                     int32_t subAnimatorIndex) {
  PlayCreatureAbilitySfx.Raise(unitId, abilityType, altSound, subAnimatorIndex);
}

using StopCreatureSfxHandler = Handler<int32_t, const std::string&, int32_t>;
// Has no subAnimationIndex, unlike the request to play, so a stop cannot single out one of several
// animations of a state.
inline constinit Event<StopCreatureSfxHandler> StopCreatureSfx;
inline void OnStopCreatureSfx(int32_t unitId, const std::string& stateType, int32_t subAnimatorIndex) {
  StopCreatureSfx.Raise(unitId, stateType, subAnimatorIndex);
}

using CreatureSfxPlayingEventHandler = Handler<int32_t, int32_t>;
// The report names the sound by audioEventId, not by state as the requests do. A listener that
// knows only the state needs the link between the two from elsewhere.
inline constinit Event<CreatureSfxPlayingEventHandler> CreatureSfxPlayingEvent;
inline void CreatureSfxPlaying(int32_t unitId, int32_t audioEventId) {
  CreatureSfxPlayingEvent.Raise(unitId, audioEventId);
}

using CreatureSfxStoppedEventHandler = Handler<int32_t, int32_t>;
// Carries the same two ids as CreatureSfxPlayingEvent, by which a stop is matched to its start.
// Whoever keeps a list of playing sounds must allow for entries that are never stopped this way.
inline constinit Event<CreatureSfxStoppedEventHandler> CreatureSfxStoppedEvent;
inline void CreatureSfxStopped(int32_t unitId, int32_t audioEventId) {
  CreatureSfxStoppedEvent.Raise(unitId, audioEventId);
}

// --- The camera, in duels as well
using MultiplayerCameraTriggerHandler = Handler<int32_t, const std::vector<int32_t>&>;
// The vector is passed by reference. A listener that still needs the units after the raise, say
// until the camera has arrived, has to copy it.
inline constinit Event<MultiplayerCameraTriggerHandler> MultiplayerCameraTriggerEvent;
inline void FireMultiplayerCameraTrigger(int32_t cameraType, const std::vector<int32_t>& affectedUnits) {
  MultiplayerCameraTriggerEvent.Raise(cameraType, affectedUnits);
}

using MultiplayerCameraArrivalHandler = Handler<int32_t, const std::vector<int32_t>&>;
// Repeats the trigger's arguments, so a listener can tell which camera movement has ended. The
// trigger does not lead here by itself.
inline constinit Event<MultiplayerCameraArrivalHandler> MultiplayerCameraArrivalEvent;
inline void FireMultiplayerCameraArrival(int32_t cameraType, const std::vector<int32_t>& affectedUnits) {
  MultiplayerCameraArrivalEvent.Raise(cameraType, affectedUnits);
}

// Only one creature is to be seen.
using SetUnitVisibleAndHideOthersHandler = Handler<>;
// No unit id comes along: which creature stays visible the listener has to know already.
inline constinit Event<SetUnitVisibleAndHideOthersHandler> SetUnitVisibleAndHideOthers;
inline void FireSetUnitVisibleAndHideOthers() { SetUnitVisibleAndHideOthers.Raise(); }

}  // namespace Zal::EventDelegate
