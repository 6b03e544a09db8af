/*
 * Builds abilities and behaviours in memory and checks what they answer about targets, thresholds,
 * grouping and wording. MemoryData stands in for the loaded game data: records added under a GUID
 * are what the links in an ability resolve to, and its brawl flag and configuration steer some
 * answers. Most tests set fields directly, while those on reading and wording parse short JSON
 * texts. Several cases use links that lead nowhere, since the records must cope with those.
 */
#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_loc_data.h"
#include "data/records/abilities/localization_segment_config.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

using TargetGroup = BehaviorData::TargetGroupType;

class AbilitiesTest : public testing::Test {
 protected:
  // Adds a behaviour to an ability.
  template <class T>
  Ptr<T> Use(AbilityStaticData& ability, int32_t targetCount,
             TargetsOverrideType targets = TargetsOverrideType::None) {
    // The counter gives each behaviour its own GUID, so a second one in the same test doesn't take
    // the place of the first in _data.
    const std::string guid = "behavior" + std::to_string(_behaviors++);
    ability.BehaviorList.emplace_back().Behavior.Guid = guid;
    // The override belongs to the ability's list entry and not to the behaviour, so a test can
    // change it later without touching the behaviour.
    ability.BehaviorList.back().TargetsOverride = targets;
    Ptr<T> behavior = _data.Add(guid, New<T>());
    behavior->TargetCount = targetCount;
    behavior->TargetGroup = TargetGroup::Enemy;
    return behavior;
  }

  MemoryData _data{RegisterAbilityRecords};
  int _behaviors = 0;
};

TEST_F(AbilitiesTest, AnAbilityWithoutBehavioursAnswersNo) {
  AbilityStaticData ability;
  EXPECT_EQ(ability.GetShownOnAbilityIconBehavior(), nullptr);
  // Nothing is stored as "lost", so the list has an entry whose link gives no behaviour. Every
  // question below must take that as no, not dereference it.
  ability.BehaviorList.emplace_back().Behavior.Guid = "lost";
  EXPECT_FALSE(ability.IsAoe() || ability.HasDamage() || ability.IsSingleTargetDamage() ||
               ability.IsDamageAllOpponents());
  EXPECT_FALSE(ability.IsBypassTinyThreshold() || ability.FirstBehaviorIsEffectThatTargetSelf());
}

TEST_F(AbilitiesTest, SavedTargetsMakeALaterHitReachAll) {
  AbilityStaticData ability;
  // The taunt reaches 4 targets, the most there are, and saves them. The hit has a count of 1 but
  // uses the saved targets, so it reaches all 4. Order matters, as saving must come before use.
  Use<BehaviorEffectDurationTauntData>(ability, 4, TargetsOverrideType::SaveTargets);
  Use<BehaviorDamageBasicData>(ability, 1, TargetsOverrideType::UseSavedTargets);
  EXPECT_TRUE(ability.IsDamageAllOpponents());
  EXPECT_TRUE(ability.IsSingleTargetDamage()) << "by its own count";
  // Without the override the hit falls back on its own count of 1.
  ability.BehaviorList[1].TargetsOverride = TargetsOverrideType::None;
  EXPECT_FALSE(ability.IsDamageAllOpponents());
}

TEST_F(AbilitiesTest, RowsCountOnlyInAStartedBrawl) {
  AbilityStaticData ability;
  const auto damage = Use<BehaviorDamageBasicData>(ability, 1);
  damage->TargetLine = BehaviorData::TargetLineType::Row;
  // A row counts as 2 targets in a brawl and as 1 outside it, so the same hit changes from
  // single-target to area damage. The maximum without a target line stays 4 in both rounds.
  for (const bool inBrawl : {false, true}) {
    _data.InBrawl = inBrawl;
    EXPECT_EQ(damage->GetTargetCount(), inBrawl ? 2 : 1);
    EXPECT_EQ(ability.IsAoe(), inBrawl);
    EXPECT_EQ(ability.IsSingleTargetDamage(), !inBrawl);
    EXPECT_EQ(BehaviorData::GetMaxTargetCount(BehaviorData::TargetLineType::None), 4);
  }
}

TEST_F(AbilitiesTest, HealthDecidesWhichAbilityAThresholdItemStandsFor) {
  using Item = ThresholdAbilityItem;
  const auto base = _data.Add("base", New<AbilityStaticData>());
  const auto other = _data.Add("other", New<AbilityStaticData>());
  // 1 of 3 lies exactly on the threshold, because 33 percent is worked out as a third: Higher
  // includes the boundary and Lower doesn't. In the same way 50 of 100 isn't below one half, but
  // 49 of 100 is. 0 of 0 is not a number, for which every such comparison is false, so the base
  // ability stays.
  const struct {
    Item::ThresholdHealthCondition Condition;
    Item::ThresholdHealthValue Value;
    int32_t Hp, HpMax;
    bool Overrides;
  } cases[] = {
      {Item::ThresholdHealthCondition::Higher, Item::ThresholdHealthValue::ThirtyThree, 1, 3, true},
      {Item::ThresholdHealthCondition::Lower, Item::ThresholdHealthValue::ThirtyThree, 1, 3, false},
      {Item::ThresholdHealthCondition::Lower, Item::ThresholdHealthValue::Fifty, 50, 100, false},
      {Item::ThresholdHealthCondition::Lower, Item::ThresholdHealthValue::Fifty, 49, 100, true},
      {Item::ThresholdHealthCondition::Higher, Item::ThresholdHealthValue::Fifty, 0, 0, false},
  };
  for (const auto& example : cases) {
    Item item;
    item.Ability.Guid = "base";
    item.OverrideThresholdAbility.Guid = "other";
    item.ThresholdCondition = example.Condition;
    item.ThresholdValue = example.Value;
    EXPECT_EQ(item.GetAbilityForHp(example.Hp, example.HpMax), example.Overrides ? other : base)
        << example.Hp;
  }
}

TEST_F(AbilitiesTest, AnEmptyOverrideIsShownAsNothingWhenThreatened) {
  ThresholdAbilityItem item;
  item.Ability.Guid = "base";
  item.ThresholdCondition = ThresholdAbilityItem::ThresholdHealthCondition::Lower;
  // With Lower, a threatened creature gets the override link even when it is empty, so callers
  // must be ready for an empty link. A secure one keeps the base ability.
  EXPECT_TRUE(item.GetAbility(ThresholdDisplay::Threatened, RevengeDisplay::Full).IsEmpty());
  EXPECT_EQ(item.GetAbility(ThresholdDisplay::Secure, RevengeDisplay::Full).Guid, "base");
}

TEST_F(AbilitiesTest, LikeBehavioursShareALineOfText) {
  BehaviorEffectDurationBuffDebuffData attack, speed;
  attack.Percentage = speed.Percentage = 0.25f;
  // The two now differ in their attribute and can still share a line. A different percentage, set
  // next, parts them.
  speed.AffectedAttribute = BehaviorEffectDurationBuffDebuffData::Attribute::Speed;
  EXPECT_TRUE(attack.CanGroupDescriptionWith(speed));
  speed.Percentage = 0.3f;
  EXPECT_FALSE(attack.CanGroupDescriptionWith(speed));
  BehaviorEffectDurationResistanceBuffDebuffData resistance;
  // The percentage equals that of attack, so it is the other class that prevents grouping here.
  resistance.Percentage = 0.25f;
  EXPECT_FALSE(resistance.CanGroupDescriptionWith(attack));

  BehaviorEffectDurationStunImmuneData stun;
  BehaviorEffectDurationHealDebuffImmuneData heal;
  // Grouping isn't symmetrical: immunity to heal debuffs accepts stun immunity, but not the other
  // way round. Callers must mind which of the two they ask.
  EXPECT_TRUE(heal.CanGroupDescriptionWith(stun));
  EXPECT_FALSE(stun.CanGroupDescriptionWith(heal));
}

TEST_F(AbilitiesTest, ABehaviourIsReadAsTheKindThatItNames) {
  const auto behavior = _data
                            .AddText<BehaviorData>("hit", R"({
    "$type": "BeDaHpBaDa, x", "dp": 200000, "dt": "Maximal", "tg": "Enemy", "ttb": true})")
                            .Get();
  const auto damage = behavior.As<BehaviorDamageHpBasedData>();
  ASSERT_TRUE(damage);
  // The stored number is a fraction times ten million: 200000 / 10000000 = 0.02.
  EXPECT_EQ(damage->GetPercentage(), 0.02f);
  EXPECT_EQ(damage->DamageType, BehaviorDamageBasicData::Damage::Maximal);
  EXPECT_EQ(damage->TargetGroup, TargetGroup::Enemy);
  // The text gives no count, so the default of 1 remains.
  EXPECT_EQ(damage->TargetCount, 1);
  EXPECT_TRUE(damage->IsTinyTresholdBypass);
  EXPECT_EQ(_data.AddText<BehaviorData>("any", R"({"$type": "BeDa, x"})").Get(), nullptr) << "of no kind";
}

TEST_F(AbilitiesTest, EachKindOfBehaviourHasItsOwnWording) {
  BehaviorEffectDurationBuffDebuffData buff, debuff;
  // The sign picks the wording: a negative percentage reads as a debuff, while the untouched
  // default reads as a buff.
  debuff.Percentage = -0.1f;
  BehaviorDamageHpBasedData sacrifice, bite;
  // The target group parts these two: aimed at enemies the damage is a bite, and with the default
  // group it is a sacrifice.
  bite.TargetGroup = TargetGroup::Enemy;
  BehaviorEffectDurationDoTImmuneData immunity;
  BehaviorEffectDurationCounterAttackData counter;
  BehaviorEffectDurationStunData stun;
  BehaviorEffectDurationTauntData taunt;
  BehaviorEffectDurationBuffPreventionData prevention;
  // Must come before Configure below, as it checks the answer while no configuration is set.
  EXPECT_FALSE(buff.GetLocInfo()) << "no configuration";

  const auto config = New<LocalizationSegmentConfig>();
  // Set while still empty and filled afterwards, which works because the Ptr shares one object.
  _data.Configure(config);
  config->BuffDebuff = _data.AddText<BehaviorBuffDebuffLocData>(
      "buff", R"({"BuffLoc": {"LocId": "more"}, "DebuffLoc": {"LocId": "less"}})");
  config->DamageHp = _data.AddText<BehaviorDamageHpLocData>(
      "bite", R"({"LocInfo": {"LocId": "bite"}, "SacrificeLoc": {"LocId": "sacrifice"}})");
  config->Immune = _data.AddText<BehaviorImmuneLocData>("immune", R"({"ImmuneLoc": {"LocId": "immune"}})");
  config->SpecialLocData =
      _data.AddText<SpecialLocData>("special", R"({"CounterAttack": {"LocId": "counter"}})");
  config->Stun = _data.AddText<BehaviorStunLocData>("stun", R"({"LocInfo": {"LocId": "stun"}})");
  config->Taunt.Guid = "lost";

  // The pairs hold references, so each call reaches the behaviour's own class. The last two expect
  // no wording for different reasons: the taunt's link leads nowhere, and nothing is set for
  // prevention.
  const std::pair<const BehaviorData&, std::string> cases[] = {
      {buff, "more"}, {debuff, "less"},     {sacrifice, "sacrifice"},
      {bite, "bite"}, {immunity, "immune"}, {counter, "counter"},
      {stun, "stun"}, {taunt, ""},          {prevention, ""},
  };
  for (const auto& [behavior, expected] : cases) {
    const Ptr<LocInfo> info = behavior.GetLocInfo();
    EXPECT_EQ(info ? info->LocId : "", expected) << typeid(behavior).name();
  }
}

TEST_F(AbilitiesTest, TargetsAndEffectsAreWordedByTheValuesOfTheirEnumerations) {
  using Rule = BehaviorData::TargetRuleType;
  // A key joins the target group and the rule: "EnemyRandom" fills Random in the Enemy table. The
  // keys write "Hp" where the enumerators have "HP".
  const auto targets = _data
                           .AddText<TargetLocData>(
                               "targets", R"({"EnemyRandom": "any", "AlliesLowestHpIgnoringMaxHp": "weak"})")
                           .Get();
  EXPECT_EQ(*targets->Enemy.Find(Rule::Random), "any");
  EXPECT_EQ(*targets->Allies.Find(Rule::LowestHPIgnoringMaxHP), "weak");
  // A rule that is known but has no text gives an empty string, while None, below, has no entry at
  // all and gives null. Callers must tell the two apart before they dereference.
  EXPECT_EQ(*targets->Ally.Find(Rule::LowestHPIgnoringMaxHP), "");
  EXPECT_FALSE(targets->Enemy.Find(Rule::None));

  const auto cleanse =
      _data.AddText<BehaviorCleanseLocData>("cleanse", R"({"All": "all", "DebuffHeal": "healing"})").Get();
  EXPECT_EQ(*cleanse->Effects.Find(CleansingEffect::All), "all");
  EXPECT_EQ(*cleanse->Effects.Find(CleansingEffect::DebuffHeal), "healing");
  EXPECT_FALSE(cleanse->Effects.Find(CleansingEffect::Daze));
}

}  // namespace
}  // namespace Zal
