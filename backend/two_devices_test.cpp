// A player has two devices, and two accounts at another service. Whatever he does with them, in whatever order, each game
// that he hasn't given up stays within his reach.
#include "backend/test_client.h"
#include "commands/support/support_messages.h"
#include "engine/files/temporary_folder.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_preferences.h"
#include "net/auth/login_requests.h"
#include "net/runtime/preferences.h"

namespace Backend {
namespace {

using namespace OrvexNet;

using Engine::New;
using Engine::Ptr;

struct Player {
  std::string Name;
  // At the other service, by device.
  std::map<std::string, std::string> SignedIn;
  // Those that he has begun, without those that he has deleted, or left although he was warned.
  std::set<int64_t> Games;
};

class Google : public LoginService {
 public:
  Google(const TestClient& client, const Player& player, std::string& user)
      : LoginService(client.Get<LoginMethodServices>()),
        _requests(client.Get<LoginRequestHelper>()),
        _player(player),
        _user(user),
        _signIn(New<SignIn>(*this)) {}

  std::string_view Identifier() const override { return "Google"; }
  bool IsValid() const override { return true; }
  bool CanAutoLogin() const override { return false; }
  bool IsConnected() const override { return !_user.empty(); }
  bool IsFound(const GetCredentialsResponse& account) override { return account.Google.has_value(); }
  bool IsSameAccount(const GetCredentialsResponse& account) const override {
    return account.Google && account.Google->Id == _user;
  }
  void ThirdPartyLogout() override { _user.clear(); }
  Ptr<SteppedTask> AuthenticationTask() const override { return _signIn; }
  Engine::Task<Ptr<BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken) override {
    const auto request = New<LoginRequest<GoogleIdentity>>();
    request->Credential = {_user, "secret"};
    _requests->Fill(*request);
    return Engine::Task<Ptr<BaseLoginRequest>>::Done(request);
  }
  Engine::Task<Ptr<SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    const auto request = New<AddCredentialRequest<GoogleIdentity>>();
    request->Credential = {_user, "secret"};
    return Engine::Task<Ptr<SfcRequest>>::Done(request);
  }

  // Whom he chooses when he is asked who he is.
  std::string Choice = "mine";

 private:
  struct SignIn : SteppedTask {
    explicit SignIn(Google& google) : Service(google) {}
    Engine::Routine RunImpl() override {
      if (Service._user.empty()) Service._user = Service._player.Name + Service.Choice;
      co_return;
    }
    Google& Service;
  };
  const Ptr<LoginRequestHelper> _requests;
  const Player& _player;
  std::string& _user;
  const Ptr<SteppedTask> _signIn;
};

class Device : public TestClient, public ICredentialListener {
 public:
  Device(const Engine::Folder& home, const Servers& backend, Player& player, const std::string& name)
      : TestClient(Engine::Folder(home.PathOf(name)), backend),
        _player(player),
        _google(std::make_unique<Google>(*this, player, player.SignedIn[name])) {
    Start();
  }

  // In the settings, with one of his accounts there. When there is another game, he takes it, or stays with this one.
  enum class Choice { Other, Present };
  void Link(const std::string& user, Choice choice) {
    _choice = choice;
    _google->Choice = user;
    _google->AddCredentialTask()->Listener =
        Ptr<ICredentialListener>(std::shared_ptr<ICredentialListener>(std::shared_ptr<void>(), this));
    Await(SteppedTask::Run(_google->AddCredentialTask()));
    if (!IsConnected()) Start();
  }
  // Then he is asked how he wants to play.
  void LogOutAndPlayAs(const std::string& user) {
    _google->Logout();
    End();
    _google->Choice = user;
    if (user == "guest") {
      Start(Get<Visitor>().Get());
    } else {
      Start(_google.get());
    }
  }
  void Delete() {
    using namespace Zal;
    _player.Games.erase(Ping());
    for (const auto& [topic, answer, text] :
         {std::tuple(WriteToSupport_Request::DELETE_ACCOUNT, "", "please"),
          std::tuple("", SupportAnswers::DELETE_ACCOUNT, "yes"), std::tuple("", "", "NEXT")}) {
      const auto request = New<WriteToSupport_Request>();
      request->Topic = topic;
      request->Answer = answer;
      request->Text = text;
      Send(request);
    }
    _google->ThirdPartyLogout();
    if (const auto visitor = Get<Visitor>(); visitor->CredentialState == CredentialState::Connected)
      visitor->Forget();
    Get<Preferences>()->Reset();
    Get<LoginPreferences>()->SaveLastAccountId(0);
    End();
    Start(Get<Visitor>().Get());
  }
  void Start(LoginService* method = nullptr) {
    Bootstrap::Args args;
    args.LoginMethod = method;
    args.Listener =
        Ptr<IBootstrapListener>(std::shared_ptr<IBootstrapListener>(std::shared_ptr<void>(), this));
    Await(Bootstrap::Run(Get<Bootstrap>(), args));
    EXPECT_TRUE(IsConnected()) << Engine::Describe(Get<Bootstrap>()->Error());
    _player.Games.insert(Ping());
  }

 private:
  void Await(Engine::Routine routine) {
    const auto run = World.Routines.Start(std::move(routine));
    EXPECT_TRUE(RunUntil([&run] { return !run.IsRunning(); }));
  }
  void End() {
    Get<IGameServer>()->Disconnect(std::make_exception_ptr(DisconnectionShutdownException()));
    World.Step(3, 0.001f);
  }
  void OnConflict(const ConflictArgs& args) override {
    const bool leaves = _choice == Choice::Other;
    if (leaves) _player.Games.erase(Get<SessionInformation>()->AccountId().value());
    args.Resolve(leaves ? args.AvailableResolutions.front() : ConflictResolution::Cancel);
  }
  // Nobody warns him of anything.
  void OnCollision(const CollisionArgs& args) override {
    args.Resolve(_choice == Choice::Other ? CollisionResolution::SwitchAccount : CollisionResolution::Logout);
  }

  Player& _player;
  Choice _choice = Choice::Present;
  const std::unique_ptr<Google> _google;
};

struct Step {
  const char* Where;
  void (*Do)(Device& device);
};
constexpr auto LINK = [](Device& device) { device.Link("mine", Device::Choice::Other); };
constexpr auto LINK_AND_KEEP_PRESENT = [](Device& device) { device.Link("mine", Device::Choice::Present); };
constexpr auto LINK_SPARE = [](Device& device) { device.Link("spare", Device::Choice::Other); };
constexpr auto LOG_IN_ANEW = [](Device& device) { device.LogOutAndPlayAs("mine"); };
constexpr auto PLAY_AS_GUEST = [](Device& device) { device.LogOutAndPlayAs("guest"); };
constexpr auto DELETE = [](Device& device) { device.Delete(); };

struct Order {
  const char* Name;
  std::vector<Step> Steps;
};

TEST(TwoDevicesTest, NoOrderOfLinkingChoosingDeletingAndLoggingOutLosesAGame) {
  const Order orders[] = {{"a new game is deleted that was never linked",
                           {{"phone", LINK}, {"tablet", LINK_AND_KEEP_PRESENT}, {"tablet", DELETE}}},
                          {"a guest logs in with an account that has a game, and deletes that",
                           {{"phone", LINK}, {"tablet", LOG_IN_ANEW}, {"tablet", DELETE}}},
                          {"a guest takes the other game, and deletes that",
                           {{"phone", LINK}, {"tablet", LINK}, {"tablet", DELETE}, {"phone", PLAY_AS_GUEST}}},
                          {"a linked game is left for that of another account",
                           {{"phone", LINK},
                            {"tablet", LINK_SPARE},
                            {"phone", PLAY_AS_GUEST},
                            {"phone", LINK_SPARE},
                            {"phone", DELETE}}}};
  const Engine::TemporaryFolder server;
  Settings settings{Engine::Folder(server)};
  settings.RequestHashWord = "fable";
  settings.RequestSigningWord = "quill";
  settings.NewPlayers.HasTeam = false;
  const Servers backend(settings);
  for (const Order& order : orders) {
    SCOPED_TRACE(order.Name);
    const Engine::TemporaryFolder home;
    Player player{order.Name};
    for (const Step& step : order.Steps) {
      Device device(Engine::Folder(home), backend, player, step.Where);
      step.Do(device);
    }
    std::set<int64_t> missing = player.Games;
    for (const std::string name : {"phone", "tablet"}) {
      Device device(Engine::Folder(home), backend, player, name);
      for (const std::string way : {"guest", "mine", "spare"}) {
        device.LogOutAndPlayAs(way);
        missing.erase(device.Ping());
      }
    }
    EXPECT_TRUE(missing.empty());
  }
}

}  // namespace
}  // namespace Backend
