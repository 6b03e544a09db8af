#include "ui/tournaments/reward_tier.h"

#include "features/tournaments/tournament_save.h"
#include "session/player/player_save.h"

namespace Zal {

int64_t GetScoreForRewards(const ITournamentEvent& tournament) {
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  return tournament.GetSettings().UseHighScoreForRewards ? save.GetPlayerHighScore(tournament.TrackingId)
                                                         : save.GetPlayerCurrentScore(tournament.TrackingId);
}

int32_t GetRewardTier(const ITournamentEvent& tournament, int64_t rank) {
  const auto data = tournament.GetTournamentData();
  const auto prizes = data && tournament.IsSubscribed() ? data->GetPrizeBrackets() : nullptr;
  return prizes ? prizes->GetPlayerRewardTier(rank, GetScoreForRewards(tournament)) : -1;
}

}  // namespace Zal
