// A player in the store: he buys coins with gems, takes what is free that day, and finds all that as he left it when he comes
// back.
#include "core/util/localize.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/resource_manager.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_item_ui_controller.h"
#include "store/subscription/popup_vip_subscription.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class StoreJourneyTest : public GameFixture {
 protected:
  void EnterStore() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12, .Fortune = Backend::Fortune::Rich});
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<StoreItemUiController>()); }));
    _world->Step(20, 0.05f);
  }
  StoreItemUiController& Card(const std::string& guid) {
    for (const auto& card : _world->FindAll<StoreItemUiController>())
      if (card->Item()->Guid() == guid) return *card;
    throw std::runtime_error("nobody sells " + guid);
  }
  std::string TextOf(const std::string& guid, std::string_view part) {
    const auto text = Card(guid).Owner().FindChild(part)->GetBelow<Engine::Text>();
    return text ? text->GetText() : "";
  }
  void GoTo(ShopCategory category) {
    EventDelegate::OnScrollShop(category);
    _world->Step(5, 0.05f);
  }
  void SeeRewards() {
    ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
    ASSERT_TRUE(RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    }));
    _world->Step(5, 0.05f);
  }
  static int64_t Has(SorvelResourceType type) {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
  }
};

TEST_F(StoreJourneyTest, CoinsForGemsAndPresentsOncePerDay) {
  EnterStore();
  LeavePicture("Store");
  const int64_t gems = Has(SorvelResourceType::Hardcash), coins = Has(SorvelResourceType::Softcash);
  GoTo(ShopCategory::SoftCash);
  LeavePicture("StoreCoins");
  TapPart(Card("store_coins_pouch").Owner(), "_buyButton");
  SeePopup(PopupBuyConfirmation::POPUP_ID);
  TapOnPopup("_buyButton");
  SeeRewards();
  EXPECT_EQ(Has(SorvelResourceType::Hardcash), gems - 100);
  EXPECT_EQ(Has(SorvelResourceType::Softcash), coins + 1000);

  EventDelegate::FireOpenStoreItem("gift");  // how far down it lies depends on the day's offers
  SeeRewards();
  GoTo(ShopCategory::Incubator);
  TapPart(Card("store_free_incubator").Owner(), "_buyButton");
  TapOnPopup("_collectButton");  // without an advertisement
  SeeRewards();
  LeavePicture("StoreIncubators");

  EnterStore();
  EXPECT_EQ(TextOf("store_gift", "_buyButton"), Localize("IDS_STEP_COLLECTED"));
  EXPECT_TRUE(TextOf("store_gift", "_timerText").starts_with(Localize("IDS_STORE_AGAIN_IN")));
  EXPECT_TRUE(TextOf("store_free_incubator", "_timerText").starts_with(Localize("IDS_STORE_FREE_IN")));
  EXPECT_FALSE(Card("store_free_incubator").Owner().GetBelow<Engine::Button>()->IsInteractable());
  GoTo(ShopCategory::Brawl);
  LeavePicture("StoreEnd");
}

TEST_F(StoreJourneyTest, LinksPressTheCardOfTheirItem) {
  EnterStore();
  constexpr std::pair<const char*, std::string_view> LINKS[] = {
      {"rangers_box", PopupRewardList::POPUP_ID},
      {"TimedFreeIncubator", PopupFreeIncubatorAdChoice::POPUP_ID},
      {"coins_pouch", PopupBuyConfirmation::POPUP_ID},
      {"com.orvex.tamrik2.subscription10_monthly", PopupVipSubscription::POPUP_ID}};
  for (const auto& [item, popup] : LINKS) {
    SCOPED_TRACE(item);
    EventDelegate::FireOpenStoreItem(item);
    _world->Step(20, 0.05f);
    EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(popup));
    PopupManager::Instance().CloseAllPopup();
    _world->Step(5, 0.05f);
  }
  GoTo(ShopCategory::SoftCash);
  _world->Step(40, 0.05f);
  Engine::Tap(Card("store_coins_pouch"));  // beside its button
  SeePopup(PopupBuyConfirmation::POPUP_ID);
  TapOnPopup("_closeButton");

  // The popups, too, show him that he can't pay.
  ResourceManager::Instance().SetCurrencies({{int64_t(SorvelResourceType::Hardcash), 0}});
  for (const char* const item : {"rangers_box", "rare_chest", "coins_pouch"}) {
    SCOPED_TRACE(item);
    EventDelegate::FireOpenStoreItem(item);
    _world->Step(20, 0.05f);
    EXPECT_FALSE(PopupManager::Instance().GetLastPopupOpened()->GetBelow<PriceButton>()->CanAfford());
    PopupManager::Instance().CloseAllPopup();
    _world->Step(5, 0.05f);
  }
}

}  // namespace
}  // namespace Zal
