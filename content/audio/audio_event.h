// Says how one sound is played: authored data that screens refer to.
#pragma once
#include "data/records/record.h"
#include "engine/audio/audio_source.h"

namespace Zal {

struct AudioEvent : Record {
  float Volume = 1;

  // Sets the source up for this sound, and starts it.
  virtual void Play(Engine::AudioSource& source) const = 0;
};

// One clip.
struct SimpleAudioEvent : AudioEvent {
  Ptr<Engine::AudioClip> Clip;
  float Pitch = 1;
  float Pan = 0;  // -1 left to 1 right
  bool Loop = false;

  void Play(Engine::AudioSource& source) const override;
};

}  // namespace Zal
