#include "data/records/battles/tournament_rewards.h"

#include <algorithm>

namespace Zal {

void TournamentRewardsEndMatch::Describe(Fields& fields) {
  fields("mint", MinMedals);
  fields("won", MedalWon);
  fields("los", MedalLost);
  fields("sbp", MedalStepPerBonusPoint);
  fields("mbp", MaxBonusPoint);
}

void TournamentRewardsEndMatchData::Describe(Fields& fields) {
  TournamentRewardsEndMatch::Describe(fields);
  fields("tbr", TopBarReward);
}

void TournamentRewardsEndMatchList::Describe(Fields& fields) { fields("rem", RewardsEndMatch); }

void PrizeBracket::Describe(Fields& fields) {
  fields("p", Position);
  fields("t", Score);
  fields("n", BracketLocId);
}

void PrizeBracketData::Describe(Fields& fields) {
  PrizeBracket::Describe(fields);
  fields("rwds", Rewards);
}

void PrizeBracketList::Describe(Fields& fields) { fields("brk", PrizeBrackets); }

Ptr<PrizeBracketData> PrizeBracketData::Clone() const {
  auto clone = New<PrizeBracketData>();
  clone->Position = Position;
  clone->Score = Score;
  clone->BracketLocId = BracketLocId;
  for (const auto& reward : Rewards) clone->Rewards.push_back(reward->Clone());
  return clone;
}

Ptr<PrizeBracketList> PrizeBracketList::Clone() const {
  auto clone = New<PrizeBracketList>();
  for (const auto& bracket : PrizeBrackets) clone->PrizeBrackets.push_back(bracket->Clone());
  return clone;
}

// --- What all tournaments have in common

bool PrizeBracket::IsPlayerInBracket(int64_t rank, int64_t score) const {
  return score >= Score && (!IsPositionDefined() || (rank >= 1 && rank <= Position));
}

std::vector<Ptr<IRewardItem>> IPrizeBracketList::GetRewards(int64_t rank, int64_t score) const {
  for (const auto& bracket : GetPrizeBrackets()) {
    if (bracket->IsPlayerInBracket(rank, score)) return bracket->GetRewards();
  }
  return {};
}

int32_t IPrizeBracketList::GetPlayerRewardTier(int64_t rank, int64_t score) const {
  const auto brackets = GetPrizeBrackets();
  const auto reached = std::ranges::find_if(
      brackets, [rank, score](const auto& bracket) { return bracket->IsPlayerInBracket(rank, score); });
  return rank < 1 || reached == brackets.end() ? -1 : static_cast<int32_t>(reached - brackets.begin());
}

}  // namespace Zal
