#include "content/audio/global_sound_handler.h"

#include "engine/assets/asset_catalogue.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// However fast the player taps, other sounds keep their sources.
Engine::Ptr<AudioEvent> MakeSound(const std::string& clip) {
  const auto sound = New<SimpleAudioEvent>();
  sound->Clip = Engine::World::Current().Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>(clip);
  sound->MaxSimultaneousSounds = 2;
  return sound;
}

}  // namespace

void GlobalSoundHandler::OnInitialize() {
  OnClickAudioEvent = MakeSound("Sfx_Tap");
  UnavailableChoiceAudioEvent = MakeSound("Sfx_Unavailable");
  PointIncreaseAudioEvent = MakeSound("Sfx_Points");
}

}  // namespace Zal
