// The voice of the sheet's creature, and the sounds of what happens to it. Of the creature's own sounds one plays at a
// time, and only for those that the player owns; the others belong to the laboratory.
#pragma once
#include <array>

#include "content/audio/audio_event.h"
#include "engine/scene/component.h"
#include "events/audio_events.h"

namespace Zal {

class LabSoundController : public Engine::Component {
 private:
  using Sound = Engine::Ptr<AudioEvent>;

  void OnEnabled() override;
  void OnDisabled() override;

  void ListenToCreature();
  void ListenToUpgrades();
  void ListenToFusion();
  void LoadUnlockSound();
  void PlayOwn(const Sound& sound);
  void PlayTracked(const Sound& sound);
  void StopCurrentSfx();

  Sound _idle, _interact, _levelUp;  // of the creature
  Sound _unlock;                     // of its rarity
  int32_t _audioEventId = -1;        // the one that plays; -1 for none
};

}  // namespace Zal
