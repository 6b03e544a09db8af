// Music and the sounds of creatures outside battles.
#pragma once
#include "core/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Music
using RequestToPlayLevelMusicHandler = Handler<>;
// Neither this request nor the one to stop names a track, so the listener has to know which music
// is meant.
inline constinit Event<RequestToPlayLevelMusicHandler> RequestToPlayLevelMusic;
// Despite its On prefix this raises the event. Whoever wants to hear of it adds a listener to
// RequestToPlayLevelMusic itself.
inline void OnRequestToPlayLevelMusic() { RequestToPlayLevelMusic.Raise(); }

using RequestToStopLevelMusicHandler = Handler<>;
inline constinit Event<RequestToStopLevelMusicHandler> RequestToStopLevelMusic;
inline void OnRequestToStopLevelMusic() { RequestToStopLevelMusic.Raise(); }

using BackgroundMusicPlayedHandler = Handler<>;
// Raising RequestToPlayLevelMusic does not lead here; this one takes a call of its own.
inline constinit Event<BackgroundMusicPlayedHandler> BackgroundMusicPlayed;
inline void FireBackgroundMusicPlayed() { BackgroundMusicPlayed.Raise(); }

// --- A creature in its animations: on its sheet, or eating and playing in a sanctuary
using PlayCreatureIdleSoundHandler = Handler<>;
// None of the sound events in this group says which creature is meant. The event itself is all
// that tells one sound from another, so a new kind of sound needs a new event.
inline constinit Event<PlayCreatureIdleSoundHandler> PlayCreatureIdleSound;
inline void FirePlayCreatureIdleSound() { PlayCreatureIdleSound.Raise(); }

using PlayCreatureInteractSoundHandler = Handler<>;
inline constinit Event<PlayCreatureInteractSoundHandler> PlayCreatureInteractSound;
inline void FirePlayCreatureInteractSound() { PlayCreatureInteractSound.Raise(); }

using PlayCreatureEvolveSoundHandler = Handler<>;
inline constinit Event<PlayCreatureEvolveSoundHandler> PlayCreatureEvolveSound;
inline void FirePlayCreatureEvolveSound() { PlayCreatureEvolveSound.Raise(); }

using PlayCreatureEatSoundHandler = Handler<>;
inline constinit Event<PlayCreatureEatSoundHandler> PlayCreatureEatSound;
inline void FirePlayCreatureEatSound() { PlayCreatureEatSound.Raise(); }

using PlayCreaturePlaySoundHandler = Handler<>;
inline constinit Event<PlayCreaturePlaySoundHandler> PlayCreaturePlaySound;
inline void FirePlayCreaturePlaySound() { PlayCreaturePlaySound.Raise(); }

using PlayHologramSoundHandler = Handler<>;
inline constinit Event<PlayHologramSoundHandler> PlayHologramSound;
inline void FirePlayHologramSound() { PlayHologramSound.Raise(); }

using PlayUnlockSfxHandler = Handler<>;
inline constinit Event<PlayUnlockSfxHandler> PlayUnlockSfx;
inline void FirePlayUnlockSfx() { PlayUnlockSfx.Raise(); }

// --- The sounds that the creature sheet has at hand
using SetAudioEventsHandler = Handler<const Ptr<Parameters>&>;
// The pointer is passed on by reference and is not checked for null before the raise.
inline constinit Event<SetAudioEventsHandler> SetAudioEvents;
inline void FireSetAudioEvents(const Ptr<Parameters>& parameters) { SetAudioEvents.Raise(parameters); }

using StopCurrentSfxHandler = Handler<>;
// Carries no id of a sound, so a listener can only relate it to what it is playing at that time.
// The event ends in Event, the function that raises it does not.
inline constinit Event<StopCurrentSfxHandler> StopCurrentSfxEvent;
inline void FireStopCurrentSfx() { StopCurrentSfxEvent.Raise(); }

}  // namespace Zal::EventDelegate
