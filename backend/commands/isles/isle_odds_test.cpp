// How the last battles of the isles that ship end, when both sides play as the computer does.
#include "backend/battle_fixture.h"
#include "backend/isles/isles.h"
#include "backend/player/creatures.h"

namespace Backend {
namespace {

using namespace Zal;

class IsleOddsTest : public BattleFixture {
 protected:
  IsleOddsTest() : BattleFixture({.Level = 15, .Fortune = Fortune::Rich}) {}
};

TEST_F(IsleOddsTest, ManyBeatTheLastBossesButNotAtOnce) {
  struct Case {
    const char* Isle;
    const char* Node;
    std::vector<std::string> Team;
  };
  static const Case CASES[] = {
      {"isle_tidal_shelf", "tidal_shelf_lookout", {"mossback", "emberfin", "rimecoat", "briarkin"}},
      {"isle_storm_reef", "storm_reef_eye", {"mossback", "emberfin", "rimecoat", "shalejaw"}},
  };
  constexpr int32_t BATTLES = 60;
  const std::string event = GoToEvent("Trial Isles");
  for (const Case& one : CASES) {
    Look([&](Account& player) {
      auto& progress = IsleOf(player, event, one.Isle);
      for (const auto& node : std::vector(progress.NodeProgressionList))
        if (node.IOTNodeGuid != one.Node) PassNode(progress, node.IOTNodeGuid);
    });
    const auto options = New<GameServerMap>();
    (*options)["ioteid"] = event;
    (*options)["iguid"] = one.Isle;
    (*options)["iotnguid"] = one.Node;
    (*options)["pdp"] = OrvexNet::SessionList(one.Team.begin(), one.Team.end());
    MatchSetup setup;
    ASSERT_EQ(TryToFight("iotr", options, &setup), CommandResults::OK) << one.Node;
    int32_t won = 0, turns = 0;
    Look([&](Account&) {
      for (int32_t seed = 1; seed <= BATTLES; ++seed) {
        const ComputersBattle battle(setup, seed);
        won += battle.IsWon();
        turns += battle.Field.Turn;
      }
    });
    EXPECT_GE(won, BATTLES / 3) << one.Isle;
    EXPECT_GE(turns, 3 * BATTLES) << one.Isle;
  }
}

}  // namespace
}  // namespace Backend
