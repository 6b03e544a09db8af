// A behaviour is one step of an ability or of a passive: damage, a heal, or an effect, aimed at the targets
// that a rule picks. Here are the bases; the kinds of damage and healing stand in behavior_hp_data.h, effects
// that last in behavior_duration_data.h, and effects that act at once in behavior_instant_data.h.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct BehaviorData : Record {
  enum class TargetRuleType {
    None,
    Random,
    LowestHP,
    HighestHP,
    LowestDamage,
    HighestDamage,
    LowestSpeed,
    HighestSpeed,
    LowestCrit,
    HighestCrit,
    MostBuffed,
    MostDebuffed,
    LowestHPIgnoringMaxHP
  };
  enum class TargetGroupType { Self, Contextual, Enemy, Ally, Everyone };
  enum class TargetLineType { None, Row, Column };

  static constexpr int32_t ROW_UNIT_COUNT = 2;
  static constexpr int32_t MAX_TEAM_SIZE = 4;

  TargetRuleType TargetRule = TargetRuleType::None;
  TargetGroupType TargetGroup = TargetGroupType::Self;
  int32_t TargetCount = 1;
  TargetLineType TargetLine = TargetLineType::None;
  int32_t TargetLineIndex = 0;
  TargetGroupType TargetLineGroup = TargetGroupType::Self;

  // Rows and columns count in a brawl match only, once it has started.
  static bool IsTargetingRowOrColumn(TargetLineType line);
  static int32_t GetMaxTargetCount(TargetLineType line);
  bool IsTargetingRowOrColumn() const { return IsTargetingRowOrColumn(TargetLine); }
  int32_t GetTargetCount() const { return IsTargetingRowOrColumn() ? ROW_UNIT_COUNT : TargetCount; }
  bool IsAOE() const { return IsTargetingRowOrColumn() || TargetCount > 1; }

  // One line of text may describe both behaviours.
  virtual bool CanGroupDescriptionWith(const BehaviorData& /*other*/) const { return false; }
  // How strong the behaviour is, in the battle and for its icon: a share, a chance or a multiplier.
  virtual float GetPercentage() const { return 0; }
  // How descriptions and the glossary call this kind of behaviour; none for a kind without a text.
  Ptr<LocInfo> GetLocInfo() const;

  void Describe(Fields& fields) override;

 protected:
  BehaviorData() = default;
};
EnumerationNames NamesOf(BehaviorData::TargetRuleType);
EnumerationNames NamesOf(BehaviorData::TargetGroupType);
EnumerationNames NamesOf(BehaviorData::TargetLineType);

}  // namespace Zal
