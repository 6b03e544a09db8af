#include "data/records/creatures/creature_milestone_data.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/percent.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

EnumerationNames NamesOf(IntAttributeType) {
  static constexpr auto NAMES = NumberedNames("None", "Health", "Attack", "Speed");
  return NAMES;
}

EnumerationNames NamesOf(FloatAttributeType) {
  static constexpr auto NAMES =
      NumberedNames("None", "ResistanceStun", "ResistanceSwapPrevention", "ResistanceTaunt", "ResistanceRend",
                    "ResistanceDistraction", "ResistanceDot", "ResistanceVulnerability",
                    "ResistanceDeceleration", "ResistanceCritical", "ResistanceArmor", "ResistanceAffliction",
                    "ResistanceHealDebuff", "ResistanceDaze");
  return NAMES;
}

void MilestoneAbility::Describe(Fields& fields) { fields("ai", Ability); }
void MilestonePassive::Describe(Fields& fields) { fields("ap", Passive); }
void MilestoneReactive::Describe(Fields& fields) { fields("ar", Reactive); }
void MilestoneSwapIn::Describe(Fields& fields) { fields("aw", SwapIn); }
void MilestoneResponse::Describe(Fields& fields) { fields("ra", Response); }
void MilestoneOnOpponentEscape::Describe(Fields& fields) { fields("ae", OnOpponentEscape); }

void MilestoneIntAttribute::Describe(Fields& fields) {
  fields("ist", AttributeType);
  fields("is", Value);
}

void MilestoneFloatAttribute::Describe(Fields& fields) {
  fields("fst", AttributeType);
  fields("fs", Value);
}

void MilestoneNode::Describe(Fields& fields) {
  fields("cl", CreatureLevel);
  fields("uc", UnlockCost);
  fields("msn", Nodes);
}

void CreatureMilestoneData::Describe(Fields& fields) { fields("mln", Milestones); }

const LogLayer& CreatureMilestoneData::Logger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.Data.Creature.Milestone");
  return logger;
}

// The items that species carry

MilestoneBaseNode::Items MilestoneBaseNode::FindItems(const CreatureStaticData& creature) const {
  if (creature.RoundDataList.empty()) return {};
  Items items = GetItemsOfKind(creature.RoundDataList.front());
  std::erase_if(items,
                [guid = GetAbilityGuid()](const auto& item) { return !item || !item->HasAbility(guid); });
  return items;
}

Ptr<AbilityItem> MilestoneBaseNode::GetAbilityItem(const CreatureStaticData& creature) const {
  const Items items = FindItems(creature);
  if (!items.empty()) return items.front();
  const bool hasKind =
      !creature.RoundDataList.empty() && !GetItemsOfKind(creature.RoundDataList.front()).empty();
  const std::string message = MissingItemMessage();
  if (!hasKind && !message.empty()) LogWrapper::LogError(message);
  return nullptr;
}

std::string MilestoneAbilityNode::GetName() const {
  const Ptr<AbilityStaticData> ability = GetLink().GetNoWarning();
  return ability ? ability->Name : "";
}

MilestoneBaseNode::Items MilestoneAbilityNode::ItemOrNone(const Ptr<AbilityItem>& item) const {
  return item && item->HasAbility(GetGuid()) ? Items{item} : Items();
}

MilestoneBaseNode::Items MilestoneAbility::GetItemsOfKind(const RoundData& firstRound) const {
  return firstRound.AbilityListData;
}
MilestoneBaseNode::Items MilestoneSwapIn::GetItemsOfKind(const RoundData& firstRound) const {
  return ItemOrNone(firstRound.SwapInAbilityData);
}
MilestoneBaseNode::Items MilestoneResponse::GetItemsOfKind(const RoundData& firstRound) const {
  return ItemOrNone(firstRound.AbilityResponseData);
}
MilestoneBaseNode::Items MilestoneOnOpponentEscape::GetItemsOfKind(const RoundData& firstRound) const {
  return ItemOrNone(firstRound.AbilityOnOpponentEscapeData);
}

MilestoneBaseNode::Items MilestoneReactive::GetItemsOfKind(const RoundData& firstRound) const {
  Items items;
  for (const auto& link : firstRound.ReactivePassiveListData) {
    const Ptr<ReactivePassiveStaticData> passive = link.GetNoWarning();
    if (passive && passive->Ability) items.push_back(passive->Ability);
  }
  return items;
}

std::string MilestoneReactive::GetAbilityGuid() const {
  const Ptr<ReactivePassiveStaticData> passive = Reactive.GetNoWarning();
  return passive && passive->Ability ? passive->Ability->Ability.Guid : "";
}

std::string MilestoneAbility::MissingItemMessage() const { return "Abilities were not found on creature"; }
std::string MilestoneReactive::MissingItemMessage() const {
  return "Ability Item of type Reactive Passive was not found on creature";
}
std::string MilestoneSwapIn::MissingItemMessage() const {
  return "Ability Item of type Swap In was not found on creature";
}
std::string MilestoneResponse::MissingItemMessage() const {
  return "Ability Item of type Counter Attack was not found on creature";
}
std::string MilestoneOnOpponentEscape::MissingItemMessage() const {
  return "Ability Item of type OnOpponentEscape was not found on creature";
}

// Names and icons

std::string MilestonePassive::GetName() const {
  const Ptr<PassiveStaticData> passive = Passive.GetNoWarning();
  return passive ? passive->Name : "";
}

std::string MilestoneReactive::GetName() const {
  return std::string(ReactivePassiveStaticData::REACITVE_PASSIVE_NAME_LOC);
}

std::optional<AssetIdentifier> MilestoneReactive::GetReactivePassiveSmallIcon() const {
  const Ptr<ReactivePassiveStaticData> passive = Reactive.GetNoWarning();
  return passive ? passive->Icon.GetNoWarning() : std::nullopt;
}

std::string MilestoneIntAttribute::GetName() const { return "+ " + std::to_string(Value); }
std::string MilestoneFloatAttribute::GetName() const { return GetPercentageText(Value); }

// Rounded, since most fractions aren't exact: 0.15 times 100 is 15.000001.
std::string GetPercentageText(float fraction) {
  return "+ " + InPercent(Orvex::Format("{0:0.##}", fraction * 100));
}

std::optional<AssetIdentifier> MilestoneIntAttribute::GetIcon() const {
  switch (AttributeType) {
    case IntAttributeType::Health:
      return AssetIdentifier("global", "Icon_Stats_Health.png");
    case IntAttributeType::Attack:
      return AssetIdentifier("global", "Icon_Stats_Attack.png");
    case IntAttributeType::Speed:
      return AssetIdentifier("global", "Icon_Stats_HitSpeed.png");
    default:
      return std::nullopt;
  }
}

std::string_view MilestoneFloatAttribute::ResistanceName() const {
  static constexpr std::array<std::string_view, 14> NAMES = {"",
                                                             "Stun",
                                                             "SwapPrevention",
                                                             "Taunt",
                                                             "Rend",
                                                             "Distraction",
                                                             "DoT",
                                                             "Vulnerability",
                                                             "SpeedDebuff",
                                                             "CriticalChanceDebuff",
                                                             "ArmorDebuff",
                                                             "Affliction",
                                                             "HealDebuff",
                                                             "Daze"};
  const auto kind = static_cast<size_t>(AttributeType);
  return kind < NAMES.size() ? NAMES[kind] : "";
}

std::optional<AssetIdentifier> MilestoneFloatAttribute::GetIcon() const {
  const std::string_view name = ResistanceName();
  return name.empty() ? std::nullopt : std::optional(GetResistanceIcon(name, Value));
}

AssetIdentifier GetResistanceIcon(std::string_view resistance, float value) {
  const bool isPartial = value > 0 && value < 1;
  const std::string prefix = isPartial ? "Icon_Resistance_Resist_" : "Icon_Resistance_Immune_";
  return AssetIdentifier("battlecommon", prefix + std::string(resistance) + ".png");
}

// Tiers

int32_t CreatureMilestoneData::FindMilestone(const std::string& guid) const {
  const auto tier = std::ranges::find_if(Milestones, [&guid](const MilestoneNode& milestone) {
    return std::ranges::any_of(milestone.Nodes, [&guid](const auto& node) {
      if (node && node->GetNodeType() == MilestoneBaseNode::Type::None)
        LogWrapper::LogWarning("Node type NONE was encountered - Bad configuration");
      return node && Orvex::EqualsIgnoringCase(node->GetGuid(), guid);
    });
  });
  return tier == Milestones.end() ? -1 : static_cast<int32_t>(tier - Milestones.begin());
}

bool CreatureMilestoneData::IsAvailable(const std::string& guid, int32_t milestoneLevel) const {
  return guid.empty() || FindMilestone(guid) <= std::max(milestoneLevel, BASE_MILESTONE_LEVEL);
}

LockedDetails CreatureMilestoneData::GetLockedDetails(const std::string& guid, int32_t milestoneLevel,
                                                      int32_t creatureLevel) const {
  return GetLockedDetails(FindMilestone(guid), milestoneLevel, creatureLevel);
}

LockedDetails CreatureMilestoneData::GetLockedDetails(int32_t index, int32_t milestoneLevel,
                                                      int32_t creatureLevel) const {
  if (index <= std::max(milestoneLevel, BASE_MILESTONE_LEVEL)) return {MilestoneState::AVAILABLE, 0, index};
  const int32_t required = Milestones[static_cast<size_t>(index)].CreatureLevel;
  if (creatureLevel < required) return {MilestoneState::CREATURELEVEL_LOCKED, required, index};
  if (index == milestoneLevel + 1) return {MilestoneState::UNLOCKED, 0, index};
  return {MilestoneState::MILESTONE_LOCKED, required, index};
}

int32_t CreatureMilestoneData::GetMilestoneLevel(int32_t creatureLevel) const {
  for (size_t i = Milestones.size(); i > 0; i--) {
    if (Milestones[i - 1].CreatureLevel <= creatureLevel) return static_cast<int32_t>(i) - 1;
  }
  return BASE_MILESTONE_LEVEL;
}

bool CreatureMilestoneData::CanBuyMilestone(int32_t creatureLevel, int32_t milestoneLevel) const {
  if (milestoneLevel < BASE_MILESTONE_LEVEL || milestoneLevel >= GetMilestoneLevel(creatureLevel))
    return false;
  const MilestoneNode& next = Milestones[static_cast<size_t>(milestoneLevel + 1)];
  return std::ranges::all_of(ResourceCost::MergeResourceCosts(next.UnlockCost),
                             [](const Ptr<ResourceCost>& cost) { return cost->CanBuy(0); });
}

std::vector<Ptr<MilestoneBaseNode>> MilestoneNode::GetTypeNodes(
    const std::vector<MilestoneBaseNode::Type>& types) const {
  std::vector<Ptr<MilestoneBaseNode>> nodes;
  std::ranges::copy_if(Nodes, std::back_inserter(nodes), [&types](const Ptr<MilestoneBaseNode>& node) {
    return node && Engine::Contains(types, node->GetNodeType());
  });
  return nodes;
}

Ptr<MilestoneBaseNode> MilestoneNode::GetFirstNode() const {
  using Type = MilestoneBaseNode::Type;
  const auto nodes = GetTypeNodes({Type::Ability, Type::Reactive, Type::SwapIn, Type::Response,
                                   Type::OnOpponentEscape, Type::FloatAttribute, Type::IntegerAttribute});
  return nodes.empty() ? nullptr : nodes.front();
}

}  // namespace Zal
