// Plays the game's sounds, as many at a time as it has sources. A sound is known by a number that is never
// given to another one soon; 0 means that it wasn't played: the player wants no sounds, too many of its kind
// play already, or all the sources belong to more important ones or to other groups. Main thread only.
//
//   AudioManager::Instance().PlayAudioEventOneOff(_collectSound);             // a short sound; that's all
//
//   _loop = AudioManager::Instance().PlayAudioEvent(_engineSound);           // until its number is released
//   AudioManager::Release(_loop);
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "content/audio/audio_event_player.h"
#include "core/singleton/singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class AudioManager : public Singleton<AudioManager> {
 public:
  using Callback = std::function<void()>;
  using AudioIdCallback = std::function<void(int32_t id)>;
  static constexpr int32_t POOL_SIZE = 10;

  // The player's setting, kept on the device. It decides about new sounds, not about those that play.
  static constexpr const char* SOUND_IS_ON = "SoundIsOn";
  bool IsSoundSettingOn() const { return _isSoundSettingOn; }
  void SetSoundSettingOn(bool isOn);

  // The callback hears when the sound has ended, unless another one takes its source before.
  int32_t PlayAudioEventOneOff(const Engine::Ptr<AudioEvent>& sound, Callback onDonePlaying = nullptr);
  // Keeps its source until the number is released, or a sound of its group that is no less important needs it. While it has
  // ended or was stopped, the callback is called every frame. Music has a setting of its own, which is its player's
  // business.
  enum class Kind { Sound, Music };
  int32_t PlayAudioEvent(const Engine::Ptr<AudioEvent>& sound, Kind kind = Kind::Sound,
                         Callback onDonePlaying = nullptr, float startPoint = 0);
  // Fades from one tracked sound to another, which may not be the same.
  int32_t CrossFade(const Engine::Ptr<AudioEvent>& sound, int32_t fadeOutId, float duration,
                    Kind kind = Kind::Sound);
  // Begins a sound anew that was stopped; one that plays goes on.
  void Play(int32_t uniqueId, float fadeInTime);

  void PlayGenericUiTapSound();
  void PlayUnavailableChoiceSound();
  void PlayPointIncreaseSound();

  // --- By number; nothing when there is no manager. A number whose sound is over is logged.
  static void Stop(int32_t uniqueId, float fadeOutTime = 0, AudioIdCallback callback = nullptr);
  static void Release(int32_t uniqueId);
  static void AdjustAudioPitch(int32_t uniqueId, float newPitch);
  enum class Fading { AtOnce, OverASecond };
  static void MuteAudio(int32_t uniqueId, Fading fading);
  static void UnmuteAudio(int32_t uniqueId);
  static bool IsIdValid(int32_t uniqueId);

  // Which sounds have a source, for people who look for a missing one.
  std::string ListActiveSources() const;

 private:
  struct AudioEventHandle {
    AudioEventPlayer Player;
    uint16_t Index;
    uint16_t Counter = 0;
    bool IsInUse = false;
    Callback OnDonePlaying = nullptr;

    int32_t UniqueId() const { return static_cast<int32_t>(uint32_t(Counter) << 16 | Index); }
  };

  void OnInitialize() override;
  void OnShutDown() override { _updating.Stop(); }
  Engine::Routine UpdateForEver();
  void Update(AudioEventHandle& handle);

  AudioEventHandle* Start(const Engine::Ptr<AudioEvent>& sound, float startPoint);
  bool CheckPlayLimit(const AudioEvent& sound) const;
  AudioEventHandle* GetOrEvictHandle(const AudioEvent& sound);
  AudioEventHandle* FindFree();
  static AudioEventHandle* Find(int32_t uniqueId);
  // Logs the message when there is none.
  static AudioEventHandle* Find(int32_t uniqueId, const std::string& complaint);
  static void ReleaseHandle(AudioEventHandle& handle);

  std::vector<AudioEventHandle> _handles;
  uint16_t _handleCount = 0;
  bool _isSoundSettingOn = true;
  Engine::RoutineHandle _updating;
};

}  // namespace Zal
