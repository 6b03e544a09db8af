/*
 * Gives the challenge records their stored keys and names, answers questions about a challenge's
 * course, and checks the whole tree of records. The lookups for battles, rewards and continue
 * prices sit on the interface and use only its getters, so they need no knowledge of how a
 * challenge is stored. They return null where there is nothing to find, and callers must expect
 * that. Validation runs from the challenge down through its difficulty, descriptions, steps and
 * their battles, and a failure below makes the challenge fail too.
 */
#include "data/records/battles/pve_challenge_data.h"

#include "data/framework/record_check.h"

namespace Zal {

EnumerationNames NamesOf(PveDifficultyKind) {
  // The names carry no numbers, so their order must be that of PveDifficultyKind; a new member
  // needs its name at the same place.
  static constexpr auto NAMES =
      NumberedNames("Friendly", "Beginner", "Experienced", "Advanced", "Expert", "Master", "Leader", "None");
  return NAMES;
}

// Authored data and live events have names of their own.
EnumerationNames NamesOf(ChallengeSize) {
  // The number is the member's position in ChallengeSize, not its count of steps: "s5" and
  // "FiveSteps" both give 3. Each short name must keep the same number as its long one.
  static constexpr Engine::EnumerationName NAMES[] = {{0, "s1"},
                                                      {1, "3s1"},
                                                      {2, "3s2"},
                                                      {3, "s5"},
                                                      {4, "s6"},
                                                      {5, "s7"},
                                                      {6, "s10"},
                                                      {0, "OneStep"},
                                                      {1, "ThreeStepsOneMilestone"},
                                                      {2, "ThreeStepsTwoMilestones"},
                                                      {3, "FiveSteps"},
                                                      {4, "SixSteps"},
                                                      {5, "SevenSteps"},
                                                      {6, "TenSteps"}};
  return NAMES;
}

EnumerationNames NamesOf(ChallengeType) {
  static constexpr auto NAMES = NumberedNames("Common", "Rare", "Epic");
  return NAMES;
}

void PveDifficulty::Describe(Fields& fields) {
  fields("Difen", Difficulty);
  fields("DifIc", Icon);
}

void DescriptionData::Describe(Fields& fields) {
  fields("pvedi", Icon);
  fields("pvecdt", Title);
  fields("pvecds", Description);
}

void PVEChallengeStepData::Describe(Fields& fields) {
  fields("pvesr", StepRewards);
  fields("pvebd", BattleData);
}

void PVEChallengeData::Describe(Fields& fields) {
  fields("pvecn", Name);
  fields("pvecd", Description);
  fields("pvedf", Difficulty);
  fields("pvecs", Size);
  fields("pvect", Type);
  fields("pvecnl", NumberOfLosses);
  fields("are", Arena);
  fields("pvecdl", Descriptions);
  fields("pvecst", Steps);
  // The only field here marked as optional, since a challenge without an entry cost is a valid
  // one: MustPayToEnter then answers false.
  fields("pveec", EntryCost, Engine::Optional{});
  fields("pvecc", ContinueCosts);
}

// Resolves the links in their order and drops none of the results, even a null. Positions
// therefore match StepRewards, which GetFinalRewardData relies on when it takes the last one.
std::vector<Ptr<RewardData>> PVEChallengeStepData::GetStepRewards() const {
  std::vector<Ptr<RewardData>> rewards;
  for (const auto& reward : StepRewards) rewards.push_back(reward.Get());
  return rewards;
}

// Looks at the last step alone. If that step is null or has no rewards the answer is null, even
// when earlier steps have some. Steps with the rewards A and then B, C give C.
Ptr<RewardData> IPveChallengeData::GetFinalRewardData() const {
  const auto steps = GetSteps();
  if (steps.empty() || !steps.back()) return nullptr;
  const auto rewards = steps.back()->GetStepRewards();
  return rewards.empty() ? nullptr : rewards.back();
}

Ptr<IPveBattleData> IPveChallengeData::GetBattleAfter(int64_t wins) const {
  const auto steps = GetSteps();
  if (steps.empty()) return nullptr;
  // The wins serve as the index of the step, held within the list: with three steps, 0 wins give
  // the first, 1 the second, and 2 or 5 the third. The test for an empty list has to come before,
  // because the upper bound would be -1, below the lower one, which std::clamp doesn't allow.
  const auto& step = steps[static_cast<size_t>(std::clamp<int64_t>(wins, 0, std::ssize(steps) - 1))];
  return step ? step->GetBattleData() : nullptr;
}

Ptr<IResourceCost> IPveChallengeData::GetContinueCost(int32_t continueAmount) const {
  const auto costs = GetContinueCosts();
  if (costs.empty()) return nullptr;
  // Counts from 0, so 0 picks the price of the first continue. With prices of 10, 20 and 30, an
  // amount of 1 gives 20, 7 gives 30 and a negative one gives 10. As above, the list must not be
  // empty here.
  return costs[static_cast<size_t>(std::clamp(continueAmount, 0, static_cast<int32_t>(costs.size()) - 1))];
}

// An arena is optional: the link may lead nowhere, and IsValid doesn't ask for one either.
Ptr<IGeolocArenaData> PVEChallengeData::GetArena() const {
  return ResolveLink(Arena, MissingLink::Passes).As<IGeolocArenaData>();
}

// Checks

namespace {

// Reports the given problem once for each part that is null or fails its own check; the null test
// guards the call. An empty list passes, so callers that need at least one part check for that
// separately.
template <class T>
void CheckEach(RecordCheck& checker, const std::vector<Ptr<T>>& parts, const std::string& errorPrefix,
               const char* problem) {
  for (const auto& part : parts) checker.Check(part && part->IsValid(errorPrefix), problem);
}

}  // namespace

bool PveDifficulty::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PveDifficulty: ");
  checker.Check(Icon.GetNoWarning().has_value(), "icon is invalid.");
  return checker.IsValid();
}

bool DescriptionData::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " DescriptionData: ");
  checker.Check(Icon.GetNoWarning().has_value(), "Icon is null.");
  // The default texts aren't empty, so a record that still holds its placeholders passes this
  // check and the next.
  checker.Check(!Title.empty(), "Title is empty.");
  checker.Check(!Description.empty(), "Description is empty.");
  return checker.IsValid();
}

bool PVEChallengeStepData::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PVEChallengeStepData: ");
  for (const auto& reward : StepRewards) checker.Check(bool(reward.GetNoWarning()), "reward is null.");
  checker.Check(bool(BattleData), "BattleData is null.");
  // The check above records a missing battle but doesn't return, hence the second test before the
  // pointer is used. The battle's own result then counts towards the step's.
  if (BattleData) checker.Include(BattleData->IsValid(errorPrefix));
  return checker.IsValid();
}

bool PVEChallengeData::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PVEChallengeData: ");
  checker.Check(!Name.empty(), "Name is empty.");
  checker.Check(!Description.empty(), "Description is empty.");
  checker.Check(bool(Difficulty), "difficulty is null.");
  if (Difficulty) checker.Include(Difficulty->IsValid(errorPrefix));
  checker.Check(!Descriptions.empty(), "descriptions is null.");
  CheckEach(checker, Descriptions, errorPrefix, "description is invalid.");
  checker.Check(!Steps.empty(), "steps is null.");
  CheckEach(checker, Steps, errorPrefix, "step is invalid.");
  // Unlike the entry cost, which may be missing, at least one continue price is required; without
  // any, GetContinueCost has nothing to repeat and returns null.
  checker.Check(!ContinueCosts.empty(), "continueCosts is null.");
  CheckEach(checker, ContinueCosts, errorPrefix, "continue cost is invalid.");
  return checker.IsValid();
}

}  // namespace Zal
