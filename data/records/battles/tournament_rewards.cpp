#include "data/records/battles/tournament_rewards.h"

#include <algorithm>

namespace Zal {

void TournamentRewardsEndMatchData::Describe(Fields& fields) {
  fields("mint", MinMedals);
  fields("won", MedalWon);
  fields("los", MedalLost);
  fields("sbp", MedalStepPerBonusPoint);
  fields("mbp", MaxBonusPoint);
  fields("tbr", TopBarReward);
}

void TournamentRewardsEndMatchList::Describe(Fields& fields) { fields("rem", RewardsEndMatch); }

void PrizeBracketData::Describe(Fields& fields) {
  fields("p", Position);
  fields("t", Score);
  fields("n", BracketLocId);
  fields("rwds", Rewards);
}

void PrizeBracketList::Describe(Fields& fields) { fields("brk", PrizeBrackets); }

bool PrizeBracketData::IsPlayerInBracket(int64_t rank, int64_t score) const {
  return score >= Score && (!IsPositionDefined() || (rank >= 1 && rank <= Position));
}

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

int32_t PrizeBracketList::FindBracket(int64_t rank, int64_t score) const {
  const auto bracket = std::ranges::find_if(
      PrizeBrackets, [rank, score](const auto& prize) { return prize->IsPlayerInBracket(rank, score); });
  return bracket == PrizeBrackets.end() ? -1 : static_cast<int32_t>(bracket - PrizeBrackets.begin());
}

std::vector<Ptr<IRewardItem>> PrizeBracketList::GetRewards(int64_t rank, int64_t score) const {
  const int32_t place = FindBracket(rank, score);
  return place < 0 ? std::vector<Ptr<IRewardItem>>()
                   : PrizeBrackets[static_cast<size_t>(place)]->GetRewards();
}

int32_t PrizeBracketList::GetPlayerRewardTier(int64_t rank, int64_t score) const {
  return rank < 1 ? -1 : FindBracket(rank, score);
}

}  // namespace Zal
