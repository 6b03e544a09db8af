#include <gtest/gtest.h>

#include "creatures/abilities/ability_description_utils.h"
#include "creatures/abilities/ability_glossary.h"
#include "creatures/abilities/behavior_loc_processors.h"
#include "data/framework/memory_data.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

// Texts stand in for their own keys here.
class DescriptionsTest : public testing::Test {
 protected:
  DescriptionsTest() {
    auto& config = *_config;
    config.TargetLocData = _data.AddText<TargetLocData>("target", R"({
      "DefaultEnemy": "Foe", "EnemyLowestHp": "Weakest", "EnemiesLowestHp": "${target} weakest", "AllEnemies": "Foes",
      "DefaultAlly": "Friend", "Self": "Self", "Attacker": "Attacker"})");
    config.PriorityLocData =
        _data.AddText<PriorityLocData>("priority", R"({"ActFirst": {"LocId": "First"}})");
    config.SpecialLocData = _data.AddText<SpecialLocData>("special", R"({
      "Secure": "From ${threshold}", "Threatened": "Below ${threshold}", "GenericSecure": "Well",
      "GenericThreatened": "Hurt", "Revenge": "Avenging", "CounterAttack": {"LocId": "When hit"},
      "Cooldown": {"LocId": "Wait ${cooldown}"}, "Delay": {"LocId": "From turn ${cooldownondeploy}"}})");
    config.DurationLocData = _data.AddText<DurationLocData>("duration", R"({
      "TurnCountOne": "a turn", "TurnCountMulti": "${turn_count} turns",
      "TurnCountOneAttackCountMulti": "a turn, ${attack_count} hits",
      "ActivationCountMulti": "${activation_count} uses"})");
    config.DamageBasic = _data.AddText<BehaviorDamageBasicLocData>("damage", R"({
      "LocInfo": {}, "OnlyDamageLoc": "${damage}", "OnlyDamageMultipleLoc": "${attack_count} times ${damage}",
      "WithEffectsLoc": "${damage}: ${effects}", "BypassLoc": "past ${bypass}", "BypassArmor": "armor",
      "BypassDodge": "dodging", "IsAutoCriticalHit": "critical"})");
    config.BuffDebuff = _data.AddText<BehaviorBuffDebuffLocData>("buff", R"({
      "BuffLoc": {"LocId": "${effects} +${percent} for ${duration}"},
      "DebuffLoc": {"LocId": "${effects} -${percent} for ${duration}"}, "AttackPower": "Attack", "Speed": "Speed"})");
    config.Shield =
        _data.AddText<BehaviorShieldLocData>("shield", R"({"LocInfo": {"LocId": "Shield ${duration}"}})");
    config.Daze =
        _data.AddText<BehaviorDazeLocData>("daze", R"({"LocInfo": {"LocId": "Dazed ${duration}"}})");
    _data.Configure(_config);
  }

  struct Step {
    std::string Json;  // the behaviour
    TargetsOverrideType Targets = TargetsOverrideType::None;
  };
  DataLink<AbilityStaticData> MakeAbility(const std::vector<Step>& steps) {
    const std::string guid = "ability" + std::to_string(_count++);
    const auto ability = _data.Add(guid, New<AbilityStaticData>());
    for (const Step& step : steps) {
      BehaviorItem& item = ability->BehaviorList.emplace_back();
      item.TargetsOverride = step.Targets;
      item.Behavior = DataLink<BehaviorData>("behavior" + std::to_string(_count++));
      if (!step.Json.empty()) _data.AddText<BehaviorData>(item.Behavior.Guid, step.Json);
    }
    return DataLink<AbilityStaticData>(guid);
  }
  static std::string Describe(const AbilityModel& model, bool isOneVsOne = false) {
    return AbilityDescriptionUtils::GenerateAbilityDescription(model, isOneVsOne)->ToSingleTextBlock();
  }
  std::string Describe(const std::vector<Step>& steps, bool isOneVsOne = false) {
    const auto item = New<AbilityItem>();
    item->Ability = MakeAbility(steps);
    return Describe(AbilityModel(item), isOneVsOne);
  }

  MemoryData _data{RegisterAbilityRecords};
  const Ptr<LocalizationSegmentConfig> _config = New<LocalizationSegmentConfig>();
  int _count = 0;
};

const std::string HIT = R"({"$type":"BeDaBaDa","tg":"Enemy","dm":12500000})";
const std::string HIT_ALL = R"({"$type":"BeDaBaDa","tg":"Enemy","tc":4,"tr":"LowestHP","dm":10000000})";
const std::string HIT_BACK = R"({"$type":"BeDaBaDa","tg":"Contextual","dm":10000000})";
const std::string RAGE = R"({"$type":"BeEfDuBuDeDa","tg":"Self","aa":"AttackPower","p":2500000,"d":2})";
const std::string HASTE = R"({"$type":"BeEfDuBuDeDa","tg":"Self","aa":"Speed","p":2500000,"d":2})";
const std::string SHIELD_FRIEND = R"({"$type":"BeEfDuShDa","tg":"Ally","d":1,"eac":3})";

TEST_F(DescriptionsTest, BehavioursAreGroupedByTheirTargetsAndTexts) {
  const struct {
    std::vector<Step> Steps;
    std::string Text, AloneText;
  } cases[] = {
      {{{HIT}, {HIT}}, "Foe 2 times x1.25", "Foe 2 times x1.25"},
      {{{RAGE}, {HASTE}, {HIT}}, "Self Attack, Speed +25 for 2 turns\nFoe x1.25", ""},
      // Nobody else can be meant when one fights one.
      {{{RAGE}, {SHIELD_FRIEND}},
       "Self Attack +25 for 2 turns\nFriend Shield a turn, 3 hits",
       "Self Attack +25 for 2 turns Shield a turn, 3 hits"},
      {{{HIT}, {HIT_BACK}}, "Foe x1.25\n{target_error} x1", "Foe x1.25 x1"},
      // No rule picks from all.
      {{{HIT_ALL}, {R"({"$type":"BeEfDuDzeDa","tg":"Enemy","tc":4,"eavc":1})"}}, "Foes x1 Dazed 1 uses", ""},
      // One that is missing doesn't part its neighbours.
      {{{HIT}, {""}, {HIT}}, "Foe 2 times x1.25", ""},
      {{{R"({"$type":"BeDaBaDa","tg":"Enemy","tr":"LowestHP","tc":2,"dm":10000000})",
         TargetsOverrideType::SaveTargets},
        {R"({"$type":"BeEfDuBuDeDa","tg":"Self","aa":"Speed","p":-5000000,"d":1})",
         TargetsOverrideType::UseSavedTargets}},
       "2 weakest x1 Speed -50 for a turn",
       ""},
      {{{R"({"$type":"BeDaBaDa","tg":"Enemy","dm":5000000,"ach":true,"sb":true,"db":true})"}},
       "Foe x0.5: critical, past armor, dodging",
       ""},
  };
  for (const auto& example : cases) {
    EXPECT_EQ(Describe(example.Steps), example.Text);
    if (!example.AloneText.empty()) EXPECT_EQ(Describe(example.Steps, true), example.AloneText);
  }
}

TEST_F(DescriptionsTest, OnlyWhatThePlayerChoosesTellsWhetherItActsFirst) {
  const auto item = New<AbilityItem>();
  item->Ability = MakeAbility({{HIT_BACK}});
  const auto ability = item->Ability.Get();
  ability->Priority = ActionPriority::ActFirst;
  ability->Cooldown = 2;
  ability->CooldownOnDeploy = 1;
  AbilityModel model(item);
  EXPECT_EQ(Describe(model, true), "First \nFoe x1\nWait 2 From turn 1 ");

  model.Passive = New<PassiveStaticData>();
  model.Passive->Behavior = DataLink<BehaviorData>("counter");
  _data.AddText<BehaviorData>("counter", R"({"$type":"BeEfDuCoAtDa"})");
  EXPECT_EQ(Describe(model), "When hit \nAttacker x1\nWait 2 From turn 1 ");
}

TEST_F(DescriptionsTest, TheHalfThatDoesntCountNowIsGrey) {
  const auto item = New<ThresholdAbilityItem>();
  item->ThresholdValue = ThresholdAbilityItem::ThresholdHealthValue::ThirtyThree;
  item->Ability = MakeAbility({{HIT}});
  AbilityModel model(item);
  EXPECT_EQ(Describe(model), "Well \nIDS_DISABLED \n\nHurt \nFoe x1.25") << "without numbers";

  item->OverrideThresholdAbility = MakeAbility({{HIT}, {HIT}});
  model.IsCreatureSpecific = true;
  model.Attack = 100.9f;
  model.Health = 1000.9f;
  model.ThresholdDisplay = ThresholdDisplay::Threatened;
  EXPECT_EQ(Describe(model), "<#AAAAAA>From 333 \nFoe 2 times 125</color>\n\nBelow 333 \nFoe 125");
  item->ThresholdCondition = ThresholdAbilityItem::ThresholdHealthCondition::Lower;
  model.ThresholdDisplay = ThresholdDisplay::Full;
  EXPECT_EQ(Describe(model), "From 333 \nFoe 125\n\nBelow 333 \nFoe 2 times 125");
}

TEST_F(DescriptionsTest, TheGlossaryExplainsEachTermOnce) {
  const auto describe = [this](const std::string& title, const std::string& icon) {
    const auto term = New<LocInfo>();
    term->GenericTitleLocId = title;
    term->GenericDescLocId = "is explained.";
    term->Icon = ImageLink(icon);
    return term;
  };
  _config->TargetLocData.Get()->GenericLocInfo = describe("Target", "target.png");
  _config->PriorityLocData.Get()->ActFirst = describe("First", "first.png");
  _config->DamageBasic.Get()->LocInfo = describe("Damage", "damage.png");
  _config->Daze.Get()->LocInfo = describe("Daze", "");  // can't be shown
  _config->SpecialLocData.Get()->Cooldown = describe("Cooldown", "wait.png");
  const std::string daze = R"({"$type":"BeEfDuDzeDa","tg":"Enemy","eavc":1})";
  const auto item = New<RevengeAbilityItem>();
  item->Ability = MakeAbility({{HIT}, {HIT}});
  item->RevengeAbility = MakeAbility({{HIT}, {daze}});
  item->Ability.Get()->Priority = ActionPriority::ActFirst;
  item->RevengeAbility.Get()->Cooldown = 1;
  AbilityModel model(item);
  EXPECT_EQ(MakeGlossary(model)->ToSingleTextBlock(),
            "First is explained.\nTarget is explained.\nDamage is explained.\nCooldown is explained.");
  model.IsSwapIn = true;
  EXPECT_EQ(MakeGlossary(model)->DescriptionModels.size(), 3u) << "nobody chooses when it acts";
}

TEST_F(DescriptionsTest, AProcessorRefusesOtherBehaviours) {
  DescriptionBlockElement block;
  const BehaviorDescGroup group{{New<BehaviorEffectDurationTauntData>()}};
  EXPECT_THROW(BehaviorStunLocProcessor(block, group, 0), Engine::ArgumentError);
}

TEST_F(DescriptionsTest, AuthoredTextsGetTheNumbersOfTheFirstBehaviours) {
  const auto ability = MakeAbility({{R"({"$type":"BeDaMeDa","dm":15000000,"mp":5000000,"md":3})"},
                                    {HIT_ALL},
                                    {R"({"$type":"BeHePeDa","p":2500000})"}})
                           .Get();
  ability->Cooldown = 3;
  const LocValues expected = {{"cooldown", "3"},    {"cooldownondeploy", "0"}, {"damage", "151"},
                              {"devourheal", "25"}, {"devourpercent", "0.5"},  {"devourduration", "3"},
                              {"heal", "100"}};
  EXPECT_EQ(AbilityDescriptionUtils::CreateLookupTable(*ability, 101.9f, 400), expected);
}

}  // namespace
}  // namespace Zal
