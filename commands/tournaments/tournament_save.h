// Where the player stands in the tournaments that he has entered, by their tracking ids, as the server last told it.
//
//   PlayerSave::Instance().Get<TournamentSave>().GetPlayerScore(*tournament)
#pragma once
#include "base/values/dictionary.h"
#include "commands/tournaments/tournament_event.h"

namespace Zal {

// What the last battle added to the takedowns. Nobody sets it.
struct TournamentUpdateMatchEnded {
  std::string TournamentEventId;
  int64_t LastScore = 0;  // before the battle
  int64_t ScoreObtainedInBattle = 0;
};

struct TournamentProgression {
  void Describe(Fields& fields);

  int64_t Score = 0, HighScore = 0, MatchmakingScore = 0;
  std::string EventId;
  int64_t CloseTime = 0, EndTime = 0;  // milliseconds since 1970
  bool RewardCollected = false;
  int32_t BattleCount = 0;
  Zal::TournamentType TournamentType = Zal::TournamentType::Invalid;
  int64_t FinalRank = 0;  // the present one until the tournament is over; 0 for none
  int64_t CurrentLeaderBoard = 0;
  int64_t NumberOfTakedowns = 0;
  bool IsParticipationAlliancePointsGiven = false;
};

class TournamentSave {
 public:
  void Describe(Fields& fields) { fields("tpm", Progressions, Engine::Optional{}); }

  // None for a tournament that the player hasn't entered.
  TournamentProgression* Find(const std::string& eventId) { return Progressions.Find(eventId); }
  const TournamentProgression* Find(const std::string& eventId) const { return Progressions.Find(eventId); }
  bool IsSubscribedToTournament(const std::string& eventId) const { return Progressions.Contains(eventId); }

  // --- 0 for a tournament that he hasn't entered
  // The one by which the tournament ranks.
  int64_t GetPlayerScore(const ITournamentEvent& tournament) const;
  int64_t GetPlayerCurrentScore(const std::string& eventId) const;
  int64_t GetPlayerHighScore(const std::string& eventId) const;
  int32_t GetBattleCount(const std::string& eventId) const;
  int64_t GetPlayerNumberOfTakedowns(const std::string& eventId) const;
  int64_t GetPlayerRank(const std::string& eventId) const;

  void SetPlayerScore(const std::string& eventId, int64_t score);
  // There is nothing to collect for somebody who hasn't entered.
  bool IsRewardCollected(const std::string& eventId) const;
  bool IsAllianceParticipationPointsGiven(const std::string& eventId) const;
  void SetAllianceParticipationPointsGiven(const std::string& eventId, bool state);

  Orvex::Dictionary<std::string, TournamentProgression> Progressions;

  // --- Kept by this client alone, until the server tells anything new
  std::optional<TournamentUpdateMatchEnded> LastBattle;
  int32_t GetPreviousRewardTier(const std::string& eventId) const;  // -1 for none
  void SaveOrUpdatePreviousRewardTier(const std::string& eventId, int32_t tier) {
    _previousRewardsTier[eventId] = tier;
  }

 private:
  std::unordered_map<std::string, int32_t> _previousRewardsTier;
};

}  // namespace Zal
