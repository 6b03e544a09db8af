// Shows a ranking over the whole screen (social/leaderboards/screens): of a season, of a tournament, or of the alliances in a
// championship.
//
//   OpenLeaderboard(tournament);                                          // nothing happens without one
//   OpenAllianceLeaderboard(championship.CurrentLeaderboardId, title);
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "core/params/parameter_key.h"

namespace Zal {

struct LeaderboardPopups {
  static constexpr std::string_view SEASON = "PopupLeaderboardSeasonalEvent",
                                    TOURNAMENT = "PopupLeaderboardSpecialEvent",
                                    CHAMPIONSHIP = "PopupLeaderboardChampionship";
  // --- What they are given
  static constexpr Key<Ptr<ITournamentEvent>> TOURNAMENT_EVENT = "TournamentEvent";  // or:
  static constexpr Key<int64_t> CHAMPIONSHIP_ID = "ChampionshipId";  // that of its leaderboard
  static constexpr Key<std::string> TITLE = "Title";                 // of a championship
  static constexpr Key<bool> IS_FORMER = "IsFormer";                 // it is over
};

void OpenLeaderboard(const Ptr<ITournamentEvent>& tournament);
enum class ChampionshipTime { Present, Former };
void OpenAllianceLeaderboard(int64_t leaderboard, const std::string& title,
                             ChampionshipTime time = ChampionshipTime::Present);

}  // namespace Zal
