/*
 * Runs the data side of a battle pass season: its steps, their rewards and costs, its timing and
 * the checks on its content. A season holds a list of steps, and a step holds rewards that lead
 * through a product to the reward data. Lookups by step number check the range and null entries
 * first, then use the step's own value or fall back to the shared BattlePassConfig. The time left
 * is measured against the server's clock.
 */
#include "data/records/events/battle_pass_event.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/store/store_item_object.h"

namespace Zal {

using Orvex::TimeSpan;

EnumerationNames NamesOf(StepRewardType) {
  static constexpr auto NAMES = NumberedNames("none", "rew");
  return NAMES;
}

void RewardStepObject::Describe(Fields& fields) {
  fields("srt", StepRewardType);
  fields("rewp", RewardProduct);
  fields("hv", HighValue);
}

void StepObject::Describe(Fields& fields) {
  fields("r", Rewards);
  fields("pn", PointsNeeded);
  fields("uc", UnlockCost);
  fields("bs", BonusStep);
}

void StepListObject::Describe(Fields& fields) { fields("steps", Steps); }

void BattlePassEvent::Describe(Fields& fields) {
  fields("season", SeasonNameLoc);
  fields("desc", PassDescriptionLoc);
  fields("themeimg", ThemeImageCDNPath);
  fields("steplist", StepList);
  fields("sfs", SkipFirstStep);
  fields("bpp", BattlePassProduct);
  fields("dgpp", DiscountGrandPremiumProduct);
  fields("gppp", GrandPremiumPassProduct);
  fields("ep", EndPeriod);
}

// Rewards of a step

bool RewardStepObject::IsValid() const {
  switch (StepRewardType) {
    case Zal::StepRewardType::None:
      return true;
    case Zal::StepRewardType::Reward:
      return RewardProduct && RewardProduct->IsValid(std::string(ERROR_PREFIX));
  }
  // Both known types return above, so only a value outside them gets here.
  LogWrapper::LogError("Invalid StepRewardType for the RewardStepObject");
  return false;
}

Ptr<RewardData> RewardStepObject::GetRewardData() const {
  return RewardProduct ? RewardProduct->RewardData.GetNoWarning() : nullptr;
}

bool RewardStepObject::ContainsAllOwnedCollectibles() const {
  const Ptr<RewardData> reward = HasReward() ? GetRewardData() : nullptr;
  // False when there is no reward at all, so an empty entry never counts as owned.
  return reward && reward->ContainsAllOwnedCollectibles();
}

std::vector<RewardItemValue> RewardStepObject::GetRewardPreview() const {
  const Ptr<RewardData> reward = GetRewardData();
  return reward ? reward->GetRewardPreview() : std::vector<RewardItemValue>();
}

// Steps

bool StepObject::IsValid() const {
  bool isValid = HasRewards();
  if (!isValid) LogWrapper::LogError("StepObject doesn't contain any Rewards for the step");
  // The reward is checked before the earlier result is looked at, so a bad entry doesn't stop the
  // later ones from being checked and logged. A null entry makes the step invalid.
  for (const auto& reward : Rewards) isValid = reward && reward->IsValid() && isValid;
  // A step may go without a cost of its own, but one that is set must be valid. It is tested
  // first, so that it's checked even when the rewards have failed.
  return (!UnlockCost || UnlockCost->IsValid("Unlock cost")) && isValid;
}

Ptr<RewardStepObject> StepObject::GetRewardSafe(int32_t index) const {
  return index >= 0 && size_t(index) < Rewards.size() ? Rewards[index] : nullptr;
}

bool StepObject::HasReward(int32_t index) const {
  const Ptr<RewardStepObject> reward = GetRewardSafe(index);
  // Stricter than GetRewardSafe: the entry must also pass its own check, which may log an error.
  return reward && reward->IsValid();
}

bool StepObject::HasCost() const { return UnlockCost && UnlockCost->GetValue(0) > 0; }

bool StepObject::TryGetCost(std::string& costString) const {
  // The text is written whatever the result, so a cost of 0 can leave text behind while the method
  // returns false.
  costString = UnlockCost ? UnlockCost->GetCostString() : "";
  return HasCost();
}

// The season

BattlePassEvent::Steps BattlePassEvent::GetPurchasableSteps() const {
  Steps steps = GetSteps();
  // Works on a local copy, so the season keeps all its steps. Once entries are gone, positions in
  // the result may no longer be the step numbers that GetPointsNeeded, GetUnlockCost and GetReward
  // expect.
  std::erase_if(steps, [](const auto& step) { return !step || step->BonusStep; });
  return steps;
}

int32_t BattlePassEvent::GetPointsNeeded(int32_t step) const {
  const Steps steps = GetSteps();
  const bool isThere = step >= 0 && size_t(step) < steps.size() && steps[step];
  if (isThere && steps[step]->HasPointsNeeded()) return steps[step]->PointsNeeded;
  const auto config = GetConfiguration<BattlePassConfig>();
  // The result of the fallback is at least 1, even when XpPerStep is 0 or negative or there is no
  // configuration.
  return std::max(config ? config->XpPerStep : 1, 1);
}

Ptr<IResourceCost> BattlePassEvent::GetUnlockCost(int32_t step) const {
  const Steps steps = GetSteps();
  const bool isThere = step >= 0 && size_t(step) < steps.size() && steps[step];
  // HasCost asks for a value above 0, so a step with a cost of 0 gets the shared price and doesn't
  // become free.
  if (isThere && steps[step]->HasCost()) return steps[step]->UnlockCost;
  const auto config = GetConfiguration<BattlePassConfig>();
  return config ? config->CostPerStep : nullptr;
}

Ptr<RewardData> BattlePassEvent::GetReward(int32_t step, int32_t index) const {
  const Steps steps = GetSteps();
  const bool isThere = step >= 0 && size_t(step) < steps.size() && steps[step];
  const auto reward = isThere ? steps[step]->GetRewardSafe(index) : nullptr;
  // Null stands for a step out of range, a missing entry and an entry without a reward alike.
  return reward && reward->HasReward() ? reward->GetRewardData() : nullptr;
}

Orvex::DateTime BattlePassEvent::GetPassEndPeriodThreshold() const {
  // EndPeriod counts hours from the beginning of the event, not back from its end.
  return Actual.UtcBeginAt + TimeSpan::FromHours(EndPeriod);
}

bool BattlePassEvent::IsEndingSoon(int32_t hoursBeforeEnd) const {
  // With an EndPeriod of 600 and 72 hours before it, this is true from hour 528 on, and it stays
  // true after the end period has begun.
  return Actual.Elapsed() >= TimeSpan::FromHours(double(EndPeriod) - hoursBeforeEnd);
}

int64_t BattlePassEvent::GetPassRemainingMilliseconds() const {
  return GetPassEnd().ToUnixMilliseconds() - RunningGame::Current().ServerTime();
}

int64_t BattlePassEvent::GetPassRemainingMillisecondsBeforeGracePeriod() const {
  // Turns negative once the threshold has passed.
  return GetPassEndPeriodThreshold().ToUnixMilliseconds() - RunningGame::Current().ServerTime();
}

bool BattlePassEvent::IsValid() const {
  bool isValid = true;
  // Logs a problem and carries on, so one run reports everything that is wrong with the season.
  // The steps' own IsValid isn't called from here.
  const auto check = [&](bool condition, const char* problem) {
    if (condition) return;
    LogWrapper::LogError(problem + ("\"" + Name + "\""));
    isValid = false;
  };
  check(!SeasonNameLoc.empty(), "BattlePassEvent SeasonNameLoc is null or empty:");
  check(!PassDescriptionLoc.empty(), "BattlePassEvent PassDescriptionLoc is null or empty:");
  check(!ThemeImageCDNPath.empty(), "BattlePassEvent ThemeImageCDNPath is null or empty:");
  check(bool(StepList), "BattlePassEvent Step list is null:");
  // Lets a missing list through, since the line above has already reported it; this also keeps the
  // null pointer from being followed.
  check(!StepList || !StepList->Steps.empty(), "BattlePassEvent Step list is null or empty:");
  check(bool(BattlePassProduct), "BattlePassEvent Paid product is null:");
  check(bool(DiscountGrandPremiumProduct), "DiscountGrandPremiumProduct Paid product is null:");
  check(bool(GrandPremiumPassProduct), "GrandPremiumPassProduct Paid product is null:");
  // The duration has to be strictly longer, so that some time is left between the threshold and
  // the end: 600 hours with an EndPeriod of 600 fail.
  check(Actual.Duration > TimeSpan::FromHours(EndPeriod),
        "BattlePassEvent End Period is greater than the event duration:");
  return isValid;
}

}  // namespace Zal
