// The wording of ability descriptions, which are put together from one text for each kind of behaviour, of
// target and of special case. Here are the base of all these records and those that aren't about one kind of
// behaviour; behavior_loc_data.h has the others, and localization_segment_config.h finds them all. Texts are
// localisation keys; a text holds places to fill, such as "${damage}", by the keys below.
#pragma once
#include "data/records/abilities/behavior_data.h"
#include "data/records/abilities/by_value.h"
#include "data/records/battles/reactive_passive_static_data.h"

namespace Zal {

// A line of a description, and its entry in the glossary.
struct LocInfo : Record {
  std::string LocId;
  std::string GenericTitleLocId;  // the glossary leaves out what lacks a title, a description or an icon
  std::string GenericDescLocId;
  ImageLink Icon;

  void Describe(Fields& fields) override;
};

struct LocalizationSegmentData : Record {
  static constexpr std::string_view DAMAGE_KEY = "damage";  // an amount or a multiplier
  static constexpr std::string_view EFFECTS_KEY = "effects";
  static constexpr std::string_view BYPASS_KEY = "bypass";
  static constexpr std::string_view PERCENT_KEY = "percent";
  static constexpr std::string_view DODGE_PERCENT_KEY =
      "dodgepercent";                                               // how much less a dodged attack hurts
  static constexpr std::string_view MULTIPLIER_KEY = "multiplier";  // of a cloaked creature's next attack
  static constexpr std::string_view DURATION_KEY = "duration";
  static constexpr std::string_view ATTACK_COUNT_KEY = "attack_count";
  static constexpr std::string_view ACTIVATION_COUNT_KEY = "activation_count";
  static constexpr std::string_view TURN_COUNT_KEY = "turn_count";
  static constexpr std::string_view COOLDOWN_KEY = "cooldown";
  static constexpr std::string_view COOLDOWN_ON_DEPLOY_KEY = "cooldownondeploy";
  static constexpr std::string_view DEVOUR_PERCENT_KEY = "devourpercent";
  static constexpr std::string_view DEVOUR_DURATION_KEY = "devourduration";
  static constexpr std::string_view TARGET_COUNT_KEY = "target";

  static constexpr std::string_view PASSIVE_LOC_ID = "IDS_PASSIVE";
  static constexpr std::string_view REACTIVE_LOC_ID = ReactivePassiveStaticData::REACITVE_PASSIVE_NAME_LOC;
  // The passive that all tiny creatures have.
  static constexpr std::string_view TINY_PASSIVE_TITLE_LOC_ID = "IDS_EFFECT_DAMAGESAFETY_TITLE";
  static constexpr std::string_view TINY_PASSIVE_DESC_LOC_ID = "IDS_EFFECT_DAMAGESAFETY_DESC";

 protected:
  LocalizationSegmentData() = default;
};

// A text for each value of an enumeration; empty where the data leaves it out.
template <class Value, Value FIRST, Value LAST>
using LocIdsByValue = ByValue<std::string, Value, FIRST, LAST>;

// Whom an ability is aimed at: the title above the lines about these targets.
struct TargetLocData : LocalizationSegmentData {
  using Rule = BehaviorData::TargetRuleType;
  using LocIdsByRule = LocIdsByValue<Rule, Rule::Random, Rule::LowestHPIgnoringMaxHP>;

  Ptr<LocInfo> GenericLocInfo;  // only its icon and its glossary entry count
  std::string DefaultEnemy;     // picked by no rule, or the only one there is
  LocIdsByRule Enemy;           // one that the rule picks
  LocIdsByRule Enemies;         // several
  std::string AllEnemies;
  std::string DefaultAlly;
  LocIdsByRule Ally;
  LocIdsByRule Allies;
  std::string AllAllies;
  std::string Self;
  std::string Everyone;
  std::string Attacker;  // whom a counter-attack answers
  std::string Escapee;

  void Describe(Fields& fields) override;
};

struct PriorityLocData : LocalizationSegmentData {
  Ptr<LocInfo> ActFirst;
  Ptr<LocInfo> ActLast;

  void Describe(Fields& fields) override;
};

// The titles of an ability's two halves, when it has them, and what makes an ability act or wait. The generic
// titles do without the numbers of one creature.
struct SpecialLocData : LocalizationSegmentData {
  std::string Threatened;  // below the threshold, which fills "${threshold}"
  std::string GenericThreatened;
  std::string Secure;
  std::string GenericSecure;
  std::string Revenge;
  Ptr<LocInfo> AfterSwapIn;
  Ptr<LocInfo> CounterAttack;
  Ptr<LocInfo> OnOpponentEscape;
  Ptr<LocInfo> Cooldown;
  Ptr<LocInfo> Delay;  // after the creature was deployed

  void Describe(Fields& fields) override;
};

// How long an effect lasts: for some turns, for some attacks or activations, or until either is over.
struct DurationLocData : LocalizationSegmentData {
  std::string TurnCountMulti;
  std::string TurnCountOne;
  std::string AttackCountMulti;
  std::string AttackCountOne;
  std::string ActivationCountMulti;  // also for a single one, here and below
  std::string TurnCountMultiAttackCountMulti;
  std::string TurnCountOneAttackCountMulti;
  std::string TurnCountMultiAttackCountOne;
  std::string TurnCountOneAttackCountOne;
  std::string TurnCountOneActivationCountMulti;
  std::string TurnCountMultiActivationCountMulti;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
