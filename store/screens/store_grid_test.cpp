#include <algorithm>

#include "core/util/localize.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/screens/store_grid_section.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class StoreGridTest : public GamePopupFixture {
 protected:
  const StoreManager& _store = _world.AddObject("Store").Add<StoreManager>();
  const InAppPurchaseController& _payments = _world.AddObject("Payments").Add<InAppPurchaseController>();
};

TEST_F(StoreGridTest, WhatCostsMoneyStaysAndSaysThatTheStoreIsntConnected) {
  ASSERT_FALSE(_payments.CanMakePurchases());
  const auto sections = _store.GetStoreSections(StoreFront::Base);
  const auto gems =
      std::ranges::find(sections, "gems", [](const auto& each) { return each.Data->SectionId; });
  ASSERT_NE(gems, sections.end());
  auto& page = _world.AddObject("Page").Add<Engine::Canvas>();
  auto& grid = Engine::Instantiate(Engine::Template<StoreGridSection>(), &page.Owner());
  EXPECT_TRUE(grid.Show(*gems, StoreFront::Base));
  EnglishPictures::Save(_world, "GemsWithoutPayments");
  EXPECT_TRUE(grid.Press("gems_pouch"));
  SeePopup();
  EXPECT_EQ(TextOf("_message"), Localize("IDS_STORE_NOT_CONNECTED_ERROR"));
}

}  // namespace
}  // namespace Zal
