// Takes over the experience that an answer has brought: tells what the player gained, and then replaces his status, which
// has it all.
#pragma once
#include "commands/player/experience_gained.h"

namespace Zal {

void TakeOverExperience(const ExperienceGained& answer);

}  // namespace Zal
