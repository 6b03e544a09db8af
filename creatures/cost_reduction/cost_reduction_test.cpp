#include "core/setup/setup.h"
#include "creatures/cards/cards_fixture.h"
#include "creatures/cards/creature_filters.h"
#include "creatures/cost_reduction/creature_cost_reduction_banner.h"
#include "events/player_events.h"
#include "features/live_events/fake_live_events.h"

namespace Zal {
namespace {

class CostReductionTest : public CardsFixture {
 protected:
  CostReductionTest() { Setup::RunAll(_world); }
  void AddEvent(const char* rarity, int32_t dna, int32_t coins, double end) {
    const auto event = _events.Add<CreatureCostReductionEvent>(rarity, {.Begin = -1, .End = end});
    const auto entry = Engine::New<CreatureCostReductionObject>();
    entry->RarityFilter = DataLink<RarityStaticData>(rarity);
    entry->EvolutionDnaCostReductionPercentage = dna;
    entry->EvolutionCoinCostReductionPercentage = coins;
    entry->FusionCoinCostReductionPercentage = coins;
    event->CostReductionByRarity = {entry};
  }
  std::string Shown(const CreatureCostReductionBanner& banner) {
    _world.Step();
    const Engine::SceneObject& plate = *banner.Owner().FindChild("_banner");
    return plate.IsActive() ? plate.FindChild("_discountText")->Get<Engine::Text>()->GetText() : "";
  }

  FakeLiveEvents _events{_world};
  CreatureCostReductionManager& _manager = _world.AddObject("Costs").Add<CreatureCostReductionManager>();
};

TEST_F(CostReductionTest, TheEventThatEndsLastTakesItsShareOffThePrices) {
  const Ptr<Creature> common = Meet("mossback", 3, 0);
  _world.Step();
  const int64_t dna = common->GetCurrentNextMaxDnaAmount(), coins = common->GetPriceOfNextLevel();
  AddEvent("rare", 50, 50, 1);
  AddEvent("common", 10, 20, 3);
  AddEvent("common", 101, 20, 5);  // no such percentage
  _events.Fetch();
  const Ptr<CreatureCostReductionObject> reduction =
      CreatureCostReductionManager::GetReduction(*common->Data);
  ASSERT_TRUE(reduction);
  EXPECT_EQ(reduction->EvolutionDnaCostReductionPercentage, 10);
  EXPECT_EQ(common->GetCurrentNextMaxDnaAmount(), dna * 90 / 100);
  EXPECT_EQ(common->GetPriceOfNextLevel(), coins * 80 / 100);
  EXPECT_EQ(DiscountOf(*common->Data), 20) << "cards tell the highest one";
}

TEST_F(CostReductionTest, ABannerPromisesNothingBeforeTheTutorialIsComplete) {
  struct NewPlayer : PlayerFacts {
    NewPlayer() : PlayerFacts(PlayerSave::Instance()) {}
    bool IsTutorialComplete() const override { return HasDoneTutorial; }
    bool HasDoneTutorial = false;
  } player;
  AddEvent("common", 10, 20, 3);
  _events.Fetch();
  const auto& banner = Add<CreatureCostReductionBanner>("Banner");
  EXPECT_EQ(Shown(banner), "");
  player.HasDoneTutorial = true;
  EventDelegate::FireFTUECompleteUpdatedEvent(true);
  EXPECT_NE(Shown(banner), "");
}

TEST_F(CostReductionTest, ABannerSaysSoWhileItLasts) {
  auto& banner = Add<CreatureCostReductionBanner>("Banner");
  EXPECT_EQ(Shown(banner), "");
  AddEvent("common", 10, 20, 3);
  _events.Fetch();
  banner.Owner().SetActive(false);
  banner.Owner().SetActive(true);
  EXPECT_EQ(Shown(banner), "Up to 20% off for creatures of rarity Common");
  _events.Pass(4);
  EXPECT_EQ(Shown(banner), "");
}

}  // namespace
}  // namespace Zal
