#include "creatures/figure/voice.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"

namespace Zal {

void Speak(Engine::Component& caller, const CreatureStaticData& species, SoundLink CreatureSounds::* sound) {
  const SoundLink said = SoundOf(species, sound);
  if (said.IsEmpty()) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      caller, *said.Get(), [](const Engine::Asset& loaded, const std::string&) {
        if (const auto event = loaded.As<AudioEvent>()) AudioManager::Instance().PlayAudioEventOneOff(event);
      });
}

}  // namespace Zal
