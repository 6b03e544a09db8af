#include "features/augmented_reality/scene/ar_sound_controller.h"

#include "session/states/state_parameters.h"
namespace Zal {

void ArSoundController::AssignLoadedAudio(SanctuarySfxController& voice) const {
  using enum SanctuarySfxController::PlayingAudio;
  if (!_sounds) return;
  using Keys = CreatureSoundParameters;
  for (const auto& [key, kind] : {std::pair(Keys::IDLE, Idle), std::pair(Keys::INTERACT, Interact),
                                  std::pair(Keys::LEVEL_UP, LevelUp)}) {
    if (const auto sound = _sounds->getParam(key)) voice.SetSound(kind, sound);
  }
}

}  // namespace Zal
