// How many players come through the tours that ship, when both sides play as the computer does.
#include <gtest/gtest.h>

#include "backend/battle/wounds.h"
#include "backend/battle_fixture.h"
#include "backend/player/creatures.h"
#include "backend/tours/tours.h"
#include "commands/tours/tour_battle.h"
#include "commands/tours/tour_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class TourOddsTest : public CommandFixture {
 protected:
  TourOddsTest() : CommandFixture({.Level = 8}) {}

  // The healthiest four.
  static std::vector<std::string> TeamOf(Account& player, const TourBattleEvent& tour) {
    std::vector<std::string> team;
    std::vector<std::pair<int32_t, std::string>> living;
    for (const auto& creature : PoolOf(player, tour)) {
      const auto state = player.Get<Tours>().Save.GetCreatureHpState(creature->CreatureDataId);
      const auto health = CreatureHealth::Of(*creature, state.Get());
      if (!state->IsDead) living.emplace_back(-health.Left, creature->CreatureDataId);
    }
    std::ranges::sort(living);
    for (const auto& [_, species] : living)
      if (team.size() < 4) team.push_back(species);
    return team;
  }

  static bool Fight(Account& player, const MatchSetup& setup, size_t node, int32_t seed) {
    const ComputersBattle battle(setup, seed);
    TourSave& save = player.Get<Tours>().Save;
    for (const auto& fighter : battle.Field.Fighters) {
      if (fighter->Side == 0)
        KeepHealth(save.MyCreatureHps[fighter->Creature->CreatureDataId], fighter->Hp, fighter->MaxHp());
    }
    KeepWounds(battle.Field, 1,
               TourBattles::NamesOfOpponents(*RunningTour(player.World)->BattleNodeList[node]),
               save.BattleNodeProgressList[node].OpponentCreaturesMap);
    return battle.IsWon();
  }
};

TEST_F(TourOddsTest, ManyOfThoseWhoMayBeginReachTheEndWithoutPayingAndTheBossIsTheHardest) {
  constexpr int32_t PLAYERS = 60, TRIES = 8;
  for (const char* name : {"Tour of the Meadows", "Tour of the Tides"}) {
    const std::string id = GoToEvent(name);
    int32_t winners = 0;
    std::map<size_t, float> tried, won;  // by battle
    Look([&](Account& player) {
      const auto tour = RunningTour(player.World);
      for (int32_t seed = 1; seed <= PLAYERS; ++seed) {
        player.Get<Tours>() = {};
        BeginTour(player, *tour);
        auto& nodes = player.Get<Tours>().Save.BattleNodeProgressList;
        size_t node = 0;
        for (int32_t attempt = 0; node < nodes.size() && attempt < TRIES; ++attempt) {
          const auto team = TeamOf(player, *tour);
          if (team.empty()) break;
          CreateMatch_Request request;
          request.GameMode = "tte";
          request.Options = New<GameServerMap>();
          (*request.Options)["tteid"] = id, (*request.Options)["tteni"] = static_cast<int32_t>(node);
          (*request.Options)["pdp"] = OrvexNet::SessionList(team.begin(), team.end());
          tried[node]++;
          if (!Fight(player, AgainstComputer(player, request), node, seed * TRIES + attempt)) continue;
          won[node]++;
          nodes[node].Status = NodeStatus::Complete;
          if (++node < nodes.size()) nodes[node].Status = NodeStatus::InProgress;
        }
        winners += node == nodes.size();
      }
    });
    EXPECT_GE(winners, PLAYERS / 3) << name;
    const size_t boss = tried.rbegin()->first;
    for (const auto& [node, tries] : tried)
      EXPECT_LE(won[boss] / tried[boss], won[node] / tries) << name << ", battle " << node + 1;
  }
}

}  // namespace
}  // namespace Backend
