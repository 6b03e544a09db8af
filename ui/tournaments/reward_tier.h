// Which of a tournament's prize brackets the player has reached.
#pragma once
#include "commands/tournaments/tournament_event.h"

namespace Zal {

// The score by which the tournament pays: the best one or the present one.
int64_t GetScoreForRewards(const ITournamentEvent& tournament);
// The bracket's place in the list of them; -1 for none.
int32_t GetRewardTier(const ITournamentEvent& tournament, int64_t rank);

// What a season pays on top to those who end it in the elite arena; none for other tournaments.
Ptr<IPrizeBracketList> GetElitePrizes(const ITournamentEvent& tournament);
int32_t GetEliteRewardTier(const ITournamentEvent& tournament, int64_t rank);

}  // namespace Zal
