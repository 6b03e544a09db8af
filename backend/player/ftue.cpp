/*
 * Searches a player's open tutorial for steps of one class, to decide what it may give him or open
 * for him. FindStep walks from the tutorial's tracked steps through whatever FollowersOf names,
 * and each caller passes a test for the step that it wants. Creatures, gifts and catches then go
 * through Take, which enters the step's GUID in Paid so that a step pays once. Begin and Restart
 * choose the tutorial that is searched.
 */
#include "backend/player/ftue.h"

#include <functional>
#include <set>

#include "backend/framework/area.h"
#include "backend/framework/live_events.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/feature_events.h"
#include "data/records/tutorials/game_steps.h"
#include "data/records/tutorials/play_steps.h"
#include "data/records/tutorials/popup_steps.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

using StepLink = DataLink<FTUEStep>;

// What a step is made of, or leads to.
std::vector<StepLink> FollowersOf(const FTUEStep& step) {
  // A class of step that isn't named in this function counts as having no followers, so FindStep
  // doesn't reach what such a step leads to.
  if (const auto* const all = dynamic_cast<const FTUEStepSequence*>(&step)) return all->Steps;
  if (const auto* const all = dynamic_cast<const FTUEConcurrentSteps*>(&step)) return all->Steps;
  if (const auto* const some = dynamic_cast<const FTUEConditionalStep*>(&step)) return {some->FTUEStep};
  if (const auto* const tap = dynamic_cast<const ClickCreateDino*>(&step))
    return {tap->AfterCreateClickAction};
  if (const auto* const tap = dynamic_cast<const ClickEvolveDino*>(&step))
    return {tap->AfterCreateClickAction};
  if (const auto* const tap = dynamic_cast<const ClickRosterDino*>(&step))
    return {tap->AfterRosterClickAction};
  if (const auto* const fight = dynamic_cast<const WaitForBattleEnd*>(&step))
    return {fight->AfterCampaignSceneLoaded};
  if (const auto* const hunt = dynamic_cast<const SpawnDinoOnRadar*>(&step))
    return {hunt->AfterDinoClickAction, hunt->BeforeRewardAction, hunt->AfterRewardAction};
  return {};
}

// The first step of a class that fits, wherever it stands in the player's open tutorial; its GUID, or none.
template <class Step>
std::string FindStep(Account& player, const std::function<bool(const std::string& guid, const Step&)>& fits) {
  const Ftue& ftue = player.Get<Ftue>();
  const auto tutorial = DataLink<FTUEData>(ftue.FtueDataGuid).GetNoWarning();
  // A finished tutorial offers nothing more, and one that the data doesn't know is treated alike.
  if (ftue.IsComplete || !tutorial) return "";
  std::vector<StepLink> open;
  std::set<std::string> seen;
  for (const TrackingStep& step : tutorial->Steps) open.push_back(step.Step);
  // The list grows during the walk, which an iterator might not survive, so this goes by index.
  // When A and B are tracked and A leads to C, the order is A, B, C.
  for (size_t i = 0; i < open.size(); i++) {
    // A GUID that was seen before is passed over, so steps that lead back to each other can't keep
    // the walk going for ever.
    const auto step =
        open[i].IsEmpty() || !seen.insert(open[i].Guid).second ? nullptr : open[i].GetNoWarning();
    if (!step) continue;
    const auto* const wanted = dynamic_cast<const Step*>(&*step);
    if (wanted && fits(open[i].Guid, *wanted)) return open[i].Guid;
    const std::vector<StepLink> followers = FollowersOf(*step);
    open.insert(open.end(), followers.begin(), followers.end());
  }
  return "";
}

// An empty GUID means that no step was found, and must not be entered in Paid.
bool Take(Account& player, const std::string& step) {
  return !step.empty() && player.Get<Ftue>().Paid.Take(step);
}

// Skips steps that are paid, so when two offer the same species, the second is found once the
// first is taken.
std::string FindCatch(Account& player, const std::string& species) {
  return FindStep<SpawnDinoOnRadar>(player, [&](const std::string& guid, const SpawnDinoOnRadar& step) {
    return !player.Get<Ftue>().Paid.Has(guid) &&
           Engine::Contains(step.Dinosaurs, species, &DataLink<CreatureStaticData>::Guid);
  });
}

std::string PresentTutorial() {
  std::string found;
  // The last one in the table's order stays; none when the table is empty.
  for (const auto& [guid, _] : GetTable<FTUEData>()) found = guid;
  return found;
}

}  // namespace

void Ftue::Describe(Engine::Fields& fields) {
  FtueProgress::Describe(fields);
  fields("paid", Paid, Engine::Optional{});
  fields("told", IsAssignmentTold, Engine::Optional{});
}

void Ftue::Begin() {
  FtueDataGuid = PresentTutorial();
  // FindStep finds nothing in a complete tutorial, so this one gives nothing unless it is opened,
  // as Restart does.
  IsComplete = true;
}

// Paid is kept, so a step that has paid before doesn't pay again after a restart.
void Ftue::Restart(World& world) {
  CompletedSteps.clear();
  IsComplete = false;
  FtueDataGuid = PresentTutorial();
  // An event replaces the present tutorial only when the data knows its own. Of several such
  // events, the last one counts.
  for (const auto& event : EventsNow<FtueEvent>(world))
    if (event->FtueData.GetNoWarning()) FtueDataGuid = event->FtueData.Guid;
}

// --- What it gives

bool TutorialCatch::IsOffered(Account& player, const std::string& species) {
  return !FindCatch(player, species).empty();
}
bool TutorialCatch::Take(Account& player, const std::string& species) {
  // The namespace must be named, or the member Take would hide the function that is meant.
  return Backend::Take(player, FindCatch(player, species));
}

bool TakeTutorialCreature(Account& player, const std::string& species) {
  return Take(player, FindStep<GiveDino>(player, [&](const std::string&, const GiveDino& step) {
                return step.Dino.Guid == species;
              }));
}

bool TakeTutorialGift(Account& player, const std::string& reward) {
  return Take(player, FindStep<GiveRewardStep>(player, [&](const std::string&, const GiveRewardStep& step) {
                return step.Reward.Guid == reward;
              }));
}

// The growth guide opens by any step for its button, too; the other features need a popup step
// that names them. This only looks and marks nothing as paid, so it can be asked again.
bool DoesTutorialOpen(Account& player, Unlockable feature) {
  const bool isGuide = feature == Unlockable::GrowthGuide;
  return (isGuide &&
          !FindStep<ClickGrowthGuideButton>(player, [](const auto&, const auto&) { return true; }).empty()) ||
         !FindStep<ShowUnlockPopup>(player, [feature](const std::string&, const ShowUnlockPopup& step) {
            return step.Unlock == feature;
          }).empty();
}

const Area TUTORIAL_ANSWERS([](Answers& answers) {
  answers.IsTutorialComplete = [](Account& player) { return player.Get<Ftue>().IsComplete; };
  answers.DroneModeGuid = [](Account& player) {
    const auto tutorial = DataLink<FTUEData>(player.Get<Ftue>().FtueDataGuid).GetNoWarning();
    return tutorial ? tutorial->DroneConfigMode.Guid : "";
  };
});

}  // namespace Backend
