// A player who wants to log in with an account of a platform, too.
#include "engine/scene/template.h"
#include "events/session_events.h"
#include "net/auth/login_requests.h"
#include "net/auth/login_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/connectivity_controller.h"
#include "session/login/credential_listener.h"
#include "session/login/login_buttons.h"
#include "session/login/login_manager.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

using OrvexNet::ConflictResolution;

// Its user is signed in, but the game server doesn't know it.
class Platform : public OrvexNet::LoginService {
 public:
  using LoginService::LoginService;
  std::string_view Identifier() const override { return "Platform"; }
  bool IsValid() const override { return IsInstalled; }
  bool CanAutoLogin() const override { return false; }
  bool IsConnected() const override { return true; }
  bool IsFound(const OrvexNet::GetCredentialsResponse&) override { return false; }
  bool IsSameAccount(const OrvexNet::GetCredentialsResponse&) const override { return false; }
  void ThirdPartyLogout() override {}
  Engine::Task<Ptr<OrvexNet::BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken) override {
    throw Engine::NotSupported("not in this test");
  }
  Engine::Task<Ptr<OrvexNet::SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    return Proof.GetTask();
  }
  bool IsInstalled = true;
  const Engine::TaskSource<Ptr<OrvexNet::SfcRequest>> Proof;  // of who he is there
};

class CredentialsTest : public GameFixture {
 protected:
  void SetUp() override {
    StartGame(Player::IsAbsent);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    _platform = New<Platform>(OrvexNetWrapper::GetService<OrvexNet::LoginMethodServices>());
  }
  void TearDown() override { _platform = nullptr; }
  Ptr<Platform> _platform;
};

TEST_F(CredentialsTest, AMethodThatCannotBeAddedIsReported) {
  int failures = 0;
  EventDelegate::AddCredentialErrorEvent.Add([&failures] { failures++; });
  LoginManager& manager = LoginManager::Instance();
  const int64_t account = manager.AccountId();
  auto adding = manager.Start(manager.AddCredential(*_platform));
  _world->Step(3, 1.0f);
  EXPECT_TRUE(_world->Find<ConnectivityController>()->Owner().FindChild("_wheel")->IsActive())
      << "he sees that it takes its time";
  _platform->Proof.SetFailure(Engine::InvalidOperation("The platform doesn't know him any more."));
  EXPECT_TRUE(RunUntil([&] { return !adding.IsRunning(); }));
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen("PopupAddCredentialError"));
  _platform->IsInstalled = false;
  adding = manager.Start(manager.AddCredential(*_platform));
  EXPECT_TRUE(RunUntil([&] { return !adding.IsRunning(); }));
  EXPECT_EQ(failures, 2);
  EXPECT_FALSE(manager.IsLoginInProgress);
  EXPECT_EQ(manager.AccountId(), account);
}

TEST_F(CredentialsTest, AConflictWithoutAWayOutIsCancelled) {
  const auto listener = New<CredentialListener>();
  listener->OnConflict({*_platform, 7, {ConflictResolution::LocalAccount}});
  EXPECT_EQ(_platform->AddCredentialTask()->SelectedConflictResolution, ConflictResolution::Cancel);
}

TEST_F(CredentialsTest, OnlyPossibleAnswersAreOffered) {
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  const auto listener = New<CredentialListener>();
  using enum ConflictResolution;
  listener->OnConflict({*_platform, 7, {LocalAccount, SwitchAccount, Cancel}});
  SeePopup("PopupCredentialConflict");
  LeavePicture("CredentialConflict");
  auto& popup = *PopupManager::Instance().GetLastPopupOpened();
  EXPECT_FALSE(Orvex::FindObject(popup, "_keepRemoteButton")->IsActive());
  TapOnPopup("_keepLocalButton");
  EXPECT_EQ(_platform->AddCredentialTask()->SelectedConflictResolution, LocalAccount);
}

TEST_F(CredentialsTest, ALoginNeedsAnInstalledMethodAndNoSession) {
  std::string answers;
  const auto answer = [&](bool success) { answers += success ? "+" : "-"; };
  LoginManager& manager = LoginManager::Instance();
  manager.Login(answer);
  manager.Disconnect();
  ASSERT_TRUE(RunUntil([&] { return !manager.IsConnected(); }));
  _platform->IsInstalled = false;
  manager.Login(answer, _platform.Get());
  EXPECT_EQ(answers, "+-");
  EXPECT_FALSE(manager.IsLoginInProgress);
  manager.SetLoginMethod(nullptr);
}

TEST_F(CredentialsTest, AButtonConnectsTheAccountWhereThereIsSuchAPlatform) {
  struct PlatformButton : LoginMethodButton {
    PlatformButton() : LoginMethodButton("Platform") {}
  };
  PlatformButton& button = Engine::Instantiate(Engine::Template<PlatformButton>());
  EXPECT_EQ(button.Owner().GetBelow<Engine::Text>()->GetText(), "Connect with Platform");
  _platform->CredentialState = OrvexNet::CredentialState::Connected;
  EventDelegate::FireUserReconnected();
  EXPECT_EQ(button.Owner().GetBelow<Engine::Text>()->GetText(), "Log out of Platform");
  _platform->IsInstalled = false;
  button.Refresh();
  EXPECT_FALSE(button.Owner().IsActive());
}

}  // namespace
}  // namespace Zal
