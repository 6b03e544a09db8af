// What happens to a creature in a battle can be heard: whether it is hit, healed, protected or weakened. The opponents'
// sounds are deeper than those of the player's own side, also on a telephone with one loudspeaker.
#pragma once
#include "battle/match/unit.h"
#include "content/audio/audio_event.h"

namespace Zal {

// As loud as near the camera, from the side on which the creature stands.
Ptr<SimpleAudioEvent> AtPlaceOf(const Unit& unit, const SimpleAudioEvent& sound);

class ImpactSounds : public Engine::Component {
 public:
  // By its name, such as "Heal" (engine/audio/sound_names.cpp); the same one only once a frame.
  void Play(const std::string& name);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnHappens(const Parameters& result);

  Ref<Unit> _unit;
  std::unordered_map<int32_t, Ptr<Parameters>> _announced;  // by the keys with which they happen
  std::string _last;
  double _lastTime = -1;
};

}  // namespace Zal
