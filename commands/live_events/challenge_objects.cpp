/*
 * Names the fields of the challenges that live events bring, turns their parts into what the data
 * interfaces ask for, and checks them. A challenge consists of steps, a step of rewards and a
 * battle, and a battle of a team and the player's slots. IsValid follows the same path downwards
 * and hands on the error prefix, so that a message from deep within still tells where it belongs.
 * The getters don't check anything themselves, so IsValid should come first.
 */
#include "commands/live_events/challenge_objects.h"

#include <algorithm>

#include "data/framework/record_check.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_hp_state.h"

namespace Zal {

void PveBattleCreatureObject::Describe(Fields& fields) {
  fields("pvecrsd", CreatureStaticData);
  fields("crlvl", Level);
  // The three tiers differ by one letter in their keys: attack, health, speed.
  fields("aepat", AepAttackTier);
  fields("aepht", AepHealthTier);
  fields("aepst", AepSpeedTier);
}

void TeamSelectSlotObject::Describe(Fields& fields) {
  fields("tse", EmptySlotObject);
  fields("tssfc", ForcedCreature);
  fields("tssc", Constraints);
  fields("tssr", Recommendations);
}

void PveBattleObject::Describe(Fields& fields) {
  fields("ailvl", AiName);
  fields("sa", SwapAllowed);
  fields("nsa", NumSwapAllowed);
  fields("tbd", TutoBattleData);
  fields("pvecrt", Team);
  fields("wincon", WinCondition);
  fields("losecon", LoseCondition);
  fields("plcrli", PlayerCreatureLimit);
  fields("rdrd", ModifiersData);
  fields("pveps", PlayerSlots);
}

void PveChallengeStepObject::Describe(Fields& fields) {
  fields("pvesr", StepRewards);
  fields("pvebd", BattleObject);
}

void PveChallengeDescriptionObject::Describe(Fields& fields) {
  fields("pvedi", Icon);
  fields("pvecdt", Title);
  fields("pvecds", Description);
}

void PveDifficultyObject::Describe(Fields& fields) {
  fields("Difen", Difficulty);
  fields("DifIc", Icon);
}

void PveGeolocArenaObject::Describe(Fields& fields) {
  fields("gladai", ArenaIcon);
  fields("an", ArenaName);
  fields("gladsnd", ArenaSceneNameDay);
  fields("gladland", LocalizedArenaNameDay);
  fields("gladsnn", ArenaSceneNameNight);
  fields("gladlann", LocalizedArenaNameNight);
  fields("gladssn", ArenaStaticSceneName);
}

void PveChallengeObject::Describe(Fields& fields) {
  fields("guid", Guid);
  fields("pvecn", Name);
  fields("pvecd", Description);
  fields("pvedf", Difficulty);
  fields("pvecs", Size);
  fields("pvect", Type);
  fields("pvecnl", NumberOfLosses);
  fields("are", Arena);
  fields("pvecdl", Descriptions);
  fields("pvecst", Steps);
  fields("pveec", EntryCost);
  fields("pvecc", ContinueCosts);
}

// Leaves out null objects and those that yield no constraint. The result can therefore be shorter
// than the list it came from, and its indices needn't match: of three objects with the second
// null, the third ends up at index 1.
std::vector<Ptr<IConstraint>> TeamSelectSlotObject::Convert(
    const std::vector<Ptr<ConstraintObject>>& objects) {
  std::vector<Ptr<IConstraint>> constraints;
  for (const auto& object : objects) {
    if (auto constraint = object ? object->GetConstraint() : nullptr)
      constraints.push_back(std::move(constraint));
  }
  return constraints;
}

std::vector<Ptr<RewardData>> PveChallengeStepObject::GetStepRewards() const {
  std::vector<Ptr<RewardData>> rewards;
  // Nothing is skipped here, so the reward at an index belongs to the link at the same index.
  for (const auto& reward : StepRewards) rewards.push_back(reward.Get());
  return rewards;
}

namespace {

// Dawn counts as light; whatever is neither dawn nor day gets the night's look. The moment is
// asked for anew at each call, so a scene name kept from before dusk can differ from one fetched
// after it.
bool IsLight() {
  const DayMoment moment = RunningGame::Current().CurrentDayMoment();
  return moment == DayMoment::Dawn || moment == DayMoment::Day;
}

}  // namespace

std::string PveGeolocArenaObject::GetArenaSceneName() const {
  return IsLight() ? ArenaSceneNameDay : ArenaSceneNameNight;
}

std::string PveGeolocArenaObject::GetLocalizedArenaName() const {
  return IsLight() ? LocalizedArenaNameDay : LocalizedArenaNameNight;
}

// Checks

bool TeamSelectSlotObject::IsValid(const std::string& errorPrefix) const {
  bool isValid = !ForcedCreature || ForcedCreature->IsValid(errorPrefix);
  // An empty slot asks for nothing, so its constraints don't matter.
  if (EmptySlotObject) return isValid;
  for (const auto& constraint : Constraints) {
    if (!constraint) {
      LogWrapper::LogError(errorPrefix + " TeamSelectSlotObject: Undefined constraint");
    } else if (!constraint->IsValid(errorPrefix)) {
      isValid = false;
    }
  }
  return isValid;
}

bool PveBattleObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PveBattleObject: ");
  for (const auto& creature : Team) checker.Check(bool(creature), "Team Creature is invalid.");
  // Modifiers may be missing; if they are there, they must be valid. Include takes over the
  // verdict of a part that is checked with the same prefix.
  checker.Include(!ModifiersData || ModifiersData->IsValid(errorPrefix));
  for (const auto& slot : PlayerSlots) {
    checker.Check(bool(slot), "TeamSlot is null.");
    // The test for null comes first, as a missing slot mustn't be asked.
    checker.Include(slot && slot->IsValid(errorPrefix));
  }
  return checker.IsValid();
}

bool PveChallengeStepObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PveChallengeStepObject: ");
  for (const auto& reward : StepRewards) checker.Check(bool(reward.GetNoWarning()), "reward is null.");
  // A step must have a battle, whereas an empty list of rewards passes.
  checker.Include(BattleObject && BattleObject->IsValid(errorPrefix));
  return checker.IsValid();
}

bool PveChallengeObject::IsValid(const std::string& errorPrefix) const {
  // How many steps each ChallengeSize has, by the number of the size: 1 and 2 both want three
  // steps, 6 wants ten. A new size needs its entry at the matching place.
  static constexpr size_t STEPS[] = {1, 3, 3, 5, 6, 7, 10};
  RecordCheck checker(errorPrefix + " PveChallengeObject: ");
  for (const auto& description : Descriptions) checker.Check(bool(description), "description is invalid.");
  checker.Check(STEPS[static_cast<size_t>(Size)] == Steps.size(), "challenge size doesn't match step count.");
  // A null step fails without being asked, and the loop goes on, so that one pass reports every
  // bad step.
  for (const auto& step : Steps) checker.Check(step && step->IsValid(errorPrefix), "step is invalid.");
  for (const auto& cost : ContinueCosts)
    checker.Check(cost && cost->IsValid(errorPrefix), "continue cost is invalid.");
  return checker.IsValid();
}

}  // namespace Zal
