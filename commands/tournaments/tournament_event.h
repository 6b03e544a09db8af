// A tournament: a live event within which players fight for a score, alone for a while, and are paid by their rank at its
// end. A season is the tournament of the arena: its score is the player's trophies. Special events have medals of their
// own.
//
// It goes from its opening to its close, both counted from the beginning of its live event, which may last longer. The
// ranks are known five minutes after the close. What the player has reached in it is in his TournamentSave.
#pragma once
#include "base/liveops/glimra_event.h"
#include "base/values/units_of_time.h"
#include "data/records/battles/tournament_data.h"

namespace Zal {

enum class TournamentType { Invalid, Seasonal, SpecialEvent };
EnumerationNames NamesOf(TournamentType);

// What both kinds of events carry under the same names.
struct TournamentSettings {
  std::string TournamentTitle, TournamentDescription;  // localisation keys
  std::string TournamentImage, TournamentBigImage;     // paths of the content network
  bool UseHighScoreForRank = false;                    // otherwise the present one
  bool UseHighScoreForRewards = true;                  // the same
  TournamentType Type = TournamentType::Invalid;
  int64_t AlliancePointsMultiplier = 0;  // of what is won meanwhile
  int64_t NumberOfTakedowns = 100;       // for the alliance's bonus
  int64_t AllianceBonusPoints = 1;
  bool LevelRestriction = true;   // all creatures fight at the level of the mode
  bool RarityRestriction = true;  // milestones count up to those of the highest rarity allowed
  bool IsSuddenDeath = false;     // a single victory decides the battle

  void DescribeSettings(Fields& fields);
};

class ITournamentEvent : public Orvex::GlimraEvent {
 public:
  // How long the server takes to compute the ranks, in milliseconds.
  static constexpr int64_t COMPUTING_DELTA_TIME = 5 * Orvex::MS_PER_MINUTE;

  int64_t CurrentLeaderboardId = 0, PreviousLeaderboardId = 0, EliteArenaWinLossLeaderboardId = 0;
  int64_t StartDeltaTime = 0, EndDeltaTime = 0;  // hours from the event's beginning

  virtual bool IsValid() const { return true; }
  virtual const TournamentSettings& GetSettings() const = 0;
  // None when the event has none.
  virtual Ptr<ITournamentData> GetTournamentData() const = 0;
  // The computer may step in.
  virtual bool GetAi() const = 0;
  TournamentType GetType() const { return GetSettings().Type; }

  // --- Its course
  Orvex::DateTime GetTournamentStartDate() const;
  Orvex::DateTime GetTournamentEndDate() const;
  int64_t GetTournamentOpenTimeInMillisec() const { return GetTournamentStartDate().ToUnixMilliseconds(); }
  int64_t GetTournamentCloseTimeInMillisec() const { return GetTournamentEndDate().ToUnixMilliseconds(); }
  bool IsOver() const;
  bool IsRunning() const;
  bool IsRankCalculationDone(int64_t currentTime) const {
    return currentTime >= GetTournamentCloseTimeInMillisec() + COMPUTING_DELTA_TIME;
  }

  // --- Its rules
  using Rules = std::vector<Ptr<ITournamentRuleData>>;
  using TeamRules = std::vector<Ptr<ITournamentTeamRuleData>>;
  virtual Rules GetRules() const = 0;
  virtual TeamRules GetTeamRules() const = 0;
  // Both, to be shown.
  std::vector<Ptr<IBaseTournamentData>> GetAllRules() const;
  bool GetLevelRestriction() const { return GetSettings().LevelRestriction; }
  // Milestones of higher levels than this don't count.
  int32_t GetHighestMilestoneCreatureLevelAllowed() const;
  bool CanGiveBonusPoint() const;

  // --- The player of this client
  bool IsSubscribed() const;
  bool HasParticipated() const { return IsSubscribed(); }
  // Also when a special event has brought him nothing, but not when he hasn't entered.
  bool HasCollectedReward() const;

 protected:
  void DescribeCourse(Fields& fields);
  virtual std::vector<DataLink<RarityStaticData>> GetRaritiesAllowed() const = 0;

 private:
  bool HasWonNothing() const;
};

}  // namespace Zal
