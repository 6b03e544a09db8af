// A season of the battle pass, as its live event carries it: steps that points open, their rewards, and the
// products that open the paid tracks.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

class StoreItemObject;
struct IResourceCost;
struct ResourceCostObject;
struct RewardProductObject;

enum class StepRewardType { None, Reward };
EnumerationNames NamesOf(StepRewardType);

struct RewardStepObject : Orvex::GlimraObject {
  static constexpr std::string_view ERROR_PREFIX = "RewardStepObject";

  Zal::StepRewardType StepRewardType = Zal::StepRewardType::None;
  Ptr<RewardProductObject> RewardProduct;
  bool HighValue = false;  // shown as something special

  bool IsValid() const;
  bool HasReward() const { return StepRewardType == Zal::StepRewardType::Reward && RewardProduct; }
  bool ContainsAllOwnedCollectibles() const;
  std::vector<RewardItemValue> GetRewardPreview() const;
  Ptr<RewardData> GetRewardData() const;

  void Describe(Fields& fields) override;
};

struct StepObject : Orvex::GlimraObject {
  std::vector<Ptr<RewardStepObject>> Rewards;
  int32_t PointsNeeded = 0;
  Ptr<ResourceCostObject> UnlockCost;  // for players without the points
  bool BonusStep = false;              // can't be bought

  bool IsValid() const;
  bool HasRewards() const { return !Rewards.empty(); }
  // An entry that is there and valid, also one that gives nothing.
  bool HasReward(int32_t index) const;
  // None beyond the end.
  Ptr<RewardStepObject> GetRewardSafe(int32_t index) const;
  bool HasCost() const;
  // The price as players read it, also when it is nothing. Tells whether there is one.
  bool TryGetCost(std::string& costString) const;
  bool HasPointsNeeded() const { return PointsNeeded > 0; }

  void Describe(Fields& fields) override;
};

struct StepListObject : Orvex::GlimraObject {
  std::vector<Ptr<StepObject>> Steps;

  void Describe(Fields& fields) override;
};

// The pass closes some time before its event ends. In the time between, a grace period, rewards can still be
// collected.
struct BattlePassEvent : Orvex::GlimraEvent {
  using Steps = std::vector<Ptr<StepObject>>;

  std::string SeasonNameLoc;
  std::string PassDescriptionLoc;
  std::string ThemeImageCDNPath;
  Ptr<StepListObject> StepList;
  bool SkipFirstStep = true;  // the first step's reward can be collected at once
  Ptr<StoreItemObject> BattlePassProduct;
  Ptr<StoreItemObject> DiscountGrandPremiumProduct;
  Ptr<StoreItemObject> GrandPremiumPassProduct;
  int32_t EndPeriod = -1;  // hours from the event's start until the pass closes

  Steps GetSteps() const { return StepList ? StepList->Steps : Steps(); }
  // All but the bonus steps.
  Steps GetPurchasableSteps() const;
  int32_t GetStepCount() const { return static_cast<int32_t>(GetSteps().size()); }
  // What leads from a step to the next one: its own points and price, or else those of all seasons.
  int32_t GetPointsNeeded(int32_t step) const;
  Ptr<IResourceCost> GetUnlockCost(int32_t step) const;
  // Of a step, the free reward (0) or the paid one (1); none when it has none that can be given.
  Ptr<RewardData> GetReward(int32_t step, int32_t index) const;

  Orvex::DateTime GetPassEndPeriodThreshold() const;
  Orvex::DateTime GetPassEnd() const { return Actual.UtcEndAt; }
  bool IsOver() const { return IsEndingSoon(0); }
  bool IsEndingSoon(int32_t hoursBeforeEnd) const;
  // Below 0 when it is over.
  int64_t GetPassRemainingMilliseconds() const;
  int64_t GetPassRemainingMillisecondsBeforeGracePeriod() const;

  bool IsValid() const;
  std::string GetDescription() const override { return "Event for the battle pass"; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
