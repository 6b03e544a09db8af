// The voice of a creature that lives in a sanctuary. It makes one sound at a time, and none twice in a row; while nobody
// sees the creature, it is silent. What it has no sound of its own for, it says as its family does.
#pragma once
#include <array>

#include "content/audio/audio_event.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

class SanctuarySfxController {
 public:
  enum class PlayingAudio { Idle, Interact, LevelUp, Eat, Play, None, Mute };

  // The sounds come later, if the owner is still there.
  void Load(const CreatureStaticData& species, Engine::Component& owner);
  // One that is there already.
  void SetSound(PlayingAudio kind, const Engine::Ptr<AudioEvent>& sound) {
    _sounds.at(static_cast<size_t>(kind)) = sound;
  }
  void Listen() { _isPlaying = PlayingAudio::None; }
  void Mute();

  bool IsPlayable(PlayingAudio sound) const {
    return _isPlaying != PlayingAudio::Mute && _isPlaying != sound;
  }
  void Play(PlayingAudio sound);

 private:
  static constexpr size_t SOUNDS = 5;
  void Stop();

  std::array<Engine::Ptr<AudioEvent>, SOUNDS> _sounds;  // as PlayingAudio counts them
  PlayingAudio _isPlaying = PlayingAudio::Mute;         // the last one that began
  int32_t _audioEventId = 0;
};

}  // namespace Zal
