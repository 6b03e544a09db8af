// Lets a creature be heard as its feet touch the ground, never quite the same. On its model, with the dust that it raises.
#pragma once
#include "content/audio/audio_event.h"
#include "data/records/forward.h"
#include "engine/scene/component.h"

namespace Zal {

class Footsteps : public Engine::Component {
 public:
  // In its own sound, when the species has one.
  void SetDinoInfo(const CreatureStaticData& species);

 private:
  Engine::Ptr<RandomizedAudioEvent> _sound;
};

}  // namespace Zal
