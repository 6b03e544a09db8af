// What the store gives away: for an advertisement it is better, or there is more of it, and it comes again with time.
#include "app/advertisement_card.h"
#include "commands/new_day/daily_limits.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/interface/scroll_view.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/mailbox/mailbox_controller.h"
#include "features/mailbox/mailbox_view.h"
#include "session/player/resource_manager.h"
#include "store/free_items/free_item_timer.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_item_ui_controller.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class FreeItemsJourney : public DaysFixture {
 protected:
  void EnterStore(ShopCategory category) {
    ASSERT_NO_FATAL_FAILURE(Play());
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<StoreItemUiController>()); }));
    EventDelegate::OnScrollShop(category);
    _world->Step(20, 0.05f);
  }
  Engine::SceneObject& Card(const std::string& guid) {
    for (const auto& card : _world->FindAll<StoreItemUiController>())
      if (card->Item()->Guid() == guid) return card->Owner();
    throw std::runtime_error("nobody sells " + guid);
  }
  static int64_t Has(SorvelResourceType type) {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
  }
  static int64_t Watched() {
    return PlayerSave::Instance().Get<DailyLimitsSave>().AdsWatchedAt("FreeIncubatorPlacement");
  }
  static bool IsChoiceOpen() {
    return PopupManager::Instance().IsPopupOpen(PopupFreeIncubatorAdChoice::POPUP_ID);
  }
};

TEST_F(FreeItemsJourney, TheFreeIncubatorIsBetterForAnAdvertisementAndComesAgain) {
  ASSERT_NO_FATAL_FAILURE(EnterStore(ShopCategory::HardCash));
  _world->Step(60, 0.1f);
  Engine::Tap(*_world->Find<FreeItemTimer>());  // he is in the store already
  ASSERT_NO_FATAL_FAILURE(TapPart(Card("store_free_incubator"), "_buyButton"));
  ASSERT_TRUE(IsChoiceOpen());
  LeavePicture("FreeIncubatorChoice");
  AdvertisementCard::AddTo(*_world);
  const auto card = [this]() -> Engine::SceneObject& { return _world->Find<AdvertisementCard>()->Owner(); };
  TapOnPopup("_watchButton");
  SeePopup("PopupConfirmation");  // whether advertisements may suit him
  TapOnPopup("_denyButton");
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<AdvertisementCard>()); }));
  LeavePicture("Advertisement");
  TapPart(card(), "_cancelButton");
  EXPECT_TRUE(IsChoiceOpen()) << "who left early can still take the other one";
  EXPECT_EQ(Watched(), 0);
  TapOnPopup("_watchButton");
  _world->Step(int(AdvertisementCard::SECONDS * 10) + 1, 0.1f);
  TapPart(card(), "_claimButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_FALSE(IsChoiceOpen());
  EXPECT_EQ(Watched(), 1);
  EXPECT_FALSE(Card("store_free_incubator").GetBelow<Engine::Button>()->IsInteractable());
  const auto tabSaysCollect = [this] { return _world->Find<FreeItemTimer>()->IsCollectable; };
  _world->Step(60, 0.1f);
  EXPECT_TRUE(tabSaysCollect()) << "the gift of the day waits";
  Engine::Tap(*_world->Find<FreeItemTimer>());
  _world->Step(20, 0.05f);
  ASSERT_NO_FATAL_FAILURE(TapPart(Card("store_gift"), "_buyButton"));
  ASSERT_TRUE(SeeRewards());
  EXPECT_TRUE(RunUntil([&] { return !tabSaysCollect(); })) << "only advertisements are left";
  _world->SetPaused(true);
  const auto& reminders = _world->Get<Engine::Device>().Notifications.Scheduled();
  EXPECT_TRUE(Engine::Contains(reminders, "Something in the store is free for you again.",
                               [](const auto& reminder) { return reminder.Content.Text; }));

  _backend->Advance(Orvex::TimeSpan::FromHours(7));
  ASSERT_NO_FATAL_FAILURE(EnterStore(ShopCategory::Incubator));
  TapPart(Card("store_free_incubator"), "_buyButton");
  TapOnPopup("_collectButton");
  EXPECT_TRUE(SeeRewards());
}

TEST_F(FreeItemsJourney, AdvertisersPayForDartsAndAnswersAndInTheMail) {
  ASSERT_NO_FATAL_FAILURE(EnterStore(ShopCategory::HardCash));
  LeavePicture("StoreWithOfferwall");
  const int64_t gems = Has(SorvelResourceType::Hardcash);
  TapPart(Card("store_offerwall"), "_buyButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_EQ(Has(SorvelResourceType::Hardcash), gems + 3);
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  settings->TapjoyAndroid = false;
  EventDelegate::FireStoreRebuilt();
  _world->Step(20, 0.05f);
  EXPECT_ANY_THROW(Card("store_offerwall")) << "it is switched off";
  settings->TapjoyAndroid = true;
  EventDelegate::OnScrollShop(ShopCategory::Gears);
  _world->Step(20, 0.05f);
  TapPart(Card("store_free_darts"), "_buyButton");
  ASSERT_TRUE(SeeRewards());

  EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::Mail);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MailItemView>()); }));
  _world->Step(20, 0.05f);
  _world->Find<MailItemView>()->Owner().GetAbove<Engine::ScrollView>()->SetVerticalPosition(0);
  _world->Step(5, 0.05f);
  LeavePicture("MailWithAdvertisement");
  for (const auto& mail : _world->FindAll<MailItemView>())
    if (mail->Item()->Type == MailboxItemType::AdPlacement) Engine::Tap(mail->CollectButton());
  ASSERT_TRUE(SeeRewards());
  EXPECT_EQ(Has(SorvelResourceType::Hardcash), gems + 8);
  MailboxController::Instance().RefreshMailBoxForLocalMails();
  EXPECT_TRUE(std::ranges::none_of(MailboxController::Instance().MailboxItemList(), [](const auto& mail) {
    return mail->Type == MailboxItemType::AdPlacement;
  })) << "once a day";
}

}  // namespace
}  // namespace Zal
