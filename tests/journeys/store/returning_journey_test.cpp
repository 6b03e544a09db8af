// Somebody who comes back after months is welcomed: with a gift, offers for him alone, and a pass.
#include "commands/returning/returner_pass_messages.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/device/device.h"
#include "engine/interface/scroll_view.h"
#include "features/news/news_center.h"
#include "features/returning/popup_welcome_back.h"
#include "features/returning/popup_welcome_back_gift.h"
#include "features/returning/welcome_back.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/popup_action_cost_with_back.h"

namespace Zal {
namespace {

class ReturningJourney : public DaysFixture {
 protected:
  static bool IsOpen(std::string_view popup) { return PopupManager::Instance().IsPopupOpen(popup); }
  static int64_t Darts() {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Dart));
  }
};

TEST_F(ReturningJourney, WhoComesBackGetsHisGiftHisOffersAndAStepOfHisPass) {
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_FALSE(WelcomeBackManager::IsThere());
  EXPECT_FALSE(WelcomeBackManager::Gift());
  Leave();
  _backend->Advance(Orvex::TimeSpan::FromDays(90));

  // At first, the game ends while it loads.
  StartGameAs(Words("ann"));
  ASSERT_TRUE(RunUntil([this] { return _backend->IsAnybodyThere(); }));
  Leave();
  StartGameAs(Words("ann"));
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().Has<WelcomeBackSave>(); }));
  _world->Get<Engine::Device>().TestLab = {};
  ASSERT_TRUE(RunUntil([] { return PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(); }));
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackFirst");
  ASSERT_TRUE(ReadUntil([] { return IsOpen(PopupWelcomeBackGift::POPUP_ID_NYSSA); }));
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackGift");
  TapOnPopup("_collectButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_FALSE(WelcomeBackManager::Gift()) << "once";

  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_EQ(NewsCenter::Instance().GetNews().front()->GetTitle(), "While you were away");
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::WelcomeBack));
  ASSERT_TRUE(IsOpen(PopupWelcomeBack::POPUP_ID));
  LeavePicture("WelcomeBackPass");
  TapOnPopup("_unlockButton");
  SeePopup(PopupActionCostWithBack::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackStepOffered");
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([] { return WelcomeBackManager::Pass()->CurrentStepIndex == 1; }));
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackStep");
  const auto view = _world->Find<ReturnerPassRow>()->Owner().GetAbove<Engine::ScrollView>();
  view->SetVerticalPosition(0);
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackShortcut");
  const auto leadsUp = [] {
    return Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_upButton")->IsActive();
  };
  for (int i = 0; i < 3 && leadsUp(); i++) {  // past precious ones to what he can collect
    TapOnPopup("_upButton");
    _world->Step(40, 0.05f);
  }
  EXPECT_GT(view->VerticalPosition(), 0.5f);
  for (const auto& reward : _world->FindAll<CollectableReward>())
    if (reward->CanCollect()) TapPart(reward->Owner(), "_collectButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_TRUE(WelcomeBackManager::Pass()->FreeRewardsCollected.contains("0"));

  Engine::SceneObject& popup = *PopupManager::Instance().GetPopupById(PopupWelcomeBack::POPUP_ID);
  TapOnPopup("_premiumButton");
  SeePopup(PopupBuyConfirmation::POPUP_ID);
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([] { return WelcomeBackManager::Pass()->PlayerOwnsPass; }));
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackPassBought");
  const auto bought = Orvex::FindObject(popup, "_premiumButton")->Get<PriceButton>();
  EXPECT_TRUE(bought->Owner().IsActive());
  EXPECT_FALSE(bought->Button->IsInteractable());

  Engine::Tap(*Orvex::FindObject(popup, "_offersTab")->Get<Engine::Toggle>());
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackOffers");
  const int64_t darts = Darts();
  const size_t offers = WelcomeBackManager::Offers().size();
  TapPart(_world->Find<StoreItemUiController>()->Owner(), "_buyButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_EQ(Darts(), darts + 60);
  EXPECT_EQ(WelcomeBackManager::Offers().size(), offers - 1);

  Engine::Tap(*Orvex::FindObject(popup, "_calendarTab")->Get<Engine::Toggle>());
  _world->Step(20, 0.05f);
  LeavePicture("WelcomeBackCalendar");
  for (const auto& cell : _world->FindAll<CalendarCell>()) {
    if (cell->GetLook() != CalendarCell::Look::Ready) continue;
    Engine::Tap(*cell->Owner().Get<Engine::Button>());
    break;
  }
  EXPECT_TRUE(SeeRewards());
}

}  // namespace
}  // namespace Zal
