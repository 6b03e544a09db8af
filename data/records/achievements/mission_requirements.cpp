/*
 * Describes the fields of the requirements and computes their description values and, for some,
 * their progress. Most leave counting to their base classes; the campaign, player level and
 * tutorial ones ask the running game instead and ignore the server's progress map. What they
 * report is therefore the present state, including what was done before the requirement was given.
 */
#include "data/records/achievements/mission_requirements.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/achievements/mission_filters.h"

namespace Zal {

// --- Missions

void MissionRequirement::Describe(Fields& fields) {
  fields("mfl", MissionV2FilterList);
  CountedRequirement::Describe(fields);
}

Substrings MissionRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(Target(), MissionV2FilterList);
}

// --- Battle passes

void CollectBattlePassExperienceRequirement::Describe(Fields& fields) {
  fields("isp", InSamePass);
  AmountRequirement::Describe(fields);
}

Substrings CollectBattlePassExperienceRequirement::GetDynamicSubstrings() const {
  return {Target(), Localize(LOC_PASS_DATA)};
}

void CompleteBattlePassNodesRequirement::Describe(Fields& fields) {
  fields("isp", InSamePass);
  OptionalRetroactiveRequirementData::Describe(fields);
}

// --- The campaign

void CampaignProgressionRequirement::Describe(Fields& fields) {
  fields("tgchap", ReachChapter);
  fields("tgmis", ReachMission);
}

Substrings CampaignProgressionRequirement::GetDynamicSubstrings() const {
  // A mission of 1 or more wins, and the chapter is then left out. With ReachMission 0 and
  // ReachChapter 2 the values are 2 and the text of "IDS_CAMPAIGN_CHAPTER_TITLE_2_LOWERCASE".
  if (ReachMission >= 1) return {ReachMission};
  return {ReachChapter,
          Localize("IDS_CAMPAIGN_CHAPTER_TITLE_" + std::to_string(ReachChapter) + "_LOWERCASE")};
}

void CampaignProgressionV2Requirement::Describe(Fields& fields) {
  fields("sct", SpecificChapterTitle);
  // No amount is read here, since the target is the length of this list.
  fields("tgchps", ChaptersToComplete);
}

int64_t CampaignProgressionV2Requirement::GetCurrentAmount(const OrvexNet::GameServerMap&) const {
  // Asks by GUID, without loading the chapter. With three chapters listed and two cleared this
  // gives 2 of 3. A chapter listed twice counts twice, in the target too.
  return std::ranges::count_if(ChaptersToComplete, [](const Link& chapter) {
    return RunningGame::Current().IsChapterCleared(chapter.Guid);
  });
}

Substrings CampaignProgressionV2Requirement::GetDynamicSubstrings() const {
  // The title is set apart from the list of chapters, so whoever changes one must keep the other
  // in step.
  return {Localize(SpecificChapterTitle)};
}

// --- The player

void PlayerLevelRequirement::Describe(Fields& fields) { fields("lvl", TargetLevel); }

int64_t PlayerLevelRequirement::GetCurrentAmount(const OrvexNet::GameServerMap&) const {
  return RunningGame::Current().PlayerLevel();
}

int64_t FTUECompleteRequirement::GetCurrentAmount(const OrvexNet::GameServerMap&) const {
  return RunningGame::Current().IsTutorialComplete() ? 1 : 0;
}

Substrings DailyLoginRequirement::GetDynamicSubstrings() const {
  // Without a target of at least 1 there is no number worth showing, so the description gets no
  // values.
  if (TargetAmount < 1) return {};
  return {Target()};
}

void ReferredFriendProgressRequirement::Describe(Fields& fields) {
  fields("tfpt", TargetFriendshipProgressTier);
  AmountRequirement::Describe(fields);
}

Substrings ReferredFriendProgressRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(IfAboveOne(TargetAmount), TargetFriendshipProgressTier);
}

}  // namespace Zal
