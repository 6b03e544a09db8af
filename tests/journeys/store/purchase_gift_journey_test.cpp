// The first purchase brings a gift: its first card can be collected at once, the next one when its time has come.
#include "engine/device/device.h"
#include "events/shell_events.h"
#include "features/purchase_gift/popup_ftci_offer.h"
#include "features/rating/popup_rate_this_app.h"
#include "store/purchases/purchase.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class PurchaseGiftJourneyTest : public DaysFixture {
 protected:
  // Somebody is there to look at the gift.
  void PlayAsPlayer() {
    Play();
    // What else a start has for him opens for nobody.
    ASSERT_TRUE(RunUntil([] { return !MainMenuSequencer::IsUnderWay(); }));
    _world->Get<Engine::Device>().TestLab = {};
  }
  static bool IsGiftOpen() { return PopupManager::Instance().IsPopupOpen(PopupFtciOffer::POPUP_ID); }
  Engine::SceneObject& Card(size_t place) {
    Engine::SceneObject& popup = *PopupManager::Instance().GetPopupById(PopupFtciOffer::POPUP_ID);
    return popup.GetAllBelow<FtciCard>()[place]->Owner();
  }
  bool CanCollect(size_t place) { return Card(place).FindChild("_collectButton")->IsActive(); }
};

TEST_F(PurchaseGiftJourneyTest, TheFirstPurchaseOpensItsGiftAndTheNextCardFollows) {
  PlayAsPlayer();
  EXPECT_FALSE(_world->Find<MapButtons>()->Find(MapButtonPlace::PurchaseGift))
      << "nobody is told on his first day";
  Buy(StoreItemObject::Find("store_gems_pouch")).Forget();
  ASSERT_TRUE(SeeRewards());
  ASSERT_TRUE(RunUntil(&IsGiftOpen));
  _world->Step(20, 0.05f);
  LeavePicture("PurchaseGift");
  ASSERT_TRUE(CanCollect(0));
  EXPECT_FALSE(CanCollect(1));
  TapPart(Card(0), "_collectButton");
  ASSERT_TRUE(SeeRewards());
  _world->Step(20, 0.05f);
  LeavePicture("PurchaseGiftCollected");
  EXPECT_FALSE(CanCollect(0));
  TapOnPopup("_closeButton");
  EXPECT_FALSE(IsGiftOpen());
  SeePopup(PopupRateThisApp::POPUP_ID);
  TapOnPopup("_noThanksButton");
  Open(MapButtonPlace::PurchaseGift);
  TapOnPopup("_closeButton");
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
  _world->Step(20, 0.05f);
  LeavePicture("PurchaseGiftInStore");

  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  PlayAsPlayer();
  if (!IsGiftOpen()) Open(MapButtonPlace::PurchaseGift);
  ASSERT_TRUE(CanCollect(1));
  TapPart(Card(1), "_collectButton");
  EXPECT_TRUE(SeeRewards());
}

}  // namespace
}  // namespace Zal
