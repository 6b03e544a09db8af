#include "store/offers/popup_offer.h"

#include "core/util/localize.h"
#include "store/catalogue/store_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class PopupOfferTest : public GamePopupFixture {
 protected:
  const StoreManager& _store = _world.AddObject("Store").Add<StoreManager>();
};

TEST_F(PopupOfferTest, WhatIsBoughtStaysInItsPlaceUntilAllIs) {
  const std::string pouch = "store_coins_pouch", sack = "store_coins_sack";
  PopupOffer::Open({.Title = "Coins", .Items = {_store.GetStoreItem(pouch), _store.GetStoreItem(sack)}});
  SeePopup();
  TellPurchaseDone(pouch, ErrorStore::None);
  SeePopup();
  const auto cards = _popups.GetLastPopupOpened()->GetAllBelow<StoreItemUiController>();
  ASSERT_EQ(cards.size(), 2u);
  const auto buttonOf = [](const auto& card) {
    return card->Owner().template GetBelow<PriceButton>()->Button;
  };
  EXPECT_FALSE(buttonOf(cards[0])->IsInteractable());
  EXPECT_TRUE(buttonOf(cards[1])->IsInteractable());
  TellPurchaseDone(sack, ErrorStore::None);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
