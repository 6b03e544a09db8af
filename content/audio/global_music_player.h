// The music of the whole game, of which one track plays at a time. It follows the player's setting, which is kept on the
// device: a track that starts while he wants no music waits in silence. Main thread only.
//
//   GlobalMusicPlayer::Instance().PlayMusic(_track, 1);   // fades over from the one before
#pragma once
#include "content/audio/audio_manager.h"

namespace Zal {

class GlobalMusicPlayer : public Singleton<GlobalMusicPlayer> {
 public:
  static constexpr const char* MUSIC_IS_ON = "MusicIsOn";

  // Answers the track's number. The callback is of a track that doesn't take another one's place.
  int32_t PlayMusic(const Engine::Ptr<AudioEvent>& music, float fadeDuration,
                    AudioManager::Callback onDonePlaying = nullptr);
  void StopMusic(float fadeDuration);
  bool IsPlayingMusic() const { return AudioManager::IsIdValid(_currentMusic); }
  bool IsPlaying(const Engine::Ptr<AudioEvent>& music) const { return IsPlayingMusic() && _track == music; }

  bool IsMusicSettingOn() const { return _isMusicSettingOn; }
  void SetMusicSettingOn(bool isOn);
  // Silences the present track while something else wants to be heard. The setting stays as it is, and holds afterwards.
  void EnableMusic(bool isEnabled, AudioManager::Fading fading = AudioManager::Fading::OverASecond);

 private:
  void OnInitialize() override;

  int32_t _currentMusic = 0;  // none
  Engine::Ptr<AudioEvent> _track;
  bool _isMusicSettingOn = true;
};

}  // namespace Zal
