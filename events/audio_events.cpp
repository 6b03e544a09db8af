/*
 * Lists the event objects for music and creature sounds, one for each raising function in the
 * header. As constinit objects they are initialized before any dynamic initializer runs, so code
 * that runs before main already finds them ready.
 */
#include "events/audio_events.h"

namespace Zal::EventDelegate {

constinit Event<RequestToPlayLevelMusicHandler> RequestToPlayLevelMusic;
constinit Event<RequestToStopLevelMusicHandler> RequestToStopLevelMusic;
constinit Event<BackgroundMusicPlayedHandler> BackgroundMusicPlayed;

constinit Event<PlayCreatureIdleSoundHandler> PlayCreatureIdleSound;
constinit Event<PlayCreatureInteractSoundHandler> PlayCreatureInteractSound;
constinit Event<PlayCreatureEvolveSoundHandler> PlayCreatureEvolveSound;
constinit Event<PlayCreatureEatSoundHandler> PlayCreatureEatSound;
constinit Event<PlayCreaturePlaySoundHandler> PlayCreaturePlaySound;
constinit Event<PlayHologramSoundHandler> PlayHologramSound;
constinit Event<PlayUnlockSfxHandler> PlayUnlockSfx;

constinit Event<SetAudioEventsHandler> SetAudioEvents;
constinit Event<StopCurrentSfxHandler> StopCurrentSfxEvent;

}  // namespace Zal::EventDelegate
