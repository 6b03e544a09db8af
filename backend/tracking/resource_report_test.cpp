#include "backend/tracking/resource_report.h"

#include "backend/command_fixture.h"
#include "backend/player/collectibles.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "commands/account/collectible_commands.h"
#include "commands/creatures/resource_transformation.h"
#include "commands/framework/command_ids.h"
#include "commands/rewards/webstore_purchases.h"
#include "commands/roster/grow_creature.h"
#include "commands/session/start_bootstrap.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/settings/tracking_configuration.h"
#include "data/records/store/store_item_object.h"

namespace Backend {
namespace {

using namespace Zal;

class ResourceReportTest : public CommandFixture {
 protected:
  ResourceReportTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {}
};

TEST_F(ResourceReportTest, AnAnswerTellsFirstWhatItHasChanged) {
  EvolveCreature_Request request;
  request.CreatureUID = "mossback";
  request.NumberOfEvolution = 1;
  const auto answer = Ask(request);
  ASSERT_TRUE(answer.Log);
  ASSERT_EQ(answer.Log->evt.size(), 2u);
  const GameServerMap& change = *answer.Log->evt.front()->properties;
  EXPECT_LT(change.Get<int64_t>("delta_coins"), 0);
  EXPECT_EQ(change.Get<std::vector<std::string>>("creatures_name"), std::vector<std::string>{"Mossback"});
  EXPECT_EQ(change.Get<std::string>("transformation_subcontext"), "character_sheet_evolve");
  EXPECT_EQ(change.Get<std::string>("flow"), "Out");
  EXPECT_EQ(answer.Log->evt.back()->evt->Name, "evolve");
}

TEST_F(ResourceReportTest, WhatCheatsChangeIsNotReported) {
  World->IsForDevelopers = true;
  UnlockCollectible_Request collectible;
  collectible.CollectibleId = {"emote_roar"};
  ResourceTransformation_Request more, less;
  more.IncreasedResources.resize(1);
  more.IncreasedResources[0].ResourceType = int64_t(SorvelResourceType::Softcash);
  more.IncreasedResources[0].ResourceAmount = 20;
  less.DecreasedResources = more.IncreasedResources;
  const auto isSilent = [](const auto& answer) { return answer.Result == CommandResults::OK && !answer.Log; };
  EXPECT_TRUE(isSilent(Ask(collectible)));
  EXPECT_TRUE(isSilent(Ask(more)));
  EXPECT_TRUE(isSilent(Ask(less)));
}

TEST_F(ResourceReportTest, WhatHappensWhileHeIsAwayIsReportedOnceHeIsBack) {
  const int64_t id = Player->Player->Id;
  const auto reasons = [](const auto& answer) {
    std::vector<std::string> all;
    for (const auto& event : answer.Log ? answer.Log->evt : std::vector<Engine::Ptr<LogEventData>>())
      all.push_back(event->properties->template Get<std::string>("transformation_context"));
    return all;
  };
  using Reasons = std::vector<std::string>;
  EXPECT_EQ(reasons(Ask(StartBootstrap_Request())), Reasons{"new_account"}) << "with what he begins";
  const auto pay = [this, id](const char* reason) {
    World->Act([&] {
      const auto player = World->FindAccount(id);
      const ResourceReport report(*player);
      player->Get<Resources>().Amounts[int32_t(SorvelResourceType::Softcash)]++;
      report.TellClient({reason, "end"});
    });
  };
  pay("there");
  EXPECT_EQ(Pushed["ann"].back().first, CommandIds::DIRECT_TRACKING);
  Player->End();
  pay("first"), pay("second");
  Player = Join("ann");
  EXPECT_EQ(reasons(Ask(StartBootstrap_Request())), (Reasons{"first", "second"}));
  EXPECT_EQ(reasons(Ask(StartBootstrap_Request())), Reasons());
}

TEST_F(ResourceReportTest, AnOrderFromTheWebIsKnownByItsProductAndAnIdentifier) {
  World->WebOrder = "store_gems_sack";
  const auto answer = Ask(GetWebstorePurchases_Request());
  ASSERT_TRUE(answer.Log);
  const GameServerMap& purchase = *answer.Log->evt.front()->properties;
  Look([&purchase](Account&) {
    EXPECT_EQ(purchase.Get<std::string>("productId"),
              StoreItemObject::Find("store_gems_sack")->ItemCost->RealMoneyCost->ProductKey);
  });
  EXPECT_TRUE(Orvex::Guid::Parse(purchase.Get<std::string>("purchaseUUID")));
}

TEST_F(ResourceReportTest, AFixedShareOfThePlayersIsASample) {
  int samples = 0;
  for (int i = 0; i < 200; i++) {
    const auto one = Join(std::to_string(i));
    const bool isSample = Ask(StartBootstrap_Request(), one).IsSampleUser;
    EXPECT_EQ(Ask(StartBootstrap_Request(), one).IsSampleUser, isSample);
    samples += isSample;
  }
  EXPECT_GT(samples, 8);
  EXPECT_LT(samples, 36) << "a tenth, more or less";
}

// A battle may end within any command of a player's, and is told by itself.
TEST_F(ResourceReportTest, ReportsWithinOthersAreNotToldAgain) {
  Look([](Account& player) {
    Engine::Ptr<ToTrackData> inner, outer, nothing;
    auto& coins = player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Softcash)];
    const ResourceReport whole(player);
    coins += 5;
    {
      const ResourceReport battle(player);
      coins += 100;
      player.Get<Collectibles>().Add("badge");
      battle.Tell({"battle", "battle_end"}, inner);
    }
    whole.Tell({"market", "md"}, outer);
    EXPECT_EQ(inner->evt.front()->properties->Get<int64_t>("delta_coins"), 100);
    EXPECT_TRUE(inner->evt.front()->properties->Contains("added_collectibles"));
    EXPECT_EQ(outer->evt.front()->properties->Get<int64_t>("delta_coins"), 5);
    EXPECT_FALSE(outer->evt.front()->properties->Contains("added_collectibles"));
    ResourceReport(player).Tell({"market", "md"}, nothing);
    EXPECT_FALSE(nothing);
    const ResourceReport later(player);
    {
      const ResourceReport battle(player);
      const int32_t dna = DataLink<ResourceTypeData>("mossback_dna").Get()->TypeId;
      ResourceReport::NoteOverflow(player, dna, 30);
      battle.Tell({"battle", "battle_end"}, inner);
    }
    EXPECT_EQ(inner->evt.front()->properties->Get<std::vector<int64_t>>("overflow_dna"),
              std::vector<int64_t>{30});
    later.Tell({"market", "md"}, nothing);
    EXPECT_FALSE(nothing) << "there is no room for any of it";
  });
}

}  // namespace
}  // namespace Backend
