#include "content/audio/global_sound_handler.h"

#include "engine/assets/asset_catalogue.h"
#include "engine/scene/world.h"

namespace Zal {

Engine::Ptr<AudioEvent> MakeScreenSound(const std::string& clip) {
  const auto sound = New<SimpleAudioEvent>();
  sound->Clip = Engine::World::Current().Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>(clip);
  sound->MaxSimultaneousSounds = 2;
  return sound;
}

void GlobalSoundHandler::OnInitialize() {
  OnClickAudioEvent = MakeScreenSound("Sfx_Tap");
  OnClickAudioEvent->MaxSimultaneousSounds = 1;  // once, however many answer the same tap
  UnavailableChoiceAudioEvent = MakeScreenSound("Sfx_Unavailable");
  PointIncreaseAudioEvent = MakeScreenSound("Sfx_Points");
}

}  // namespace Zal
