#include "map/drone/footsteps.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "map/drone/spark.h"

namespace Zal {

namespace {
constexpr float STRIDE = 0.75f, BREADTH = 0.22f;  // metres, for a creature of size 1
}

void Footsteps::SetDinoInfo(const CreatureStaticData& species) {
  _last = Owner().Position();
  _sound = MakeScreenSound("Sfx_Creature_Footstep");
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      *this, species.SfxFootstep()->SfxFootstep.GetNoWarning(),
      [this](const Engine::Asset& loaded, const std::string&) {
        if (const auto own = loaded.As<AudioEvent>()) _sound = own;
      });
}

void Footsteps::OnFrame() {
  _way += (Owner().Position() - std::exchange(_last, Owner().Position())).Length();
  if (_way < STRIDE * Owner().LocalScale.X || !_sound) return;
  _way = 0;
  Step();
}

void Footsteps::Step() {
  AudioManager::Instance().PlayAudioEventOneOff(_sound);
  const float side = _steps++ % 2 ? BREADTH : -BREADTH;
  Spark::Add(GetWorld(), Owner().ToWorld({side, 0.05f, 0}), Engine::Hex(0xD9C7A0), 0.45f);
}

}  // namespace Zal
