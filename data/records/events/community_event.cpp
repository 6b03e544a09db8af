#include "data/records/events/community_event.h"

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"

namespace Zal {

EnumerationNames NamesOf(CommunityEventType) {
  static constexpr auto NAMES =
      NumberedNames("DartCreatures", "OpenIncubators", "ResourceTransformation", "WinBattles");
  return NAMES;
}
EnumerationNames NamesOf(ResourceTransformationType) {
  static constexpr auto NAMES = NumberedNames("ResourceCollected", "ResourceSpent");
  return NAMES;
}

EnumerationNames NamesOf(GameMode) {
  static constexpr auto NAMES = NumberedNames(
      "UNKNOWN", "PVP_LEGACY", "BATTLE_TUTO", "PVE_CHALLENGE", "TOURNAMENT", "SEASONAL", "FRIENDLY_CHALLENGE",
      "RAID", "CAMPAIGN", "TOUR", "TOUR_RAID", "BRAWL", "IOT_BATTLE", "IOT_BOSS_BATTLE");
  return NAMES;
}

void GameModeRuleObject::Describe(Fields& fields) { fields("gm", AllowedGameModes); }

void CommunityMilestoneObject::Describe(Fields& fields) {
  fields("mga", MilestoneGoalAmount);
  fields("ri", RewardItem);
}

void CommunityEventObject::Describe(Fields& fields) {
  fields("et", EventType);
  fields("uci", UniqueCounterId);
  fields("t", TitleLocId);
  fields("d", DescriptionLocId);
  fields("rgt", RestrictionsGoalTitleLocId);
  fields("rgd", RestrictionsGoalDescriptionLocId);
  fields("bi", BannerImageCDN);
  fields("pi", PopupsImageCDN);
  fields("pmr", PlayerMinimumRequirement);
  fields("ms", MilestoneSteps);
  fields("rd", RestrictionsDescriptionLocId);
  fields("ri", RestrictionImage);
  fields("sr", ScentRestriction);
  fields("rtd", ResourceTypeData);
  fields("rtt", ResourceTransformationType);
  fields("ucf", UseCreatureFilters);
  fields("rf", RarityFilter);
  fields("cof", ClassOnlyFilter);
  fields("cff", ClassForbiddenFilter);
  fields("cf", CreaturesFilter);
  fields("nbcf", MinFilterCreatures);
  fields("gmf", GameModeRule);
  fields("inct", AllowedIncubatorTypes);
}

bool CommunityEventObject::HasCreatureConstraints() const {
  return RarityFilter || ClassOnlyFilter || ClassForbiddenFilter || CreaturesFilter;
}

bool CommunityEventObject::DoesCreatureMatchFilters(const ICreature& creature) const {
  const auto passes = [&creature](const auto& filter) {
    return !filter || filter->IsCreatureValid(creature);
  };
  return passes(RarityFilter) && passes(ClassForbiddenFilter) && passes(ClassOnlyFilter) &&
         passes(CreaturesFilter);
}

bool CommunityEventObject::IsDartedCreatureValid(const ICreature& creature, bool isFromScent) const {
  return ScentRestriction ? isFromScent : DoesCreatureMatchFilters(creature);
}

bool CommunityEventObject::IsGameModeValid(GameMode mode) const {
  return !GameModeRule || Engine::Contains(GameModeRule->AllowedGameModes, mode);
}

bool CommunityEventObject::HasRestrictions() const {
  return HasCreatureConstraints() || ScentRestriction || GameModeRule || !AllowedIncubatorTypes.empty() ||
         !ResourceTypeData.IsEmpty();
}

void CommunityEvent::Describe(Fields& fields) { fields("ceo", CommunityEventObject); }

std::string CommunityEvent::CounterId() const {
  return CommunityEventObject->UniqueCounterId.empty() ? TrackingId : CommunityEventObject->UniqueCounterId;
}

int64_t CommunityEvent::CounterEnd() const {
  constexpr int64_t SHARE_FOR_COLLECTING = 4;
  const int64_t begin = Actual.UtcBeginAt.ToUnixMilliseconds(), end = Actual.UtcEndAt.ToUnixMilliseconds();
  return end - (end - begin) / SHARE_FOR_COLLECTING;
}

bool CommunityEvent::IsValid() const {
  const Zal::CommunityEventObject& what = *CommunityEventObject;
  bool isValid = true;
  const auto expect = [&](bool holds, const char* fault) {
    if (!holds) LogWrapper::LogError("CommunityEvent \"" + TemporalName + "(" + TrackingId + ")\"" + fault);
    isValid &= holds;
  };
  expect(!what.MilestoneSteps.empty(), " CommunityEventObject: There are no milestones.");
  expect(
      !what.ScentRestriction || !what.HasCreatureConstraints(),
      " CommunityEventObject: Should not have both creature restrictions and Scent Restrictions at the same time.");
  expect(!what.UseCreatureFilters || what.HasCreatureConstraints(),
         " CommunityEventObject: UseCreatureFilters is true but there are no creature restrictions");
  expect(what.UseCreatureFilters || !what.HasCreatureConstraints(),
         " CommunityEventObject: UseCreatureFilters is false even though there are creature restrictions");
  return isValid;
}

}  // namespace Zal
