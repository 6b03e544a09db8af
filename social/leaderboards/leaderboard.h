// One ranking of players or alliances, as far as the client knows it: the best 500, and those around the player or his
// alliance. It lies on the device as well, so that there is something to show at once. Main thread only.
//
//   const Ptr<Leaderboard> season = LeaderboardProvider::Instance().Get(tournament.CurrentLeaderboardId);
//   _listeners.Add(season->Refreshed, [this] { Show(); });
//   season->Refresh();
#pragma once
#include <memory>

#include "base/values/dictionary.h"
#include "base/values/units_of_time.h"
#include "engine/core/event.h"
#include "engine/fields/fields.h"
#include "engine/scene/routine.h"

namespace Zal {

using Engine::Fields;
using Engine::Ptr;

enum class LeaderboardType : int32_t { Invalid = -1, Player, Guild };

struct LeaderboardEntry {
  void Describe(Fields& fields);
  bool IsRanked() const { return Rank >= 1; }

  int64_t Score = 0;
  int32_t Rank = -1;
  int32_t Differential = 0;  // how many places he has moved up since he last stood elsewhere
};

// By the id of the account or the alliance, the best ones first.
using LeaderboardEntries = Orvex::Dictionary<int64_t, LeaderboardEntry>;

struct LeaderboardScores {
  void Describe(Fields& fields);

  LeaderboardType Type = LeaderboardType::Invalid;
  // In the server's time; 0 for never.
  int64_t LastTopRefreshTime = 0, LastFocusRefreshTime = 0;
  LeaderboardEntries TopScores, FocusScores;
};

class Leaderboard : public Engine::Object, public std::enable_shared_from_this<Leaderboard> {
 public:
  static constexpr int32_t TOP_SIZE = 500, FOCUS_RANGE = 25;
  static constexpr int64_t EXPIRATION_TIME = 3 * Orvex::MS_PER_MINUTE;

  // Of this account, with what the device has of it.
  Leaderboard(int64_t id, LeaderboardType type, int64_t account);

  const int64_t Id;
  const LeaderboardScores& Scores() const { return _scores; }
  bool IsEmpty() const { return _scores.TopScores.empty(); }
  // That from around the player comes first. Without a rank for who isn't in it.
  LeaderboardEntry GetEntry(int64_t entity) const;
  // The player, or his alliance; 0 without one.
  int64_t GetFocusEntity() const;

  // Asks the server for what is older than three minutes, or for all of it.
  void Refresh(bool isForced = false);
  // For each part on its own, also when there was nothing new, or the server didn't answer.
  Engine::Event<> Refreshed;
  // When Refresh will ask again, in the server's time.
  int64_t GetNextRefreshTime() const;

  // In the application's persistent folder. There is one for each account, with a file for each id.
  static constexpr const char* FOLDER = "leaderboards";
  // What a place has become, by where everybody stood before.
  static LeaderboardEntries Compare(std::vector<std::pair<int64_t, LeaderboardEntry>> now,
                                    const LeaderboardEntries& before);

 private:
  // After a failure, the server is left alone for a while.
  struct Part {
    Engine::Routine (*Fetch)(Ptr<Leaderboard>);
    bool IsAsked = false;
    bool MustBeAskedAgain = false;  // something has changed meanwhile
    int64_t MayBeAskedFrom = 0;
  };

  static Engine::Routine FetchTop(Ptr<Leaderboard> self);
  template <class Request>
  static Engine::Routine FetchTopOf(Ptr<Leaderboard> self);
  static Engine::Routine FetchFocus(Ptr<Leaderboard> self);
  void Ask(Part& part);
  void End(Part& part, bool hasAnswered);
  void Save() const;

  const int64_t _account;
  LeaderboardScores _scores;
  Part _top{&FetchTop}, _focus{&FetchFocus};
};

}  // namespace Zal
