// Shows a ranking over the whole screen (social/leaderboards/screens): of a season, of a tournament, or of the alliances in a
// championship.
//
//   OpenLeaderboard(tournament);                                          // nothing happens without one
//   OpenAllianceLeaderboard(championship.CurrentLeaderboardId, title);
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "core/params/parameter_key.h"

namespace Zal {

// Former is the one before. Only while it is running, places change.
enum class ChampionshipTime { Running, Over, Former };

struct LeaderboardPopups {
  static constexpr std::string_view SEASON = "PopupLeaderboardSeasonalEvent",
                                    TOURNAMENT = "PopupLeaderboardSpecialEvent",
                                    CHAMPIONSHIP = "PopupLeaderboardChampionship";
  // --- What they are given
  static constexpr Key<Ptr<ITournamentEvent>> TOURNAMENT_EVENT = "TournamentEvent";  // or:
  static constexpr Key<int64_t> CHAMPIONSHIP_ID = "ChampionshipId";  // that of its leaderboard
  static constexpr Key<std::string> TITLE = "Title";                 // of a championship
  static constexpr Key<ChampionshipTime> CHAMPIONSHIP_TIME = "ChampionshipTime";
};

void OpenLeaderboard(const Ptr<ITournamentEvent>& tournament);
void OpenAllianceLeaderboard(int64_t leaderboard, const std::string& title,
                             ChampionshipTime time = ChampionshipTime::Running);

}  // namespace Zal
