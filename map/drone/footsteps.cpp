#include "map/drone/footsteps.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/assets/asset_catalogue.h"
#include "engine/scene/world.h"
#include "fx/creatures/vfx_dust_controller.h"

namespace Zal {

void Footsteps::SetDinoInfo(const CreatureStaticData& species) {
  _sound = Engine::New<RandomizedAudioEvent>();
  _sound->Clips = {GetWorld().Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>("Sfx_Creature_Footstep")};
  _sound->Pitch = {0.88f, 1.1f};
  _sound->MaxSimultaneousSounds = 2;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      *this, species.SfxFootstep()->SfxFootstep.GetNoWarning(),
      [this](const Engine::Asset& loaded, const std::string&) {
        if (const auto own = loaded.As<AudioEvent>().As<SimpleAudioEvent>()) _sound->Clips = {own->Clip};
      });
  auto& dust = VfxDustController::AddTo(Owner(), FigurePlan::Of(species));
  _listeners.Add(dust.Landed, [this] { AudioManager::Instance().PlayAudioEventOneOff(_sound); });
}

}  // namespace Zal
