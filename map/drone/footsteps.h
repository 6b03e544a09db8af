// Lets a creature be heard and seen as it steps: each footfall sounds, and raises dust. On the object that moves.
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
  void OnFrame() override;
  void Step();

  Engine::Ptr<AudioEvent> _sound;
  Engine::Vector3 _last;
  float _way = 0;  // since the last step, in metres
  int32_t _steps = 0;
};

}  // namespace Zal
