// In which arena a battle is fought.
#pragma once
#include "battle/model/game_mode_settings.h"

namespace Zal {

// By the mode and what the match is about. The settings keep their arena where neither says anything.
void ChooseArena(GameModeSettings& settings, const MatchData& matchData);

}  // namespace Zal
