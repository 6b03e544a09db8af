// Plays the game's sounds, each known by a number from its start to its end. Main thread only.
#pragma once
#include <cstdint>

#include "core/singleton/singleton.h"
#include "data/records/forward.h"
#include "engine/core/ptr.h"
#include "engine/scene/ref.h"

namespace Engine {
class AudioSource;
}

namespace Zal {

class AudioManager : public Singleton<AudioManager> {
 public:
  // The sound's number; 0 without a sound.
  int32_t PlayAudioEventOneOff(const Engine::Ptr<AudioEvent>& sound);
  // Numbers of sounds that have ended are no matter.
  void Stop(int32_t uniqueId);

 private:
  struct Playing {
    int32_t Id;
    Engine::Ref<Engine::AudioSource> Source;
  };
  // A source that is silent, or a new one.
  Playing& FreeSource();

  std::vector<Playing> _sources;
  int32_t _lastId = 0;
};

}  // namespace Zal
