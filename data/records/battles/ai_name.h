// Enumerations that several records of battles share.
#pragma once
#include "data/framework/record.h"

namespace Zal {

// How well a computer opponent plays. The server knows what each of them does.
enum class AIName { Toto, Little_Timmy, Norman, Varkhan, Kel_Vorin, Paramecium };
EnumerationNames NamesOf(AIName);

// How matchmaking scores are computed.
enum class MatchmakingCalculation { classicTrophies, aggressiveConfig };
EnumerationNames NamesOf(MatchmakingCalculation);

}  // namespace Zal
