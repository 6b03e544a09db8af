#include "features/augmented_reality/scene/ar_sound_controller.h"

namespace Zal {

void ArSoundController::AssignLoadedAudio(SanctuarySfxController& voice) const {
  using enum SanctuarySfxController::PlayingAudio;
  if (!_sounds) return;
  for (const auto& [name, kind] :
       {std::pair("idle", Idle), std::pair("interact", Interact), std::pair("levelup", LevelUp)}) {
    const auto sound = _sounds->getParam(name, Engine::Ptr<AudioEvent>());
    if (sound) voice.SetSound(kind, sound);
  }
}

}  // namespace Zal
