// Holds the tournaments in force, by kind and in the order in which they begin, and asks the server to let the player in
// and to pay him. EventDelegate::TournamentsChanged tells when these are others, not when one of them opens or closes. There
// once, and in every scene. Main thread only.
//
//   const auto season = TournamentEventManager::Instance().GetCurrentSeasonalTournament();   // or none
#pragma once
#include <map>

#include "commands/tournaments/tournament_event.h"
#include "core/singleton/component_singleton.h"
#include "data/records/battles/arena_static_data.h"
#include "events/awaited_push.h"
#include "features/live_events/live_events.h"
#include "ui/shell/input_block.h"

namespace Zal {

class TournamentEventManager : public ComponentSingleton<TournamentEventManager> {
 public:
  using Tournament = Ptr<ITournamentEvent>;
  using Tournaments = std::vector<Tournament>;

  const Tournaments& GetTournaments(TournamentType type) const;
  // --- None when there is no such tournament
  Tournament GetTournament(const std::string& trackingId) const;
  Tournament GetEarliestTournamentSubscribed(TournamentType type) const;
  Tournament GetEarliestTournamentNotSubscribed(TournamentType type) const;
  Tournament GetEarliestTournamentNotCollected(TournamentType type) const;
  Tournament GetLatestTournament(TournamentType type) const;
  Tournament GetLastPlayedTournament(TournamentType type) const;
  // The one in which the player is, or whose rewards wait for him, or that he can enter, now or once it opens.
  Tournament GetCurrentSeasonalTournament() const;
  // The ranking of the season that runs, or comes next, or was last; 0 without any.
  int64_t GetSeasonalLeaderboardId() const;

  // --- For lists
  Tournaments GetAllActiveTournaments(TournamentType type) const;
  Tournaments GetAllUpcomingTournaments(TournamentType type) const;
  // Over, and nothing left to do.
  Tournaments GetAllEndedTournaments(TournamentType type) const;
  Tournaments GetAllTournamentsNotCollected(TournamentType type) const;
  bool HasVisibleTournament(TournamentType type) const;
  // Of equal ones the first; none of none.
  static Tournament GetEarliestGlimraStart(const Tournaments& list);
  static Tournament GetEarliestTournamentStart(const Tournaments& list);
  static Tournament GetEarliestTournamentEnd(const Tournaments& list);
  static Tournament GetEarliestGlimraEnd(const Tournaments& list);

  // The player's place has changed. Nothing happens for a tournament that isn't there.
  static void RefreshLeaderboard(const std::string& trackingId);

  // Marks those whose rewards can be collected.
  void RefreshTournamentCallToAction(TournamentType type) const;

  // --- The player. No input is taken until the server has answered.
  // Ends with EventDelegate::TournamentSubscribed, unless he is in it already.
  void TryToSubscribeToTournament(const ITournamentEvent& tournament);
  // Ends with EventDelegate::TournamentRewardRedeemed when there was something to collect, or no answer came.
  void TryToCollectTournamentRewards(const ITournamentEvent& tournament);
  // For the answers.
  void EndWait() {
    _wait = {};
    _push.End();
  }

  // --- The elite arena, for the best of a season
  Ptr<ArenaStaticData> GetEliteArena() const;
  bool IsEliteArenaEnabled() const { return bool(GetEliteArena()); }
  // The player is in a season that has one, or still has to collect its rewards. Whether he is good enough for it is
  // the data manager's to say.
  bool IsSubscribedToEliteArena() const;

 private:
  void OnCreated() override;
  void Refresh();
  Engine::Routine KeepBadges();
  void Wait(const char* what);
  // Its rankings are there before anybody looks at them.
  void FetchLeaderboards(const ITournamentEvent& tournament) const;

  std::map<TournamentType, Tournaments> _tournamentEvents;
  InputBlock _wait;  // for the server
  AwaitedPush _push;
};

}  // namespace Zal
