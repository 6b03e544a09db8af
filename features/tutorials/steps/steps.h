// Which steps and conditions the first-time tutorial can be made of. What they mean is said with their records, in
// data/records/tutorials.
#pragma once
#include <string_view>

#include "engine/scene/forward.h"

namespace Zal {

void DefineGameSteps(Engine::World& world);  // what the player can touch, which map he sees, what he is given
void DefineTapSteps(Engine::World& world);   // he taps one thing
void DefinePlaySteps(Engine::World& world);  // he catches, and tells where he is
void DefineCampaignSteps(Engine::World& world);  // he chooses a mission on the campaign's map, and wins it
void DefinePopupSteps(Engine::World& world);     // something is shown to him
void DefineConditions(Engine::World& world);

// A popup that a step has just shown closes when the run ends before the player has answered: the next run shows its own.
void CloseWithRun(std::string_view popupId);

}  // namespace Zal
