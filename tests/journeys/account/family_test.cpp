// A family plays on one device. Whoever sits down gets to his own game, whatever the last player did.
#include "backend/framework/operators.h"
#include "creatures/sheet/bookmarks.h"
#include "engine/device/device.h"
#include "net/auth/legislation.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/game_server.h"
#include "net/runtime/session_information.h"
#include "platform/accounts/hand_over.h"
#include "platform/consent/legislation_util.h"
#include "session/framework/login_gates.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_network_error.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/family_fixture.h"

namespace Zal {
namespace {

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
    // After a login that was cut short, the server is told this at the next one.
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

}  // namespace
}  // namespace Zal
