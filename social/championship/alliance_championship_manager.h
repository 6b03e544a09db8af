// The championship of the alliances: the one that runs, the one for which the player can still collect, and how his
// alliance stands. Main thread only.
//
//   _listeners.Add(manager.Changed, this, &Screen::Refresh);
//   manager.RefreshStanding(championship->CurrentLeaderboardId);   // asks when what is known is older than a minute
//   if (const auto* standing = manager.FindStanding(id)) …
#pragma once
#include <deque>
#include <set>

#include "base/values/units_of_time.h"
#include "commands/alliance/championship_event.h"
#include "commands/alliance/championship_messages.h"
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "events/awaited_push.h"

namespace Zal {

class AllianceChampionshipManager : public ComponentSingleton<AllianceChampionshipManager> {
 public:
  using Championship = Ptr<IAllianceChampionshipEvent>;
  struct Standing {
    AlliancePointsChanged Points;
    int64_t KnownSince = 0;  // server time
  };

  // Each answers none when there is none.
  static Championship Find(const std::string& trackingId);
  static Championship GetActiveChampionship();
  static Championship GetChampionshipNotCollected();
  // The one that matters to the player: first he collects.
  static Championship Current();
  // It is over, and his alliance has reached a tier.
  static bool CanCollect(const IAllianceChampionshipEvent& championship);

  // Of the player's present alliance; none until the server has told it, be it before the game was started again.
  const Standing* FindStanding(int64_t scoreId) const;
  void RefreshStanding(int64_t scoreId, bool isForced = false);
  void TakeOver(const AlliancePointsChanged& points);
  void OnCollected(const CollectAllianceReward_Request& request, int64_t tier);
  Engine::Event<> Changed;

 private:
  static constexpr int64_t CACHE_EXPIRE_TIME = Orvex::MS_PER_MINUTE,
                           PAUSE_AFTER_REFUSAL = 10 * Orvex::MS_PER_SECOND;

  void OnEnabled() override;
  void OnDisabled() override;
  void FollowGuild();
  void RefreshStandings();
  void AskNext();
  Engine::Routine AskFor(int64_t scoreId);
  void EndAsking();
  Engine::Routine FollowEnd();
  void RefreshRewardCallToAction();

  // The answers don't say what they are about: one is asked for at a time.
  std::deque<int64_t> _asked;
  int32_t _questions = 0;
  AwaitedPush _points;
  std::map<int64_t, Standing> _standings;
  std::map<int64_t, int64_t> _refused;  // when the server last did so, by the same
  int64_t _guildId = 0;
  std::set<int64_t> _members;
  std::set<std::string> _toCollect;  // championships whose badge is shown
};

}  // namespace Zal
