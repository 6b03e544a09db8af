// What developers change about their creatures, and what the server keeps in order meanwhile.
#include "commands/roster/creature_cheats.h"

#include "backend/command_fixture.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/resources.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/grow_creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {
namespace {

using namespace Zal;

class CreatureCheatsTest : public CommandFixture {
 protected:
  // Each test begins on a developers' server, since the debug commands refuse all others. Tests
  // about players' servers switch it off themselves.
  CreatureCheatsTest() { World->IsForDevelopers = true; }

  // Expects success here, so that a failed preparation shows up at once and not as a puzzling
  // result later in the test.
  void Unlock(const std::vector<std::string>& species) {
    DebugUnlockCreature_Request request;
    request.UnlockList = species;
    EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  }
  // Answers the level that the creature has afterwards, or -1 when the request was refused and so
  // holds no creature.
  int32_t SetLevel(const std::string& species, int64_t level) {
    DebugSetCreatureLvl_Request request;
    request.CreatureUID = species;
    request.CreatureLvl = level;
    const auto answer = Ask(request);
    return answer.Creature ? answer.Creature->Level : -1;
  }
  // The offset counts from the present level of the attack boost. Answers the points that the
  // boost holds afterwards.
  int32_t MoveBoost(int32_t offset) {
    DebugSetAEPTierLevel_Request request;
    request.CreatureId = "mossback";
    request.AEPGuid = "attack_boost";
    request.WantedTierLevel = offset;
    return Ask(request).Amount;
  }
};

TEST_F(CreatureCheatsTest, LevelsEndAtWhatThereIs) {
  Unlock({"mossback"});
  EXPECT_EQ(SetLevel("mossback", 20), 20);
  // Far beyond 32 bits: the level must be clamped before it is narrowed, or it wouldn't end at 30.
  EXPECT_EQ(SetLevel("mossback", 1'000'000'000'000), 30);
  EXPECT_EQ(SetLevel("mossback", -5), 1);
  // This species was never unlocked, so the command is refused and the helper answers -1.
  EXPECT_EQ(SetLevel("puddlefang", 5), -1);
}

TEST_F(CreatureCheatsTest, ARemovedCreatureLeavesItsTeamsAndItsBoosts) {
  Unlock({"mossback"});
  // These points come from nowhere: the player hasn't paid for them. So once the creature is
  // removed, his new total is exactly this number.
  const int32_t points = MoveBoost(3);
  EXPECT_GT(points, 0);
  DebugRemoveCreature_Request request;
  request.CreatureList = {"mossback"};
  const auto answer = Ask(request);
  ASSERT_EQ(answer.Creatures.size(), 1u);
  // Unlocking put the creature into a team, so its removal has to change one.
  ASSERT_EQ(answer.Decks.size(), 1u);
  EXPECT_TRUE(answer.Decks[0]->CreatureList.empty());
  ASSERT_EQ(answer.Resources.size(), 1u);
  EXPECT_EQ(answer.Resources[0].ResourceAmount, points);
  // The same request finds nothing the second time, and a removal of nothing is refused.
  EXPECT_EQ(Ask(request).Result, CommandResults::CREATURE_NOT_OWNED);
}

TEST_F(CreatureCheatsTest, DevelopersFuseWithoutCreaturesButPay) {
  MultiFusionCreature_Request request;
  request.CreatureUID = "briarglim";
  request.Bypass_Checks = true;
  request.FusionTimes = 3;
  // Bypassing spares the ingredients as creatures, not the price, and the player has nothing to
  // pay with yet.
  EXPECT_EQ(Ask(request).Result, CommandResults::NOT_ENOUGH_RESOURCES);
  // Gives 5000 of every resource, but none of the hybrid's own DNA, which has an upper limit that
  // would otherwise cut the fusions short.
  Look([](Account& player) {
    for (const auto& [_, resource] : GetTable<ResourceTypeData>())
      player.Get<Resources>().Amounts[resource->TypeId] = 5000;
    player.Get<Resources>().Amounts[DataLink<CreatureStaticData>("briarglim").Get()->DnaResource()->TypeId] =
        0;
  });
  EXPECT_EQ(Ask(request).FinalFusionTime, 3);
  // The same request again: only the kind of server has changed, so the refusal is due to that
  // alone.
  World->IsForDevelopers = false;
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID);
}

TEST_F(CreatureCheatsTest, PlayersServersRefuseThem) {
  World->IsForDevelopers = false;
  // The requests are empty and would fail for other reasons as well. Getting FEATURE_DISABLED for
  // each shows that the check for developers comes before anything in the request is looked at.
  const auto refuses = [this](auto request) {
    return Ask(request).Result == std::string(CommandResults::FEATURE_DISABLED);
  };
  EXPECT_TRUE(refuses(DebugUnlockCreature_Request()));
  EXPECT_TRUE(refuses(DebugDiscoverCreature_Request()));
  EXPECT_TRUE(refuses(DebugRemoveCreature_Request()));
  EXPECT_TRUE(refuses(DebugBypassCreatureReleaseDate_Request()));
  EXPECT_TRUE(refuses(DebugSetCreatureLvl_Request()));
  EXPECT_TRUE(refuses(DebugSetMilestoneLevel_Request()));
  EXPECT_TRUE(refuses(DebugSetPrestigeLevel_Request()));
  EXPECT_TRUE(refuses(DebugRemoveAEPFromCreature_Request()));
  EXPECT_TRUE(refuses(DebugSetAEPTierLevel_Request()));
  // An ordinary command with a way round its checks. On a players' server only the tutorial's
  // creature may come that way, so this one is refused.
  UnlockCreature_Request free;
  free.CreatureUID = "mossback";
  free.BypassChecks = true;
  EXPECT_EQ(Ask(free).Result, CommandResults::INPUT_INVALID);
}

}  // namespace
}  // namespace Backend
