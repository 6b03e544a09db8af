// The whole way to a session, against a backend on this machine.
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/testing/expected_mistake.h"
#include "engine/web/test_server.h"
#include "net/auth/auth_services.h"
#include "net/auth/bootstrap.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_preferences.h"
#include "net/auth/login_requests.h"
#include "net/auth/token_mask.h"
#include "net/auth/visitor.h"
#include "net/protocol/game_server.h"
#include "net/protocol/protocol_fixture.h"
#include "net/protocol/protocol_services.h"
#include "net/runtime/network_information.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/transport_services.h"
#include "net/webservices/status.h"
#include "net/webservices/web_services.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// A platform whose user is signed in from the start.
class Google : public LoginService {
 public:
  explicit Google(const Ptr<LoginMethodServices>& services) : LoginService(services) {}
  std::string_view Identifier() const override { return Name; }
  bool IsValid() const override { return Valid; }
  bool CanAutoLogin() const override { return AutoLogin; }
  bool IsConnected() const override { return User != ""; }
  bool IsFound(const GetCredentialsResponse& account) override { return account.Google.has_value(); }
  bool IsSameAccount(const GetCredentialsResponse& account) const override {
    return account.Google && account.Google->Id == User;
  }
  void ThirdPartyLogout() override { User = ""; }
  Engine::Task<Ptr<BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken) override {
    if (!AutoLogin) throw Engine::InvalidOperation("refused");
    const auto request = New<LoginRequest<GoogleIdentity>>();
    request->Credential = {User, "token"};
    return Engine::Task<Ptr<BaseLoginRequest>>::Done(request);
  }
  Engine::Task<Ptr<SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    const auto request = New<AddCredentialRequest<GoogleIdentity>>();
    request->Credential = {User, "token"};
    return Engine::Task<Ptr<SfcRequest>>::Done(request);
  }
  std::string Name = "Google", User = "g7";
  bool Valid = true, AutoLogin = false;
};

// Another one, with an account of its own there.
class Apple : public Google {
 public:
  explicit Apple(const Ptr<LoginMethodServices>& services) : Google(services) { Name = "Apple"; }
  bool IsFound(const GetCredentialsResponse& account) override { return account.Apple.has_value(); }
  bool IsSameAccount(const GetCredentialsResponse& account) const override {
    return account.Apple->Id == User;
  }
  Engine::Task<Ptr<SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    const auto request = New<AddCredentialRequest<AppleIdentity>>();
    request->Credential.UserId = User;
    request->Credential.RefreshToken = "token";
    return Engine::Task<Ptr<SfcRequest>>::Done(request);
  }
};

class AuthTest : public testing::Test, public IBootstrapListener, public ICredentialListener {
 protected:
  AuthTest() {
    const auto network = Get<NetworkInformation>();
    network->RootUrl = "http://" + Web.Address() + "/";
    network->GameServerUrl = "localhost";
    network->GameServerPort = Game.Port();
    network->GameServerSecure = false;
  }
  ~AuthTest() override { Services->Dispose(); }

  template <class T>
  Ptr<T> Get() const {
    return Services->GetService<T>();
  }
  bool RunUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [this] { World.Step(0.001f); });
  }
  Engine::RoutineHandle Start() {
    Bootstrap::Args args;
    args.Listener =
        Ptr<IBootstrapListener>(std::shared_ptr<IBootstrapListener>(std::shared_ptr<void>(), this));
    args.ThirdPartyIdentifiers = Identify;
    const std::lock_guard lock(Lock);
    Commands.clear();
    return World.Routines.Start(Bootstrap::Run(Get<Bootstrap>(), args));
  }
  // The outcome of a login.
  std::string Boot() {
    const auto run = Start();
    if (!RunUntil([&run] { return !run.IsRunning(); }))
      return "still in " + std::string(Get<Bootstrap>()->CurrentProcess());
    return Get<Bootstrap>()->Continue() ? "in" : Engine::Describe(Get<Bootstrap>()->Error());
  }
  bool HasReceived(const std::string& command) {
    const std::lock_guard lock(Lock);
    return Engine::Contains(Commands, command);
  }
  // The connection breaks at this command, once.
  void BreakAt(const std::string& command) {
    const std::lock_guard lock(Lock);
    Fatal = command;
  }
  void EndSession(std::exception_ptr reason = nullptr) {
    Get<IGameServer>()->Disconnect(reason);
    World.Step(3, 0.001f);
  }

  void AnswerGame(TestServer& server, const ReceivedCommand& command) {
    const std::lock_guard lock(Lock);
    if (command.Fields->Contains("vn")) {
      const SessionValue name = (*command.Fields)["vn"], secret = (*command.Fields)["vs"];
      Visitors.push_back(name.ToText() + secret.ToText());
      Answers["c.ea"]["cv"] = New<GameServerMap>(GameServerMap{{"vn", name}, {"vs", secret}});
    }
    if (command.Name == "c.es" && command.Name != Fatal && Answers["c.es"].Get<std::string>("r") == "S")
      Answers["c.ea"]["cs"] =
          New<GameServerMap>(GameServerMap{{"su", (*command.Fields)["su"]}, {"sr", std::string("token")}});
    if (const auto named = command.Fields->Get<Ptr<GameServerMap>>("tpi"))
      AttributionId = named->Get<Ptr<GameServerMap>>("ad")->Get<std::string>("aid");
    if (command.Name == "c.gi") BirthDate = command.Fields->Get<int64_t>("b");
    if (command.Name != "c.gt" && command.Name != "c.r" && command.Name != "c.gs")
      Commands.push_back(command.Name);
    if (command.Name == Fatal) {
      Fatal.clear();
      return server.Kill();
    }
    GameServerMap fields{{"t", 1'000'000'000'000}, {"l", SessionList()}};
    if (command.Name.starts_with("c.l")) fields = Login;
    if (const auto answer = Answers.find(command.Name); answer != Answers.end()) fields = answer->second;
    server.Respond(command, std::move(fields));
    if (command.Name.starts_with("c.l")) server.Push("c.gtk", {{"tk", "TOKEN"}, {"s", 1}});
  }
  void AnswerWeb(int socket) {
    const std::string request = Engine::TestServer::ReceiveRequest(socket);
    const std::lock_guard lock(Lock);
    Engine::TestServer::Respond(
        socket, "200 OK",
        Engine::Contains(request, "/status/v3") ? StatusAnswer : R"({"uri": "/x", "data": {}})");
  }

  void OnLoginMethodRequired(const LoginMethodRequiredArgs& args) override {
    Asked.push_back(std::to_string(args.AvailableServices.size()) + " methods");
    args.SetLoginService(*Get<Visitor>());
  }
  void OnCoppaGate(int32_t ageLimit) override {
    Asked.push_back("coppa " + std::to_string(ageLimit));
    Get<Coppa>()->SetState(LegislationState::Overage);
  }
  void OnGdprGate(int32_t) override { Asked.push_back("gdpr"); }
  void OnTermsOfServiceGate(TermsOfServiceResult) override {
    Asked.push_back("terms");
    Get<TermsOfService>()->Agree();
  }
  void OnCoppaServerReset(LegislationState) override { Asked.push_back("coppa reset"); }
  void OnGdprServerReset(LegislationState) override { Asked.push_back("gdpr reset"); }
  void OnConflict(const ConflictArgs& args) override {
    Asked.push_back("conflict with " + std::to_string(args.OtherAccountId));
    const std::lock_guard lock(Lock);
    if (IsOtherDeleted) Answers["c.eg"] = {{"r", "S"}};
    Offered = args.AvailableResolutions;
    args.Resolve(Answer.value_or(Offered.front()));
  }
  void OnCollision(const CollisionArgs& args) override {
    Asked.push_back("collision");
    args.Resolve(CollisionResolution::Logout);
  }

  std::mutex Lock;
  std::string StatusAnswer = R"({"Status": true, "State": "LIVE", "TosUrl": "terms/1", "Country": "FR"})";
  std::string Fatal;
  std::map<std::string, GameServerMap> Answers{{"c.ev", {{"r", "S"}}}};
  GameServerMap Login = {{"r", "S"},     {"na", true}, {"t", 1},  {"ll", 1}, {"a", 7},
                         {"sa", "SALT"}, {"c", "C"},   {"oo", 1}, {"pl", 1}, {"ts", 0},
                         {"ld", "D"},    {"ns", 1},    {"si", 1}};
  std::vector<std::string> Commands, Visitors, Asked;
  int64_t BirthDate = 0;
  std::function<void(LoginThirdPartyIdentifiers&)> Identify;
  std::string AttributionId;
  std::vector<ConflictResolution> Offered;
  std::optional<ConflictResolution> Answer;  // else the first that is offered
  // By another device, while the player reads which games there are.
  bool IsOtherDeleted = false;

  Engine::World World;
  TransportFixture Transport;
  TestServer Game{
      Transport, [this](TestServer& server, const ReceivedCommand& command) { AnswerGame(server, command); }};
  Engine::TestServer Web{[this](int socket) { AnswerWeb(socket); }};
  const Ptr<Framework> Services =
      Initializer::Initialize({RuntimeServices(),
                               TransportServices(),
                               ProtocolServices(),
                               WebServices(),
                               AuthServices(),
                               {{Orvex::Service<Google, LoginMethodServices>().AsItself()}}});
};

TEST_F(AuthTest, AFirstStartMakesAVisitorWhoStays) {
  EXPECT_EQ(Boot(), "in");
  EXPECT_THAT(Asked, ElementsAre("terms"));
  EXPECT_TRUE(RunUntil([this] { return HasReceived("c.gi"); }));
  EXPECT_THAT(Commands, ElementsAre("c.lv", "c.ea", "c.gi"));
  EXPECT_EQ(Get<CredentialManager>()->GetPrimaryMethod(), "Visitor");
  EXPECT_EQ(Get<LoginPreferences>()->GetLastAccountId(), 7);
  EXPECT_EQ(BirthDate / Orvex::MS_PER_MINUTE, (1'000'000'000'000 - 632'448'000'000) / Orvex::MS_PER_MINUTE)
      << "grown up where the law doesn't hold";
  EXPECT_EQ(Boot(), "There is a session already.");
  EXPECT_TRUE(Get<IGameServer>()->IsConnected());
}

TEST_F(AuthTest, TheLoginTellsByWhichNameOthersKnowTheDevice) {
  Identify = [](auto&) { throw Engine::InvalidOperation("The service is away."); };
  EXPECT_EQ(Boot(), "in") << "it can do without";
  EXPECT_EQ(AttributionId, "");
  EndSession();
  Identify = [](LoginThirdPartyIdentifiers& identifiers) { identifiers.Attribution = {"A5"}; };
  EXPECT_EQ(Boot(), "in");
  EXPECT_EQ(AttributionId, "A5");
}

TEST_F(AuthTest, ALoginThatIsCutShortMakesNoSecondAccount) {
  BreakAt("c.lv");
  EXPECT_THAT(Boot(), HasSubstr("Network connectivity"));
  BreakAt("c.ea");
  EXPECT_EQ(Boot(), "in") << "the session came back by itself";
  EXPECT_THAT(Asked, ElementsAre("terms")) << "no more than without the breaks";
  ASSERT_EQ(Visitors.size(), 3u);
  EXPECT_EQ(Visitors[1], Visitors[0]);
  EXPECT_EQ(Visitors[2], Visitors[0]);
}

TEST_F(AuthTest, ALostConnectionDoesntForgetHowThePlayerLogsIn) {
  ASSERT_EQ(Boot(), "in");
  Get<CredentialManager>()->AddSecondaryMethod("Google");
  EndSession();
  BreakAt("c.lv");
  EXPECT_THAT(Boot(), HasSubstr("Network connectivity"));
  EXPECT_THAT(Get<CredentialManager>()->GetAllMethods(), ElementsAre("Visitor", "Google"));
}

// Wherever the first one was when it was given up.
TEST_F(AuthTest, ALoginThatIsGivenUpMakesRoomForTheNext) {
  const auto bootstrap = Get<Bootstrap>();
  for (const std::string last : {"", "c.lv", "c.ea"}) {
    SCOPED_TRACE(last);
    const auto first = Start();
    ASSERT_TRUE(last.empty() || RunUntil([&] { return HasReceived(last); }));
    bootstrap->Cancel();
    EXPECT_EQ(Boot(), "in");
    EXPECT_FALSE(first.IsRunning());
    EXPECT_TRUE(Get<IGameServer>()->IsConnected());
    EndSession();
  }
}

TEST_F(AuthTest, ASecondLoginLeavesTheFirstAlone) {
  const auto first = Start();
  ASSERT_TRUE(RunUntil([this] { return HasReceived("c.ea"); }));
  const Engine::ExpectedMistake mistake("already running");
  Start();
  ASSERT_TRUE(RunUntil([&first] { return !first.IsRunning(); }));
  EXPECT_TRUE(Get<Bootstrap>()->Continue());
  EXPECT_TRUE(Get<IGameServer>()->IsConnected());
}

TEST_F(AuthTest, TheVisitorIsOnTheDeviceFromTheFirstLoginOn) {
  const auto visitor = Get<Visitor>();
  const auto secretOf = [&visitor] {
    return visitor->GetLoginRequestAsync({}).Result().As<LoginVisitorRequest>()->Credential.SecretKey;
  };
  const std::string secret = secretOf();
  visitor->OnLoggedIn();
  Get<Preferences>()->Clean();
  ASSERT_TRUE(Get<Preferences>()->LoadFromDisk());
  EXPECT_EQ(secretOf(), secret);
}

TEST_F(AuthTest, WhatKeepsThePlayerOutIsTold) {
  StatusAnswer = R"({"Status": false, "Message": "tea"})";
  EXPECT_EQ(Boot(), "Server is offline with reason: tea");
  StatusAnswer = R"({"Status": true})";
  EXPECT_EQ(Boot(), "Terms are in a wrong state StatusInvalidValue");
  EXPECT_THAT(Commands, ElementsAre());
  StatusAnswer =
      R"({"Status": true, "State": "LIVE", "TosUrl": "t", "Country": "US", "CoppaCountries": {"US": 12}})";
  Get<Coppa>()->ResetStateAfterAccountSwitch();
  Login["r"] = "V";
  EXPECT_THAT(Boot(), HasSubstr("Game version is invalid"));
  EXPECT_THAT(Asked, ElementsAre("coppa 12")) << "the gate shows the terms, too";
}

TEST_F(AuthTest, AMethodThatFailsGivesWayToTheNext) {
  const auto google = Get<Google>();
  ASSERT_EQ(Boot(), "in");
  EndSession();
  Get<CredentialManager>()->SetPrimaryMethod("Google");
  Get<CredentialManager>()->AddSecondaryMethod("Visitor");
  EXPECT_EQ(Boot(), "in");
  EXPECT_EQ(Get<CredentialManager>()->GetPrimaryMethod(), "Visitor");
  EndSession(std::make_exception_ptr(DisconnectionManualException()));
  EXPECT_FALSE(Get<CredentialManager>()->GetPrimaryMethod()) << "the player has logged out";
  EXPECT_EQ(google->User, "");
  EXPECT_EQ(Boot(), "in");
  EXPECT_THAT(Asked, ElementsAre("terms", "2 methods")) << "the visitor is tried by itself only at first";

  // Another device has deleted the game.
  EndSession();
  Get<CredentialManager>()->SetPrimaryMethod("Google");
  Get<CredentialManager>()->AddSecondaryMethod("Visitor");
  Login["r"] = "N";
  Boot();
  EXPECT_TRUE(Get<Bootstrap>()->IsCancelled());
  EXPECT_FALSE(Get<CredentialManager>()->GetPrimaryMethod()) << "no other one begins unasked, now or later";
}

// The answer was lost, or the game closed before it came.
TEST_F(AuthTest, ALinkThatOnlyTheServerHasHeardOfIsKnownFromTheNextLoginOn) {
  ASSERT_EQ(Boot(), "in");
  ASSERT_FALSE(Get<CredentialManager>()->IsVisitorLinked());
  Get<Google>()->User = "g7";
  {
    const std::lock_guard lock(Lock);
    Answers["c.ea"]["cg"] = New<GameServerMap>(GameServerMap{{"gi", "g7"}});
  }
  for (const auto step : {&CredentialManager::GetCredentials, &CredentialManager::LogSecondaryCredentials}) {
    const auto run = World.Routines.Start((*Get<CredentialManager>().*step)());
    ASSERT_TRUE(RunUntil([&run] { return !run.IsRunning(); }));
  }
  EXPECT_TRUE(Get<CredentialManager>()->IsVisitorLinked());
}

TEST_F(AuthTest, WhoseDeviceStillKnowsHimIsNotAsked) {
  ASSERT_EQ(Boot(), "in");
  EndSession();
  const std::string visitor = Visitors.back();
  Get<Preferences>()->Reset();  // the copy of what leads to the account is whole
  Get<Google>()->AutoLogin = true;
  BreakAt("c.lv");
  EXPECT_THAT(Boot(), HasSubstr("Network connectivity"));
  EXPECT_EQ(Boot(), "in");
  EXPECT_FALSE(HasReceived("c.lg"));
  EXPECT_EQ(Visitors.back(), visitor);
}

TEST_F(AuthTest, AGuestWhomTheServerRefusesIsOfferedOnce) {
  ASSERT_EQ(Boot(), "in");
  EndSession();
  const std::string refused = Visitors.back();
  Login["r"] = "C";
  EXPECT_THAT(Boot(), HasSubstr("credentials are invalid"));
  EXPECT_EQ(Visitors.back(), refused);
  Login["r"] = "S";
  EXPECT_EQ(Boot(), "in");
  const std::string guest = Visitors.back();
  EXPECT_NE(guest, refused);
  EndSession();
  EXPECT_EQ(Boot(), "in");
  EXPECT_EQ(Visitors.back(), guest);

  // Who logs in by other means offers his guest, too.
  EndSession();
  Get<CredentialManager>()->SetPrimaryMethod("Google");
  Get<Google>()->User = "g7";
  Get<Google>()->AutoLogin = true;
  Answers["c.ea"] = {{"cg", New<GameServerMap>(GameServerMap{{"gi", "g7"}})}};
  Answers["c.ev"] = GameServerMap{{"r", "T"}};
  Visitors.clear();
  EXPECT_EQ(Boot(), "in");
  ASSERT_EQ(Visitors.size(), 2u);
  EXPECT_EQ(Visitors.front(), guest);
  EXPECT_NE(Visitors.back(), guest);
}

// What becomes of an identity that the server doesn't simply add.
TEST_F(AuthTest, ConflictsAreThePlayersToSolve) {
  const auto google = Get<Google>();
  const auto credentials = Get<CredentialManager>();
  ASSERT_EQ(Boot(), "in");
  const auto add = [&](const GameServerMap& answer) {
    {
      const std::lock_guard lock(Lock);
      Answers["c.eg"] = answer;
    }
    google->User = "g7";
    Asked.clear();
    const auto run = World.Routines.Start(SteppedTask::Run(google->AddCredentialTask()));
    EXPECT_TRUE(RunUntil([&run] { return !run.IsRunning(); }));
    const auto task = google->AddCredentialTask();
    return task->Continue() ? "added" : Engine::Describe(task->Error());
  };
  EXPECT_EQ(add({{"r", "S"}}), "added");
  EXPECT_THAT(credentials->GetAllMethods(), ElementsAre("Visitor", "Google"));
  EXPECT_EQ(add({{"r", "T"}}), "An error occurred with the third party.");
  EXPECT_EQ(add({{"r", "U"}, {"oa", 9}}), "Credential is already used by another account.");
  EXPECT_THAT(add({{"r", "C"}}), StartsWith("Used credentials are not the same"));
  EXPECT_EQ(google->User, "");
  EXPECT_THAT(credentials->GetAllMethods(), ElementsAre("Visitor"));

  google->AddCredentialTask()->Listener =
      Ptr<ICredentialListener>(std::shared_ptr<ICredentialListener>(std::shared_ptr<void>(), this));
  EXPECT_EQ(add({{"r", "C"}}), "added");
  EXPECT_THAT(Asked, ElementsAre("collision"));
  IsOtherDeleted = true;
  EXPECT_EQ(add({{"r", "U"}, {"oa", 9}}), "added");
  EXPECT_EQ(credentials->GetPrimaryMethod(), "Visitor") << "there is nothing left to go to";
  EXPECT_TRUE(Get<IGameServer>()->IsConnected());
  IsOtherDeleted = false;
  EXPECT_EQ(add({{"r", "U"}, {"oa", 9}}), "added");
  EXPECT_THAT(Asked, ElementsAre("conflict with 9"));
  EXPECT_EQ(credentials->GetPrimaryMethod(), "Google") << "with which the game logs in again";
  EXPECT_FALSE(Get<IGameServer>()->IsConnected());
}

// Whoever has another way back to his game needn't give it up for one that he finds.
TEST_F(AuthTest, OnlyAGuestMustLeaveHisGameForGood) {
  using enum ConflictResolution;
  const struct {
    bool HasOtherLink, IsSignedIn, HasOtherGameOneToo;
    std::vector<ConflictResolution> Ways;
  } cases[] = {{false, false, false, {RemoteAccount, Cancel}},
               {true, true, false, {SwitchAccount, RemoteAccount, Cancel}},
               {true, true, true, {SwitchAccount, Cancel}},
               {true, false, false, {SwitchAccount, Cancel}}};  // it stays, and may lead back one day
  const auto run = [this](Engine::Routine routine) {
    const auto running = World.Routines.Start(std::move(routine));
    EXPECT_TRUE(RunUntil([&running] { return !running.IsRunning(); }));
  };
  Apple apple(Get<LoginMethodServices>());
  const auto social = Get<Google>();
  social->Name = "Facebook";
  social->AddCredentialTask()->Listener =
      Ptr<ICredentialListener>(std::shared_ptr<ICredentialListener>(std::shared_ptr<void>(), this));
  Answer = Cancel;
  ASSERT_EQ(Boot(), "in");
  for (const auto& given : cases) {
    {
      const std::lock_guard lock(Lock);
      Answers["c.eg"] = {{"r", "U"}, {"oa", 9}};
      Answers["c.ea"] = GameServerMap();
      if (given.HasOtherLink)
        Answers["c.ea"] = {{"cs", New<GameServerMap>(GameServerMap{{"su", "a7"}, {"sr", "token"}})}};
      SessionList infos;
      if (given.HasOtherGameOneToo)
        infos.push_back(New<GameServerMap>(GameServerMap{{"a", 9}, {"i", New<GameServerMap>()}}));
      Answers["c.ei"] = {{"c", infos}};
    }
    social->User = "g7";
    apple.User = given.IsSignedIn ? "a7" : "";
    run(Get<CredentialManager>()->GetCredentials());
    run(SteppedTask::Run(social->AddCredentialTask()));
    EXPECT_EQ(Offered, given.Ways) << Engine::Describe(social->AddCredentialTask()->Error());
  }
}

// He has gone to the game of his Google account, and was promised that Apple will lead there, too.
TEST_F(AuthTest, OnlyLinksThatWerePromisedComeAlong) {
  Apple apple(Get<LoginMethodServices>());
  ASSERT_EQ(Boot(), "in");
  Get<Google>()->AutoLogin = true;
  const struct {
    bool IsPromised, Breaks;
    const char* Answer;
    bool IsLinked;
  } cases[] = {{false, false, "S", false},
               {true, false, "U", false},
               {true, false, "S", true},
               {true, true, "S", true}};
  for (const auto& given : cases) {
    SCOPED_TRACE(&given - cases);
    EndSession();
    const auto credentials = Get<CredentialManager>();
    credentials->ClearPrimaryMethodAndSecondaryCredentials();
    credentials->SetPrimaryMethod(given.IsPromised ? "Visitor" : "Google");
    credentials->AddSecondaryMethod("Apple");
    if (given.IsPromised) credentials->MoveAllTo("Google");
    Get<Google>()->User = apple.User = "g7";
    // Who was asked when he linked it isn't asked now.
    apple.AddCredentialTask()->Listener =
        Ptr<ICredentialListener>(std::shared_ptr<ICredentialListener>(std::shared_ptr<void>(), this));
    Asked.clear();
    {
      const std::lock_guard lock(Lock);
      Answers["c.ea"] = {{"cg", New<GameServerMap>(GameServerMap{{"gi", "g7"}})}};
      Answers["c.es"] = {{"r", given.Answer}, {"oa", 9}};
    }
    if (given.Breaks) {
      BreakAt("c.es");
      Start();
      EXPECT_TRUE(RunUntil([this] { return HasReceived("c.es"); }));
      Get<Bootstrap>()->Cancel();
    }
    EXPECT_EQ(Boot(), "in");
    EXPECT_EQ(HasReceived("c.es"), given.IsPromised);
    EXPECT_THAT(Asked, ElementsAre());
    const auto known = credentials->GetAllMethods();
    EXPECT_EQ(known.front(), "Google");
    EXPECT_EQ(std::ranges::count(known, "Apple"), given.IsLinked);
  }
}

TEST(TokenMaskTest, GivesEachTokenAnotherText) {
  std::set<std::string> masks;
  for (int byte = 0; byte < 256; byte++)
    masks.insert(TokenMask::ToMask(std::string(9, static_cast<char>(byte))));
  EXPECT_EQ(masks.size(), 256u);
  EXPECT_EQ(masks.begin()->size(), 18u);
  EXPECT_EQ(TokenMask::ToMask(""), "");
}

TEST(LoginVisitorHelperTest, MakesNamesAndEncodesKeys) {
  const std::string name = LoginVisitorHelper::GetRandomName();
  EXPECT_EQ(name.size(), 24u);
  EXPECT_TRUE(name.ends_with("=="));
  EXPECT_NE(name, LoginVisitorHelper::GetRandomName());
  const std::string encoded = LoginVisitorHelper::EncodeSecretKey(name),
                    empty = LoginVisitorHelper::EncodeSecretKey("");
  EXPECT_EQ(encoded.size(), 36u);
  EXPECT_EQ(encoded.substr(34), empty.substr(2)) << "filled up";
  EXPECT_EQ(empty[0], empty[1]);
}

}  // namespace
}  // namespace OrvexNet
