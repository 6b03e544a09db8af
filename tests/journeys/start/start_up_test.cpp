// From the start of the client to the main menu, and what players see when that fails.
#include <gmock/gmock.h>

#include "backend/framework/command_table.h"
#include "backend/framework/refused.h"
#include "commands/account/get_player_status.h"
#include "commands/session/force_reload.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/server_version.h"
#include "commands/tournaments/tournament_messages.h"
#include "commands/tutorials/tutorial_messages.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/country/country_code_manager.h"
#include "engine/assets/text_asset.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/file.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "features/tutorials/ftue.h"
#include "net/auth/bootstrap.h"
#include "net/auth/visitor.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/runtime/session_information.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/login_gates.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/connectivity_controller.h"
#include "session/login/login_manager.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "session/player/player_save.h"
#include "session/start_up/bootstrap_controller.h"
#include "session/start_up/online_option_cache.h"
#include "session/start_up/user_bootstrap.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/shell/server_wait.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

using testing::AllOf;
using testing::HasSubstr;

class StartUpTest : public GameFixture {
 protected:
  void StartAndAgree() {
    StartGame();
    SeePopup(PopupLegal::POPUP_ID);
    TapPopup();
  }
};

TEST_F(StartUpTest, ANewPlayerAgreesToTheTermsAndGetsToTheMainMenu) {
  std::string timed;
  auto log = std::make_unique<Engine::LogSink>([&timed](const Engine::LogMessage& message) {
    // The network reports on threads of its own.
    static std::mutex lock;
    const std::lock_guard guard(lock);
    if (message.Channel == "ZAL.Monitoring") timed.append(message.Text).append("\n");
  });
  StartAndAgree();
  std::optional<bool> isInClub;
  EventDelegate::PellithClubStatusChecked.Add([&isInClub](bool isMember) { isInClub = isMember; });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(RunUntil([&isInClub] { return isInClub == false; })) << "the web services answer, too";
  const int64_t account = LoginManager::Instance().AccountId();
  EXPECT_NE(account, 0);
  EXPECT_EQ(CountryCodeManager::Instance().CountryCode(), "CA");
  EXPECT_EQ(_world->Get<Engine::Device>().Screen.Size().Width, 540) << "half of a large screen's pixels do";

  StartGame();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu)) << "he isn't asked again";
  log.reset();
  EXPECT_THAT(timed, AllOf(HasSubstr("\nBootstrap took"), HasSubstr("\nResourcesBootstrapModule took"),
                           HasSubstr("\nSfcRequest.Call.j.crg took")));
  EXPECT_EQ(LoginManager::Instance().AccountId(), account);
}

TEST_F(StartUpTest, ABackendThatIsOfflineSaysSoAndCanBeTriedAgain) {
  StartGame();
  Backend().Switch(LocalBackend::State::Offline);
  const std::string message = SeePopup(PopupBasic::POPUP_ID);
  EXPECT_THAT(message, HasSubstr("looked after"));
  EXPECT_THAT(message, HasSubstr("10057"));

  Backend().Switch(LocalBackend::State::Live);
  TapPopup();
  SeePopup(PopupLegal::POPUP_ID);
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, ABackendThatDoesNotAnswerCanBeTriedAgainInPlace) {
  StartGame();
  Backend().Switch(LocalBackend::State::Stopped);
  for (int attempt = 0; attempt < 2; attempt++) {
    EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("Error code: 100"));
    TapPopup();
    ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsLoginInProgress; }));
  }
  Backend().Switch(LocalBackend::State::Live);
  SeePopup(PopupBasic::POPUP_ID);
  TapPopup();
  SeePopup(PopupLegal::POPUP_ID);
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

// New players get it later, from the main menu.
TEST_F(StartUpTest, APlayerDownloadsTheContentOnce) {
  const Engine::TemporaryFolder content;
  const std::string picture(3 << 20, 'x');
  Engine::WriteFileAtomically(content.PathOf("global/Notice.txt"), picture);
  Engine::WriteFileAtomically(content.PathOf("creaturecard/Card.txt"), picture);
  StartGame(Player::IsAbsent);
  Backend().Change([&](Backend::Settings& settings) {
    settings.Content = Engine::Folder(content.Path());
    settings.NewPlayers.Level = 5;
  });
  std::vector<int64_t> progress;
  std::vector<std::string> steps;
  const auto listen = [&] {
    EventDelegate::BootstrapDownloadProgressChangedEvent.Add(
        [&](int64_t current, int64_t total) { progress.push_back(current * 100 / total); });
    EventDelegate::OnPredownloadStepChanged.Add(
        [&](const std::string& status, auto&&...) { steps.push_back(status); });
  };
  listen();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(std::ranges::is_sorted(progress));
  EXPECT_THAT(progress, testing::AllOf(testing::Contains(0), testing::Contains(100)));
  EXPECT_TRUE(RunUntil([&] { return steps.size() > 1 && steps.back() == "Completed"; }));
  const std::optional<AssetIdentifier> notice(AssetIdentifier("global", "Notice.txt"));
  EXPECT_EQ(AssetBundleManager::Instance().LoadAssetSync<Engine::TextAsset>(notice)->Text, picture);

  progress.clear();
  StartGame(Player::IsAbsent);
  Backend().Change([&](Backend::Settings& settings) { settings.Content = Engine::Folder(content.Path()); });
  listen();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_THAT(progress, testing::IsEmpty());
  EXPECT_EQ(AssetBundleManager::Instance().LoadAssetSync<Engine::TextAsset>(notice)->Text, picture);

  // The content may lie at another address after a start of the backend.
  _world->Get<Engine::Bundles>().Cache.Clear();
  StartGame(Player::IsAbsent);
  Backend().Change([&](Backend::Settings& settings) { settings.Content = Engine::Folder(content.Path()); });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(AssetBundleManager::Instance().LoadAssetSync<Engine::TextAsset>(notice)->Text, picture);
}

TEST_F(StartUpTest, ANewPlayerWhoseFirstLoginBreaksIsAskedNoMoreThanOthers) {
  StartAndAgree();
  Backend().Switch(LocalBackend::State::Stopped);
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
  Backend().Switch(LocalBackend::State::Live);
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, NothingLiesOverTheChoiceOfTheLogin) {
  StartGame();
  Backend().Switch(LocalBackend::State::Stopped);
  SeePopup(PopupBasic::POPUP_ID);
  LegislationUtil::AgeGate::SetAgeFromAgeGate(35);
  OrvexNet::LoginService* const guest = OrvexNetWrapper::GetService<OrvexNet::Visitor>().Get();
  const auto listener = _world->Get<LoginGates>().MakeListener();
  listener->OnLoginMethodRequired({{guest, guest}, [](auto&) {}});
  EXPECT_TRUE(LoginManager::Instance().IsFallbackScreenShown);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
}

TEST_F(StartUpTest, ABuildThatIsTooOldLeadsToTheStore) {
  StartGame();
  Backend().Switch(LocalBackend::State::Retired);
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("new version"));
  TapPopup();
  EXPECT_EQ(_world->Get<Engine::Device>().Requests.Latest().size(), 1u);
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen()) << "and there is no way round it";
}

TEST_F(StartUpTest, ASessionThatBreaksOffOnTheWayCanBeTriedAgain) {
  StartAndAgree();
  // At once, before the start-up asks for anything else.
  Engine::Listeners listeners;
  listeners.Add(OrvexNetWrapper::GetService<OrvexNet::SfcConnectivity>()->ConnectivityChanged,
                [&](const OrvexNet::SfcConnectivityStateArgs& change) {
                  if (change.State != OrvexNet::SfcConnectivityState::Connected) return;
                  listeners.Clear();
                  Backend().Switch(LocalBackend::State::Stopped);
                });
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
  Backend().Switch(LocalBackend::State::Live);
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, ASessionThatStaysAwayBeforeTheGameBeginsIsTold) {
  int32_t step = 0;
  const std::function<bool()> moments[] = {
      [] {
        return LoginManager::IsValid() &&
               OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->CurrentProcess() == "GetCredentials";
      },
      [&step] { return step > 6; }};
  for (const auto& isThere : moments) {
    StartGame(Player::IsAbsent);
    step = 0;
    EventDelegate::BootstrapStepActivatedEvent.Add([&step](int32_t index) { step = index; });
    ASSERT_TRUE(RunUntil(isThere));
    Backend().Switch(LocalBackend::State::Stopped);
    ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
    _world->Step(1, 20.0f);
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "it may come back by itself";
    _world->Step(1, 20.0f);
    EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
    Backend().Switch(LocalBackend::State::Live);
    TapPopup();
    EXPECT_TRUE(RunUntilState(GameState::MainMenu));
  }
}

TEST_F(StartUpTest, WhoHasPlayedOnAnotherDeviceWhileHisLineWasAwayIsTold) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntil([] { return IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay(); }));
  _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil([this] {
    _world->Step(0.5f);
    return PopupManager::Instance().IsPopupOpen(PopupNetworkError::POPUP_ID);
  }));
  // For the server, it is this one that is new now.
  _world->Get<Engine::Device>().Identity.UniqueId = "another one";
  Backend().Switch(LocalBackend::State::Live);
  TapPopup();
  EXPECT_TRUE(RunUntil([this] {
    return SeePopup(PopupNetworkError::POPUP_ID).find("on another device") != std::string::npos;
  }));
}

TEST_F(StartUpTest, AServerThatRefusesToAnswerKeepsNobodyWaiting) {
  const auto refuse = [](Backend::Session&, const auto&, auto&) { throw Backend::BadRequest("not today"); };
  StartGame(Player::IsAbsent);
  Backend().AddCommands(
      [&](Backend::CommandTable& commands) { commands.Add<GetServerVersion_Request>(refuse); });
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
  Backend().AddCommands(
      [&](Backend::CommandTable& commands) { commands.Add<HaveLoopInProgress_Request>(refuse); });
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu)) << "there may be a battle to go back to, but nobody tells";
}

TEST_F(StartUpTest, WhatABrokenConnectionSwallowedIsAskedForAgain) {
  const auto asked = std::make_shared<std::atomic<int>>(0);
  StartGame(Player::IsAbsent);
  Backend().AddCommands([asked](Backend::CommandTable& commands) {
    commands.Add<HaveLoopInProgress_Request>([asked](Backend::Session& session, const auto&, auto&) {
      HaveLoopInProgressReceived_Response found;
      found.Result = CommandResults::NO_LOOP_IN_PROGRESS;
      if (++*asked > 1) session.Push(found);
    });
  });
  EXPECT_TRUE(RunUntilState(GameState::MainMenu)) << "only a second question is answered";
}

TEST_F(StartUpTest, APlayerWhoseStateDoesNotArriveCanTryAgain) {
  const auto refuse = [](Backend::Session&, const auto&, auto&) { throw Backend::BadRequest("not today"); };
  StartGame(Player::IsAbsent);
  Backend().AddCommands(
      [&](Backend::CommandTable& commands) { commands.Add<GetPlayerStatus_Request>(refuse); });
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
  Backend().AddCommands([](Backend::CommandTable& commands) {
    commands.Add<GetPlayerStatus_Request>(
        [](Backend::Session&, const auto&, auto& answer) { answer.Result = CommandResults::FAILED; });
  });
  TapPopup();
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached")) << "a refusal is no save either";
  Backend().AddCommands([&](Backend::CommandTable& commands) { commands.Add<GetFtue_Request>(refuse); });
  TapPopup();
  EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr("can't be reached"));
  Backend().AddCommands({});
  TapPopup();
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(FTUE::Instance().IsFTUEComplete());
  EXPECT_TRUE(PlayerSave::Instance().CollectibleSave.IsCollectibleOwned("emote_hello"));
}

TEST_F(StartUpTest, TheServerCanHaveTheGameLoadedAnew) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  Backend().Servers()->Push(LoginManager::Instance().AccountId(), New<ForceReload_Response>());
  EXPECT_THAT(SeePopup(PopupNetworkError::POPUP_ID), HasSubstr("loaded anew"));
  TapPopup();
  _world->SetFocus(false);  // he looks at something else meanwhile
  EXPECT_TRUE(RunUntilState(GameState::Bootstrap));
  EXPECT_FALSE(_world->HasFocus());
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, AGameCanBeReloadedDuringALogin) {
  StartGame(Player::IsAbsent);
  for (const int frames : {5, 2, 1}) {
    ASSERT_TRUE(
        RunUntil([] { return LoginManager::IsValid() && LoginManager::Instance().IsLoginInProgress; }));
    _world->Step(frames, 0.002f);
    EventDelegate::FireReloadingGame();
    FollowGame();
  }
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, ASessionThatIsLostWhilePlayingComesBackByItself) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  const Engine::SceneObject& wheel = *_world->Find<ConnectivityController>()->Owner().FindChild("_wheel");
  Backend().Switch(LocalBackend::State::Stopped);
  EXPECT_TRUE(RunUntil(std::not_fn(isConnected)));
  EXPECT_FALSE(wheel.IsActive());
  _world->Step(3, 1.0f);
  EXPECT_TRUE(wheel.IsActive()) << "the player sees that the game tries";
  Backend().Switch(LocalBackend::State::Live);
  EXPECT_TRUE(RunUntil(isConnected));
  _world->Step();
  EXPECT_FALSE(wheel.IsActive());
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  {
    const ServerWait wait;
    _world->Step(3, 1.0f);
    EXPECT_TRUE(wheel.IsActive()) << "he waits for the web services in the same way";
  }
  _world->Step(3, 0.01f);
  EXPECT_FALSE(wheel.IsActive());
}

TEST_F(StartUpTest, ASessionThatStaysAwayWhilePlayingComesBackWithThePlayersHelp) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil(std::not_fn(isConnected)));
  _world->Step(2, 20.0f);
  EXPECT_THAT(SeePopup(PopupNetworkError::POPUP_ID), HasSubstr("can't be reached"));
  TapPopup();
  EXPECT_THAT(SeePopup(PopupInternetDisconnected::POPUP_ID), HasSubstr("can't be reached"));

  Backend().Switch(LocalBackend::State::Live);
  TapPopup();
  EXPECT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); }));
  EXPECT_TRUE(RunUntil([] { return LoginManager::Instance().IsBootstrapCompleted(); }));
  EXPECT_TRUE(IsAt(GameState::MainMenu)) << "he is where he was";
}

TEST_F(StartUpTest, ALineThatIsBackAfterTwentySecondsBringsTheSessionBackAtOnce) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  const auto now = [this] { return _world->Clock.UnscaledTime(); };
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil(std::not_fn(isConnected)));
  const double begun = now();
  ASSERT_TRUE(RunUntil([&] { return now() >= begun + 20; }));
  Backend().Switch(LocalBackend::State::Live);
  const double back = now();
  ASSERT_TRUE(RunUntil(isConnected));
  EXPECT_LT(now() - back, 10) << "four seconds between attempts, and a busy machine logs in more slowly";
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
}

TEST_F(StartUpTest, WhoIsPlayingWhenTheServersCloseReadsWhy) {
  for (const auto& [state, text] : {std::pair(LocalBackend::State::Offline, "looked after"),
                                    std::pair(LocalBackend::State::Retired, "new version")}) {
    StartGame(Player::IsAbsent);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    Backend().Switch(LocalBackend::State::Stopped);
    ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
    _world->Step(2, 20.0f);
    SeePopup(PopupNetworkError::POPUP_ID);
    Backend().Switch(state);
    TapPopup();
    EXPECT_THAT(SeePopup(PopupBasic::POPUP_ID), HasSubstr(text));
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupInternetDisconnected::POPUP_ID));
  }
}

// Versions are checksums, which may as well be lower than the last.
TEST_F(StartUpTest, WhoComesBackToOtherDataLoadsTheGameAnew) {
  StartGame(Player::IsAbsent);
  for (const int64_t version : {int64_t(1), std::numeric_limits<int64_t>::max()}) {
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    const LoginManager& manager = LoginManager::Instance();
    const int64_t current = manager.LoadedDataVersion();
    EXPECT_EQ(LoginManager::ServerDataVersion(), current);
    manager.OnlineOptions().SaveOnlineOptionsCache(version, manager.OnlineOptions().GetCachedGameVersion());
    EXPECT_TRUE(manager.AreOnlineOptionsOutdated());
    EXPECT_THAT(SeePopup(PopupNetworkError::POPUP_ID), HasSubstr("loaded anew"));
    TapPopup();
    ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_EQ(LoginManager::Instance().LoadedDataVersion(), current);
  }
}

// The session that goes on is still that of the old data.
TEST_F(StartUpTest, DataThatIsPublishedWhileHePlaysIsLoadedOnce) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const int64_t published = LoginManager::Instance().LoadedDataVersion();
  OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->UpdateOnlineOptionsVersion(1);
  EXPECT_THAT(SeePopup(PopupNetworkError::POPUP_ID), HasSubstr("loaded anew"));
  TapPopup();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(LoginManager::ServerDataVersion(), published);
  _world->Step(20, 0.1f);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupNetworkError::POPUP_ID));
}

// One feature's failing command costs nobody the game.
TEST_F(StartUpTest, WhoseTournamentsCantBeReadPlaysAllTheSame) {
  StartGame(Player::IsAbsent);
  Backend().AddCommands([](Backend::CommandTable& commands) {
    commands.Add<GetTournament_Request>(
        [](Backend::Session&, const GetTournament_Request&, GetTournament_Response&) {
          throw Backend::Refused(CommandResults::FAILED);
        });
  });
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(LoginManager::Instance().IsConnected());
}

TEST_F(StartUpTest, APlayerWhoTurnsAwayFindsHisSessionAgain) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  _world->SetPaused(true);
  EXPECT_TRUE(RunUntil(std::not_fn(isConnected)));
  _world->SetPaused(false);
  EXPECT_TRUE(UIManager::Instance().IsInputsAllBlocked());
  EXPECT_TRUE(RunUntil([] { return !LoginManager::Instance().IsAutoReloginInProgress; }));
  EXPECT_TRUE(isConnected());
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
}

TEST_F(StartUpTest, WhoHasLoggedOutChoosesHowToLogIn) {
  StartAndAgree();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
  EXPECT_NE(SeePopup(PopupLegal::POPUP_ID), "") << "whoever it is has agreed to nothing yet";
  TapPopup();
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsFallbackScreenShown; }));
  _world->Step(40, 0.5f);
  Engine::SceneObject& connection = _world->Find<ConnectivityController>()->Owner();
  EXPECT_FALSE(Orvex::FindObject(connection, "_message")->IsActive()) << "nobody waits for the server";
  LeavePicture();
  TapPart(_world->Find<BootstrapController>()->Owner(), "_visitorButton");
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

TEST_F(StartUpTest, AGameThatIsReloadedWhileItsSessionComesBackLogsInAnew) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SfcConnectivity>();
  const auto isAway = [&session] { return session->State() == OrvexNet::SfcConnectivityState::Disconnected; };
  Backend().Switch(LocalBackend::State::Stopped);
  ASSERT_TRUE(RunUntil(isAway));
  Backend().Switch(LocalBackend::State::Live);
  ASSERT_TRUE(RunUntil(std::not_fn(isAway)));
  EventDelegate::FireReloadingGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  EXPECT_TRUE(RunUntilState(GameState::MainMenu));
}

}  // namespace
}  // namespace Zal
