// A tour's battles are open one after the other, and its creatures keep their wounds.
#include "backend/tours/tours.h"

#include <gmock/gmock.h>

#include "backend/battle_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/player/sanctuaries.h"
#include "backend/player/status.h"
#include "commands/tours/tour_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class ToursTest : public BattleFixture {
 protected:
  // Passes the named tour to GoToEvent before the test body runs; its answer becomes Event.
  explicit ToursTest(const std::string& tour = "Tour of the Meadows")
      : BattleFixture({.Level = 12, .Fortune = Fortune::Rich}), Event(GoToEvent(tour)) {
    // The save is asked for once up front, so each test starts with a player who has already heard
    // of this tour.
    Ask(GetTourSave_Request());
  }

  // Node 2 is fought in a mode of its own; all other numbers, even those the tour doesn't have, go
  // out as "tte".
  static std::string ModeOf(int32_t node) { return node == 2 ? "tter" : "tte"; }
  Engine::Ptr<GameServerMap> For(int32_t node, const std::vector<std::string>& team) {
    // The same options serve Try and Play, so a refusal seen by Try is about the very battle that
    // Play would fight.
    const auto options = New<GameServerMap>();
    (*options)["tteid"] = Event;
    (*options)["tteni"] = node;
    (*options)["pdp"] = OrvexNet::SessionList(team.begin(), team.end());
    return options;
  }
  // Reports only how the request is answered. A successful Try leaves the node open:
  // BattlesOpenOneAfterTheOther tries node 0 and then still plays it.
  std::string Try(int32_t node, const std::vector<std::string>& team = {"mossback"}) {
    return TryToFight(ModeOf(node), For(node, team));
  }
  // What the client makes of the end.
  TourMatchResult Play(int32_t node, bool isWon, const std::vector<std::string>& team = {"mossback"}) {
    // DuringBattle runs inside this call, so a test has to set it before Play.
    const auto end = Fight(ModeOf(node), For(node, team), isWon);
    TourMatchResult result;
    // ADD_FAILURE doesn't stop the test: without exactly one result, the caller goes on with an
    // empty one.
    if (end->TourMatchResults.size() == 1) {
      OrvexNet::SfcSerializer::InitializeObject(result, *end->TourMatchResults.front());
    } else {
      ADD_FAILURE() << "no result";
    }
    // Sent after each battle, before a test can begin the next one.
    Ask(ReadMatchEnd_Request());
    return result;
  }
  void Hurt(int32_t side, int32_t hp) {
    // Side and hp are captured by value because the hook outlives this call. It stays for later
    // battles until another replaces it. Side 0 is the player's, side 1 the opponents'.
    DuringBattle = [side, hp](Match& match) {
      for (const auto& fighter : match.Field().Fighters)
        if (fighter->Side == side) fighter->Hp = hp;
    };
  }
  int64_t Coins() {
    int64_t coins = 0;
    Look([&](Account& player) { coins = player.Get<Resources>().Of(SorvelResourceType::Softcash); });
    return coins;
  }

  // Keeps naming the first tour, even after a test has moved on to another with GoToEvent.
  const std::string Event;
};

TEST_F(ToursTest, BattlesOpenOneAfterTheOther) {
  // The fixture's player is rich. With nothing left to him, the 150 below are just what the
  // victory paid.
  Look([](Account& player) { player.Get<Resources>().Amounts.clear(); });
  EXPECT_EQ(Try(0), CommandResults::OK);
  // Node 1 is refused although it exists, because node 0 hasn't been won yet.
  EXPECT_EQ(Try(1), CommandResults::INPUT_INVALID);
  EXPECT_EQ(Try(7), CommandResults::INPUT_INVALID);
  const TourMatchResult won = Play(0, true);
  EXPECT_EQ(Coins(), 150);
  // The flag tells whether the reward had been collected before this victory: false for a first
  // one, true when the node is won again after a replay.
  EXPECT_FALSE(won.IsRewardCollected);
  EXPECT_EQ(won.AccountId, Player->Player->Id);
  // Nodes count from 0, so after the first victory the one in progress is 1.
  EXPECT_EQ(won.TourSaveProgress.value().GetNodeInProgress(), 1);
  EXPECT_EQ(Try(0), CommandResults::INPUT_INVALID) << "it is won";
  Play(1, true);
  // Node 2 is the last: winning it completes the tour, and then it is closed like the others.
  EXPECT_EQ(Play(2, true, {"mossback", "fenhorn"}).TourSaveProgress->CompletionCount, 1);
  EXPECT_EQ(Try(2), CommandResults::INPUT_INVALID);
}

TEST_F(ToursTest, WoundsStayFromBattleToBattle) {
  Hurt(0, 100);
  // Play returns a temporary. The save is kept in a variable of its own so that the pointer taken
  // from it below stays valid.
  const TourSave save = Play(0, true, {"mossback", "fenhorn"}).TourSaveProgress.value();
  const CreatureHpState* const state = save.MyCreatureHps.Find("mossback");
  ASSERT_TRUE(state);
  // The save records what is missing, not what is left, and death separately.
  EXPECT_TRUE(!state->IsDead && state->MissingHp > 0);
  // The player's creature stands at the front of the field and the opponent at the back. It enters
  // the second battle with the 100 it had left after the first.
  DuringBattle = [](Match& match) { EXPECT_EQ(match.Field().Fighters.front()->Hp, 100); };
  Play(1, false, {"mossback"});

  // Who wins only later meets opponents who are hurt.
  Hurt(1, 70);
  // A fresh creature fights the same node. The battle is lost, yet the opponents' wounds are kept
  // for the next attempt.
  Play(1, false, {"kilnclaw"});
  DuringBattle = [](Match& match) {
    EXPECT_EQ(match.Field().Fighters.back()->Hp, 70);
    // Both fall in the same battle, which sets up the two checks that follow: kilnclaw is refused,
    // and the opponents are one fewer.
    match.Field().Fighters.back()->Hp = 0;
    match.Field().Fighters.front()->Hp = 0;
  };
  Play(1, false, {"kilnclaw"});
  EXPECT_EQ(Try(1, {"kilnclaw"}), CommandResults::INVALID_PVE_CREATURES) << "he is dead";
  DuringBattle = [](Match& match) {
    EXPECT_EQ(match.Setup.Seats[1].Deck.size(), 3u) << "the fourth one has fallen";
    // The points needed shrink with the opponents: of four, one has fallen, so three are enough.
    EXPECT_EQ(match.Setup.PointsToWin, 3);
  };
  Play(1, true, {"fenhorn"});
}

TEST_F(ToursTest, WhoMayNotFightIsRefused) {
  Look([](Account& player) {
    // Puts briarkin among the creatures that are away. One such creature spoils the whole team,
    // and the answer differs from that for a creature that isn't allowed.
    const auto away = New<SanctuaryDinoObject>();
    away->CreatureId = "briarkin";
    player.Get<CreaturesAway>().All.push_back(away);
  });
  EXPECT_EQ(Try(0, {"puddlefang"}), CommandResults::INVALID_PVE_CREATURES) << "the tour doesn't allow it";
  EXPECT_EQ(Try(0, {"mossback", "briarkin"}), CommandResults::CREATURE_IN_SANCTUARY);
  EXPECT_EQ(Try(0, {"noonhorn"}), CommandResults::INVALID_PVE_CREATURES);
  EXPECT_EQ(Try(0, {}), CommandResults::INVALID_PVE_CREATURES);
  // The tour runs for 160 hours, so this is an hour past its end. The team is the usual one, which
  // leaves the time as the reason.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(161));
  EXPECT_EQ(Try(0), CommandResults::EVENT_NOT_ACTIVE);
}

TEST_F(ToursTest, TheFallenComeBackForAPriceAsOftenAsThereIsOne) {
  TourRestoreCreature_Request request;
  request.CreatureGuid = "mossback";
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID_CREATURE) << "it is well";
  // This hook also stays for the two later battles, so the creature falls again each time it has
  // been restored.
  Hurt(0, 0);
  Play(0, false);
  // Taken after the lost battle, so that the difference of 50 is the price of the return alone.
  const int64_t before = Coins();
  const auto restored = Ask(request);
  EXPECT_EQ(restored.Result, CommandResults::OK);
  EXPECT_EQ(restored.CreatureGuid, "mossback");
  EXPECT_TRUE(restored.Save.value().GetCreatureHpState("mossback")->IsHealthy());
  EXPECT_EQ(Coins(), before - 50);
  Play(0, false);
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  Play(0, false);
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID_CREATURE) << "it has come back twice";
  EXPECT_EQ(Ask(ReplayTour_Request()).Result, CommandResults::EVENT_NOT_ACTIVE)
      << "it is another kind of tour";
}

TEST_F(ToursTest, OpponentsStayAsTheyWereWhenTheTourBegan) {
  // Looks the tour up anew at each call, so a level worked out afresh from the creatures would
  // show.
  const auto level = [this] {
    int32_t found = 0;
    Look([&](Account& player) { found = TourOf(player).ScalingLevel; });
    return found;
  };
  const int32_t first = level();
  EXPECT_GT(first, 1);
  Look([](Account& player) {
    // Raising the creatures changes nothing in the running tour; only the next one takes its level
    // from them, which gives 20.
    for (const auto& creature : player.Get<Creatures>().Owned) creature->Level = 20;
  });
  EXPECT_EQ(level(), first);
  GoToEvent("Tour of the Tides");
  EXPECT_EQ(level(), 20);
}

// Whoever fights then has earned what he wins.
TEST_F(ToursTest, ATourThatEndsDuringABattleStillPaysIt) {
  Look([](Account& player) { player.Get<Resources>().Amounts.clear(); });
  // The battle has to begin while the tour still runs: one second before its end. The two seconds
  // added during the battle then bring the clock one second past it.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(160) - Orvex::TimeSpan::FromSeconds(1));
  DuringBattle = [this](Match&) {
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(2));
    EXPECT_FALSE(RunningTour(*World));
  };
  Play(0, true);
  EXPECT_EQ(Coins(), 150);
  const auto told = Ask(GetTourSave_Request());
  // The end is reported by the first request after it, and only by that one.
  EXPECT_TRUE(told.NewlyExpired && told.Save->Expired);
  EXPECT_FALSE(Ask(GetTourSave_Request()).NewlyExpired) << "he knows";
}

TEST_F(ToursTest, WhoComesBackDuringTheNextTourHearsThatHisHasEnded) {
  // Asked before the change of tour, since afterwards the request answers with the new save and
  // names the old tour only in ExpiredTour.
  const std::string former = Ask(GetTourSave_Request()).Save->EventId;
  GoToEvent("Tour of the Tides");
  const auto told = Ask(GetTourSave_Request());
  EXPECT_NE(told.Save->EventId, former);
  EXPECT_TRUE(told.NewlyExpired);
  EXPECT_EQ(told.ExpiredTour, former);
  EXPECT_FALSE(Ask(GetTourSave_Request()).NewlyExpired);
}

TEST_F(ToursTest, AClockThatWasWrongForADayCostsNoVictories) {
  Play(0, true);
  // Far enough ahead for a save without victories. Turning the clock back must bring up the former
  // one with node 0 still won, so it may not be dropped when another takes its place.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(14));
  EXPECT_EQ(Ask(GetTourSave_Request()).Save->GetNodeInProgress(), 0);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-14));
  const auto known = Ask(GetTourSave_Request());
  EXPECT_EQ(known.Save->EventId, Event);
  EXPECT_EQ(known.Save->GetNodeInProgress(), 1);
}

// Runs in the kind of tour that can be replayed, which ToursTest's own tour refuses.
class TourReplayTest : public ToursTest {
 protected:
  TourReplayTest() : ToursTest("Tour of the Tides") {}
};

TEST_F(TourReplayTest, TwoOpponentsOfOneSpeciesHaveWoundsOfTheirOwn) {
  // The pointers lead into the running match, so they are fetched again in each battle and not
  // kept beyond the hook.
  const auto others = [](Match& match) {
    std::vector<Fighter*> found;
    for (const auto& fighter : match.Field().Fighters)
      if (fighter->Creature->CreatureDataId == "duskhopper") found.push_back(&*fighter);
    return found;
  };
  Play(0, true, {"siltskim"});
  DuringBattle = [&](Match& match) {
    // An ASSERT here leaves only the hook, not the test, but it guards the indexing below.
    ASSERT_EQ(others(match).size(), 2u);
    others(match)[0]->Hp = 0;
    others(match)[1]->Hp = 70;
  };
  Play(1, false, {"siltskim"});
  DuringBattle = [&](Match& match) {
    ASSERT_EQ(others(match).size(), 1u) << "one has fallen";
    // The survivor was second before and is first now. Wounds kept by species or by place among
    // the living would give him the fallen one's 0.
    EXPECT_EQ(others(match)[0]->Hp, 70);
    others(match)[0]->Hp = 60;
  };
  Play(1, false, {"siltskim"});
  DuringBattle = [&](Match& match) {
    ASSERT_EQ(others(match).size(), 1u);
    EXPECT_EQ(others(match)[0]->Hp, 60);
  };
  Play(1, true, {"siltskim"});
}

TEST_F(TourReplayTest, ATourBeginsAnewForAPrice) {
  // The player's creatures fall even in victory, so the empty list of wounds after the replay
  // means something, and mossback can fight again.
  Hurt(0, 0);
  Play(0, true);
  // Read after the first victory: neither the price of the replay nor the second victory may
  // change the coins.
  const int64_t paid = Coins();
  const auto begun = Ask(ReplayTour_Request());
  ASSERT_EQ(begun.Result, CommandResults::OK);
  EXPECT_EQ(begun.Save->ReplayCount, 1);
  EXPECT_EQ(begun.Save->GetNodeInProgress(), 0);
  EXPECT_TRUE(begun.Save->MyCreatureHps.empty());
  EXPECT_FALSE(begun.NewResourcesValues.empty());
  EXPECT_TRUE(Play(0, true).IsRewardCollected);
  EXPECT_EQ(Coins(), paid) << "each battle pays once";

  // Nobody would be there to fight.
  Look([](Account& player) {
    for (const auto& owned : player.Get<Creatures>().Owned) {
      const auto away = New<SanctuaryDinoObject>();
      away->CreatureId = owned->CreatureDataId;
      player.Get<CreaturesAway>().All.push_back(away);
    }
  });
  EXPECT_EQ(Ask(ReplayTour_Request()).Result, CommandResults::NOT_ENOUGH_CREATURE);
  // Brings everybody home, so that the next refusal comes from owning just three creatures.
  Look([](Account& player) { player.Forget<CreaturesAway>(); });
  Look([](Account& player) { player.Get<Creatures>().Owned.resize(3); });
  EXPECT_EQ(Ask(ReplayTour_Request()).Result, CommandResults::NOT_ENOUGH_CREATURE);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(160) - Orvex::TimeSpan::FromMinutes(4));
  // He still owns only three, yet the answer is about time: the last minutes are checked before
  // the creatures are.
  EXPECT_EQ(Ask(ReplayTour_Request()).Result, CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME);
}

}  // namespace
}  // namespace Backend
