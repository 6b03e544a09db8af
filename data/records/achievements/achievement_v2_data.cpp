/*
 * Maps achievements and their visibility types to the data's short keys, and tells whether an
 * achievement still waits for others by asking the running game about its prerequisites.
 */
#include "data/records/achievements/achievement_v2_data.h"

#include <algorithm>

#include "data/framework/running_game.h"

namespace Zal {

void Ach2VisibilityTypeData::Describe(Fields& fields) {
  fields("tilvis", TitleHidden);
  fields("tilloc", TitleHiddenKey);
  fields("desvis", DescriptionHidden);
  fields("desloc", DescriptionHiddenKey);
  fields("visloc", VisibleWhenLocked);
  fields("visic", SubTypeIcon);
  fields("sortord", SortingOrder);
  fields("devname", DevName);
}

void AchievementV2Data::Describe(Fields& fields) {
  fields("Title", TitleKey);
  fields("Desc", DescriptionKey);
  fields("RewDesc", RewardDescriptionKey);
  fields("DescHint", DescriptionHintKey);
  fields("Section", SectionType);
  fields("VisibilityType", VisibilityType);
  fields("SuggestedProgression", SuggestedProgression);
  fields("devName", DevName);
  fields("prq", PrerequisiteAchievements);
  // The links the other way round from prq; the lock check doesn't read them.
  fields("atu", AchievementsToUnlock);
  fields("rwd", Rewards);
  fields("rqd", Requirement);
  fields("rdfr", ReadyForRelease);
  fields("isleg", IsLegacy);
}

// Worked out anew at each call from the guids alone, without following the links. With no
// prerequisites all_of is true, so nothing is locked; with a and b, of which just a is unlocked,
// the result is true.
bool AchievementV2Data::AreAchievementRequirementsLocked() const {
  return !std::ranges::all_of(PrerequisiteAchievements, [](const Link& prerequisite) {
    return RunningGame::Current().IsAchievementUnlocked(prerequisite.Guid);
  });
}

}  // namespace Zal
