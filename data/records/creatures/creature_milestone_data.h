// The milestones of a species: tiers that the player buys one after the other, and what each of them grants.
// Milestone level 0 owns the first tier; a creature that has bought none is at BASE_MILESTONE_LEVEL.
#pragma once
#include <algorithm>

#include "core/forward.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

enum class IntAttributeType { None, Health, Attack, Speed };
EnumerationNames NamesOf(IntAttributeType);

enum class FloatAttributeType {
  None,
  ResistanceStun,
  ResistanceSwapPrevention,
  ResistanceTaunt,
  ResistanceRend,
  ResistanceDistraction,
  ResistanceDot,
  ResistanceVulnerability,
  ResistanceDeceleration,
  ResistanceCritical,
  ResistanceArmor,
  ResistanceAffliction,
  ResistanceHealDebuff,
  ResistanceDaze
};
EnumerationNames NamesOf(FloatAttributeType);

// A fraction as players read it, such as "+ 12.5%".
std::string GetPercentageText(float fraction);
// The icon of a resistance by its name, such as "Stun". Between 0 and 1 it is partial; anything else is
// immunity.
AssetIdentifier GetResistanceIcon(std::string_view resistance, float value);

// One thing that a tier grants.
struct MilestoneBaseNode : Record {
  enum class Type {
    None,
    Ability,
    Passive,
    Reactive,
    SwapIn,
    Response,
    OnOpponentEscape,
    IntegerAttribute,
    FloatAttribute
  };

  virtual Type GetNodeType() const { return Type::None; }
  // The ability or passive that is granted; empty for attributes.
  virtual std::string GetGuid() const { return ""; }
  virtual std::optional<AssetIdentifier> GetIcon() const { return std::nullopt; }
  // A localisation key, or a finished text such as "+ 25".
  virtual std::string GetName() const { return ""; }

  // The item by which the species carries what is granted, or none.
  Ptr<AbilityItem> GetAbilityItem(const CreatureStaticData& creature) const;
  // Whether such an item is of a special kind, such as a ThresholdAbilityItem.
  template <class T>
  bool IsMilestoneAbilityItemType(const CreatureStaticData& creature) const {
    return std::ranges::any_of(FindItems(creature),
                               [](const auto& item) { return bool(item.template As<T>()); });
  }

 protected:
  using Items = std::vector<Ptr<AbilityItem>>;

  // The items among which the node's is looked for.
  virtual Items GetItemsOfKind(const RoundData& /*firstRound*/) const { return {}; }
  // The ability that the item must have.
  virtual std::string GetAbilityGuid() const { return GetGuid(); }
  // What to report when there are none of them; empty for nodes without items.
  virtual std::string MissingItemMessage() const { return ""; }

 private:
  Items FindItems(const CreatureStaticData& creature) const;
};

// Grants an ability. The kinds differ in where the species carries it.
struct MilestoneAbilityNode : MilestoneBaseNode {
  std::string GetGuid() const override { return GetLink().Guid; }
  std::string GetName() const override;

 protected:
  virtual const DataLink<AbilityStaticData>& GetLink() const = 0;
  // The item in a list, if it has the node's ability.
  Items ItemOrNone(const Ptr<AbilityItem>& item) const;
};

struct MilestoneAbility : MilestoneAbilityNode {
  DataLink<AbilityStaticData> Ability;

  Type GetNodeType() const override { return Type::Ability; }
  void Describe(Fields& fields) override;

 protected:
  const DataLink<AbilityStaticData>& GetLink() const override { return Ability; }
  Items GetItemsOfKind(const RoundData& firstRound) const override;
  std::string MissingItemMessage() const override;
};

struct MilestoneSwapIn : MilestoneAbilityNode {
  DataLink<AbilityStaticData> SwapIn;

  Type GetNodeType() const override { return Type::SwapIn; }
  void Describe(Fields& fields) override;

 protected:
  const DataLink<AbilityStaticData>& GetLink() const override { return SwapIn; }
  Items GetItemsOfKind(const RoundData& firstRound) const override;
  std::string MissingItemMessage() const override;
};

struct MilestoneResponse : MilestoneAbilityNode {
  DataLink<AbilityStaticData> Response;

  Type GetNodeType() const override { return Type::Response; }
  void Describe(Fields& fields) override;

 protected:
  const DataLink<AbilityStaticData>& GetLink() const override { return Response; }
  Items GetItemsOfKind(const RoundData& firstRound) const override;
  std::string MissingItemMessage() const override;
};

struct MilestoneOnOpponentEscape : MilestoneAbilityNode {
  DataLink<AbilityStaticData> OnOpponentEscape;

  Type GetNodeType() const override { return Type::OnOpponentEscape; }
  void Describe(Fields& fields) override;

 protected:
  const DataLink<AbilityStaticData>& GetLink() const override { return OnOpponentEscape; }
  Items GetItemsOfKind(const RoundData& firstRound) const override;
  std::string MissingItemMessage() const override;
};

struct MilestonePassive : MilestoneBaseNode {
  DataLink<PassiveStaticData> Passive;

  Type GetNodeType() const override { return Type::Passive; }
  std::string GetGuid() const override { return Passive.Guid; }
  std::string GetName() const override;
  void Describe(Fields& fields) override;
};

struct MilestoneReactive : MilestoneBaseNode {
  DataLink<ReactivePassiveStaticData> Reactive;

  Type GetNodeType() const override { return Type::Reactive; }
  std::string GetGuid() const override { return Reactive.Guid; }
  std::string GetName() const override;
  std::optional<AssetIdentifier> GetReactivePassiveSmallIcon() const;
  void Describe(Fields& fields) override;

 protected:
  Items GetItemsOfKind(const RoundData& firstRound) const override;
  std::string GetAbilityGuid() const override;
  std::string MissingItemMessage() const override;
};

struct MilestoneIntAttribute : MilestoneBaseNode {
  IntAttributeType AttributeType = IntAttributeType::None;
  int32_t Value = 0;

  Type GetNodeType() const override { return Type::IntegerAttribute; }
  std::string GetName() const override;
  std::optional<AssetIdentifier> GetIcon() const override;
  void Describe(Fields& fields) override;
};

struct MilestoneFloatAttribute : MilestoneBaseNode {
  FloatAttributeType AttributeType = FloatAttributeType::None;
  float Value = 0;  // a fraction: 1 is immunity

  std::string_view ResistanceName() const;  // such as "Stun"; empty for none
  Type GetNodeType() const override { return Type::FloatAttribute; }
  std::string GetName() const override;
  std::optional<AssetIdentifier> GetIcon() const override;
  void Describe(Fields& fields) override;
};

// One tier.
struct MilestoneNode : Record {
  int32_t CreatureLevel = 0;  // that the tier requires
  std::vector<Ptr<ResourceCost>> UnlockCost;
  std::vector<Ptr<MilestoneBaseNode>> Nodes;

  std::vector<Ptr<MilestoneBaseNode>> GetTypeNodes(const std::vector<MilestoneBaseNode::Type>& types) const;
  // The node that represents the tier: the first one that is no MilestonePassive, or none.
  Ptr<MilestoneBaseNode> GetFirstNode() const;

  void Describe(Fields& fields) override;
};

// What keeps a creature from what a tier grants.
enum class MilestoneState {
  UNDEFINED = -1,
  CREATURELEVEL_LOCKED,  // its level
  UNLOCKED,              // only that the tier wasn't bought yet; it is the next one
  AVAILABLE,             // nothing
  MILESTONE_LOCKED       // earlier tiers come first
};
struct LockedDetails {
  MilestoneState State = MilestoneState::UNDEFINED;
  int32_t CreatureLevelRequirement = 0;  // only for what is locked
  int32_t Index = -1;                    // of the tier; -1 for what no tier grants
};

struct CreatureMilestoneData : Record {
  static constexpr int32_t BASE_MILESTONE_LEVEL = -1;
  static const LogLayer& Logger();

  std::vector<MilestoneNode> Milestones;

  // Whether a creature of this milestone level has an ability or a passive. What no tier grants it always
  // has.
  bool IsAvailable(const std::string& guid, int32_t milestoneLevel) const;
  // The same in detail. An empty GUID stands for the first attribute that is raised.
  LockedDetails GetLockedDetails(const std::string& guid, int32_t milestoneLevel,
                                 int32_t creatureLevel) const;
  // Of a tier itself.
  LockedDetails GetLockedDetails(int32_t index, int32_t milestoneLevel, int32_t creatureLevel) const;
  // The highest that a creature of this level may buy.
  int32_t GetMilestoneLevel(int32_t creatureLevel) const;
  // The creature may have the next tier, and the player can pay for it.
  bool CanBuyMilestone(int32_t creatureLevel, int32_t milestoneLevel) const;

  void Describe(Fields& fields) override;

 private:
  // -1 for what no tier grants.
  int32_t FindMilestone(const std::string& guid) const;
};
using CreatureMilestoneDataWrapper = AuthoredObjectWrapper<CreatureMilestoneData>;

}  // namespace Zal
