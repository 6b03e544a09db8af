#include "content/audio/global_music_player.h"

#include "core/prefs/local_data_manager.h"
#include "events/settings_events.h"

namespace Zal {

void GlobalMusicPlayer::OnInitialize() {
  _isMusicSettingOn = LocalDataManager::Instance().LoadBoolEntry(MUSIC_IS_ON, true);
}

int32_t GlobalMusicPlayer::PlayMusic(const Engine::Ptr<AudioEvent>& music, float fadeDuration,
                                     AudioManager::Callback onDonePlaying) {
  AudioManager& audio = AudioManager::Instance();
  if (IsPlayingMusic() && _isMusicSettingOn) {
    // The same track goes on.
    const int32_t next = audio.CrossFade(music, _currentMusic, fadeDuration, AudioManager::Kind::Music);
    if (AudioManager::IsIdValid(next)) {
      _currentMusic = next;
      _track = music;
    }
    return _currentMusic;
  }
  StopMusic(0);
  _currentMusic = audio.PlayAudioEvent(music, AudioManager::Kind::Music, std::move(onDonePlaying));
  _track = music;
  if (!_isMusicSettingOn) EnableMusic(false, AudioManager::Fading::AtOnce);
  return _currentMusic;
}

void GlobalMusicPlayer::StopMusic(float fadeDuration) {
  const int32_t stopping = std::exchange(_currentMusic, 0);
  if (AudioManager::IsIdValid(stopping)) AudioManager::Stop(stopping, fadeDuration, &AudioManager::Release);
}

void GlobalMusicPlayer::SetMusicSettingOn(bool isOn) {
  _isMusicSettingOn = isOn;
  EnableMusic(isOn);
  LocalDataManager::Instance().SaveSingleEntry(MUSIC_IS_ON, isOn);
  EventDelegate::FireMusicSettingChanged();
}

void GlobalMusicPlayer::EnableMusic(bool isEnabled, AudioManager::Fading fading) {
  if (!IsPlayingMusic()) return;
  const bool isHeard = isEnabled && _isMusicSettingOn;
  if (isHeard) {
    AudioManager::UnmuteAudio(_currentMusic);
  } else {
    AudioManager::MuteAudio(_currentMusic, fading);
  }
}

}  // namespace Zal
