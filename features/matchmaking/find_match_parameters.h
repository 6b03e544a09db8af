// Whom a search may find, and how it widens while nobody comes.
#pragma once
#include <string>
#include <vector>

#include "commands/battle/matchmaking_messages.h"
#include "data/records/battles/tournament_matchmaking_list.h"
#include "features/forward.h"

namespace Zal {

struct FindMatchParameters {
  struct Step {
    int32_t Radius = 0;  // in points, up and down
    float Seconds = 0;
  };

  int64_t BaseValue = 0;  // the player's own score
  int64_t MinValue = 0, MaxValue = 0;
  std::vector<Step> Steps;
  std::string Bracket;  // only players of the same one meet
  // What the steps are from, for battles of the arena.
  Ptr<ITournamentMatchmakingList> MatchmakingList;
  float MaxDuration = 0;  // in seconds, of all steps
  // At the server for matchmaking, if there is one. Otherwise at the game's.
  bool UseGlobalMatchmaking = false;

  // By the rules of the match controller's mode. A virtual score of 0 stands for the player's trophies. In a season,
  // its players meet each other.
  static FindMatchParameters ForPvP(int64_t virtualScore);
  // By the tournament's own rules, among those who are in it, too. A virtual score of 0 stands for the player's own.
  static FindMatchParameters ForTournament(int64_t virtualScore, const ITournamentEvent& tournament);
  // The one who has been asked only looks for a moment: the other one is there already.
  static FindMatchParameters ForFriends(int64_t accountId, int64_t friendId, bool isAsked);

  float DurationOfSteps() const;
  // How long a step waits for somebody: as long as the first. The last one lasts until the search is over.
  float SecondsOf(size_t step) const;
  // What is asked of the server at this step. In the arenas and in a season, it doesn't reach into a neighbouring arena that
  // limits creatures differently.
  Ptr<MatchmakingMakeRequest> RequestFor(const Step& step) const;

  // Of the season that names the pool.
  static int32_t PoolHash(const std::string& trackingId);

 private:
  void LimitScores(MatchmakingMakeRequest& request, const Step& step) const;
  void TakeSteps(const Ptr<ITournamentMatchmakingList>& list);
};

}  // namespace Zal
