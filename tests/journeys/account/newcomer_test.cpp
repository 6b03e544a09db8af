// Others play on the device of somebody whose first day isn't over yet.
#include "battle/match/match_controller.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/login_manager.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "tests/journeys/fixtures/led_journey.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/generic/top_notifications.h"

namespace Zal {
namespace {

class NewcomerJourney : public LedJourney<GameFixture> {
 protected:
  void LinkGame() {
    LoginManager& login = LoginManager::Instance();
    auto* const google = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod("Google");
    login.Start(login.AddCredential(*google));
    ASSERT_TRUE(
        RunUntil([google] { return google->CredentialState == OrvexNet::CredentialState::Connected; }));
  }
  void LogIn(const char* button) {
    ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsFallbackScreenShown; }));
    TapPart(_world->Find<MultiLoginFallbackButtons>()->Owner(), button);
    ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsBootstrapCompleted(); }));
  }
  Engine::Ref<Engine::SceneObject> AskWhetherToLeave() {
    Engine::PressBackButton();
    SeePopup(PopupOkCancel::POPUP_ID);
    return Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_otherPlayerButton");
  }
  static int64_t Account() { return LoginManager::Instance().AccountId(); }
};

TEST_F(NewcomerJourney, AMotherGetsBackToHerGameAndHeGoesOnWhereHeWas) {
  StartGame();
  SeePopup(PopupLegal::POPUP_ID);
  TapOnPopup("_proceedButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  PopupManager::Instance().CloseAllPopup();
  EXPECT_FALSE(AskWhetherToLeave()->IsActive()) << "nobody else plays here";
  PopupManager::Instance().CloseAllPopup();
  LinkGame();
  const int64_t hers = Account();
  Backend().Change([](Backend::Settings& settings) {
    settings.NewPlayers = {.IsFirstDay = true};
    settings.BattlePace = 0;
  });
  ChangePlayer();
  LogIn("_visitorButton");
  const int64_t his = Account();

  const struct {
    const char* Name;
    std::function<bool()> IsNow;
  } moments[] = {
      {"before the first hunt", [this] { return bool(_world->Find<RadarDinoController>()); }},
      {"in the first hunt", [this] { return _did == "dart"; }},
      {"in the first battle", [] { return MatchController::Instance().CurrentTurn >= 1; }},
      {"while he is asked for a name", [] { return IsOpen(PopupRename::POPUP_ID); }},
  };
  for (const auto& moment : moments) {
    SCOPED_TRACE(moment.Name);
    ASSERT_TRUE(PlayUntil(moment.IsNow));
    const size_t steps = Steps();
    ASSERT_TRUE(AskWhetherToLeave()->IsActive());
    TapOnPopup("_otherPlayerButton");
    TapPart(*PopupManager::Instance().GetPopupById(PopupConfirmation::POPUP_ID), "_confirmButton");
    LogIn("_googleButton");
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_EQ(Account(), hers);
    PopupManager::Instance().CloseAllPopup();
    _world->Step(20, 0.05f);
    EXPECT_FALSE(_world->Find<QueueableTopNotification>()) << "what he has achieved isn't her news";
    AskWhetherToLeave();
    TapOnPopup("_otherPlayerButton");
    LogIn("_visitorButton");
    EXPECT_EQ(Account(), his);
    EXPECT_EQ(Steps(), steps);
  }
  EXPECT_TRUE(PlayUntil([steps = Steps()] { return Steps() > steps; }));
}

}  // namespace
}  // namespace Zal
