#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "features/news/featured_news_manager.h"
#include "features/rating/rate_this_app_manager.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "store/offers/conditional_upsell_offer_manager.h"

namespace Zal {
namespace {

TEST(HeldBackTest, WhatATutorialHoldsBackMayComeAgainWhenItEnds) {
  MemoryData data{RegisterTutorialRecords, RegisterSettingsRecords};
  Engine::World world;
  DefineGameSteps(world);
  Engine::SceneObject& managers = world.AddObject("Managers");
  const bool& news = managers.Add<FeaturedNewsManager>().IsAllowed;
  const bool& rating = managers.Add<RateThisAppManager>().IsAllowed;
  const bool& offers = managers.Add<ConditionalUpsellOfferManager>().AreLevelUpOffersAllowed;
  const auto play = [&](const char* step) {
    FTUE::Instance().PlayBeside(PlayTutorialStep(data.AddText<FTUEStep>(step, step)));
    world.Step(2, 0.1f);
  };
  play(R"({"$type": "EnableFeatureNews", "enable": false})");
  play(R"({"$type": "EnableRateThisApp", "enable": false})");
  play(R"({"$type": "DisabelLevelUpOffer"})");
  EXPECT_FALSE(news || rating || offers);
  play(R"({"$type": "EnableLevelUpOffer"})");
  EXPECT_TRUE(offers);
  FTUE::Instance().CancelBootstrap();
  EXPECT_TRUE(news && rating && offers);
  FTUE::Destroy();
}

}  // namespace
}  // namespace Zal
