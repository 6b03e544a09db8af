// The rules of a turn, without a match and its timers.
#include "backend/battle/turn.h"

#include "backend/battle/play_time.h"
#include "backend/battle_fixture.h"
#include "battle/model/match_ended.h"
#include "battle/model/speed_value_cause.h"
#include "data/records/creatures/creature_static_data.h"

namespace Backend {
namespace {

using namespace Zal;

constexpr Choice STRIKE{.What = Choice::Kind::Ability};

// With all that milestones teach.
Ptr<Creature> NewCreature(const std::string& species) {
  const auto creature = Backend::NewCreature(species, 26);
  creature->MilestoneLevel = 4;
  return creature;
}

// Each side has a seat; the first of its creatures fights.
struct Duel {
  Duel(const std::vector<std::string>& mine, const std::vector<std::string>& theirs, int32_t seed = 1)
      : Field(GameMode::Pvp_Legacy, seed) {
    for (const auto& species : mine) Field.Add(0, 0, 0, NewCreature(species));
    for (const auto& species : theirs) Field.Add(1, 1, 1, NewCreature(species));
    Mine = Field.Fighters.front().get();
    Theirs = Field.Find(std::ssize(mine) + 1);
  }
  void Begin() { Rules.Enter({Mine, Theirs}), Rules.Begin(); }
  Turn::Actions Play(Choice mine, Choice theirs) {
    mine.Unit = Mine->Id;
    theirs.Unit = Theirs->Id;
    return Rules.Play({mine, theirs});
  }
  static void Hurry(Fighter& fighter) {
    fighter.Effects.push_back({.Kind = EffectKind::Accelerate, .IsPassive = true});
  }

  Battlefield Field;
  Turn Rules{Field};
  Fighter* Mine;
  Fighter* Theirs;
};

class TurnTest : public CommandFixture {};

// In how many turns an effect that is used once does what it is there for.
struct Seen {
  int32_t Bled = 0, Held = 0, Slowed = 0, Idle = 0, WithLessArmor = 0, Raised = 0, Shielded = 0;
};

Seen UseOnce(const char* species, int32_t ability, bool isFirst, int32_t seed) {
  Duel duel({species, "briarkin"}, {"briarkin", "puddlefang"}, seed);
  duel.Begin();
  for (Fighter* fighter : {duel.Mine, duel.Theirs}) fighter->AttackFactor = 0.05F;
  Duel::Hurry(isFirst ? *duel.Mine : *duel.Theirs);
  Seen seen;
  Choice first = STRIKE;
  first.Ability = ability;
  duel.Mine->Cooldowns.clear();
  for (int32_t turn = 1; turn < 8; ++turn) {
    if (turn > 1) {
      for (const auto& action : duel.Rules.Begin())
        seen.Bled += bool(action.As<PhaseAction_StatusEffectResult>());
    }
    seen.Held += !duel.Theirs->CanLeave();
    seen.Slowed += duel.Theirs->Has(EffectKind::DebuffSpeed);
    seen.WithLessArmor += duel.Theirs->Has(EffectKind::DebuffArmor);
    seen.Raised += duel.Mine->Has(EffectKind::BuffAttack);
    for (const auto& action : duel.Play(turn == 1 ? first : STRIKE, STRIKE)) {
      const auto told = action.As<PhaseAction_AbilityResult>();
      if (!told || told->AbilityResult->Attacker->UnitId != duel.Theirs->Id) continue;
      seen.Idle += told->AbilityResult->AbilityResultStatus == AbilityResult::STUNNED;
      for (const auto& behaviour : told->AbilityResult->BehaviourResults) {
        for (const auto& hit : behaviour->Results.front().As<HitsResult>()->HitResults)
          seen.Shielded += std::ranges::count(hit->SpecialEffect, "sh");
      }
    }
  }
  return seen;
}

TEST_F(TurnTest, ADurationCountsTheTurnsInWhichTheEffectCanActWhoeverActsFirst) {
  struct Case {
    const char* Species;
    int32_t Ability;
    int32_t Seen::* What;
    int32_t Turns;
  };
  static const Case CASES[] = {
      {"mistlurk", 2, &Seen::Bled, 2},           // Ragged Tear
      {"kilnclaw", 1, &Seen::Bled, 3},           // Barbed Spit
      {"duskanvil", 2, &Seen::Held, 1},          // Root Cage
      {"duskanvil", 2, &Seen::Slowed, 2},        //
      {"voltquill", 1, &Seen::Idle, 1},          // Thunder Bellow
      {"anvilmaw", 2, &Seen::WithLessArmor, 1},  // Crack Open, whose own attack is the first turn of two
      {"shalejaw", 2, &Seen::Raised, 2},         // Sharpen
      {"verdantusk", 3, &Seen::Shielded, 2},     // Stone Guard
  };
  Look([](Account&) {
    for (const Case& one : CASES) {
      for (const bool isFirst : {true, false}) {
        int32_t longest = 0;  // chance may keep an effect off
        for (int32_t seed = 1; seed <= 10; ++seed)
          longest = std::max(longest, UseOnce(one.Species, one.Ability, isFirst, seed).*one.What);
        EXPECT_EQ(longest, one.Turns)
            << one.Species << "'s ability " << one.Ability << (isFirst ? " first" : " last");
      }
    }
  });
}

// Clients show the ability as idle for all others who come.
TEST_F(TurnTest, AnEntranceHappensWhenTheCreatureIsSwappedIn) {
  Look([](Account&) {
    Duel duel({"briarkin", "eclipsar"}, {"eclipsar", "briarkin"});  // it slows
    duel.Begin();
    EXPECT_FALSE(duel.Mine->Has(EffectKind::DebuffSpeed)) << "at the beginning";
    duel.Mine->Hp = 0;
    duel.Rules.Enter({duel.Field.Find(2)});
    EXPECT_FALSE(duel.Theirs->Has(EffectKind::DebuffSpeed)) << "for who has fallen";
  });
  Look([](Account&) {
    Duel duel({"briarkin", "eclipsar"}, {"briarkin"});
    duel.Begin();
    duel.Play({.What = Choice::Kind::Swap, .Other = 2}, STRIKE);
    EXPECT_TRUE(duel.Theirs->Has(EffectKind::DebuffSpeed));
  });
}

// One against two, of whom the first is hit.
struct Brawl {
  Brawl(const char* mine, const std::vector<std::string>& theirs, int32_t seed = 1)
      : Field(GameMode::Brawl, seed) {
    Field.Add(0, 0, 0, NewCreature(mine));
    for (const auto& species : theirs) Field.Add(1, std::ssize(Field.Fighters), 1, NewCreature(species));
    std::vector<Fighter*> all;
    for (const auto& fighter : Field.Fighters) all.push_back(fighter.get());
    Rules.Enter(all);
    Rules.Begin();
    Mine = all.front();
    Mine->Cooldowns.clear();
    Duel::Hurry(*Mine);
  }
  Battlefield Field;
  Turn Rules{Field};
  Fighter* Mine;
};

TEST_F(TurnTest, CreaturesAnswerWhatHappensToThemselves) {
  constexpr int32_t SHELLBREAKER = 1;
  Look([](Account&) {
    for (const char* species : {"duskanvil", "surgetusk"}) {  // to a lost shield, and to a critical hit
      for (const bool isHit : {true, false}) {
        Brawl brawl("brambleboar", isHit ? std::vector<std::string>{species, "briarkin"}
                                         : std::vector<std::string>{"briarkin", species});
        for (const auto& fighter : brawl.Field.Fighters) fighter->AttackFactor = 0.05F;
        brawl.Mine->Effects.push_back({.Kind = EffectKind::BuffCrit, .Duration = 2, .Percentage = 1});
        brawl.Field.Find(2)->Effects.push_back(
            {.Kind = EffectKind::Shield, .Duration = 2, .Percentage = 0.5F});
        brawl.Rules.Play({{.What = Choice::Kind::Ability, .Unit = 1, .Ability = SHELLBREAKER}});
        const Fighter* const asked = brawl.Field.Find(isHit ? 2 : 3);
        const auto answers = std::ranges::count_if(brawl.Field.Log.Abilities, [&](const auto& used) {
          return used.By == asked && !used.Result->ReactivePassiveGuid.empty();
        });
        EXPECT_EQ(answers, isHit) << species;
      }
    }
  });
}

TEST_F(TurnTest, AnAbilityStaysWithWhomItWasAimedAt) {
  constexpr int32_t THUNDER_BELLOW = 1;  // it hits and stuns
  Look([](Account&) {
    for (int32_t seed = 1; seed <= 5; ++seed) {
      Brawl brawl("voltquill", {"briarkin", "briarkin"}, seed);
      brawl.Field.Find(2)->Hp = 1;
      brawl.Rules.Play({{.What = Choice::Kind::Ability, .Unit = 1, .Ability = THUNDER_BELLOW}});
      EXPECT_TRUE(brawl.Field.Find(2)->IsDead());
      for (const auto& used : brawl.Field.Log.Abilities) {
        if (used.By != brawl.Mine) continue;
        EXPECT_EQ(used.Result->AffectedUnits.size(), 1u);
      }
    }
  });
}

TEST_F(TurnTest, ButtonsTellHowStrongAnAttackIsAlsoAgainstWhoIsNearlyBeaten) {
  Look([](Account&) {
    const auto strengths = [](bool isNearlyBeaten) {
      Duel duel({"firstling"}, {"briarkin"});
      duel.Begin();
      if (isNearlyBeaten) duel.Theirs->Hp = 2;
      std::vector<int32_t> strengths;
      for (const auto& action : duel.Rules.OpenChoice()) {
        const auto told = action.As<PhaseAction_AbilityPreview>();
        for (const auto& preview : told ? told->AbilityPreviews : std::vector<Ptr<AbilityPreview>>())
          if (preview->Unit->UnitId == duel.Mine->Id) strengths.push_back(preview->DamageAmount);
      }
      return strengths;
    };
    EXPECT_EQ(strengths(true), strengths(false));
  });
}

// The chance that an effect takes hold is read from them.
TEST_F(TurnTest, ResistancesReadAsTheyAreNow) {
  Look([](Account&) {
    const auto shownWith = [](EffectKind kind, float change) {
      Duel duel({"mossback"}, {"briarkin"});
      duel.Begin();
      duel.Mine->Effects.push_back({.Kind = kind, .Duration = 2, .Percentage = change});
      const auto unit = duel.Mine->Snapshot();
      EXPECT_FLOAT_EQ(unit->Resistances.at(0)->GetInitialValue(), 0.5F) << unit->Resistances.at(0)->Type;
      return unit->Resistances.at(0)->GetBuffedValue();
    };
    EXPECT_FLOAT_EQ(shownWith(EffectKind::BuffResistance, 0.25F), 0.75F);
    EXPECT_FLOAT_EQ(shownWith(EffectKind::DebuffResistance, -0.25F), 0.25F);
  });
}

// Players read of both that they have a speed of 53, and that the rarer one acts first.
TEST_F(TurnTest, AmongCreaturesWhoseSpeedsReadTheSameTheRarerOneActsFirst) {
  Look([](Account&) {
    Duel duel({"brambleboar"}, {"anvilmaw"});
    duel.Begin();
    for (Fighter* fighter : {duel.Mine, duel.Theirs})
      fighter->Effects.push_back({.Kind = EffectKind::DebuffSpeed, .Duration = 2, .Percentage = -0.5F});
    const auto speeds = duel.Rules.SpeedsWith({});
    EXPECT_EQ(speeds[0]->SpeedValue, speeds[1]->SpeedValue);
    EXPECT_LT(speeds[0]->SpeedAction, speeds[1]->SpeedAction);
  });
}

TEST_F(TurnTest, AnAttackDoesTheDamageThatItsDescriptionCounts) {
  constexpr int32_t CRUSH = 1;
  Look([](Account&) {
    Duel duel({"briarkin"}, {"puddlefang"});  // without armour
    duel.Begin();
    duel.Mine->AttackFactor = 0.96F;
    const float attack = std::floor(UnitDescriptor::ConvertLongToFloat(duel.Mine->Snapshot()->AttackBuffed));
    ASSERT_NE(std::floor(1.5F * attack), std::round(1.5F * attack));
    for (const auto& action : duel.Rules.OpenChoice()) {
      if (const auto told = action.As<PhaseAction_AbilityPreview>())
        EXPECT_EQ(told->AbilityPreviews.at(CRUSH)->DamageAmount, std::floor(1.5F * attack));
    }
  });
}

TEST_F(TurnTest, NoLifeBarSaysWhatChanceMayDoToAnother) {
  constexpr int32_t WILD_FLAIL = 1;
  Look([](Account&) {
    for (const bool hasChoice : {false, true}) {
      Brawl brawl("noonhorn", hasChoice ? std::vector<std::string>{"briarkin", "briarkin"}
                                        : std::vector<std::string>{"briarkin"});
      for (const auto& action : brawl.Rules.OpenChoice()) {
        const auto told = action.As<PhaseAction_AbilityPreview>();
        if (!told) continue;
        const AbilityPreview& flail = *told->AbilityPreviews.at(WILD_FLAIL);
        EXPECT_GT(flail.DamageAmount, 0);
        EXPECT_EQ(flail.GetDamageDone(2) + flail.GetDamageDone(3) > 0, !hasChoice);
      }
    }
  });
}

// Clients show one thing after the other, and a choice may be made as soon as it is open.
TEST_F(TurnTest, WhatRestsAfterItsUseIsToldBeforeTheNextChoiceOpens) {
  Look([](Account&) {
    Duel duel({"briarkin"}, {"briarkin"});
    duel.Begin();
    for (Fighter* fighter : {duel.Mine, duel.Theirs}) fighter->AttackFactor = 0.05F;
    Choice crush = STRIKE;
    crush.Ability = 1;
    ASSERT_TRUE(duel.Mine->CanUse(crush.Ability));
    duel.Play(crush, STRIKE);
    int32_t rest = 0;
    for (const auto& action : duel.Rules.Begin()) {
      const auto told = action.As<PhaseAction_AbilityCooldownsChanged>();
      if (told && told->UnitId == duel.Mine->Id) rest = told->AbilityCooldowns.at(1)->Cooldown;
    }
    EXPECT_EQ(rest, 1);
  });
}

// Its helpers would have beaten the only creature of the other side, or taken health that costs gems.
TEST_F(TurnTest, NobodyIsHarmedOnceABossHasFallen) {
  Look([](Account&) {
    Battlefield field(GameMode::Raid, 1);
    field.Add(0, 0, 0, NewCreature("briarkin"));
    for (int64_t seat = 1; seat <= 3; ++seat) field.Add(-seat, seat, 1, NewCreature("briarkin"));
    Turn turn(field);
    turn.Enter(field.InHand(0));
    turn.Enter({field.Find(2), field.Find(3), field.Find(4)});
    turn.Begin();
    Fighter& mine = *field.Find(1);
    Duel::Hurry(mine);
    mine.Hp = field.Boss()->Hp = 1;
    turn.Play({});
    EXPECT_TRUE(field.Boss()->IsDead());
    EXPECT_EQ(mine.Hp, 1);
    EXPECT_EQ(turn.Winner(), 0);
  });
}

TEST_F(TurnTest, BothSidesThatBleedToDeathAtOnceHaveADrawAndTheFallsAreSeen) {
  Look([](Account&) {
    Duel duel({"briarkin"}, {"briarkin"});
    duel.Begin();
    for (Fighter* fighter : {duel.Mine, duel.Theirs}) {
      fighter->Hp = 1;
      fighter->Effects.push_back(
          {.Kind = EffectKind::DamageOverTime, .Target = fighter->Id, .Duration = 2, .Amount = 5});
    }
    const auto told = duel.Rules.Begin();
    EXPECT_EQ(duel.Rules.Winner(), MatchUpdate_MatchEnded::DRAW);
    EXPECT_GE(PlayTimeOf(told, duel.Field), 2 * duel.Mine->Species->DeathReactionLength + 2000);
  });
}

TEST_F(TurnTest, RevengeWaitsForTheNextChoice) {
  Look([](Account&) {
    Duel duel({"briarkin", "noonhorn"}, {"briarkin", "puddlefang"});
    duel.Begin();
    Duel::Hurry(*duel.Theirs);
    duel.Mine->Hp = 1;
    duel.Play(STRIKE, STRIKE);
    ASSERT_TRUE(duel.Mine->IsDead());
    Fighter& avenger = *duel.Field.Find(2);
    duel.Rules.Enter({&avenger});
    EXPECT_TRUE(avenger.IsOnRevenge);
    duel.Theirs->Hp = 1;
    duel.Theirs->Effects.push_back({.Kind = EffectKind::DamageOverTime, .Duration = 2, .Amount = 5});
    duel.Rules.Begin();
    ASSERT_TRUE(duel.Theirs->IsDead());
    duel.Rules.Enter({duel.Field.Find(4)});
    EXPECT_TRUE(avenger.IsOnRevenge) << "nobody could act since then";
    duel.Rules.Begin();
    duel.Rules.Play({});
    duel.Rules.Enter({});
    EXPECT_FALSE(avenger.IsOnRevenge);
  });
}

TEST_F(TurnTest, TheAttackFromUnderACloakIsStrongWhoeverHitsBefore) {
  Look([](Account&) {
    const auto damageAfter = [](int32_t ability, int32_t seed) {
      Duel duel({"mistlurk"}, {"briarkin"}, seed);
      duel.Begin();
      duel.Theirs->AttackFactor = 0.05F;
      Duel::Hurry(*duel.Theirs);
      Choice first = STRIKE;
      first.Ability = ability;
      duel.Play(first, STRIKE);
      duel.Rules.Begin();
      const int32_t before = duel.Theirs->Hp;
      duel.Play(STRIKE, STRIKE);
      return before - duel.Theirs->Hp;
    };
    for (int32_t seed = 1; seed < 4; ++seed) EXPECT_GT(damageAfter(1, seed), 1.5 * damageAfter(0, seed));
  });
}

// The milestones that teach these cost catalysts.
TEST_F(TurnTest, CreaturesUseTheAbilitiesThatAnswerOthers) {
  Look([](Account&) {
    const auto uses = [](const Duel& duel, int32_t index) {
      return std::ranges::count_if(duel.Field.Log.Abilities, [&](const auto& used) {
        return used.By == duel.Mine && used.Result->AbilityIndex == index;
      });
    };
    Duel struck({"firstling"}, {"briarkin"});
    struck.Begin();
    struck.Play(STRIKE, STRIKE);
    EXPECT_EQ(uses(struck, AbilityIndexes::COUNTER_ATTACK), 1);
    for (const char* species : {"auroryx", "mistlurk", "gloamveil"}) {
      Duel left({species}, {"briarkin", "puddlefang"});
      left.Begin();
      left.Play(STRIKE, {.What = Choice::Kind::Swap, .Other = 3});
      EXPECT_EQ(uses(left, AbilityIndexes::ON_OPPONENT_ESCAPE), 1) << species;
    }
  });
}

// Players would read "Bleeding stopped" and "Returns to the team".
TEST_F(TurnTest, NothingIsToldOfWhatDidntHappen) {
  Look([](Account&) {
    const auto countTold = [](const Duel& duel, int32_t ability) {
      int64_t told = 0;
      for (const auto& used : duel.Field.Log.Abilities) {
        if (used.By != duel.Mine || used.Result->AbilityIndex != ability) continue;
        for (const auto& behaviour : used.Result->BehaviourResults) {
          for (const auto& result : behaviour->Results) {
            if (const auto effects = result.As<Result_Effect>()) told += std::ssize(effects->Effects);
          }
        }
      }
      return told;
    };
    for (const bool hasReason : {false, true}) {
      Duel healer({"glimmertail"}, {"briarkin"});
      healer.Begin();
      if (hasReason) healer.Mine->Effects.push_back({.Kind = EffectKind::DamageOverTime, .Duration = 3});
      Duel::Hurry(*healer.Mine);
      healer.Play({.What = Choice::Kind::Ability, .Ability = 2}, STRIKE);
      EXPECT_EQ(countTold(healer, 2), hasReason) << "Soothing Hum";

      Duel gust({"zephyrvolt"}, hasReason ? std::vector<std::string>{"briarkin", "puddlefang"}
                                          : std::vector<std::string>{"briarkin"});
      gust.Begin();
      gust.Mine->Cooldowns.clear();
      Duel::Hurry(*gust.Mine);
      gust.Play({.What = Choice::Kind::Ability, .Ability = 1}, STRIKE);
      EXPECT_EQ(countTold(gust, 1), hasReason) << "Hurling Gust";
    }
  });
}

}  // namespace
}  // namespace Backend
