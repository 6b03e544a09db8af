// Rules that level the playing field of a battle: which creatures may take part, and how much of their level
// and boosts counts.
#pragma once
#include "data/records/battles/aep_tier.h"
#include "data/records/battles/constraint.h"
#include "data/records/battles/constraint_data.h"

namespace Zal {

// One rule. Authored battles and live events have them.
struct ICreatureModifier {
  virtual ~ICreatureModifier() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  // Changes a creature, as a rule a copy of the player's.
  virtual void Apply(ICreature& creature) const = 0;
  // A creature that other rules have changed already may still fail here.
  virtual bool CheckIfCanApply(const ICreature& creature) const = 0;
  // Whether the creature may take part at all.
  virtual bool Filter(const ICreature& creature) const = 0;
};

struct IAEPModifier {
  virtual ~IAEPModifier() = default;
  virtual AepTierData::AttributeType GetAEP() const = 0;
  virtual int32_t GetMaxLevel() const = 0;
};

struct ILevelModifier {
  virtual ~ILevelModifier() = default;
  virtual int32_t GetMaxLevel() const = 0;
};

struct IClampingRulesData {
  virtual ~IClampingRulesData() = default;
  virtual std::vector<Ptr<ICreatureModifier>> GetAllModifiers() const = 0;
  virtual bool HasModifiers() const = 0;
  virtual bool IsValidForModifiers(const ICreature& creature) const = 0;

  // Removes the creatures that may not take part; the others keep their order.
  template <class C>
  void FilterByModifier(std::vector<Ptr<C>>& creatures) const {
    std::erase_if(creatures, [this](const Ptr<C>& creature) { return !IsValidForModifiers(*creature); });
  }
};

struct CreatureModifierBaseData : Record, ICreatureModifier {
  bool IsValid(const std::string&) const override { return true; }
  void Apply(ICreature&) const override {}
  bool CheckIfCanApply(const ICreature&) const override { return true; }
  bool Filter(const ICreature&) const override { return true; }

 protected:
  CreatureModifierBaseData() = default;
};

struct AbilityClampFilterData : CreatureModifierBaseData {
  Ptr<Zal::AbilityConstraintData> AbilityConstraintData;

  bool Filter(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct StatClampFilterData : CreatureModifierBaseData {
  Ptr<Zal::StatConstraintData> StatConstraintData;

  bool CheckIfCanApply(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

// Lowers the boosts of one attribute.
struct BoostClampModifierData : CreatureModifierBaseData, IAEPModifier {
  int32_t MaxLevel = 20;

  int32_t GetMaxLevel() const override { return MaxLevel; }
  void Apply(ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct AttackBoostClampModifierData : BoostClampModifierData {
  AepTierData::AttributeType GetAEP() const override { return AepTierData::AttributeType::Attack; }
};

struct HealthBoostClampModifierData : BoostClampModifierData {
  AepTierData::AttributeType GetAEP() const override { return AepTierData::AttributeType::Health; }
};

struct SpeedBoostClampModifierData : BoostClampModifierData {
  AepTierData::AttributeType GetAEP() const override { return AepTierData::AttributeType::Speed; }
};

struct LevelClampModifierData : CreatureModifierBaseData, ILevelModifier {
  int32_t MinLevel = 1;
  int32_t MaxLevel = 30;

  int32_t GetMaxLevel() const override { return MaxLevel; }
  // Refuses rarities that begin above the highest level, too.
  bool Filter(const ICreature& creature) const override;
  void Apply(ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct RarityModifierData : CreatureModifierBaseData {
  DataLink<RarityStaticData> Rarity;

  bool CheckIfCanApply(const ICreature&) const override { return false; }
  bool Filter(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct ClampingRulesData : Record, IClampingRulesData {
  std::vector<Ptr<CreatureModifierBaseData>> CreatureModifiersList;

  std::vector<Ptr<ICreatureModifier>> GetAllModifiers() const override;
  bool HasModifiers() const override { return !CreatureModifiersList.empty(); }
  bool IsValidForModifiers(const ICreature& creature) const override;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
