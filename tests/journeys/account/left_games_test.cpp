// Games that somebody of a family has left for another one, or deleted, on the device on which they all play.
#include "backend/framework/operators.h"
#include "engine/device/device.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/game_server.h"
#include "platform/accounts/popup_multilog.h"
#include "platform/consent/legislation_util.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_network_error.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/family_fixture.h"

namespace Zal {
namespace {

// She has two, and each has another Google account. The server was started anew meanwhile.
TEST_F(FamilyJourney, NobodyGetsIntoAGameThatHasBeenLeftForAnother) {
  const auto pick = [this](size_t account) {
    _world->Get<Engine::Device>().Questions.UsualAnswer = [account](const auto&) { return account; };
  };
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t first = Account();
  LinkGame();
  LinkFacebook();
  ChangePlayer();
  TellAge("35");
  pick(1);
  Choose("_googleButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  const int64_t second = Account();
  ASSERT_NE(second, first);
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  Backend().Switch(LocalBackend::State::Live);
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));

  pick(0);
  Tap(Method("Facebook"));
  SeePopup(PopupMultilogSwitch::POPUP_ID);
  TapOnPopup("_switchButton");
  SeePopup(PopupMultilogConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeGame();
  EXPECT_EQ(Account(), first);
  LeaveNoGameToGuests();

  Choose("_facebookButton");
  SeeGame();
  EXPECT_EQ(Account(), first);
  const auto mayTakeOtherGame = [&](size_t account) {
    pick(account);
    TapGoogle();
    SeePopup(PopupMultilogCollision::POPUP_ID);
    LeavePicture("Collision" + std::to_string(account));
    return Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_switchButton")->IsActive();
  };
  EXPECT_FALSE(mayTakeOtherGame(2)) << "a new account has none";
  TapOnPopup("_cancelButton");
  EXPECT_TRUE(mayTakeOtherGame(1));
  TapOnPopup("_switchButton");
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeGame();
  EXPECT_EQ(Account(), second);
  LeaveNoGameToGuests();
}

// She has played there as a guest, and closes the game before she has arrived in the other one.
TEST_F(FamilyJourney, AGameThatAGuestGivesUpIsHersUntilSheIsInTheOtherOne) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t linked = Account();
  LinkGame();
  ChangePlayer();
  TellAge("35");
  Choose("_visitorButton");
  SeeGame();
  const int64_t guests = Account();
  ASSERT_NE(guests, linked);
  const auto giveUp = [this] {
    _world->Get<Engine::Device>().Questions.UsualAnswer = [](const auto&) { return size_t(0); };
    TapGoogle();
    SeePopup(PopupMultilogSwitch::POPUP_ID);
    TapOnPopup("_switchButton");
    SeePopup(PopupMultilogConfirmation::POPUP_ID);
    TapOnPopup("_confirmButton");
    ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
    _world.reset();
  };
  giveUp();
  Engine::Folder device(_device + "/persistent");
  const std::string accounts = device.Read("outside-accounts");
  device.Delete("outside-accounts");
  OpenGame();
  _world->Get<Engine::Device>().Questions.UsualAnswer = [](const Engine::SystemQuestion& question) {
    return question.Answers.size() - 1;  // she can't sign in any more
  };
  Choose("_visitorButton");
  SeeGame();
  EXPECT_EQ(Account(), guests);

  device.Write("outside-accounts", accounts);
  // The other one doesn't let her in. Later, its owner plays there.
  Operator(linked).Set(Backend::Ban::OPTION, "{}");
  giveUp();
  OpenGame();
  SeePopup(PopupBan::POPUP_ID);
  Operator(linked).Delete(Backend::Ban::OPTION);
  TapOnPopup("_otherPlayerButton");
  TellAge("35");
  Choose("_googleButton");
  SeeGame();
  EXPECT_EQ(Account(), linked);
  ChangePlayer();
  TellAge("35");
  Choose("_visitorButton");
  SeeGame();
  EXPECT_EQ(Account(), guests);

  giveUp();
  OpenGame();
  SeeGame();
  EXPECT_EQ(Account(), linked);
  LeaveNoGameToGuests();
}

// She has left the question open, and plays on another device.
TEST_F(FamilyJourney, ADeletionThatSomebodyHasBegunDeletesNobodyElsesGame) {
  OpenGame();
  TellAge("9");
  Agree();
  SeeGame();
  const int64_t his = Account();
  LetOthersPlay();
  TellAge("35");
  Choose("_googleButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  ASSERT_NE(Account(), his);
  PopupManager::Instance().Show(PopupAccount::POPUP_ID);
  SeePopup(PopupAccount::POPUP_ID);
  TapOnPopup("_deleteAccountButton");
  for (int question = 0; question < 2; question++) {
    SeePopup(PopupConfirmation::POPUP_ID);
    TapOnPopup("_confirmButton");
  }
  SeePopup(PopupConfirmation::POPUP_ID);

  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
      std::make_exception_ptr(OrvexNet::DisconnectionBumpException()));
  SeePopup(PopupNetworkError::POPUP_ID);
  TapOnPopup("_otherPlayerButton");
  TellAge("9");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  EXPECT_EQ(Account(), his);
  // Also after the line has broken and come back.
  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
      std::make_exception_ptr(OrvexNet::DisconnectionSocketException(nullptr)));
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  _world->Step(20, 0.05f);
  EXPECT_TRUE(IsAt(GameState::MainMenu));
  OpenGame();
  SeeGame();
  EXPECT_EQ(Account(), his);
}

// The server takes him for a grown-up, and his new device hasn't known him before.
TEST_F(FamilyJourney, AChildWhoHasBegunWhereNobodyIsAskedMayDeleteHisGame) {
  OpenGame("CH");
  Agree();
  SeeGame();
  _world.reset();
  const Engine::Folder persistent(_device + "/persistent");
  Engine::Folder(persistent.PathOf("com.kestova.zubro/Kestova.ComplianceSdk")).Delete("compliance.json");
  OpenGame("US");
  TellAge("9");
  SeeGame();
  EXPECT_TRUE(MayDeleteGame());
}

// She has said so where nobody is asked for his age.
TEST_F(FamilyJourney, WhoDoesntSellHerDataDoesntDoSoAbroad) {
  OpenGame("CH");
  Agree();
  SeeGame();
  LegislationUtil::SetCCPAStatusSellInfo(false);
  LetOthersPlay();
  SeeChoice();
  OpenGame("US");
  TellAge("35");
  EXPECT_TRUE(LegislationUtil::CCPAStatusSellInfo()) << "anybody may sit there";
  Choose("_visitorButton");
  SeeGame();
  EXPECT_FALSE(LegislationUtil::CCPAStatusSellInfo());
}

// Where nobody is asked for his age.
TEST_F(FamilyJourney, WhoHasDeletedHisGameMayChooseAnyAccount) {
  OpenGame("CH");
  Agree();
  SeeGame();
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
  Agree();
  Engine::SceneObject& choice = SeeChoice();
  for (const char* const button : {"_facebookButton", "_appleButton", "_googleButton"})
    EXPECT_TRUE(Orvex::FindObject(choice, button)->IsActive()) << button;
}
}  // namespace
}  // namespace Zal
