// The voice of the creature in the player's surroundings. Its sheet has loaded its sounds already, and hands them over.
#pragma once
#include "core/params/parameters.h"
#include "engine/core/listeners.h"
#include "features/sanctuaries/scene/sanctuary_sfx_controller.h"

namespace Zal {

class ArSoundController : public Engine::Component {
 public:
  // By "idle", "interact" and "levelup", as far as there are any.
  void InitSfxData(const Engine::Ptr<Parameters>& sounds) { _sounds = sounds; }
  void AssignLoadedAudio(SanctuarySfxController& voice) const;

 private:
  Engine::Ptr<Parameters> _sounds;
};

}  // namespace Zal
