// A family plays on one device. Whoever sits down gets to his own game, whatever the last player did.
#include "backend/administration/administration.h"
#include "backend/framework/operators.h"
#include "creatures/sheet/bookmarks.h"
#include "data/framework/running_game.h"
#include "devtools/options/options_tool.h"
#include "engine/device/device.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_service.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/game_server.h"
#include "net/runtime/session_information.h"
#include "platform/accounts/hand_over.h"
#include "platform/accounts/popup_account.h"
#include "platform/accounts/popup_multilog.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/login_gates.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/connectivity_controller.h"
#include "session/login/login_manager.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_network_error.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "tests/journeys/fixtures/tell_age.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {
namespace {

class FamilyJourney : public GameFixture {
 protected:
  // Also after the game was closed in the middle of something.
  void OpenGame(const std::string& country = "US") {
    StartGame();
    Backend().Change([&](Backend::Settings& settings) { settings.Country = country; });
  }
  void TellAge(std::string_view keys) {
    SeePopup(PopupAgeGate::POPUP_ID);
    PressAgeKeys(*_world, keys);
    ConfirmAge(*_world);
  }
  void Agree() {
    SeePopup(PopupLegal::POPUP_ID);
    TapOnPopup("_proceedButton");
  }
  // He thinks for longer than any server is waited for, and nothing comes over what he looks at.
  void Think() {
    _world->Step(90, 0.5f);
    EXPECT_FALSE(LoginManager::Instance().IsNetworkErrorPopupCurrentlyShown);
    Engine::SceneObject& connection = _world->Find<ConnectivityController>()->Owner();
    EXPECT_FALSE(Orvex::FindObject(connection, "_wheel")->IsActive()) << "nobody waits for the server";
  }
  Engine::SceneObject& SeeChoice() {
    EXPECT_TRUE(
        RunUntil([] { return LoginManager::IsValid() && LoginManager::Instance().IsFallbackScreenShown; }));
    return _world->Find<MultiLoginFallbackButtons>()->Owner();
  }
  void Choose(const char* button) {
    Engine::SceneObject& choice = SeeChoice();
    Think();
    LeavePicture();
    TapPart(choice, button);
  }
  void SeeGame() {
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    _world->Step(20, 0.05f);
    PopupManager::Instance().CloseAllPopup();
  }
  static int64_t Account() { return LoginManager::Instance().AccountId(); }
  static OrvexNet::LoginService* Method(const char* name) {
    return OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod(name);
  }
  static OrvexNet::LoginService* Google() { return Method("Google"); }
  static bool IsLinked() { return Google()->CredentialState == OrvexNet::CredentialState::Connected; }
  static void Tap(OrvexNet::LoginService* method) {
    LoginManager::Instance().Start(LoginManager::Instance().AddCredential(*method));
  }
  void TapGoogle() { Tap(Google()); }
  void LinkGame() {
    TapGoogle();
    ASSERT_TRUE(RunUntil(&IsLinked));
    PopupManager::Instance().CloseAllPopup();
  }
  void LinkFacebook() {
    Tap(Method("Facebook"));
    ASSERT_TRUE(
        RunUntil([] { return Method("Facebook")->CredentialState == OrvexNet::CredentialState::Connected; }));
    PopupManager::Instance().CloseAllPopup();
  }
  // Whoever sits down next can only begin one.
  void LeaveNoGameToGuests() {
    ChangePlayer();
    TellAge("35");
    const auto guest = Orvex::FindObject(SeeChoice(), "_visitorButton");
    EXPECT_EQ(guest->GetBelow<Engine::Text>()->GetText(), "Play as a guest");
  }
  void LetOthersPlay() {
    PopupManager::Instance().Show(PopupAccount::POPUP_ID);
    SeePopup(PopupAccount::POPUP_ID);
    const bool isAsked = RunningGame::Current().IsChild() || !IsLinked();
    TapOnPopup("_otherPlayerButton");
    if (!isAsked) return;
    SeePopup(PopupConfirmation::POPUP_ID);
    LeavePicture("HandOver");
    TapOnPopup("_confirmButton");
  }
  // He signs in with a grown-up.
  void LetChildBeginOwnGame() {
    LetOthersPlay();
    TellAge("9");
    SeePopup(PopupConfirmation::POPUP_ID);
    TapOnPopup("_denyButton");
    Choose("_googleButton");
    SeePopup(PopupConfirmation::POPUP_ID);
    TapOnPopup("_confirmButton");
    SeeGame();
  }
  // Then he goes on with the game that the device knows.
  void DeleteChildsGame() {
    EventDelegate::FireRevokePermissionsAndPurgeCredentials();
    TellAge("9");
    Agree();
    SeePopup(PopupConfirmation::POPUP_ID);
    TapOnPopup("_confirmButton");
    SeeGame();
  }
  bool MayDeleteGame() {
    PopupManager::Instance().Show(PopupAccount::POPUP_ID);
    SeePopup(PopupAccount::POPUP_ID);
    LeavePicture("AccountOfAChild");
    const auto button =
        Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_deleteAccountButton");
    const bool isThere = button->IsActive();
    PopupManager::Instance().CloseAllPopup();
    return isThere;
  }
  OptionsTool Operator(int64_t account) const {
    const Engine::Folder server(_device + "/persistent/backend");
    return OptionsTool(Orvex::SorvelConnectionInfo::SignIn(server.PathOf(Backend::Administration::ACCESS)),
                       account);
  }
};

// She comes back after each of these. Meanwhile somebody has thought for long, and closed the game.
TEST_F(FamilyJourney, AMotherGetsBackToHerGameHoweverSheHasLeftIt) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  LinkGame();
  const int64_t hers = Account();
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"logs out", [this] { TapGoogle(); }},
      {"lets others play", [this] { LetOthersPlay(); }},
      {"plays on another device",
       [this] {
         OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
             std::make_exception_ptr(OrvexNet::DisconnectionBumpException()));
         SeePopup(PopupNetworkError::POPUP_ID);
         TapOnPopup("_otherPlayerButton");
       }},
      {"is banned", [this, hers] {
         Operator(hers).Set(Backend::Ban::OPTION, "{}");
         OpenGame();
         SeePopup(PopupBan::POPUP_ID);
         LeavePicture("Banned");
         Operator(hers).Delete(Backend::Ban::OPTION);
         TapOnPopup("_otherPlayerButton");
       }}};
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    leave();
    SeePopup(PopupAgeGate::POPUP_ID);
    Think();
    OpenGame();
    TellAge("35");
    SeeChoice();
    OpenGame();
    Choose("_googleButton");
    SeeGame();
    EXPECT_EQ(Account(), hers);
  }
  // A deleted game is gone, and with another account, the next one begins only when she wants it.
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
  TellAge("35");
  SeePopup(PopupLegal::POPUP_ID);
  Think();
  Agree();
  _world->Get<Engine::Device>().Questions.UsualAnswer = [](const Engine::SystemQuestion& question) {
    return question.Answers.size() - 2;  // a new one
  };
  Choose("_googleButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  LeavePicture("NewGame");
  TapOnPopup("_denyButton");
  Choose("_googleButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  EXPECT_NE(Account(), hers);
}

TEST_F(FamilyJourney, AChildPlaysHisOwnGameBesideHers) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  LinkGame();
  const int64_t hers = Account();
  TapGoogle();
  TellAge("9");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  const int64_t his = Account();
  EXPECT_NE(his, hers) << "nobody gets into her game without signing in";
  EXPECT_TRUE(RunningGame::Current().IsChild());

  LetOthersPlay();
  TellAge("35");
  Choose("_googleButton");
  SeeGame();
  EXPECT_EQ(Account(), hers);
  EXPECT_FALSE(RunningGame::Current().IsChild());

  LetOthersPlay();
  TellAge("35");
  const auto guest = Orvex::FindObject(SeeChoice(), "_visitorButton");
  const std::string goOn = guest->GetBelow<Engine::Text>()->GetText();
  EXPECT_TRUE(goOn.starts_with("Go on as "));
  Choose("_visitorButton");
  SeeGame();
  EXPECT_EQ(Account(), his);
  EXPECT_TRUE(RunningGame::Current().IsChild()) << "ages stay with accounts";

  LetOthersPlay();
  TellAge("35");
  Choose("_googleButton");
  SeeGame();
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();  // she has deleted hers
  TellAge("35");
  Agree();
  EXPECT_EQ(Orvex::FindObject(SeeChoice(), "_visitorButton")->GetBelow<Engine::Text>()->GetText(), goOn);
  Choose("_visitorButton");
  SeeGame();
  EXPECT_EQ(Account(), his);
}

// She has linked hers, too: nobody plays here as a guest.
TEST_F(FamilyJourney, AChildGetsBackToAGameToWhichHeSignsIn) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  LinkGame();
  const auto signIn = [this] {
    LetOthersPlay();
    TellAge("9");
    SeePopup(PopupConfirmation::POPUP_ID);
    Think();
    OpenGame();  // he has closed the game instead of answering
    SeePopup(PopupConfirmation::POPUP_ID);
    LeavePicture("GameOfHisOwn");
    Engine::PressBackButton();
    _world->Get<Engine::Device>().Questions.UsualAnswer = [](const auto&) { return size_t(1); };
    Choose("_googleButton");  // with the account after hers
  };
  signIn();
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  const int64_t his = Account();
  signIn();
  SeeGame();
  EXPECT_EQ(Account(), his);
}

TEST_F(FamilyJourney, AChildStaysAChildWhenTheGameIsClosedInTheHandOver) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t hers = Account();
  // The device has kept who may choose, and her age.
  Engine::Folder device(_device + "/persistent");
  std::string choice;
  _world->Get<LoginGates>().ForgetAge = [&](auto) { choice = device.Read("Preferences.json"); };
  ChangePlayer();
  ASSERT_TRUE(RunUntil([&] { return !choice.empty(); }));
  _world.reset();
  device.Write("Preferences.json", choice);

  OpenGame();
  TellAge("9");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  EXPECT_EQ(Account(), hers);
  EXPECT_TRUE(RunningGame::Current().IsChild());
}

TEST_F(FamilyJourney, NobodyGetsIntoHerGameWhenItIsClosedWhileHerLastChoicesAreBeingSaved) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t hers = Account();
  LinkGame();
  CreatureBookmarkController::Instance().AddToRequestList(
      *PlayerSave::Instance().AllCreatures().front()->Data, 2);
  ChangePlayer();
  ASSERT_TRUE(LoginManager::Instance().IsConnected());
  _world.reset();

  OpenGame();
  TellAge("35");
  Choose("_visitorButton");
  SeeGame();
  EXPECT_NE(Account(), hers);
}

// As a guest, as everybody plays at first.
TEST_F(FamilyJourney, AChildInAGrownUpsGameStaysAChild) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t hers = Account();
  const auto seeRights = [this, hers](bool isChild) {
    SeeGame();
    EXPECT_EQ(Account(), hers);
    EXPECT_EQ(RunningGame::Current().IsChild(), isChild);
    EXPECT_EQ(LegislationUtil::CCPAStatusSellInfo(), !isChild);
    // The game of a login that was cut short tells it at the next one.
    using enum OrvexNet::LegislationState;
    EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::Coppa>()->CurrentState(), isChild ? Underage : Overage);
  };
  LetOthersPlay();
  TellAge("9");
  SeePopup(PopupConfirmation::POPUP_ID);
  Think();
  LeavePicture("WhoseGame");
  OpenGame();  // he has closed the game instead of answering
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  seeRights(true);
  EXPECT_FALSE(MayDeleteGame());
  OpenGame();
  seeRights(true);
  EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AgeStatus(),
            OrvexNet::LegislationState::Underage)
      << "the server has heard of it";

  LetOthersPlay();
  TellAge("35");
  Choose("_visitorButton");
  seeRights(false);
  OpenGame();
  seeRights(false);

  // For a game of his own, she signs in with him.
  LetChildBeginOwnGame();
  EXPECT_NE(Account(), hers);
  EXPECT_TRUE(RunningGame::Current().IsChild());

  // He may delete his own, and not hers afterwards.
  EXPECT_TRUE(MayDeleteGame());
  DeleteChildsGame();
  EXPECT_EQ(Account(), hers);
  EXPECT_FALSE(MayDeleteGame());
}

// She has begun where nobody is asked for his age, and he is the first who opens her game abroad.
TEST_F(FamilyJourney, AChildWhoIsAskedFirstLeavesAGrownUpHerRights) {
  OpenGame("CH");
  Agree();
  SeeGame();
  const int64_t hers = Account();
  OpenGame("US");
  TellAge("9");
  SeeGame();
  EXPECT_TRUE(RunningGame::Current().IsChild());
  LetOthersPlay();
  TellAge("35");
  Choose("_visitorButton");
  SeeGame();
  EXPECT_FALSE(RunningGame::Current().IsChild());

  // He deletes a game of his own, and goes on with hers.
  LetChildBeginOwnGame();
  DeleteChildsGame();
  EXPECT_EQ(Account(), hers);
  EXPECT_FALSE(MayDeleteGame());
}

// He has gone on with her game abroad.
TEST_F(FamilyJourney, WhoHasSatDownWhereNobodyIsAskedTellsHisAgeAtHome) {
  OpenGame();
  TellAge("35");
  Agree();
  SeeGame();
  const int64_t hers = Account();
  OpenGame("CH");
  SeeGame();
  LetOthersPlay();
  Choose("_visitorButton");
  SeeGame();
  OpenGame();
  TellAge("9");
  for (int start = 0; start < 2; start++) {
    SeeGame();
    EXPECT_EQ(Account(), hers);
    EXPECT_TRUE(RunningGame::Current().IsChild());
    EXPECT_FALSE(MayDeleteGame());
    OpenGame();
  }
  SeeGame();
  EXPECT_EQ(OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AgeStatus(),
            OrvexNet::LegislationState::Underage)
      << "the server has heard of it";
  LetOthersPlay();
  TellAge("35");
  Choose("_visitorButton");
  SeeGame();
  EXPECT_FALSE(RunningGame::Current().IsChild());
}

// The server takes for a grown-up whoever has begun there. In Germany, he counts as a child.
TEST_F(FamilyJourney, ATeenKeepsTheGameThatHeHasBegunWhereNobodyIsAsked) {
  OpenGame("CH");
  Agree();
  SeeGame();
  const int64_t his = Account();
  OpenGame("DE");
  TellAge("14");
  SeeGame();
  LetOthersPlay();
  TellAge("14");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  SeeGame();
  EXPECT_TRUE(RunningGame::Current().IsChild());
  OpenGame("US");
  SeeGame();
  EXPECT_EQ(Account(), his);
  EXPECT_FALSE(RunningGame::Current().IsChild());
  EXPECT_TRUE(MayDeleteGame());
  EXPECT_TRUE(MayLink());
}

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
  EXPECT_TRUE(GameStateController::Instance().IsInCurrentState(GameState::MainMenu));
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
