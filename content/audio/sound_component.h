// Plays a sound while its object is active.
#pragma once
#include "content/audio/audio_manager.h"
#include "engine/scene/component.h"

namespace Zal {

class SoundComponent : public Engine::Component {
 public:
  Engine::Ptr<AudioEvent> SoundSfx;
  bool IsMusic = false;
  // It plays to its end, whatever becomes of the object.
  bool IsOneOff = false;
  float StopFade = 0;  // seconds

 private:
  void OnEnabled() override {
    if (!SoundSfx) return;
    AudioManager& audio = AudioManager::Instance();
    if (IsOneOff) {
      audio.PlayAudioEventOneOff(SoundSfx);
    } else {
      _soundId =
          audio.PlayAudioEvent(SoundSfx, IsMusic ? AudioManager::Kind::Music : AudioManager::Kind::Sound);
    }
  }
  void OnDisabled() override {
    if (AudioManager::IsIdValid(_soundId))
      AudioManager::Stop(_soundId, StopFade, [](int32_t id) { AudioManager::Release(id); });
    _soundId = 0;
  }

  int32_t _soundId = 0;
};

}  // namespace Zal
