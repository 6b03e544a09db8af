// What a species has and can do in each battle round.
#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_behavior.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

const LogLayer& CreatureStaticData::Logger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.Data.Creature.Static");
  return logger;
}

const RoundData* CreatureStaticData::GetRound(int32_t round) const {
  const bool exists = round >= 0 && static_cast<size_t>(round) < RoundDataList.size();
  return exists ? &RoundDataList[static_cast<size_t>(round)] : nullptr;
}

// Stats

Ptr<CreatureAttributesData> CreatureStaticData::GetAttribute(int32_t round) const {
  const RoundData* const data = GetRound(round);
  if (!data) {
    Logger().LogError(
        "_roundList is null OR round >= _roundList.Count, will use default creature attributes data");
    return CreatureAttributesData::GetDefault();
  }
  if (!data->AttributeData.IsEmpty() && !data->AttributeData.GetNoWarning()) {
    Logger().LogError(LogWrapper::InterpolateFormat("Attribute is missing for creature {0} in round {1}",
                                                    {DevName, std::to_string(round)}));
  }
  return data->Attribute();
}

int32_t CreatureStaticData::GetHp(int32_t round) const {
  const RoundData* const data = GetRound(round);
  return data ? data->Attribute()->HealthPoint : 0;
}

int32_t CreatureStaticData::GetTotalHp() const {
  int32_t total = 0;
  for (const RoundData& round : RoundDataList) total += round.Attribute()->HealthPoint;
  return total;
}

// Abilities and passives

bool CreatureStaticData::IsAvailable(const std::string& guid, int32_t milestoneLevel) const {
  const Ptr<CreatureMilestoneData> milestones = Milestone.GetNoWarning();
  return !milestones || milestones->IsAvailable(guid, milestoneLevel);
}

Ptr<AbilityItem> CreatureStaticData::IfAvailable(const Ptr<AbilityItem>& item, int32_t milestoneLevel) const {
  return item && IsAvailable(item->Ability.Guid, milestoneLevel) ? item : nullptr;
}

std::vector<Ptr<AbilityItem>> CreatureStaticData::GetAbilityListData(int32_t round,
                                                                     int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  auto items = data ? data->AbilityListData : std::vector<Ptr<AbilityItem>>();
  std::erase_if(items, [&](const auto& item) { return !IfAvailable(item, milestoneLevel); });
  return items;
}

namespace {

// The ability that the passive lets a creature use. None for most.
Ptr<AbilityItem> FindReactionItem(const RoundData& round, const DataLink<PassiveStaticData>& passive) {
  switch (FindReaction(passive.GetNoWarning())) {
    case PassiveReaction::CounterAttack:
      return round.AbilityResponseData;
    case PassiveReaction::OnOpponentEscape:
      return round.AbilityOnOpponentEscapeData;
    case PassiveReaction::None:
      break;
  }
  return nullptr;
}

}  // namespace

// One that is there for an ability comes with it.
std::vector<DataLink<PassiveStaticData>> CreatureStaticData::GetPassiveListData(
    int32_t round, int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  auto passives = data ? data->PassiveListData : std::vector<DataLink<PassiveStaticData>>();
  std::erase_if(passives, [&](const DataLink<PassiveStaticData>& passive) {
    const Ptr<AbilityItem> item = FindReactionItem(*data, passive);
    return !IsAvailable(passive.Guid, milestoneLevel) || (item && !IfAvailable(item, milestoneLevel));
  });
  return passives;
}

std::vector<DataLink<ReactivePassiveStaticData>> CreatureStaticData::GetReactivePassiveList(
    int32_t round, int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  auto passives = data ? data->ReactivePassiveListData : std::vector<DataLink<ReactivePassiveStaticData>>();
  std::erase_if(passives, [&](const Link& passive) { return !IsAvailable(passive.Guid, milestoneLevel); });
  return passives;
}

Ptr<AbilityItem> CreatureStaticData::GetSwapInAbilityData(int32_t round, int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  return data ? IfAvailable(data->SwapInAbilityData, milestoneLevel) : nullptr;
}

Ptr<AbilityItem> CreatureStaticData::GetAbilityResponseData(int32_t round, int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  return data ? IfAvailable(data->AbilityResponseData, milestoneLevel) : nullptr;
}

Ptr<AbilityItem> CreatureStaticData::GetAbilityOnOpponentEscapeData(int32_t round,
                                                                    int32_t milestoneLevel) const {
  const RoundData* const data = GetRound(round);
  return data ? IfAvailable(data->AbilityOnOpponentEscapeData, milestoneLevel) : nullptr;
}

namespace {

// The items of a round, the abilities to choose from first.
std::vector<Ptr<AbilityItem>> GetItems(const RoundData& round) {
  std::vector<Ptr<AbilityItem>> items = round.AbilityListData;
  items.insert(items.end(),
               {round.AbilityResponseData, round.SwapInAbilityData, round.AbilityOnOpponentEscapeData});
  std::erase(items, nullptr);
  return items;
}

}  // namespace

Ptr<AbilityItem> CreatureStaticData::GetAbilityItem(const std::string& abilityGuid) const {
  if (RoundDataList.empty()) return nullptr;
  for (const auto& item : GetItems(RoundDataList.front())) {
    if (item->HasAbility(abilityGuid)) return item;
  }
  return nullptr;
}

Ptr<PassiveStaticData> CreatureStaticData::GetPassiveStaticData(const std::string& passiveGuid) const {
  for (const auto& passive : GetPassiveListData(0, ALL_MILESTONES)) {
    if (passive.Guid == passiveGuid) return passive.Get();
  }
  return nullptr;
}

bool CreatureStaticData::UsesAbility(const std::string& guid, int32_t milestoneLevel) const {
  return std::ranges::any_of(RoundDataList, [&](const RoundData& round) {
    return std::ranges::any_of(GetItems(round), [&](const auto& item) {
      return AbilityItemUsesAbility(*item, guid, milestoneLevel);
    });
  });
}

bool CreatureStaticData::AbilityItemUsesAbility(const AbilityItem& item, const std::string& abilityGuid,
                                                int32_t milestoneLevel) const {
  if (!IsAvailable(abilityGuid, milestoneLevel)) return false;
  const DataLink<AbilityStaticData>* const other = item.GetOtherAbility();
  return item.HasAbility(abilityGuid) || (other && other->Guid == abilityGuid);
}

bool CreatureStaticData::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  const auto check = [&](const DataLink<AbilityStaticData>& link, const char* kind, const std::string& guid) {
    const Ptr<AbilityStaticData> ability = link.GetNoWarning();
    if (ability && ability->IsValid(errorPrefix)) return;
    LogWrapper::LogError(errorPrefix + " Found issue with " + kind + " " + guid + " of " + DevName);
    isValid = false;
  };
  for (const RoundData& round : RoundDataList) {
    for (const auto& item : GetItems(round)) {
      check(item->Ability, "ability", item->Ability.Guid);
      const DataLink<AbilityStaticData>* const other = item->GetOtherAbility();
      if (other && !other->IsEmpty()) check(*other, "ability", other->Guid);
    }
    for (const auto& link : round.ReactivePassiveListData) {
      const Ptr<ReactivePassiveStaticData> passive = link.GetNoWarning();
      const Ptr<AbilityItem> item = passive ? passive->Ability : nullptr;
      check(item ? item->Ability : DataLink<AbilityStaticData>(), "reactive passive", link.Guid);
    }
  }
  return isValid;
}

}  // namespace Zal
