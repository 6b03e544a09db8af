// What the parts of the game are told when the player goes there. GameStateController::GoTo... sets most of it.
#pragma once
#include <string>

#include "core/params/parameter_key.h"
#include "data/records/forward.h"

namespace Zal {

struct ArenaInfoParameters {
  static constexpr Key<bool> IS_UNLOCKED = "ArenaUnlocked";
};

struct CharacterSheetParameters {
  static constexpr Key<Engine::Ptr<CreatureStaticData>> SPECIES = "creatureData";
  // Where the back button leads; may be missing.
  static constexpr Key<Engine::Ptr<CreatureStaticData>> PREVIOUS_SPECIES = "PreviousCreatureData";
  static constexpr Key<std::string> SCENE = "Scene";
};

struct VaVezerodeParameters {
  static constexpr Key<Engine::Ptr<CreatureStaticData>> SPECIES = "creatureData";
  static constexpr Key<std::string> SKIN = "skin";
  static constexpr Key<Engine::Ptr<Parameters>> SOUNDS = "sfxParams";  // CreatureSoundParameters
};

// The creature's voice, as the sheet has loaded it. Any may be missing.
struct CreatureSoundParameters {
  static constexpr Key<Engine::Ptr<AudioEvent>> IDLE = "idle", INTERACT = "interact", LEVEL_UP = "levelup";
};

}  // namespace Zal
