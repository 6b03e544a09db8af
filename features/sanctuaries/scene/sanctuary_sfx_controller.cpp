#include "features/sanctuaries/scene/sanctuary_sfx_controller.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/family_static_data.h"

namespace Zal {

namespace {

struct Slot {
  SoundLink CreatureSounds::* Link;
  const char* Name;
};
constexpr Slot SLOTS[] = {{&CreatureSounds::LabIdle, "Lab Idle"},
                          {&CreatureSounds::LabInteract, "Lab Interact"},
                          {&CreatureSounds::LabLevelup, "Lab LevelUp"},
                          {&CreatureSounds::SanctuaryEat, "Sanc Eat"},
                          {&CreatureSounds::SanctuaryPlay, "Sanc Play"}};

}  // namespace

void SanctuarySfxController::Load(const CreatureStaticData& species, Engine::Component& owner) {
  for (size_t i = 0; i < SOUNDS; i++) {
    const auto& [link, name] = SLOTS[i];
    const SoundLink chosen = SoundOf(species, link);
    if (chosen.IsEmpty()) {
      LogWrapper::LogError(std::string("SfxData for ") + name + " is not assigned for dino " +
                           species.DevName + " from family " + species.Family()->DevName);
      continue;
    }
    AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
        owner, *chosen.Get(),
        [this, i](const Engine::Asset& sound, const std::string&) { _sounds[i] = sound.As<AudioEvent>(); });
  }
}

void SanctuarySfxController::Play(PlayingAudio sound) {
  const auto& chosen = _sounds.at(static_cast<size_t>(sound));
  if (!chosen || !IsPlayable(sound)) return;
  Stop();
  _isPlaying = sound;
  _audioEventId = AudioManager::Instance().PlayAudioEvent(chosen);
}

void SanctuarySfxController::Mute() {
  _isPlaying = PlayingAudio::Mute;
  Stop();
}

void SanctuarySfxController::Stop() {
  const int32_t playing = std::exchange(_audioEventId, 0);
  if (AudioManager::IsIdValid(playing)) AudioManager::Release(playing);
}

}  // namespace Zal
