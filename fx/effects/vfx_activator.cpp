#include "fx/effects/vfx_activator.h"

#include <algorithm>

#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"

namespace Zal {

void VfxActivator::OnFrame() {
  _left -= GetWorld().Clock.Delta();
  if (_left > 0 || !Effect) return;
  Engine::Random& random = GetWorld().Random;
  _left = random.Range(Pause.minValue, Pause.maxValue);
  // Its motions and particles begin anew.
  Effect->SetActive(false), Effect->SetActive(true);
  if (!Sound) return;
  Sound->Volume = random.Range(Loudness.minValue, Loudness.maxValue);
  AudioManager::Instance().PlayAudioEventOneOff(Sound);
}

void VFXSceneObjectDisabler::Describe(Engine::Fields& fields) {
  fields("_blacklistNames", BlacklistNames);
  fields("_objectsToDisable", ObjectsToDisable, Engine::LeftEmpty{});
}

void VFXSceneObjectDisabler::OnFirstFrame() {
  const std::string creature = Owner().Parent() ? Orvex::ToLower(Owner().Parent()->Name()) : "";
  const bool isMeant = std::ranges::any_of(BlacklistNames, [&](const std::string& name) {
    return Engine::Contains(creature, Orvex::ToLower(name));
  });
  if (!isMeant) return;
  for (const auto& object : ObjectsToDisable)
    if (object) object->SetActive(false);
}

}  // namespace Zal
