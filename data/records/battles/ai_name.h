// Enumerations that several records of battles share.
#pragma once
#include "data/framework/record.h"

namespace Zal {

// How a computer opponent plays: on the server, Little_Timmy chooses at random, and all others play alike.
enum class AIName { Toto, Little_Timmy, Norman, Varkhan, Kel_Vorin, Paramecium };
EnumerationNames NamesOf(AIName);

// How matchmaking scores are computed.
enum class MatchmakingCalculation { classicTrophies, aggressiveConfig };
EnumerationNames NamesOf(MatchmakingCalculation);

}  // namespace Zal
