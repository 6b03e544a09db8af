// In which arena a battle is fought.
#pragma once
#include "battle/arena/shown_arena.h"
#include "battle/model/game_mode_settings.h"

namespace Zal {

// By the mode and what the match is about. The settings keep their arena where neither says anything.
void ChooseArena(GameModeSettings& settings, const MatchData& matchData);

class MatchController;
// Of the battle that it prepares, as far as that is known.
ShownArena ShownArenaOf(const MatchController& match);

}  // namespace Zal
