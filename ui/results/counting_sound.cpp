#include "ui/results/counting_sound.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "engine/scene/world.h"

namespace Zal {

void CountingSound::Follow(int64_t shown) {
  constexpr double SHORTEST = 0.08;  // in seconds
  const bool isNew = _shown && *_shown != shown;
  _shown = shown;
  const double now = Engine::World::Current().Clock.Time();
  if (!isNew || now - _lastTick < SHORTEST) return;
  _lastTick = now;
  AudioManager::Instance().PlayAudioEventOneOff(GlobalSoundHandler::Instance().PointIncreaseAudioEvent);
}

}  // namespace Zal
