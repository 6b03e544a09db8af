/*
 * Builds the achievement list from two tables of static data joined with the player's save. Make
 * adds one entry per usable older chain and one per newer achievement that may be shown, counts
 * completed and total on the way, and sorts last. For the newer ones, StatusOf must run before
 * Word, since the state decides whether the real texts or the veiled ones are used. TextsOf takes
 * the same path for a single achievement. Nothing is cached: a later change in the save shows only
 * in a list made anew.
 */
#include "features/achievements/achievement_list.h"

#include <algorithm>
#include <tuple>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/legacy_achievements.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/resources/reward_list.h"
#include "features/achievements/achievement_notifications.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Status = AchievementEntry::Status;

// --- The older chains

// An arena has a name, all others count.
std::string AskedBy(const AbstractAchievement& step) {
  // For an arena step the cap is the arena's number and not an amount, hence the lookup. An
  // unknown arena gives an empty text, so the description loses a word but the entry stays.
  if (dynamic_cast<const ArenaUnlockAchievementData*>(&step)) {
    const auto arena = DataManager::Instance().GetArenaData(step.CompletionCap);
    return arena ? Localize(arena->LocalizedKeyName) : "";
  }
  return std::to_string(step.CompletionCap);
}

// The group must have at least one step, which Make checks. With 5 steps of which the first 2 are
// collected, Completed grows by 2, Total by 5, and the entry shows step 3 of 5.
void AddChain(AchievementList& list, const AchievementGroupStaticData& group) {
  const auto& save = PlayerSave::Instance().Get<AchievementProgressSave>();
  const auto& steps = group.AchievementList;
  const auto isCollected = [&](const auto& step) { return save.Of(step.Guid).IsCollected; };
  const auto collected = std::ranges::count_if(steps, isCollected);
  list.Completed += static_cast<int32_t>(collected);
  list.Total += static_cast<int32_t>(steps.size());
  auto current = std::ranges::find_if_not(steps, isCollected);
  // Everything is collected, so the last step stands for the chain. On an empty list this would
  // step before the beginning.
  if (current == steps.end()) --current;
  const auto step = current->GetNoWarning();
  // Without data for the step the chain gets no entry, yet its steps are already in both counts.
  if (!step) return;
  AchievementEntry entry;
  entry.Guid = current->Guid;
  entry.IsStep = true;
  // At least 1, because Progress divides by it. The description below still gets the cap as it is.
  entry.Target = std::max(step->CompletionCap, 1);
  entry.Amount = save.Of(current->Guid).CurrentProgress;
  // Collected is asked first: such a step usually has its full amount too and would otherwise be
  // offered for collection again.
  entry.State = isCollected(*current)          ? Status::Completed
                : entry.Amount >= entry.Target ? Status::ReadyToCollect
                                               : Status::InProgress;
  entry.Title = Localize("IDS_ACHIEVEMENT_STEP",
                         {Localize(group.LocalizedKeyTitle), current - steps.begin() + 1, steps.size()});
  entry.Description =
      Localize(step->UniqueDescription.empty() ? group.LocalizedKeyDescription : step->UniqueDescription,
               {AskedBy(*step), step->CompletionCap});
  entry.Reward = step->Reward.GetNoWarning();
  list.Entries.push_back(std::move(entry));
}

// --- The others

Status StatusOf(const std::string& guid, const AchievementV2Data& data,
                const Ach2VisibilityTypeData& visibility) {
  using State = AchievementV2Progress::State;
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  // Applies when there is no progress or an invalid one: either shown as locked or kept out of the
  // list.
  const Status whileHidden = visibility.VisibleWhenLocked ? Status::Locked : Status::LockedHidden;
  switch (progress ? progress->GetState() : State::Invalid) {
    case State::InProgress:
      // A secret stays hidden while he works on it, and appears once it can be collected.
      if (!visibility.VisibleWhenLocked) return Status::LockedHidden;
      return AchievementV2NotificationCenter::IsNew(guid) ? Status::NewlyUnlocked : Status::InProgress;
    case State::ReadyToCollect:
      return Status::ReadyToCollect;
    case State::Complete:
      return Status::Completed;
    default:
      // Requirements that are still locked hide even an achievement whose kind is visible when
      // locked.
      return data.AreAchievementRequirementsLocked() ? Status::LockedHidden : whileHidden;
  }
}

void Word(AchievementEntry& entry, const AchievementV2Data& data, const Ach2VisibilityTypeData& visibility) {
  // The veil falls as soon as the reward can be collected. Until then title and description are
  // hidden independently, and the achievement's own hint goes before the general text of its kind.
  const bool isSecret = entry.State != Status::ReadyToCollect && entry.State != Status::Completed;
  entry.Title = Localize(isSecret && visibility.TitleHidden ? visibility.TitleHiddenKey : data.TitleKey);
  if (!isSecret || !visibility.DescriptionHidden)
    entry.Description = data.GetDynamicDescription();
  else
    entry.Description =
        Localize(data.DescriptionHintKey.empty() ? visibility.DescriptionHiddenKey : data.DescriptionHintKey);
}

// Callers rely on this to use the visibility and the requirement without a null check. The order
// counts here as well: Requirement is tested before it is asked whether it is deprecated.
bool IsOffered(const AchievementV2Data& data) {
  return data.ReadyForRelease && data.Requirement && data.VisibilityType.GetNoWarning() &&
         !RewardList::IsNullOrEmpty(data.Rewards.GetNoWarning()) &&
         !data.Requirement->IsAchievementDeprecated() && IsForPlayer(data);
}

void AddAchievement(AchievementList& list, const std::string& guid, const AchievementV2Data& data) {
  if (!IsOffered(data)) return;
  const auto visibility = data.VisibilityType.GetNoWarning();
  AchievementEntry entry;
  entry.Guid = guid;
  entry.State = StatusOf(guid, data, *visibility);
  // Counting and listing differ. A hidden achievement of a visible kind adds 1 to Total but gets
  // no entry; a hidden secret adds nothing, so the total doesn't betray it, and grows by 1 when
  // the secret is revealed.
  if (entry.State != Status::LockedHidden || visibility->VisibleWhenLocked) list.Total++;
  if (entry.State == Status::LockedHidden) return;
  if (entry.State == Status::Completed) list.Completed++;
  Word(entry, data, *visibility);
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  entry.Amount = progress ? data.Requirement->GetCurrentAmount(progress->Progress) : 0;
  entry.Target = std::max<int64_t>(data.Requirement->GetTargetAmount(), 1);
  entry.Reward = data.Rewards.GetNoWarning();
  entry.Section = data.SectionType;
  entry.KindIcon = visibility->SubTypeIcon.GetNoWarning();
  entry.SuggestedProgression = data.SuggestedProgression;
  entry.SortingOrder = visibility->SortingOrder;
  list.Entries.push_back(std::move(entry));
}

// What can be collected comes first, then the older ones.
auto OrderOf(const AchievementEntry& entry) {
  // Tuples compare from left to right and false comes before true, hence the negations. A chain
  // thus precedes the newer ones even when completed, unless those can be collected. Progress is
  // negated to put the nearest to its goal first: 8 of 10 gives -0.8, before 2 of 10 with -0.2.
  // Targets of at least 1 keep NaN out, which would break the sort.
  return std::tuple(entry.State != Status::ReadyToCollect, !entry.IsStep, entry.State,
                    entry.SuggestedProgression, -entry.Progress(), entry.Section, entry.SortingOrder,
                    entry.Title, entry.Target);
}

}  // namespace

bool IsForPlayer(const AchievementV2Data& achievement) {
  return achievement.SectionType != AchievementV2SectionType::Social || !RunningGame::Current().IsChild();
}

std::optional<AchievementTexts> TextsOf(const std::string& guid, const AchievementV2Data& data) {
  if (!IsOffered(data)) return std::nullopt;
  const auto visibility = data.VisibilityType.GetNoWarning();
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  // A secret in progress counts as begun and gets texts here, although the list leaves it out.
  // Word may still veil them.
  const bool isBegun = progress && progress->GetState() != AchievementV2Progress::State::Invalid;
  if (!isBegun && !visibility->VisibleWhenLocked) return std::nullopt;
  AchievementEntry entry;
  entry.State = StatusOf(guid, data, *visibility);
  Word(entry, data, *visibility);
  return AchievementTexts(entry.Title, entry.Description);
}

AchievementList AchievementList::Make() {
  AchievementList list;
  for (const auto& [_, group] : GetTable<AchievementGroupStaticData>()) {
    if (!group->IsDisabled && !group->AchievementList.empty()) AddChain(list, *group);
  }
  for (const auto& [guid, achievement] : GetTable<AchievementV2Data>())
    AddAchievement(list, guid, *achievement);
  // The key is computed anew for comparisons, and entries with equal keys keep the order in which
  // they were added.
  std::ranges::stable_sort(list.Entries, {}, &OrderOf);
  return list;
}

}  // namespace Zal
