#include "content/audio/play_level_music.h"

#include "content/audio/global_music_player.h"
#include "engine/assets/asset_catalogue.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"

namespace Zal {

Engine::Ptr<SimpleAudioEvent> MakeMusic(const std::string& clip, MusicEnd end) {
  const auto music = New<SimpleAudioEvent>();
  music->Clip = Engine::World::Current().Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>(clip);
  music->Loop = end == MusicEnd::Repeats;
  return music;
}

void PlayLevelMusic::Describe(Engine::Fields& fields) {
  fields("Music", Music);
  fields("PlayOnAwake", PlayOnAwake);
  fields("FadeTime", FadeTime);
}

void PlayLevelMusic::OnCreated() {
  if (PlayOnAwake) Play();
}

void PlayLevelMusic::OnEnabled() {
  _listeners.Add(EventDelegate::RequestToPlayLevelMusic, [this] { Play(); });
  _listeners.Add(EventDelegate::RequestToStopLevelMusic, [this] { Stop(); });
}

void PlayLevelMusic::Play() { GlobalMusicPlayer::Instance().PlayMusic(Music, FadeTime); }

void PlayLevelMusic::Stop() {
  // Another scene's may play already.
  if (GlobalMusicPlayer::IsValid() && GlobalMusicPlayer::Instance().IsPlaying(Music))
    GlobalMusicPlayer::Instance().StopMusic(FadeTime);
}

// --- With pauses

void PlayLevelMusicDelayedLoop::Describe(Engine::Fields& fields) {
  PlayLevelMusic::Describe(fields);
  fields("LoopDelay", LoopDelay);
}

void PlayLevelMusicDelayedLoop::Play() {
  _waiting.Stop();
  PlayLevelMusic::Play();
  if (Music && Music->Clip) _waiting = Start(PlayAgain());
}

// Only a track that has been stopped can begin anew.
Engine::Routine PlayLevelMusicDelayedLoop::PlayAgain() {
  co_await Engine::Seconds(Music->Clip->Length + LoopDelay);
  if (!GlobalMusicPlayer::Instance().IsPlayingMusic()) co_return;  // somebody has stopped it meanwhile
  GlobalMusicPlayer::Instance().StopMusic(0);
  Play();
}

// --- Behind it

void PlayAmbience::OnFirstFrame() {
  _id = AudioManager::Instance().PlayAudioEvent(Sound);
  if (AudioManager::IsIdValid(_id)) AudioManager::Instance().Play(_id, 1);
}

void PlayAmbience::OnDestroyed() {
  if (AudioManager::IsIdValid(_id)) AudioManager::Release(_id);
}

}  // namespace Zal
