// Authored rewards, as the server pays them and the client reads them.
#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/limits.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"

namespace Backend {
namespace {

using namespace Zal;
using enum SorvelResourceType;
using testing::ElementsAre;

Ptr<RewardData> Find(const std::string& guid) { return DataLink<RewardData>(guid).Get(); }

class RewardsTest : public CommandFixture {};

TEST_F(RewardsTest, TheClientEndsUpWithWhatTheServerHas) {
  Look([](Account& player) {
    Payout payout(player);
    payout.Take(Softcash, 400);
    payout.Give(Find("starter_gift"));
    const auto totals = payout.Totals();
    ASSERT_EQ(totals.size(), 1u);
    EXPECT_EQ(totals[0].ResourceAmount, 600) << "without the 250 of the gift";
    std::map<int32_t, int64_t> shown;
    for (const Ptr<Reward>& reward : RewardFactory::CreateRewardsFrom(payout.Rewards()))
      shown[reward.As<ResourceReward>()->ResourceType] = reward->GetRewardAmount();
    EXPECT_EQ(shown.size(), 4u);
    EXPECT_EQ(shown[int(Softcash)], 250);
    EXPECT_EQ(player.Get<Resources>().Of(Softcash), 850);
    EXPECT_TRUE(player.Get<Creatures>().FindDiscovered("mossback")) << "by its DNA";
  });
}

TEST_F(RewardsTest, WhatIsSoldAsAResourceIsCalledByItsKind) {
  std::map<std::string, int> kinds;
  Look([&](Account& player) {
    for (const auto& [guid, resource] : GetTable<ResourceTypeData>()) {
      Payout payout(player, PayoutKind::RealMoneyPurchase);
      payout.Give(*resource, 2);
      for (const Ptr<Reward>& reward : RewardFactory::CreateRewardsFrom(payout.Rewards())) {
        EXPECT_TRUE(reward.As<ResourceReward>()->GetResource()) << guid;
        kinds[reward->RewardType]++;
      }
    }
  });
  for (const char* const kind : {"cu", "dna", "gdna", "aep", "aepreto", "cr", "pre", "iott"})
    EXPECT_TRUE(kinds.contains(kind)) << kind;
}

TEST_F(RewardsTest, LimitsAreThoseOfWhoeverIsPaid) {
  const Engine::Ptr<Account> ben = Join("ben")->Player;
  Look([&ben](Account& player) {
    player.Get<Resources>().Amounts[int(Softcash)] = 100'000'000;
    Payout his(*ben), hers(player);
    for (Payout* const payout : {&his, &hers}) payout->Give(Find("reward_coins"), 50);
    EXPECT_EQ(ben->Get<Resources>().Of(Softcash), 1050);
    EXPECT_EQ(player.Get<Resources>().Of(Softcash), 100'000'000)
        << "beyond the limit, but not less than before";
  });
}

TEST_F(RewardsTest, OnlyWhatIsntForPlayFillsTheInventory) {
  using enum PayoutKind;
  const std::tuple<const char*, PayoutKind, bool> CASES[] = {
      {"reward_marsh_scent", Play, false},
      {"reward_marsh_scent", Purchase, true},
      {"reward_any_common_dna", Play, false},
      {"reward_any_common_dna", Purchase, false},
      {"reward_marsh_scent", RealMoneyPurchase, true},
      {"reward_any_common_dna", RealMoneyPurchase, true}};
  for (const auto& [reward, kind, fillsInventory] : CASES) {
    SCOPED_TRACE(reward + std::to_string(int(kind)));
    Look([&](Account& player) {
      player.Get<Resources>().Amounts.clear();
      Payout payout(player, kind);
      payout.Give(Find(reward), 100'000'000);
      const auto& [typeId, amount] = *payout.Given().begin();
      const auto limits = DataManager::Instance().GetResource<ResourceTypeData>(typeId)->Limits;
      EXPECT_EQ(amount, fillsInventory ? limits->Inventory : limits->GamePlay);
    });
  }
}

// As players read them before they pay.
TEST_F(RewardsTest, ClutchesHoldCreaturesByTheirOdds) {
  constexpr int TIMES = 3000, LEVEL = 20;  // with enough DNA to share
  Look([](Account& player) {
    const RewardLevel level(LEVEL);
    for (const auto& [guid, reward] : GetTable<RewardData>()) {
      const auto clutch = reward.As<RewardIncubatorV2Data>();
      if (!clutch) continue;
      std::map<std::string, double> dna;
      for (const Drawn& one : Draw(reward, TIMES, player.World.Random))
        for (const Drawn& part : one.Contents) dna[part.Reward->DevName] += double(part.Amount);
      const auto compare = [&dna, &guid](const GeneratorItemBase& item) {
        double all = 0, weights = 0;
        for (const WeightItem& creature : item.CreatureList.Get()->WeightList)
          all += dna[creature.Reward.Get()->DevName], weights += creature.Weight;
        for (const WeightItem& creature : item.CreatureList.Get()->WeightList)
          if (all > 0)
            EXPECT_NEAR(dna[creature.Reward.Get()->DevName] / all, creature.Weight / weights, 0.03)
                << creature.Reward.Guid << " in " << guid;
      };
      for (const auto& item : clutch->RarityList) compare(item);
      if (clutch->CommonList) compare(*clutch->CommonList);
    }
  });
}

TEST_F(RewardsTest, NobodyPaysWithWhatHeDoesntHave) {
  EXPECT_THROW(Look([](Account& player) {
                 Payout payout(player);
                 payout.Take(Softcash, 1000);
                 payout.Take(Hardcash, 51);
               }),
               Refused);
  Look([](Account& player) { EXPECT_EQ(player.Get<Resources>().Of(Softcash), 1000); });
}

TEST_F(RewardsTest, EveryAuthoredRewardBringsSomethingThatTheClientKnows) {
  std::map<std::string, int> kinds;
  Look([&](Account& player) {
    for (const auto& [guid, reward] : GetTable<RewardData>()) {
      if (guid.starts_with("returner_")) continue;  // a track, of which the pass chooses
      Payout payout(player);
      payout.Give(reward);
      const auto rewards = RewardFactory::CreateRewardsFrom(payout.Rewards());
      EXPECT_EQ(rewards.size(), payout.Rewards().size()) << guid;
      const bool isOwned = reward->ContainsAllOwnedCollectibles();
      EXPECT_TRUE(!rewards.empty() || isOwned) << guid;
      for (const Ptr<Reward>& single : rewards) {
        EXPECT_GT(single->GetRewardAmount(), 0) << guid;
        kinds[single->RewardType]++;
      }
    }
  });
  for (const char* const kind :
       {"cu", "dna", "gdna", "aep", "aepreto", "cr", "pre", "iott", "cltb", "bpxp", "inc", "binc"})
    EXPECT_TRUE(kinds.contains(kind)) << kind;
}

TEST_F(RewardsTest, DrawsFollowTheirWeights) {
  Look([](Account& player) {
    std::map<std::string, int64_t> found;
    for (const Drawn& drawn : Draw(Find("draw_rare_find"), 10'000, player.World.Random))
      found[drawn.Reward->DevName] += drawn.Amount;
    EXPECT_NEAR(double(found.at("gems")), 200 * 2, 150) << found.at("gems");
  });
}

TEST_F(RewardsTest, AnIncubatorHoldsAllOfItsDna) {
  Look([](Account& player) {
    for (int i = 0; i < 100; i++) {
      const std::vector<Drawn> drawn = Draw(Find("incubator_nest"), 1, player.World.Random);
      ASSERT_EQ(drawn.size(), 1u);
      int64_t dna = 0;
      for (const Drawn& thing : drawn[0].Contents) {
        EXPECT_GT(thing.Amount, 0);
        if (thing.Reward.As<RewardDnaData>()) dna += thing.Amount;
      }
      EXPECT_EQ(dna, DataLink<ByPlayerLevel>("nest_total").Get()->GetValue(1));
    }
  });
}

}  // namespace
}  // namespace Backend
