// Music and the sounds of creatures outside battles.
#pragma once
#include "core/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- Music
using RequestToPlayLevelMusicHandler = Handler<>;
extern Event<RequestToPlayLevelMusicHandler> RequestToPlayLevelMusic;
inline void OnRequestToPlayLevelMusic() { RequestToPlayLevelMusic.Raise(); }

using RequestToStopLevelMusicHandler = Handler<>;
extern Event<RequestToStopLevelMusicHandler> RequestToStopLevelMusic;
inline void OnRequestToStopLevelMusic() { RequestToStopLevelMusic.Raise(); }

using BackgroundMusicPlayedHandler = Handler<>;
extern Event<BackgroundMusicPlayedHandler> BackgroundMusicPlayed;
inline void FireBackgroundMusicPlayed() { BackgroundMusicPlayed.Raise(); }

// --- The creature sheet's creature, in its animations
using PlayCreatureIdleSoundHandler = Handler<>;
extern Event<PlayCreatureIdleSoundHandler> PlayCreatureIdleSound;
inline void FirePlayCreatureIdleSound() { PlayCreatureIdleSound.Raise(); }

using PlayCreatureInteractSoundHandler = Handler<>;
extern Event<PlayCreatureInteractSoundHandler> PlayCreatureInteractSound;
inline void FirePlayCreatureInteractSound() { PlayCreatureInteractSound.Raise(); }

using PlayCreatureEvolveSoundHandler = Handler<>;
extern Event<PlayCreatureEvolveSoundHandler> PlayCreatureEvolveSound;
inline void FirePlayCreatureEvolveSound() { PlayCreatureEvolveSound.Raise(); }

using PlayCreatureEatSoundHandler = Handler<>;
extern Event<PlayCreatureEatSoundHandler> PlayCreatureEatSound;
inline void FirePlayCreatureEatSound() { PlayCreatureEatSound.Raise(); }

using PlayCreaturePlaySoundHandler = Handler<>;
extern Event<PlayCreaturePlaySoundHandler> PlayCreaturePlaySound;
inline void FirePlayCreaturePlaySound() { PlayCreaturePlaySound.Raise(); }

using PlayHologramSoundHandler = Handler<>;
extern Event<PlayHologramSoundHandler> PlayHologramSound;
inline void FirePlayHologramSound() { PlayHologramSound.Raise(); }

using PlayUnlockSfxHandler = Handler<>;
extern Event<PlayUnlockSfxHandler> PlayUnlockSfx;
inline void FirePlayUnlockSfx() { PlayUnlockSfx.Raise(); }

// --- The sounds that the creature sheet has at hand
using SetAudioEventsHandler = Handler<const Ptr<Parameters>&>;
extern Event<SetAudioEventsHandler> SetAudioEvents;
inline void FireSetAudioEvents(const Ptr<Parameters>& parameters) { SetAudioEvents.Raise(parameters); }

using StopCurrentSfxHandler = Handler<>;
extern Event<StopCurrentSfxHandler> StopCurrentSfxEvent;
inline void FireStopCurrentSfx() { StopCurrentSfxEvent.Raise(); }

}  // namespace Zal::EventDelegate
