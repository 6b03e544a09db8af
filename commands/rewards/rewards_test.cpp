/*
 * Feeds hand-made server maps to RewardFactory and checks the rewards that come out, through
 * flattening and merging to names and discoveries. The keys are written out instead of taken from
 * RewardParameters, so changing a constant that is used here makes a test fail. The fixture
 * gathers logged errors, which tells a rejected descriptor from one that is passed over silently.
 */
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using Engine::New;
using OrvexNet::SessionList;
using OrvexNet::SessionValue;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

Ptr<GameServerMap> Map(std::initializer_list<std::pair<std::string_view, SessionValue>> entries) {
  return New<GameServerMap>(entries);
}
Ptr<GameServerMap> Coins(int32_t type, int64_t amount) {
  return Map({{"rwt", "cu"}, {"t", type}, {"ra", amount}});
}
Ptr<GameServerMap> Dna(int64_t amount) { return Map({{"rwt", "dna"}, {"ra", amount}}); }
Ptr<GameServerMap> Experience(int64_t amount) { return Map({{"rwt", "bpxp"}, {"a", amount}}); }
// Lists made here carry the placement video, which their entries have to take over.
Ptr<GameServerMap> List(const char* type, SessionList rewards) {
  return Map({{"rwt", type}, {"api", "video"}, {"rew", std::move(rewards)}});
}

class RewardsTest : public DataManagerFixture {
 protected:
  RewardsTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
  }
  ~RewardsTest() override { DataManager::Destroy(); }

  static Reward::Rewards Make(const std::vector<Ptr<GameServerMap>>& maps) {
    return RewardFactory::CreateRewardsFrom(maps);
  }
  // Type and amount in one text, such as cu 12, let one matcher check both order and sums.
  static std::vector<std::string> TypesOf(const Reward::Rewards& rewards) {
    std::vector<std::string> types;
    for (const auto& reward : rewards) {
      types.push_back(reward->RewardType + " " + std::to_string(reward->GetRewardAmount()));
    }
    return types;
  }

  Engine::Listeners _listeners;
  std::vector<std::string> _errors;
};

TEST_F(RewardsTest, EveryKindIsReadFromItsMap) {
  // Type, expected amount and expected number of cards. The amounts of 7 come from ra and the 9
  // from a; a collectible and a battle incubator count as 1 whatever the map says. The lists give
  // 0 because the map has no rew.
  const std::tuple<const char*, int64_t, int32_t> KINDS[] = {
      {"cu", 7, 1}, {"dna", 7, 1}, {"gdna", 7, 1},   {"iott", 7, 1}, {"pre", 7, 1},
      {"cr", 7, 1}, {"aep", 7, 1}, {"cltb", 1, 1},   {"binc", 1, 1}, {"bpxp", 9, 1},
      {"rl", 0, 0}, {"inc", 0, 0}, {"aepreto", 7, 1}};
  for (const auto& [type, amount, cards] : KINDS) {
    const auto reward = RewardFactory::CreateRewardFrom(
        Map({{"rwt", type}, {"t", 5}, {"ra", int64_t(7)}, {"a", int64_t(9)}, {"api", "video"}}));
    ASSERT_TRUE(reward) << type;
    EXPECT_EQ(reward->RewardType, type);
    EXPECT_EQ(reward->AdPlacementId, "video");
    EXPECT_EQ(reward->GetRewardAmount(), amount) << type;
    EXPECT_EQ(reward->GetRewardSize(), cards) << type;
  }
  EXPECT_EQ(Make({Coins(1, 0)})[0]->GetRewardSize(), 0) << "nothing to show";
}

TEST_F(RewardsTest, ABadRewardIsLeftOutAndTheOthersStay) {
  const auto badAmount = Map({{"rwt", "cu"}, {"ra", SessionList{}}});
  // In turn: no type, no map, a type in the wrong case, a type that is a number, an amount that is
  // a list, and a good list with two bad entries.
  const auto rewards = Make({Map({{"t", 1}}), nullptr, Map({{"rwt", "DNA"}}), Map({{"rwt", 4}}), badAmount,
                             List("rl", {Coins(1, 5), 3, Map({{"rwt", "new"}}), List("rl", {Dna(2)})})});
  ASSERT_THAT(rewards, SizeIs(1));
  EXPECT_THAT(TypesOf(Reward::ToFlatConcreteList(rewards)), ElementsAre("cu 5", "dna 2"));
  EXPECT_EQ(Reward::ToFlatConcreteList(rewards)[1]->AdPlacementId, "video");
  // One each for the null map, DNA and the number 4, and two for the list's entries 3 and new. The
  // bad amount goes to LogException, which isn't counted here.
  ASSERT_THAT(_errors, SizeIs(5)) << "a map without any type passes";
  EXPECT_EQ(_errors[0], "undefined reward descriptor");
  EXPECT_EQ(_errors[1], "undefined reward type: DNA");
}

TEST_F(RewardsTest, AmountsOfOneCurrencyAreAddedUp) {
  // The incubator's content takes its place between the coins. Type 1 adds up 5 and 7, the
  // experience 50 and 50, and the coins of type 2 stay apart.
  const auto rewards =
      Make({Coins(1, 5), List("inc", {Dna(2), Coins(1, 7), Experience(50)}), Coins(2, 3), Experience(50)});
  EXPECT_THAT(TypesOf(Reward::ToFlatAndConcatenateConcreteList(rewards)),
              ElementsAre("cu 12", "dna 2", "bpxp 100", "cu 3"));
  // The caller's own reward has changed, since the flat list shares it.
  EXPECT_EQ(rewards[0]->GetRewardAmount(), 12);
  // Amounts of two resource types can't be added; the merge avoids this by keeping a first reward
  // for each type.
  EXPECT_THROW(rewards[0].As<RewardCurrency>()->AddResource(*rewards[2].As<RewardCurrency>()),
               Engine::InvalidOperation);
}

TEST_F(RewardsTest, WithoutABattlePassItsExperienceIsLeftOutUnlessThereIsNothingElse) {
  const auto clean = [](const std::vector<Ptr<GameServerMap>>& maps) {
    Reward::Rewards rewards = Make(maps);
    RewardBattlePassXp::CleanBattlePassXpRewards(rewards);
    return TypesOf(rewards);
  };
  EXPECT_THAT(clean({Experience(100)}), ElementsAre("bpxp 100"));
  // The list holds only experience, so it goes as a whole.
  EXPECT_THAT(clean({Coins(1, 5), Experience(100), List("rl", {Experience(1)})}), ElementsAre("cu 5"));
  // Here the list itself loses its 100 and stays with the 5.
  EXPECT_THAT(clean({List("rl", {Experience(100), Coins(1, 5)})}), ElementsAre("rl 5"));
}

TEST_F(RewardsTest, DnaOfASpeciesThatThePlayerHasNeverMetDiscoversIt) {
  struct Game : MemoryData {
    using MemoryData::MemoryData;
    // Answers for any species alike; null means that the player has never met it.
    Ptr<ICreature> FindCreature(const CreatureStaticData&) const override { return Known; }
    Ptr<ICreature> Known;
  } game{RegisterCreatureRecords, RegisterResourceRecords};
  game.Add("ant", New<CreatureStaticData>());
  const auto reward = New<RewardDna>();
  EXPECT_THAT(reward->GetDiscoveredCreatures(), IsEmpty()) << "DNA of no species";
  reward->CreatureDnaResource = New<CreatureDNAResource>();
  reward->CreatureDnaResource->CreatureData.Guid = "ant";

  const auto discovered = reward->GetDiscoveredCreatures();
  ASSERT_THAT(discovered, SizeIs(1));
  EXPECT_EQ(discovered[0]->CreatureDataId, "ant");
  EXPECT_TRUE(discovered[0]->IsNewlyUnlocked);
  // From now on the species counts as met, so the same reward discovers nothing.
  game.Known = discovered[0];
  EXPECT_THAT(reward->GetDiscoveredCreatures(), IsEmpty());
}

TEST_F(RewardsTest, IncubatorsAreCalledByTheirPicture) {
  const auto nameOf = [](const char* image) {
    return RewardFactory::CreateRewardFrom(Map({{"rwt", "inc"}, {"img", image}}))->GetDescriptiveRewardName();
  };
  EXPECT_EQ(nameOf("incubators/Rare.png"), "Rare");
  EXPECT_EQ(nameOf("v1.2/Rare"), "v1.2/Rare");
  EXPECT_EQ(nameOf(""), "inc");
}

TEST_F(RewardsTest, ValuesOfOtherTypesInABattleIncubatorCountAsNone) {
  // The asset is a number and the price a text, both of the wrong type. They don't keep the time
  // and the arena level from being read.
  const auto incubator = RewardFactory::CreateRewardFrom(
      Map({{"rwt", "binc"}, {"ii", 5}, {"it", Orvex::SECONDS_PER_HOUR}, {"alvl", 4}, {"onc", "coins"}}));
  const auto read = incubator.As<RewardBattleIncubator>();
  EXPECT_EQ(read->IncubatorAsset, "");
  EXPECT_EQ(read->IncubatingTime, Orvex::SECONDS_PER_HOUR);
  EXPECT_EQ(read->MatchArenaLevel, 4);
  EXPECT_EQ(read->OpenNeededCurrencyAmount, 0);
}

}  // namespace
}  // namespace Zal
