/*
 * Checks the amounts that goals reach after deeds, after a battle and from what the player had
 * before. The fixture plays the part of a feature that keeps goals: Begin reads a requirement from
 * JSON and starts its goal, and deeds done afterwards reach it through GoalProgress. Goals are
 * then asked for by index, in the order in which they began. One test uses the creature filters
 * directly, without goals.
 */
#include "backend/battle/ability_use.h"
#include "backend/battle_fixture.h"
#include "backend/framework/login.h"
#include "backend/goals/creature_filter.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/goals/special_objectives.h"
#include "backend/player/daily_limits.h"
#include "backend/player/donations.h"
#include "backend/player/drone.h"
#include "backend/player/evolution.h"
#include "backend/player/map_objects.h"
#include "backend/rewards/payout.h"
#include "data/framework/authored_json.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/battle_objectives.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {
namespace {

using namespace Zal;

class GoalsTest : public BattleFixture {
 protected:
  GoalsTest() : BattleFixture({.Level = 5}) {
    // Goes through the goals by reference, so that AddTo writes into the stored progress. The list
    // is read anew for each deed, so goals begun later are included.
    World->Deeds.On<GoalProgress>([this](Account& player, const GoalProgress& done) {
      for (Goal& goal : _goals) done.AddTo(player, *goal.Requirement, goal.Progress);
    });
  }

  struct Goal {
    Ptr<RequirementData> Requirement;
    OrvexNet::GameServerMap Progress;
  };
  // As authored data says it.
  void Begin(const std::string& json) {
    Look([&](Account& player) {
      // The requirement is wrapped as a field of an achievement, so that it is read the way real
      // records are. BeginGoal comes after the push, since it has to fill the progress kept in the
      // list and not a copy.
      _goals.push_back({ReadRecord<AchievementV2Data>(R"({"rqd": )" + json + "}")->Requirement, {}});
      BeginGoal(player, *_goals.back().Requirement, _goals.back().Progress);
    });
  }
  // Reads the stored progress directly. An index for which no goal has begun throws, which fails
  // the test.
  int64_t Amount(size_t goal = 0) const { return _goals.at(goal).Progress.Get<int64_t>("rqam"); }
  bool Reached(size_t goal = 0) {
    bool isReached = false;
    Look([&](Account&) { isReached = IsReached(*_goals.at(goal).Requirement, _goals.at(goal).Progress); });
    return isReached;
  }

  std::vector<Goal> _goals;
};

TEST_F(GoalsTest, EachDeedCountsForWhatAsksForIt) {
  // Each amount is what the goal has after all the deeds below. They share these deeds, so adding
  // one may change the numbers of several rows.
  static constexpr struct {
    const char* Requirement;
    int64_t Amount;
  } EXAMPLES[] = {
      {R"({"$type": "CoDnRe", "tgam": 999})", 70},
      {R"({"$type": "CoDnRe", "tgam": 999, "ctx": "geoloc"})", 40},
      {R"({"$type": "CoDnRe", "tgam": 999, "dna": {"ccfl": [{"$type": "CrCaSp", "ccs": [{"guid": "briarkin"}]}]}})",
       30},
      {R"({"$type": "CoDnRe", "tgam": 50})", 50},
      {R"({"$type": "CoDnDiCrRe", "dnaa": 35, "noc": 9})", 1},
      {R"({"$type": "DrSeRe", "tgam": 9})", 3},
      {R"({"$type": "DrSeRe", "tgam": 9, "dc": true})", 2},
      {R"({"$type": "DaThRe", "tgam": 99, "hty": "Direct"})", 7},
      {R"({"$type": "DaThRe", "tgam": 99, "hty": "Miss", "sase": true})", 4},
      {R"({"$type": "DrScRe", "tgam": 9, "drscs": ["Good", "Great"]})", 2},
      {R"({"$type": "FuDnaRe", "tgam": 99})", 30},
      {R"({"$type": "FuDnaRe", "tgam": 99, "onfu": true})", 10},
      {R"({"$type": "SuDeCoRe", "tgam": 9, "iss": true})", 2},
      {R"({"$type": "SuDeCoRe", "tgam": 9, "tgesd": true})", 1},
      {R"({"$type": "CoInRe", "tgam": 9, "ity": "PVP"})", 1},
      {R"({"$type": "CoInRe", "tgam": 9})", 2},
      {R"({"$type": "EmUsRe", "tgam": 9, "gms": ["pc2"]})", 1},
      {R"({"$type": "DaLoRe", "tgam": 9})", 1},
      {R"({"$type": "ToRe", "tgam": 9, "dsr": "AnyResult"})", 2},
      {R"({"$type": "ToRe", "tgam": 9, "dsr": "Complete"})", 1},
      {R"({"$type": "AlPoCoRe", "tgam": 99})", 60},
      {R"({"$type": "AlPoCoRe", "tgam": 99, "sf": "SameTournament"})", 40},
      {R"({"$type": "ReFrPrRe", "tgam": 9, "tfpt": 2})", 1},
      {R"({"$type": "GiDoRe", "tgam": 9})", 2},
      {R"({"$type": "GiDoRe", "tgam": 9, "ddf": {"ccfl": [{"$type": "CrCaSp", "ccs": [{"guid": "briarkin"}]}]}})",
       1},
  };
  // Begun in the order of the table, before any deed, so that goal i belongs to row i.
  for (const auto& example : EXAMPLES) Begin(example.Requirement);
  Look([](Account& player) {
    Payout payout(player);
    // Only this payout has the place set. Of 70 DNA in all, 40 therefore count for "geoloc", and
    // the 30 of briarkin paid out below don't.
    payout.Context = CollectionContext::Geoloc;
    payout.GiveDna(*DataLink<CreatureStaticData>("mossback").Get(), 40);
    for (const char* const species : {"mossback", "briarkin"}) player.Did(DnaDonated{species});
    Payout(player).GiveDna(*DataLink<CreatureStaticData>("briarkin").Get(), 30);
    // The numbers after the species are DNA, hits, centre hits and darts. Three flights with 10, 7
    // and 1 darts and 6, 6 and 1 hits miss 4, 1 and 0 times, so the best session for misses is 4,
    // while the centre hits add up to 7.
    player.Did(DroneGameFinished{"mossback", 10, 6, 3, 10, DroneScore::Good});
    player.Did(DroneGameFinished{"mossback", 10, 6, 3, 7, DroneScore::Great});
    player.Did(DroneGameFinished{"briarkin", 10, 1, 1, 1, DroneScore::Fail});
    // Three fusions for 30 DNA in all: 30 together, 10 in one.
    player.Did(CreaturesFused{"anvilmaw", 3, 30});
    player.Did(SupplyDropOpened{"depot", false});
    player.Did(SupplyDropOpened{"depot", true});
    // Raised by hand, as nobody logs in here, so that the last drop belongs to a later session
    // than the first two.
    player.Get<Login>().SessionCount++;
    player.Did(SupplyDropOpened{"depot", false});
    player.Did(IncubatorOpened{CollectingIncubatorRequirement::IncubatorType::PVP});
    player.Did(IncubatorOpened{CollectingIncubatorRequirement::IncubatorType::DailyBattle});
    // The first two differ only in who sent them, and the third comes from another mode. The goal
    // for "pc2" expects 1, so both sender and mode have to fit.
    player.Did(EmoteSent{"hello", "pc2", true});
    player.Did(EmoteSent{"hello", "pc2", false});
    player.Did(EmoteSent{"hello", "raid", true});
    player.Did(DayBegun());
    player.Did(TourBattleEnded{.IsWon = false});
    player.Did(TourBattleEnded{.IsWon = true, .IsTourWon = true});
    for (const char* const tournament : {"first", "second", "second"})
      player.Did(AlliancePointsEarned{20, tournament, "summer"});
    // The goal asks for tier 2. Recruit 7 passes it and goes on to 3, but counts once; recruit 8
    // stays at 1 and doesn't count.
    for (const int32_t tier : {1, 2, 3}) player.Did(RecruitAdvanced{7, tier});
    player.Did(RecruitAdvanced{8, 1});
  });
  for (size_t i = 0; i < _goals.size(); ++i)
    EXPECT_EQ(Amount(i), EXAMPLES[i].Amount) << EXAMPLES[i].Requirement;
  // This goal was offered 70 DNA, too, but is cut to its target of 50. The first one has the same
  // 70 of 999.
  EXPECT_TRUE(Reached(3)) << "50 of 50";
  EXPECT_FALSE(Reached(0));
}

TEST_F(GoalsTest, SomeGoalsCountWhatThePlayerHasAlready) {
  // All this happens before the goals begin, so the amounts can't come from deeds they heard of;
  // BeginGoal has to find them.
  Look([](Account& player) {
    player.Get<Creatures>().Add("mossback", 20);
    player.Get<Creatures>().Add("briarkin", 2);
    Payout(player).Take(SorvelResourceType::Softcash, 100);
    player.Did(PassStepReached{"spring", 7});
    player.Did(PassStepReached{"summer", 3});
  });
  Begin(R"({"$type": "PlLvRe", "lvl": 5})");
  Begin(R"({"$type": "CrAtLeRe", "tgam": 2, "mcl": 20})");
  Begin(
      R"({"$type": "CoReRe", "tgam": 500, "tgamt": "TotalExpended", "isra": true, "ret": {"guid": "coins"}})");
  Begin(R"({"$type": "CoBpNoRe", "tgam": 99, "isra": true})");
  Begin(R"({"$type": "CoBpNoRe", "tgam": 99, "isra": true, "isp": true})");
  // The fixture's player is at level 5, just what is asked.
  EXPECT_TRUE(Reached(0));
  // Two creatures at level 20 are asked for, and only mossback is there yet.
  EXPECT_EQ(Amount(1), 1);
  EXPECT_EQ(Amount(2), 100);
  // Steps of all passes together: 7 in spring and 3 in summer.
  EXPECT_EQ(Amount(3), 10);
  EXPECT_EQ(Amount(4), 7) << "the most in one pass";
  Look([](Account& player) {
    // The deed after the raise is what makes the goals look at the creatures again. Briarkin is
    // then the second at level 20.
    Creatures::Raise(*player.Get<Creatures>().Find("briarkin"), 20);
    player.Did(CreatureEvolved{"briarkin", 20});
    player.Did(PassStepReached{"summer", 5});
  });
  EXPECT_TRUE(Reached(1));
  // The 5 new steps are added to the summer's 3. That makes 15 in all, and 8 in summer, which now
  // beats the 7 of spring.
  EXPECT_EQ(Amount(3), 15);
  EXPECT_EQ(Amount(4), 8);
}

// As recommendations say.
TEST_F(GoalsTest, AMixedClassCountsForEachOfItsParts) {
  // The filter is built by hand for a single class. Three species have all its elements and pass,
  // among others they may have; briarkin lacks them.
  const auto ofClass = New<CreatureCategoryClass>();
  ofClass->CreatureClass = {DataLink<CreatureClass>("class_warden")};
  const auto filters = New<CreatureCategoryFilterList>();
  filters->CreatureFilters = {ofClass};
  Look([&](Account& player) {
    for (const char* const species : {"mossback", "anvilmaw", "firstling"})
      EXPECT_TRUE(Passes(player, filters, species)) << species;
    EXPECT_FALSE(Passes(player, filters, "briarkin"));
  });
}

TEST_F(GoalsTest, BattlesCountWhatTheCreaturesDid) {
  Begin(
      R"({"$type": "EnMaRe", "tgam": 9, "mfl": {"fts": [{"$type": "MaReFi", "drl": ["Win"]}, {"$type": "MaGaMoFi", "dgm": ["pc2"]}, {"$type": "MaOpFi", "do": "AIOnly"}]}})");
  Begin(R"({"$type": "EnMaRe", "tgam": 9, "mfl": {"fts": [{"$type": "MaOpFi", "do": "HumanOnly"}]}})");
  Begin(R"({"$type": "DeCrRe", "tgam": 9})");
  Begin(R"({"$type": "DeCrRe", "tgam": 9, "ifb": true})");
  // Each begins as the opposite of what is expected below, so the test also fails if the handler
  // never runs.
  bool hasDealt = false, hasSwapped = true, wasUnharmed = false;
  World->Deeds.On<BattleEnded>([&](Account& player, const BattleEnded& battle) {
    DealDamageDuringBattleRequirement deal;
    deal.TargetAmount = 2;
    hasDealt = IsMet(player, deal, battle);
    hasSwapped = IsMet(player, UseSwapDuringBattleRequirement(), battle);
    wasUnharmed = IsMet(player, DamageTakenDuringBattleRequirement(), battle);
  });
  // Has to be set before Fight, which plays the battle. The hits are dealt here directly, so that
  // their number and the final blow are known.
  DuringBattle = [](Match& match) {
    Battlefield& field = match.Field();
    const auto of = [&field](int32_t side) {
      // Takes the first fighter of the side and relies on there being one.
      return std::ranges::find(field.Fighters, side, [](const auto& fighter) { return fighter->Side; })
          ->get();
    };
    Fighter &mine = *of(0), &other = *of(1);
    mine.State = other.State = UnitState::ON_BOARD;
    // Full health before each of these two hits keeps the opponent alive, so neither is a final
    // blow. With 1 left, the third one fells it: 3 uses, of which 1 is final.
    for (int32_t i = 0; i < 2; ++i) {
      other.Hp = other.MaxHp();
      AbilityUse(field, mine, &other).Resolve(*mine.GetAbility(0), 0);
    }
    other.Hp = 1;
    AbilityUse(field, mine, &other).Resolve(*mine.GetAbility(0), 0);
  };
  Fight("pc2", nullptr, true);
  // Counts only because all three filters agree: won, in "pc2", and against a computer.
  EXPECT_EQ(Amount(0), 1);
  EXPECT_EQ(Amount(1), 0) << "the opponent is a computer";
  EXPECT_EQ(Amount(2), 3);
  EXPECT_EQ(Amount(3), 1);
  EXPECT_TRUE(hasDealt);
  EXPECT_FALSE(hasSwapped);
  EXPECT_TRUE(wasUnharmed);
}

}  // namespace
}  // namespace Backend
