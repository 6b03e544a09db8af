#include "backend/resource_report.h"

#include "backend/command_fixture.h"
#include "backend/player/collectibles.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "commands/collection/collectible_commands.h"
#include "commands/collection/grow_creature.h"
#include "commands/collection/resource_transformation.h"
#include "data/records/settings/tracking_configuration.h"

namespace Backend {
namespace {

using namespace Zal;

class ResourceReportTest : public CommandFixture {
 protected:
  ResourceReportTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {}
};

TEST_F(ResourceReportTest, AnAnswerTellsFirstWhatItHasChanged) {
  EvolveCreature_Request request;
  request.CreatureUID = "mossback", request.NumberOfEvolution = 1;
  const auto answer = Ask(request);
  ASSERT_TRUE(answer.Log);
  ASSERT_EQ(answer.Log->evt.size(), 2u);
  const Fields& change = *answer.Log->evt.front()->properties;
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
  });
}

}  // namespace
}  // namespace Backend
