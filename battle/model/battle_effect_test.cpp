/*
 * Checks effects from the server's map through to the keys, icons and texts that players get, and
 * a few sums over a unit's effects. Most tests build a small map, read it with FromMap and ask the
 * object how it is shown; the others create an effect by its kind and set its fields by hand.
 * Localize gives back the key itself here, so texts are compared as keys.
 */
#include "battle/model/battle_effect.h"

#include <gtest/gtest.h>

#include "battle/model/unit_descriptor.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

using OrvexNet::SessionList;

namespace {

// Reads a map and casts the effect to the class that the test needs. A map that FromMap turns down
// comes out as null, which the tests for bad types rely on.
template <class Effect = BattleEffect>
Ptr<Effect> Read(GameServerMap map) {
  return BattleEffect::FromMap(map).As<Effect>();
}

}  // namespace

TEST(BattleEffectTest, EachKindThatTheServerSendsComesBackAsItself) {
  // Goes through the kinds by number up to Wounded, so a kind placed after it in the enum would
  // not be checked.
  for (int32_t i = 0; i <= static_cast<int32_t>(EffectKind::Wounded); i++) {
    const auto kind = static_cast<EffectKind>(i);
    const Ptr<BattleEffect> sent = BattleEffect::Create(kind);
    // Kinds without a code can't be found again by one. Wounded is excepted by name: FromMap has
    // to turn it down, whatever its code.
    const bool isSent = !TraitsOf(kind).Code.empty() && kind != EffectKind::Wounded;
    const Ptr<BattleEffect> received = BattleEffect::FromMap(*OrvexNet::SfcSerializer::ToMap(*sent));
    ASSERT_EQ(received != nullptr, isSent) << i;
    if (received) {
      EXPECT_EQ(received->Kind, kind);
    }
  }
  // Codes are matched by case: "stun" is one, "Stun" is not.
  EXPECT_FALSE(Read({{"effect_type", "Stun"}}));
  // A number in place of the code is refused like an unknown code.
  EXPECT_FALSE(Read({{"effect_type", 3}}));
}

TEST(BattleEffectTest, SharesTravelAsWholeNumbers) {
  // 2500000 of 10000000 is 0.25. Life leech has the same key but keeps its plain 25.
  EXPECT_FLOAT_EQ(Read<BattleEffectBuffDebuff>({{"effect_type", "batt"}, {"p", 2500000}})->Percentage, 0.25F);
  EXPECT_EQ(Read<BattleEffectLifeLeech>({{"effect_type", "lflch"}, {"p", 25}})->Percentage, 25);
}

TEST(BattleEffectTest, WhatAnAbilityDidAtOnceIsNamedByWhatItMet) {
  struct Case {
    GameServerMap Map;
    std::string Name;
    std::string Key;
    FloatingTextIcon Icon;
  };
  using Icon = FloatingTextIcon;
  // "dze" has a name of its own among the cleansed kinds, "stun" has none and falls back to the
  // general text. The two shields stand on either side of the limit: 10000000 is exactly 1, and
  // 9999999 is one step below it.
  const Case cases[] = {
      {{{"effect_type", "clean"}, {"second_effect_type", "dze"}},
       "IDS_EFFECT_CLEANSE_DAZE",
       "Cleanse",
       Icon::CleanseSpecific},
      {{{"effect_type", "clean"}, {"second_effect_type", "stun"}},
       "IDS_EFFECT_CLEANSE",
       "Cleanse",
       Icon::CleanseAll},
      {{{"effect_type", "nullify"}, {"ne", "invis"}},
       "IDS_EFFECT_NULLIFY_CLOAK",
       "NullifyCloak",
       Icon::NullifySpecific},
      {{{"effect_type", "nullify"}}, "IDS_EFFECT_NULLIFY", "Scrub", Icon::NullifyAll},
      {{{"effect_type", "ires"}, {"second_effect_type", "darm"}},
       "IDS_RESISTED",
       "Resistance",
       Icon::DebuffArmorResisted},
      {{{"effect_type", "ires"}, {"second_effect_type", "darm"}, {"isres", true}},
       "IDS_IMMUNE",
       "ResistanceFull",
       Icon::DebuffArmorImmune},
      {{{"effect_type", "fta"}, {"second_effect_type", "chde"}},
       "IDS_CHDE_FAILED_TO_APPLY",
       "ResistanceFull",
       Icon::CheatDeathFailedToApply},
      {{{"effect_type", "shel"}, {"shlvl", 10000000}},
       "IDS_EFFECT_INVINCIBLE",
       "Shield",
       Icon::Invincibility},
      {{{"effect_type", "shel"}, {"shlvl", 9999999}}, "IDS_EFFECT_SHIELD", "Shield", Icon::Shield},
  };
  for (const Case& each : cases) {
    const Ptr<BattleEffect> effect = BattleEffect::FromMap(each.Map);
    EXPECT_EQ(effect->GetLocId(), each.Name);
    EXPECT_EQ(effect->GetEffectKey(), each.Key) << each.Name;
    EXPECT_EQ(effect->GetTextIconType(), each.Icon) << each.Name;
  }
}

TEST(BattleEffectTest, ARemovalKeepsWhatItKnowsOfTheRemoved) {
  const auto entry = [](const char* type) {
    return New<GameServerMap>(GameServerMap{{"effect_type", type}});
  };
  const auto scrub = Read<BattleEffectInstant>(
      {{"effect_type", "scrub"}, {"se", SessionList{entry("batt"), entry("woud"), entry("bspd")}}});
  // "woud" is dropped from the list without harm to its neighbours, so the speed buff moves up
  // from the third place to the second.
  ASSERT_EQ(scrub->RemovedEffects.size(), 2U);
  EXPECT_TRUE(scrub->RemovedEffects[1]->Is(EffectKind::BuffSpeed));
}

TEST(BattleEffectTest, DescriptionsSayWhatEndsTheEffect) {
  const auto buff = BattleEffect::Create(EffectKind::BuffAttack).As<BattleEffectBuffDebuff>();
  buff->Percentage = 0.255F;
  buff->StackedEffectCount = 2;
  buff->Duration = 3;
  // No attacks are set yet, so the short description is chosen; with two attacks the long one,
  // which mentions them, takes over.
  EXPECT_EQ(buff->GetDescriptionLocId(), "IDS_EFFECT_INCREASEATTACK_SHORT_DESC");
  buff->AttackCount = 2;
  EXPECT_EQ(buff->GetDescriptionLocId(), "IDS_EFFECT_INCREASEATTACK_DESC");
  const auto table = buff->CreateLookupTable();
  // 0.255 for each of two stacked effects makes 0.51, shown as 51.0.
  EXPECT_EQ(table.at("damagepercent"), "<#F5C587>51.0</color>");
  EXPECT_EQ(table.at("attackcount"), "<#6BDFFF>2</color>");
  EXPECT_EQ(table.at("turn_count"), "IDS_EFFECT_DYNAMIC_TURN3");
  buff->DurationHandlingIsEndOfNextTurn = true;
  // An effect that ends with the next turn shows one turn fewer: 3 becomes 2, and 1 becomes 0,
  // which reads as this turn.
  EXPECT_EQ(buff->GetLocalizedDuration(), "IDS_EFFECT_DYNAMIC_TURN2");
  buff->Duration = 1;
  EXPECT_EQ(buff->GetLocalizedDuration(), "IDS_EFFECT_DYNAMIC_THISTURN");
}

TEST(BattleEffectTest, ADazeEndsWithItsActivations) {
  const auto daze = BattleEffect::Create(EffectKind::Daze).As<BattleEffectActivationCount>();
  // Duration is still 0 and would end the daze at once if it weren't ignored.
  daze->IgnoreDuration = true;
  daze->ActivationCount = 2;
  EXPECT_FALSE(daze->IsExpired());
  daze->ActivationCount = 0;
  EXPECT_TRUE(daze->IsExpired());
}

TEST(UnitDescriptorTest, NumbersForPlayers) {
  EXPECT_FLOAT_EQ(UnitDescriptor::ConvertLongToFloat(125000000), 12.5F);
  // 12.995 comes out as 13, so the conversion rounds as well as divides.
  EXPECT_FLOAT_EQ(UnitDescriptor::ConvertLongToFloat(129950000), 13);
  UnitDescriptor unit;
  for (const float share : {-0.75F, -0.5F}) {
    const auto debuff = BattleEffect::Create(EffectKind::DebuffHeal).As<BattleEffectBuffDebuff>();
    debuff->Percentage = share;
    unit.StatusEffects.push_back(debuff);
  }
  // -0.75 and -0.5 add up to -1.25, but the sum stops at -1: healing can't be reduced by more than
  // all of it.
  EXPECT_FLOAT_EQ(unit.GetHealReceivedBuff(), -1);
}

}  // namespace Zal
