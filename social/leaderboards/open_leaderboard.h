// Shows a ranking over the whole screen (social/leaderboards/screens): of a season, of a tournament, or of the alliances in a
// championship.
//
//   OpenLeaderboard(tournament);                                          // nothing happens without one
//   OpenAllianceLeaderboard(championship.CurrentLeaderboardId, title);
#pragma once
#include "commands/tournaments/tournament_event.h"

namespace Zal {

struct LeaderboardPopups {
  static constexpr std::string_view SEASON = "PopupLeaderboardSeasonalEvent",
                                    TOURNAMENT = "PopupLeaderboardSpecialEvent",
                                    CHAMPIONSHIP = "PopupLeaderboardChampionship";
  // --- What they are given
  static constexpr std::string_view TOURNAMENT_EVENT = "TournamentEvent",  // Ptr<ITournamentEvent>, or:
      CHAMPIONSHIP_ID = "ChampionshipId",                                  // int64_t: that of its leaderboard
      TITLE = "Title";                                                     // std::string, of a championship
};

void OpenLeaderboard(const Ptr<ITournamentEvent>& tournament);
void OpenAllianceLeaderboard(int64_t leaderboard, const std::string& title);

}  // namespace Zal
