// The way over a trial isle: nodes open one after the other, a victory costs a ticket, and creatures keep their wounds.
#include "backend/isles/isles.h"

#include <gmock/gmock.h>

#include "backend/battle_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "commands/isles/isle_messages.h"
#include "commands/new_day/start_new_day.h"
#include "commands/store/store_messages.h"
#include "data/framework/authored_json.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {
namespace {

using namespace Zal;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* ISLE = "isle_tidal_shelf";
constexpr int32_t TICKET = 742;

class IslesTest : public BattleFixture {
 protected:
  IslesTest() : BattleFixture({.Level = 15, .Fortune = Fortune::Rich}), Event(GoToEvent("Trial Isles")) {}

  static std::string ModeOf(const std::string& node) {
    return node == "tidal_shelf_lookout" ? "iotr" : "iot";
  }
  Engine::Ptr<GameServerMap> For(const std::string& node, const std::vector<std::string>& team) {
    const auto options = New<GameServerMap>();
    (*options)["ioteid"] = Event;
    (*options)["iguid"] = ISLE;
    (*options)["iotnguid"] = node;
    (*options)["pdp"] = OrvexNet::SessionList(team.begin(), team.end());
    return options;
  }
  std::string Try(const std::string& node, const std::vector<std::string>& team = {"mossback"}) {
    return TryToFight(ModeOf(node), For(node, team));
  }
  // What the client makes of the end.
  IOTMatchResult Play(const std::string& node, bool isWon,
                      const std::vector<std::string>& team = {"mossback"}) {
    const auto end = Fight(ModeOf(node), For(node, team), isWon);
    IOTMatchResult result;
    if (end->IotMatchResults.size() == 1) {
      OrvexNet::SfcSerializer::InitializeObject(result, *end->IotMatchResults.front());
    } else {
      ADD_FAILURE() << "no result";
    }
    Ask(ReadMatchEnd_Request());
    return result;
  }
  std::string Pass(const std::string& node) {
    Look([&](Account& player) { PassNode(IsleOf(player, Event, ISLE), node); });
    return node;
  }
  IsleProgression Isle() { return *Ask(GetIOTSave_Request()).Save.value().GetIsleProgression(Event, ISLE); }

  IOTDroneCompleted_Response Hunt(int64_t dna, int64_t centreHits,
                                  Orvex::TimeSpan duration = Orvex::TimeSpan::FromSeconds(50)) {
    IOTDroneStart_Request start;
    IOTDroneCompleted_Request end;
    start.EventId = end.EventId = Event;
    start.IsleId = end.IsleId = ISLE;
    start.NodeGuid = end.NodeGuid = "tidal_shelf_shallows";
    start.CreatureGuid = end.CreatureGuid = "puddlefang";
    end.DnaAmount = dna;
    end.DartsUsed = end.HitCount = 5;
    end.DirectHitCount = centreHits;
    EXPECT_EQ(Ask(start).Result, CommandResults::OK);
    World->Clock.Advance(duration);
    return Ask(end);
  }

  const std::string Event;
};

TEST_F(IslesTest, NodesOpenWhenThoseBeforeThemArePassed) {
  const IsleProgression begun = Isle();
  ASSERT_EQ(begun.NodeProgressionList.size(), 5u) << "the map leaves out what isn't listed";
  EXPECT_EQ(begun.NodeProgressionList.front().Status, NodeStatus::InProgress);
  EXPECT_GT(begun.NodeProgressionList.front().ScalingLevel, 1);
  EXPECT_EQ(Try("tidal_shelf_causeway"), CommandResults::INPUT_INVALID) << "it is closed";
  EXPECT_EQ(Try("tidal_shelf_shallows"), CommandResults::INPUT_INVALID) << "nobody fights there";
  EXPECT_EQ(Try("tidal_shelf_landing", {"glimmertail"}), CommandResults::INVALID_PVE_CREATURES);

  EXPECT_FALSE(Play("tidal_shelf_landing", false).IsWinner);
  const IOTMatchResult won = Play("tidal_shelf_landing", true);
  EXPECT_TRUE(won.IsWinner);
  EXPECT_THAT(won.RequiredNodesToUnlock, ElementsAre("tidal_shelf_shallows"));
  EXPECT_EQ(won.IOTSaveProgress->GetIsleProgression(Event, ISLE)->FreeTicketUsage, 1)
      << "defeats cost nothing";
  EXPECT_EQ(Try("tidal_shelf_landing"), CommandResults::INPUT_INVALID) << "it is passed";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(8));
  EXPECT_EQ(Try("tidal_shelf_shallows"), CommandResults::NO_IOT_EVENT);
}

TEST_F(IslesTest, EveryPlaceOfATeamMustBeFilled) {
  const auto ask = [this](const char* node) {
    Look([node](Account&) {
      const auto fight = DataLink<IsleNodeData>(node).Get().As<FightIsleNodeData>();
      fight->BattleData.Get()->PlayerSlots = {New<TeamSelectSlotData>(), New<TeamSelectSlotData>()};
    });
    return std::vector{Try(node, {"mossback"}), Try(node, {"", "mossback"}),
                       Try(node, {"mossback", "briarkin"})};
  };
  const std::string refused = CommandResults::INVALID_PVE_CREATURES, allowed = CommandResults::OK;
  EXPECT_THAT(ask("tidal_shelf_landing"), ElementsAre(refused, refused, allowed));
}

TEST_F(IslesTest, EachDayBringsFreeTicketsAndOthersAreBought) {
  Look([this](Account& player) {
    IsleOf(player, Event, ISLE).FreeTicketUsage = 5;
    player.Get<Resources>().Amounts[TICKET] = 0;
  });
  EXPECT_EQ(Try("tidal_shelf_landing"), CommandResults::NOT_ENOUGH_RESOURCES);
  Look([](Account& player) { player.Get<Resources>().Amounts[TICKET] = 2; });
  const IOTMatchResult won = Play("tidal_shelf_landing", true);
  EXPECT_EQ(won.IOTSaveProgress->GetIsleProgression(Event, ISLE)->ConsumedTicketResource, TICKET);
  ASSERT_EQ(won.Tickets.size(), 1u);
  EXPECT_EQ(won.Tickets.front().ResourceAmount, 1);

  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  const auto morning = Ask(StartNewDay_Request()).IOTSave;
  ASSERT_TRUE(morning);
  const IsleProgression& isle = morning->IsleList.front();
  EXPECT_EQ(isle.FreeTicketUsage, 0);
  EXPECT_FALSE(isle.HasSeenLastTicketReset);
}

TEST_F(IslesTest, AFewTicketsAreSoldEachDay) {
  BuyStoreItem_Request buy;
  buy.ItemId = "store_isle_tickets";
  const auto ask = [&] {
    buy.OperationUID++;
    return Ask(buy).Result;
  };
  for (int bought = 0; bought < 3; bought++) {
    EXPECT_EQ(ask(), CommandResults::OK);
    EXPECT_EQ(ask(), CommandResults::NO_PURCHASES_LEFT) << "not one right after the other";
    World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  }
  EXPECT_EQ(Isle().TicketUpsellUsed, 3);
  EXPECT_EQ(ask(), CommandResults::NO_PURCHASES_LEFT);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  EXPECT_EQ(ask(), CommandResults::OK);
}

TEST_F(IslesTest, TheFallenComeBackForAPriceOrOnTheWay) {
  DuringBattle = [](Match& match) {
    for (const auto& fighter : match.Field().Fighters) fighter->Hp = fighter->Side == 0 ? 0 : fighter->Hp;
  };
  Play("tidal_shelf_landing", false, {"mossback", "briarkin", "duskhopper"});
  EXPECT_EQ(Try("tidal_shelf_landing"), CommandResults::INVALID_PVE_CREATURES) << "he is dead";
  IOTRestoreCreature_Request restore;
  restore.CreatureGuid = "mossback";
  restore.IOTEventId = Event;
  restore.IsleId = ISLE;
  EXPECT_EQ(Ask(restore).Result, CommandResults::OK);
  EXPECT_EQ(Ask(restore).Result, CommandResults::INVALID_CREATURE);
  EXPECT_EQ(Try("tidal_shelf_landing"), CommandResults::OK);

  IOTCompleteReviveNode_Request pool;
  pool.IOTEventId = Event;
  pool.IsleId = ISLE;
  pool.IsleNodeId = "tidal_shelf_pool";
  pool.CreatureGuidList = {"briarkin"};
  EXPECT_EQ(Ask(pool).Result, CommandResults::INPUT_INVALID) << "he isn't there yet";
  Pass("tidal_shelf_landing"), Pass("tidal_shelf_shallows");
  pool.CreatureGuidList = {"briarkin", "duskhopper", "mossback"};
  EXPECT_EQ(Ask(pool).Result, CommandResults::INPUT_INVALID) << "two at most, and only the dead";
  pool.CreatureGuidList = {"briarkin", "duskhopper"};
  EXPECT_EQ(Ask(pool).Result, CommandResults::OK);
  const auto revived = Isle().GetCreatureHpState("briarkin");
  EXPECT_TRUE(revived->IsHealthy());
  EXPECT_EQ(revived->NumberOfRestoresUsed, 0);
  EXPECT_EQ(Ask(pool).Result, CommandResults::INPUT_INVALID) << "once";
}

TEST_F(IslesTest, AHuntIsWonWithWhatItsDartsCanBring) {
  Pass("tidal_shelf_landing");
  EXPECT_FALSE(Hunt(1000, 1).PlayerWon) << "two hits in the middle are asked";
  const auto won = Hunt(1000, 5);
  EXPECT_TRUE(won.PlayerWon);
  EXPECT_THAT(won.RequiredNodesToUnlock, ElementsAre("tidal_shelf_pool", "tidal_shelf_causeway"));
  EXPECT_FALSE(won.Rewards.empty());
  IOTDroneCompleted_Request again;
  again.EventId = Event;
  again.IsleId = ISLE;
  again.NodeGuid = "tidal_shelf_shallows";
  EXPECT_EQ(Ask(again).Result, CommandResults::INPUT_INVALID);
}

TEST_F(IslesTest, GoldenDartsOfAHuntAreTakenFromTheGoldenOnes) {
  Pass("tidal_shelf_landing");
  const auto held = [this](SorvelResourceType dart) {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(dart); });
    return amount;
  };
  Look(
      [](Account& player) { player.Get<Resources>().Amounts[int32_t(SorvelResourceType::PremiumDart)] = 4; });
  const int64_t common = held(SorvelResourceType::Dart);
  IOTDroneStart_Request start;
  IOTDroneCompleted_Request end;
  start.EventId = end.EventId = Event;
  start.IsleId = end.IsleId = ISLE;
  start.NodeGuid = end.NodeGuid = "tidal_shelf_shallows";
  start.CreatureGuid = end.CreatureGuid = "puddlefang";
  end.DartsUsed = 5;
  end.PremiumDartsUsed = 3;
  EXPECT_EQ(Ask(start).Result, CommandResults::OK);
  EXPECT_EQ(Ask(end).Result, CommandResults::OK);
  EXPECT_EQ(held(SorvelResourceType::Dart), common - 2);
  EXPECT_EQ(held(SorvelResourceType::PremiumDart), 1);
}

TEST_F(IslesTest, AHuntEndsWithItsLastHit) {
  Pass("tidal_shelf_landing");
  Look([](Account&) { DataManager::Instance().Data.IsleConfig->MaxDroneHitsPerSession = 1; });
  EXPECT_FALSE(Hunt(1000, 5).PlayerWon) << "two are asked";
}

// Three hits in a row, and five hits of eight darts: the hunt goes on until both are reached.
TEST_F(IslesTest, AnObjectiveOfAHuntCountsTheDartsThatItHasTaken) {
  Pass("tidal_shelf_landing");
  Look([](Account&) {
    *DataLink<DroneNodeTierData>("tidal_shelf_hunt_1").Get() = *ReadRecord<DroneNodeTierData>(
        R"({"sr": [{"srd": {"$type": "DrCoDiHi", "cdh": 3}}, {"srd": {"$type": "DrDiHiLiDa", "dh": 5, "md": 8}}]})");
  });
  const auto isWon = [this](int64_t longestRow, int64_t dartsForHits) {
    IOTDroneStart_Request start;
    IOTDroneCompleted_Request end;
    start.EventId = end.EventId = Event;
    start.IsleId = end.IsleId = ISLE;
    start.NodeGuid = end.NodeGuid = "tidal_shelf_shallows";
    start.CreatureGuid = end.CreatureGuid = "puddlefang";
    end.DartsUsed = end.HitCount = 12;
    end.DirectHitCount = 6;
    end.ConsecutiveDirectHits = longestRow;
    end.DartsWhenMet = {12, dartsForHits};
    EXPECT_EQ(Ask(start).Result, CommandResults::OK);
    return Ask(end).PlayerWon;
  };
  EXPECT_FALSE(isWon(3, 0)) << "never";
  EXPECT_FALSE(isWon(3, 9)) << "too late";
  EXPECT_FALSE(isWon(3, 4)) << "with fewer darts than hits";
  EXPECT_FALSE(isWon(2, 8));
  EXPECT_TRUE(isWon(3, 8));
}

TEST_F(IslesTest, WhoHuntsWhileTheIslesCloseKeepsWhatHeWins) {
  Pass("tidal_shelf_landing");
  const auto won = Hunt(1000, 5, Orvex::TimeSpan::FromHours(162));
  EXPECT_TRUE(won.PlayerWon);
  EXPECT_FALSE(won.Rewards.empty());
}

TEST_F(IslesTest, TheLookoutIsTheLastNode) {
  Pass("tidal_shelf_landing"), Pass("tidal_shelf_shallows"), Pass("tidal_shelf_causeway");
  const IOTMatchResult won = Play("tidal_shelf_lookout", true, {"mossback", "briarkin"});
  EXPECT_TRUE(won.IsWinner);
  EXPECT_THAT(won.RequiredNodesToUnlock, IsEmpty());
}

TEST_F(IslesTest, WhatHasBeenSaidIsRemembered) {
  IOTSaveDialogProgress_Request seen;
  seen.IsleId = ISLE;
  seen.IsleNodeId = "tidal_shelf_landing";
  seen.TriggerSeen = IsleNodeTrigger::OnNodeTap;
  Ask(seen);
  const auto answer = Ask(seen);
  EXPECT_THAT(answer.Progression->GetNodeProgression(seen.IsleNodeId)->TriggersSeen,
              ElementsAre(IsleNodeTrigger::OnNodeTap));
  IOTUpdateNarrative_Request narrative;
  narrative.EventId = Event;
  narrative.IsleId = ISLE;
  narrative.IsNarrativeEnabled = false;
  EXPECT_FALSE(Ask(narrative).Progression->IsNarrativeEnabled);
  EXPECT_FALSE(Isle().IsNarrativeEnabled);
}

}  // namespace
}  // namespace Backend
