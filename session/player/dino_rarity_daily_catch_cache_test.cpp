#include "session/player/dino_rarity_daily_catch_cache.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace Zal {
namespace {

using enum DinoRarityDailyCatchCache::Period;

TEST(DinoRarityDailyCatchCacheTest, CatchesAreCountedByPlaceRarityAndSpecies) {
  const Engine::World world;
  DinoRarityDailyCatchCache& catches = DinoRarityDailyCatchCache::Instance();
  catches.SetDailyCatches({{{"park", {{"rare", 4, {{"rex", 2}}}, {"epic", 3, {{"rex", 3}, {"ant", 1}}}}}}});
  catches.SetDailyCatches(std::nullopt);
  EXPECT_EQ(catches.GetCatchesForRadarTypeAndRarity("park", "rare", Day), 4);
  EXPECT_EQ(catches.GetIndividualCatchesForRadarType("park", "rex", Day), 5);
  EXPECT_EQ(catches.GetCatchesForRadarTypeAndRarity("park", "rare", Week), 0);
  EXPECT_EQ(catches.GetIndividualCatchesForRadarType("marsh", "rex", Day), 0);
  catches.SetDailyCatches({{}});
  EXPECT_EQ(catches.GetCatchesForRadarTypeAndRarity("park", "rare", Day), 0) << "a new list replaces all";
}

}  // namespace
}  // namespace Zal
