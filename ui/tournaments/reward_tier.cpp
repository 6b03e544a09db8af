#include "ui/tournaments/reward_tier.h"

#include "commands/tournaments/tournament_save.h"
#include "data/manager/data_manager.h"
#include "features/tournaments/tournament_event_manager.h"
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

Ptr<IPrizeBracketList> GetElitePrizes(const ITournamentEvent& tournament) {
  const auto data = tournament.GetTournamentData();
  const bool hasElite = tournament.GetType() == TournamentType::Seasonal &&
                        TournamentEventManager::Instance().IsEliteArenaEnabled();
  return data && hasElite ? data->GetEliteArenaPrizeBrackets() : nullptr;
}

int32_t GetEliteRewardTier(const ITournamentEvent& tournament, int64_t rank) {
  const auto prizes = GetElitePrizes(tournament);
  // Who is in that arena has the trophies for it now, whatever his best score picks there.
  const int64_t trophies =
      PlayerSave::Instance().Get<TournamentSave>().GetPlayerCurrentScore(tournament.TrackingId);
  const bool isElite =
      tournament.IsSubscribed() && DataManager::Instance().MeetsEliteArenaRequirements(trophies, rank);
  return prizes && isElite ? prizes->GetPlayerRewardTier(rank, GetScoreForRewards(tournament)) : -1;
}

}  // namespace Zal
