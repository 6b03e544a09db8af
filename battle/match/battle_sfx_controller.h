// The voice of a creature in a battle: what it does has a sound, of its species or else of its family. One sound at a time
// is its present one and ends with what the creature does; some others are heard on top of it.
#pragma once
#include "battle/match/unit.h"
#include "data/records/creatures/creature_sounds.h"

namespace Zal {

class BattleSfxController : public Engine::Component {
 public:
  // Picks one of the sounds of a species or of its family; empty for silence.
  using Slot = std::function<const SoundLink&(const CreatureSounds& sounds)>;

 private:
  enum class Kind { Current, OneOff };

  void OnEnabled() override;
  void OnDestroyed() override { StopCurrent(); }

  void OnState(const std::string& state, int32_t number, int32_t body);
  void OnAbility(const std::string& type, int32_t alternative, int32_t body);
  void OnLeft();
  void Play(const Slot& slot, Kind kind, int32_t body);
  Ptr<AudioEvent> FromItsPlace(const Ptr<AudioEvent>& sound, Kind kind) const;
  void Start(const Ptr<AudioEvent>& original, Kind kind);
  void StopCurrent();

  Ref<Unit> _unit;
  bool _isOnTheBoard = false;
  int32_t _audioEventId = 0;  // of the present sound; 0 for none
};

}  // namespace Zal
