#include "commands/battle_pass/battle_pass_save.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/battle_pass_config.h"

namespace Zal {

using Engine::Optional;

EnumerationNames NamesOf(PassTrack) {
  static constexpr auto NAMES = NumberedNames("free", "paid");
  return NAMES;
}

void BattlePassSave::Describe(Fields& fields) {
  fields("xp", Experience, Optional{});
  fields("csi", CurrentStepIndex, Optional{});
  fields("pil", PlayerInitialLevel, Optional{});
  fields("pop", PlayerOwnsPass, Optional{});
  fields("pogpp", PlayerOwnsGrandPremiumPass, Optional{});
  fields("pt", FirstEngageTimestamp, Optional{});
  fields("lss", LastStepSeen, Optional{});
  fields("hsip", HasSeenIntroPopup, Optional{});
  fields("hsesp", HasSeenEndingSoonPopup, Optional{});
  fields("epst", EndPopSeenTimestamp, Optional{});
  fields("frc", FreeRewardsCollected, Optional{});
  fields("prc", PaidRewardsCollected, Optional{});
  fields("ap", ActivePerks, Optional{});
}

bool BattlePassSave::HasCollected(int32_t step, PassTrack track) const {
  return (track == PassTrack::Free ? FreeRewardsCollected : PaidRewardsCollected)
      .contains(std::to_string(step));
}

void BattlePassSave::SetCollected(int32_t step, PassTrack track) {
  (track == PassTrack::Free ? FreeRewardsCollected : PaidRewardsCollected)[std::to_string(step)] = true;
}

bool BattlePassSave::HasAll(const BattlePassEvent& season, int32_t step, PassTrack track) const {
  if (HasCollected(step, track)) return true;
  const auto reward = season.GetReward(step, int32_t(track));
  return reward && reward->ContainsAllOwnedCollectibles() &&
         RewardItemValue::GetAlternateRewardData({nullptr, reward}).Reward == reward;
}

bool BattlePassSave::CanCollect(const BattlePassEvent& season, int32_t step, PassTrack track) const {
  return step >= 0 && step < CurrentStepIndex && OwnsTrack(track) && season.GetReward(step, int32_t(track)) &&
         !HasAll(season, step, track);
}

std::optional<int32_t> BattlePassSave::FirstToCollect(const BattlePassEvent& season) const {
  for (int32_t step = 0; step < CurrentStepIndex; step++) {
    if (CanCollect(season, step, PassTrack::Free) || CanCollect(season, step, PassTrack::Paid)) return step;
  }
  return std::nullopt;
}

int32_t BattlePassSave::CountReachableSteps(const BattlePassEvent& season) const {
  return season.IsOver() ? std::min(CurrentStepIndex, season.GetStepCount()) : season.GetStepCount();
}

void BattlePassSave::RefreshPerks() {
  ActivePerks.clear();
  const auto config = GetConfiguration<BattlePassConfig>();
  if (config && !config->BonusXpPerk.IsEmpty() && RunningGame::Current().HasActiveSubscription())
    ActivePerks.push_back(config->BonusXpPerk.Guid);
}

int32_t BattlePassSave::AddExperience(const BattlePassEvent& season, int64_t points) {
  const int32_t end = season.GetStepCount(), begin = CurrentStepIndex;
  if (begin >= end || points <= 0) return 0;
  int64_t left = Experience + points;
  while (CurrentStepIndex < end && left >= season.GetPointsNeeded(CurrentStepIndex))
    left -= season.GetPointsNeeded(CurrentStepIndex++);
  Experience = CurrentStepIndex < end ? static_cast<int32_t>(left) : 0;
  return CurrentStepIndex - begin;
}

}  // namespace Zal
