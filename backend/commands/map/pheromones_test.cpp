#include "commands/map/pheromones.h"

#include "backend/command_fixture.h"
#include "backend/player/resources.h"

namespace Backend {
namespace {

using namespace Zal;

class PheromonesTest : public CommandFixture {
 protected:
  PheromonesTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {}

  ConsumePheromone_Response Use(const std::string& scent) {
    ConsumePheromone_Request request;
    request.ResourceId = scent;
    return Ask(request);
  }
};

TEST_F(PheromonesTest, AScentWorksForAWhileAndIsGoneThen) {
  EXPECT_EQ(Ask(GetActivatedPheromone_Request()).Pheromone->Id, "");
  const auto used = Use("marsh_scent");
  EXPECT_EQ(used.Result, CommandResults::OK);
  EXPECT_EQ(used.Pheromone->Id, "marsh_scent_effect");
  ASSERT_EQ(used.Resources.size(), 1u);

  UpdateActivatedPheromone_Request update;
  update.Pheromone = *used.Pheromone;
  update.Pheromone.LastSpawnQty = 3;
  EXPECT_EQ(Ask(update).Pheromone->LastSpawnQty, 3);
  const auto active = Ask(GetActivatedPheromone_Request()).Pheromone;
  EXPECT_EQ(active->LastSpawnQty, 3);
  EXPECT_EQ(active->ActivationTime, used.Pheromone->ActivationTime);

  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_EQ(Ask(GetActivatedPheromone_Request()).Pheromone->Id, "");
  EXPECT_EQ(Ask(update).Result, CommandResults::PHEROMONE_FAIL_TO_UPDATE);
}

TEST_F(PheromonesTest, OnlyScentsThatThePlayerHasCanBeUsed) {
  EXPECT_EQ(Use("coins").Result, CommandResults::PHEROMONE_FAIL_TO_CONSUME);
  EXPECT_EQ(Use("").Result, CommandResults::PHEROMONE_FAIL_TO_CONSUME);
  Look([](Account& player) { player.Get<Resources>().Amounts.clear(); });
  EXPECT_EQ(Use("marsh_scent").Result, CommandResults::NOT_ENOUGH_RESOURCES);
  EXPECT_EQ(Ask(GetActivatedPheromone_Request()).Pheromone->Id, "");
}

}  // namespace
}  // namespace Backend
