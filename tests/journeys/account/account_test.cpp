// A player links his game with an account at another service, finds it again on another device, and in the end deletes it.
#include "commands/framework/ask.h"
#include "commands/map/creature_tracker.h"
#include "content/audio/global_music_player.h"
#include "core/util/localize.h"
#include "creatures/sheet/bookmarks.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/store/ads_configuration.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/platform_achievements.h"
#include "engine/files/file.h"
#include "engine/interface/input_field.h"
#include "engine/interface/toggle.h"
#include "features/settings/popup_settings.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/protocol/disconnection.h"
#include "platform/accounts/popup_account.h"
#include "platform/accounts/popup_multilog.h"
#include "platform/ads/advertisements.h"
#include "platform/ads/advertiser.h"
#include "platform/consent/popup_legal.h"
#include "platform/support/popup_support_desk.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/login_manager.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "session/login/outside_accounts.h"
#include "session/login/popup_network_error.h"
#include "session/states/current_state.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "store/purchases/purchase.h"
#include "store/subscription/subscription_manager.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

// Like several, it saves what the player has chosen when it closes.
struct Page : Engine::Component {
  void OnDisabled() override {
    ModifyCreatureTrackerSlots_Request request;
    request.ModifiedSlots = {
        {0, DataManager::Instance().GetGuid(*PlayerSave::Instance().AllCreatures().front()->Data)}};
    Ask(std::move(request)).Forget();
  }
};
std::string Tracked() {
  return PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots.at(0).TrackedCreature;
}

class AccountJourney : public SharedBackendFixture {
 protected:
  void SetUp() override {
    StartBackend({.Level = 5});
    _line.emplace(_backend->GamePort());
  }
  // The line ends after those who use it.
  ~AccountJourney() override { _world.reset(); }

  // Each device has a name. All of them know the player's accounts at other services.
  void PlayOn(const std::string& device) {
    StartGameAs(Words(device));
    _world->Get<OutsideAccounts>().Folder = _home.PathOf("accounts");
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    LogIn();
  }
  // He is there while he logs in, and begins a new game where the device knows none. Afterwards nothing comes that he
  // hasn't asked for.
  void LogIn() {
    _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
    const auto agrees =
        std::exchange(_world->Get<Engine::Device>().Questions.UsualAnswer,
                      [](const Engine::SystemQuestion& question) { return question.Answers.size() - 1; });
    ASSERT_TRUE(RunUntil([this] {
      if (!LoginManager::IsValid() || !PopupManager::IsValid()) return false;
      const PopupManager& popups = PopupManager::Instance();
      if (popups.IsPopupOpen(PopupLegal::POPUP_ID))
        TapAtOnce(*popups.GetPopupById(PopupLegal::POPUP_ID), "_proceedButton");
      if (LoginManager::Instance().IsFallbackScreenShown)
        TapAtOnce(_world->Find<MultiLoginFallbackButtons>()->Owner(), "_visitorButton");
      return LoginManager::Instance().IsConnected() && !LoginManager::Instance().IsLoginInProgress;
    }));
    _world->Get<Engine::Device>().Questions.UsualAnswer = agrees;
    _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = true;
    SeeMainMenu();
  }
  // Once: afterwards the button waits for what it has begun.
  static void TapAtOnce(Engine::SceneObject& screen, std::string_view name) {
    const auto button = Orvex::FindObject(screen, name)->Get<Engine::Button>();
    if (button->IsInteractable()) Engine::Tap(*button);
  }
  void SeeMainMenu() {
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    _world->Step(20, 0.05f);
  }
  static int64_t Account() { return LoginManager::Instance().AccountId(); }
  static bool IsLinked(const std::string& service) {
    const auto* const method =
        OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod(service);
    return method && method->CredentialState == OrvexNet::CredentialState::Connected;
  }
  void OpenAccount() {
    PopupManager::Instance().Show(PopupSettings::POPUP_ID);
    SeePopup(PopupSettings::POPUP_ID);
    LeavePicture("Settings");
    TapOnPopup("_accountButton");
    SeePopup(PopupAccount::POPUP_ID);
    LeavePicture("Account");
  }
  void TapLink() {
    OpenAccount();
    TapOnPopup("_platformLogin");
  }
  // Of one of two games.
  void SeeLevel(const char* game) {
    EXPECT_TRUE(RunUntil([game] {
      const auto text = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), game);
      return Engine::Contains(text->Get<Engine::Text>()->GetText(), "Level 5");
    }));
  }
  // He has a new game here, and wants the old one. He is there when it logs him in.
  void TakeOtherGame() {
    _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
    TapLink();
    SeePopup(PopupMultilogSwitch::POPUP_ID);
    SeeLevel("_remoteSave");
    LeavePicture("TwoGames");
    TapOnPopup("_switchButton");
    SeePopup(PopupMultilogConfirmation::POPUP_ID);
    LeavePicture("OtherGame");
    TapOnPopup("_confirmButton");
  }

  // The data of the game that he has left are gone, and nobody asks for them any more.
  void WaitForSlowLogin() {
    std::atomic<int> failures = 0;
    const Engine::LogSink log([&failures](const Engine::LogMessage& message) {
      failures += message.Level == Engine::LogLevel::Critical;
    });
    ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
    _world->Step(4, 0.6f);
    EXPECT_EQ(failures, 0);
  }

  enum class Line { Holds, BreaksAtLastWord };
  void DeleteAccount(Line line = Line::Holds) {
    TapOnPopup("_deleteAccountButton");
    for (int question = 0; question < 3; question++) {  // the last one is about what support may see
      SeePopup(PopupConfirmation::POPUP_ID);
      LeavePicture("DeleteAccount" + std::to_string(question));
      TapOnPopup("_confirmButton");
    }
    SeePopup(PopupSupportDesk::POPUP_ID);
    TapOnPopup("_sendButton");
    const auto desk = PopupManager::Instance().GetLastPopupOpened();
    const auto find = [&desk](const std::string& label) -> Engine::Ref<Engine::Button> {
      if (!desk) return nullptr;
      for (const auto& button : desk->GetAllBelow<Engine::Button>())
        if (button->Owner().GetBelow<Engine::Text>()->GetText() == label) return button;
      return nullptr;
    };
    ASSERT_TRUE(RunUntil([&] {
      const auto answer = find("Delete my account");
      return answer && Engine::WhatBlocksTap(*answer).empty();
    }));
    LeavePicture("SupportAsks");
    Engine::Tap(*find("Delete my account"));
    ASSERT_TRUE(RunUntil([&] { return bool(find("Send")); }));
    LeavePicture("SupportWantsTheWord");
    Orvex::FindObject(*desk, "_messageInput")->Get<Engine::InputField>()->SetText("NEXT");
    if (line == Line::BreaksAtLastWord) _line->PiecesUntilCut = 2;  // with the answer
    _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
    TapOnPopup("_sendButton");
    ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
    LogIn();
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupInfo::POPUP_ID)) << "nobody says that it stays";
  }

  void BecomeMember() {
    const auto bought = Buy(SubscriptionManager::FindProduct()->Object);
    bool isRewarded = false;
    ASSERT_TRUE(RunUntil([&] {
      isRewarded |= RewardCollectController::Instance().IsUnderWay();
      return isRewarded && bought.IsDone() && SubscriptionManager::IsSubscribed();
    }));
    ASSERT_TRUE(TapThroughRewards());
  }
  static bool IsToldOfMembership() {
    const auto messages = ToasterNotificationCenter::Instance().Owner().GetAllBelow<Engine::Text>();
    return std::ranges::any_of(messages,
                               [](const auto& text) { return text->GetText() == Localize("IDS_VIP_ENDED"); });
  }

  std::optional<Backend::Line> _line;
  std::map<std::string, bool> _chosen;
  void Damage(const std::string& device, const std::string& name) {
    _world.reset();
    const std::string path = _home.PathOf(device + "/persistent/" + name);
    Engine::ReadFile(path);  // it is there
    Engine::WriteFileAtomically(path, "damaged");
  }
};

TEST_F(AccountJourney, ALinkedGameIsFoundOnAnotherDeviceAndAfterDamage) {
  PlayOn("phone");
  const int64_t account = Account();
  bool isShown = false;
  auto& platform = _world->Get<Engine::PlatformAchievements>();
  platform.ShowScreen = [&isShown] { isShown = true; };
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  EXPECT_EQ(Account(), account);
  const auto message = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_message");
  EXPECT_TRUE(RunUntil([this] {
    const auto user = _world->Get<OutsideAccounts>().UserOf("Google");
    return user && user->Name == GamerIdProvider::LastPseudoOnDevice(Account());
  })) << "who has several knows by it whose game each leads to";
  const auto isHeTold = [&message] {
    return Engine::Contains(message->Get<Engine::Text>()->GetText(), "Google Play");
  };
  EXPECT_TRUE(RunUntil(isHeTold)) << "what leads back there";
  // From now on he sees there, too, what he has achieved.
  ASSERT_TRUE(RunUntil([&platform] { return !platform.All().empty(); }));
  TapOnPopup("_achievementsButton");
  EXPECT_TRUE(isShown);

  PlayOn("tablet");
  EXPECT_NE(Account(), account);
  constexpr int64_t SOMEBODY = 42;
  FriendProvider::Instance().Pretend({SOMEBODY}, FriendProvider::FriendshipStatus::Confirmed);
  BecomeMember();
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  WaitForSlowLogin();
  bool isTold = false;
  ASSERT_TRUE(RunUntil([&isTold] {
    isTold |= IsToldOfMembership();
    return IsAt(GameState::MainMenu);
  }));
  EXPECT_FALSE(isTold) << "he has never been a member";
  EXPECT_FALSE(FriendProvider::Instance().Find(SOMEBODY)) << "that is the friend of who played here before";
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(Account(), account);
  EXPECT_TRUE(IsLinked("Google"));
  PlayOn("tablet");
  EXPECT_EQ(Account(), account) << "the device remembers it";

  // One damaged file costs nothing, and with both the link still leads back.
  Damage("phone", "Preferences.json");
  PlayOn("phone");
  EXPECT_EQ(Account(), account);
  Damage("phone", "Preferences.json");
  Damage("phone", "Visitor-Preferences.json");
  PlayOn("phone");
  EXPECT_NE(Account(), account);
  PopupManager::Instance().CloseAllPopup();  // which says what has happened
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(Account(), account);
}

// The server hears of bookmarks a while later.
TEST_F(AccountJourney, WhatHeHasMarkedIsSavedWhenHeLetsOthersPlayAndIsNoneOfTheirs) {
  const auto mark = [] {
    for (const auto& creature : PlayerSave::Instance().AllCreatures())
      if (creature->CreatureBookmarkIndex > 0) return creature->CreatureBookmarkIndex;
    return 0;
  };
  PlayOn("phone");
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  CreatureBookmarkController::Instance().AddToRequestList(
      *PlayerSave::Instance().AllCreatures().front()->Data, 2);
  PopupManager::Instance().Show(PopupSettings::POPUP_ID);
  PopupManager::Instance().GetLastPopupOpened()->Add<Page>();
  ChangePlayer();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  LogIn();
  EXPECT_EQ(mark(), 0);

  PlayOn("tablet");
  EXPECT_EQ(mark(), 0);
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_EQ(mark(), 2);
  EXPECT_NE(Tracked(), "") << "chosen in a popup that was open when he left";

  // Without a line, it waits until he is here again.
  PlayOn("tablet");
  _line->Break();
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  CreatureBookmarkController::Instance().AddToRequestList(
      *PlayerSave::Instance().AllCreatures().front()->Data, 3);
  ChangePlayer();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  _line->Mend();
  LogIn();
  EXPECT_EQ(mark(), 0);
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_TRUE(RunUntil([&] { return mark() == 3; }));
}

// Then the game server never sees the token of a social network.
TEST_F(AccountJourney, AServerMayWantTokensExchanged) {
  StartGame(Player::IsAbsent);
  Backend().Change([](Backend::Settings& server) { server.DisabledServices = {"FORCEFBUNSAFELOGIN"}; });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  OpenAccount();
  TapOnPopup("_facebook");
  EXPECT_TRUE(RunUntil([] { return IsLinked("Facebook"); }));
}

TEST_F(AccountJourney, TheClerkDeletesAnAccount) {
  PlayOn("phone");
  const int64_t account = Account();
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  DeleteAccount(Line::BreaksAtLastWord);
  EXPECT_NE(Account(), account);

  PlayOn("tablet");
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); })) << "nobody has this account any more";
  EXPECT_NE(Account(), account);
}

TEST_F(AccountJourney, ADeletedGameTakesNoLinkOfAnotherWithIt) {
  PlayOn("phone");
  const int64_t old = Account();
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));

  PlayOn("tablet");
  TapLink();
  SeePopup(PopupMultilogSwitch::POPUP_ID);
  TapOnPopup("_cancelButton");
  LeavePicture("KeptGame");
  EXPECT_FALSE(_world->Get<OutsideAccounts>().UserOf("Google"));
  DeleteAccount();
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(Account(), old);
}

// He has linked his game already, and finds another one behind a further account.
TEST_F(AccountJourney, WhoHasAnotherLinkCanGetBackToTheGameThatHeLeaves) {
  PlayOn("phone");
  const int64_t other = Account();
  OpenAccount();
  TapOnPopup("_facebook");
  ASSERT_TRUE(RunUntil([] { return IsLinked("Facebook"); }));

  PlayOn("tablet");
  const int64_t present = Account();
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  PopupManager::Instance().CloseAllPopup();
  EXPECT_EQ(Tracked(), "");
  _world->AddObject("Page").Add<Page>();
  OpenAccount();
  TapOnPopup("_facebook");
  SeePopup(PopupCredentialConflict::POPUP_ID);
  LeavePicture("TwoWaysToTheOtherGame");
  TapOnPopup("_keepRemoteButton");
  SeePopup(PopupMultilogConfirmation::POPUP_ID);
  LeavePicture("LinksMove");
  const auto warning = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_visitorWarning");
  EXPECT_THAT(warning->Get<Engine::Text>()->GetText(), testing::HasSubstr("will lead to the other"));
  TapOnPopup("_cancelButton");
  SeePopup(PopupCredentialConflict::POPUP_ID);
  _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
  TapOnPopup("_switchAccountButton");
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_EQ(Account(), other);
  EXPECT_EQ(Tracked(), "");

  PlayOn("laptop");
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_EQ(Account(), present) << "its other link still leads there";
  EXPECT_NE(Tracked(), "") << "chosen on a page that was open when he left";
}

// She can't sign in to the account with which her game is linked any more.
TEST_F(AccountJourney, WhoIsSignedInToNoLinkIsWarnedBeforeSheLeavesHerGame) {
  PlayOn("phone");
  const int64_t other = Account();
  OpenAccount();
  TapOnPopup("_facebook");
  ASSERT_TRUE(RunUntil([] { return IsLinked("Facebook"); }));

  PlayOn("tablet");
  const int64_t present = Account();
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  _world->Get<OutsideAccounts>().SignOut("Google");
  PlayOn("tablet");
  ASSERT_EQ(Account(), present);
  ASSERT_FALSE(IsLinked("Google"));
  OpenAccount();
  TapOnPopup("_facebook");
  SeePopup(PopupMultilogSwitch::POPUP_ID);
  LeavePicture("TwoGamesWithALostLink");
  TapOnPopup("_switchButton");
  SeePopup(PopupMultilogConfirmation::POPUP_ID);
  LeavePicture("LostLink");
  const auto warning = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_visitorWarning");
  EXPECT_EQ(warning->Get<Engine::Text>()->GetText(), Localize("IDS_MULTILOG_WARNING"));
  _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_EQ(Account(), other);

  PlayOn("laptop");
  TakeOtherGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  SeeMainMenu();
  EXPECT_EQ(Account(), present) << "should she ever sign in there again";
}

TEST_F(AccountJourney, WhoLosesHisSessionWhileHeIsAskedGetsItBack) {
  PlayOn("phone");
  TapLink();
  ASSERT_TRUE(RunUntil([] { return IsLinked("Google"); }));
  PlayOn("tablet");
  TapLink();
  SeePopup(PopupMultilogSwitch::POPUP_ID);
  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
      std::make_exception_ptr(OrvexNet::DisconnectionBumpException()));
  SeePopup(PopupNetworkError::POPUP_ID);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupMultilogSwitch::POPUP_ID));
  TapOnPopup("_button");
  EXPECT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  EXPECT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(PopupNetworkError::POPUP_ID); }));
}

TEST_F(AccountJourney, WhetherAdvertisementsMaySuitHimIsAskedOnce) {
  {
    PlayOn("phone");
    _world->Get<Advertiser>().WantsToKnowPlayer = true;
    const auto watching = Advertisements::Watch(AdPlacementName::MAIL);
    SeePopup(PopupConfirmation::POPUP_ID);
    Engine::PressBackButton();
    ASSERT_TRUE(RunUntil([&] { return watching.IsDone(); }));
    EXPECT_FALSE(watching.Result()) << "he hasn't answered, and is asked another time";
  }
  for (const bool isFirst : {true, false}) {
    PlayOn("phone");
    Advertiser& advertiser = _world->Get<Advertiser>();
    advertiser.WantsToKnowPlayer = true;
    const auto watching = Advertisements::Watch(AdPlacementName::MAIL);
    if (isFirst) {
      SeePopup(PopupConfirmation::POPUP_ID);
      TapOnPopup("_confirmButton");
    }
    EXPECT_TRUE(RunUntil([&] { return watching.IsDone(); }));
    EXPECT_TRUE(advertiser.MayKnowPlayer);
  }
}

TEST_F(AccountJourney, TheGameCanBeClosedDuringAnAdvertisement) {
  PlayOn("phone");
  _world->Get<Advertiser>().UsualEnd = nullptr;
  Advertisements::Watch(AdPlacementName::MAIL).Forget();
  EXPECT_TRUE(_world->Get<Advertiser>().Shown());
  ASSERT_TRUE(GlobalMusicPlayer::Instance().IsPlayingMusic()) << "it is to go on afterwards";
  _world.reset();
}

TEST_F(AccountJourney, SettingsSurviveARestart) {
  for (const bool isOn : {false, true}) {
    PlayOn("phone");
    PopupManager::Instance().Show(PopupSettings::POPUP_ID);
    SeePopup(PopupSettings::POPUP_ID);
    auto& popup = *PopupManager::Instance().GetLastPopupOpened();
    for (const char* const name : {"_sound", "_music", "_metricSystem"}) {
      const auto toggle = Orvex::FindObject(popup, name)->GetBelow<Engine::Toggle>();
      if (isOn) {
        EXPECT_EQ(toggle->IsOn(), _chosen[name]) << name;
      } else {
        Engine::Tap(*toggle);
        _chosen[name] = toggle->IsOn();
      }
    }
    _world->Step();
  }
}

// Nobody gets back to his present one afterwards, so that nothing may break on the way.
TEST_F(AccountJourney, WhoTakesTheOtherGameAndAllLinksWithItGetsThereWhateverHappens) {
  PlayOn("phone");
  const int64_t other = Account();
  OpenAccount();
  TapOnPopup("_facebook");
  ASSERT_TRUE(RunUntil([] { return IsLinked("Facebook"); }));
  enum class Mishap { AnswerIsLost, GameIsClosed };
  const struct {
    const char *Device, *Button, *Service;
    Mishap Happens;
  } cases[] = {{"tablet", "_platformLogin", "Google", Mishap::AnswerIsLost},
               {"laptop", "_gameCenter", "GameCenter", Mishap::GameIsClosed}};
  for (const auto& [device, button, service, happens] : cases) {
    SCOPED_TRACE(device);
    PlayOn(device);
    OpenAccount();
    TapOnPopup(button);
    ASSERT_TRUE(RunUntil([service] { return IsLinked(service); }));
    PopupManager::Instance().CloseAllPopup();
    OpenAccount();
    TapOnPopup("_facebook");
    SeePopup(PopupCredentialConflict::POPUP_ID);
    SeeLevel("_localSave");
    SeeLevel("_remoteSave");
    LeavePicture("TwoGamesWithLinks");
    TapOnPopup("_keepRemoteButton");
    SeePopup(PopupMultilogConfirmation::POPUP_ID);
    SeeLevel("_saveDescription");
    LeavePicture("OtherGameWithLinks");
    _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
    // Whose the account is, and that the present game has given up its links.
    if (happens == Mishap::AnswerIsLost) _line->PiecesUntilCut = 4;
    TapOnPopup("_confirmButton");
    ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
    if (happens == Mishap::GameIsClosed) PlayOn(device);
    SeeMainMenu();
    EXPECT_EQ(Account(), other);
    EXPECT_TRUE(IsLinked(service));
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupAddCredentialError::POPUP_ID));
  }
}

}  // namespace
}  // namespace Zal
