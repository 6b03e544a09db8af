// Says how a sound goes by what its name says, so that every sound is there without a recording: "Sfx_Reward" rises on
// bells, "Sfx_Close" falls on mallets. A name without a known word gets a soft sound of its own.
//
//   Music_…            an endless piece (engine/audio/composer.h); "Music_Victory" and its like are short
//   …Ambience, …Rain   a bed of wind or water that loops
//   Voice_FAMILY_SIZE_…   a creature: its family's throat, and its size's depth
#pragma once
#include <string>

#include "engine/audio/score.h"

namespace Engine {

Score ScoreFor(const std::string& name);

}  // namespace Engine
