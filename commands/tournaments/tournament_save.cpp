/*
 * Looks up the player's progression by the tracking id of a tournament and answers from it, with a
 * fixed value where there is no entry. The setters change only entries that exist, so a tournament
 * becomes known through Progressions and not through a score. Reward tiers lie in a map of their
 * own, which Describe leaves out.
 */
#include "commands/tournaments/tournament_save.h"

#include <algorithm>

namespace Zal {

// The short keys are what both sides agree on: a member can be renamed freely, its key can't.
void TournamentProgression::Describe(Fields& fields) {
  using Engine::Optional;
  fields("cs", Score, Optional{});
  fields("hs", HighScore, Optional{});
  fields("ms", MatchmakingScore, Optional{});
  fields("eid", EventId, Optional{});
  fields("ct", CloseTime, Optional{});
  fields("et", EndTime, Optional{});
  fields("rc", RewardCollected, Optional{});
  fields("bc", BattleCount, Optional{});
  fields("tt", TournamentType, Optional{});
  fields("fr", FinalRank, Optional{});
  fields("cl", CurrentLeaderBoard, Optional{});
  fields("td", NumberOfTakedowns, Optional{});
  fields("pap", IsParticipationAlliancePointsGiven, Optional{});
}

// The settings of the tournament choose between best and latest score. With a Score of 300 and a
// HighScore of 500, a tournament that ranks by high score gets 500, another one 300.
int64_t TournamentSave::GetPlayerScore(const ITournamentEvent& tournament) const {
  const std::string& id = tournament.TrackingId;
  return tournament.GetSettings().UseHighScoreForRank ? GetPlayerHighScore(id) : GetPlayerCurrentScore(id);
}

// A 0 can also be the true score of somebody who has entered; IsSubscribedToTournament tells the
// two apart.
int64_t TournamentSave::GetPlayerCurrentScore(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression ? progression->Score : 0;
}

int64_t TournamentSave::GetPlayerHighScore(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression ? progression->HighScore : 0;
}

int32_t TournamentSave::GetBattleCount(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression ? progression->BattleCount : 0;
}

int64_t TournamentSave::GetPlayerNumberOfTakedowns(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression ? progression->NumberOfTakedowns : 0;
}

int64_t TournamentSave::GetPlayerRank(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression ? progression->FinalRank : 0;
}

void TournamentSave::SetPlayerScore(const std::string& eventId, int64_t score) {
  auto* const progression = Find(eventId);
  if (!progression) return;
  progression->Score = score;
  // The high score never sinks here: from 500, a new score of 300 leaves it at 500, and one of 700
  // raises it to 700.
  progression->HighScore = std::max(progression->HighScore, score);
}

bool TournamentSave::IsRewardCollected(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return !progression || progression->RewardCollected;
}

// Answers false without an entry, where IsRewardCollected answers true, so the two can't share one
// default.
bool TournamentSave::IsAllianceParticipationPointsGiven(const std::string& eventId) const {
  const auto* const progression = Find(eventId);
  return progression && progression->IsParticipationAlliancePointsGiven;
}

void TournamentSave::SetAllianceParticipationPointsGiven(const std::string& eventId, bool state) {
  if (auto* const progression = Find(eventId)) progression->IsParticipationAlliancePointsGiven = state;
}

// Searches instead of using the index operator, which would insert a tier of 0 and isn't allowed
// in a const method. Tier 0 thus stays distinct from -1.
int32_t TournamentSave::GetPreviousRewardTier(const std::string& eventId) const {
  const auto tier = _previousRewardsTier.find(eventId);
  return tier == _previousRewardsTier.end() ? -1 : tier->second;
}

}  // namespace Zal
