#include <gmock/gmock.h>

#include "base/json/json_value.h"
#include "base/values/time.h"
#include "engine/files/preferences.h"
#include "engine/files/temporary_folder.h"
#include "platform/consent/compliance_service.h"
#include "platform/consent/movo_service.h"
#include "platform/consent/older_ages.h"

namespace Kestova {
namespace {

using enum AgeClass;
using enum PermissionValue;

const Engine::Folder ASSETS("assets/consent");

// Answers as the compliance service does.
class Backend : public IHttpService {
 public:
  IFuture<HttpResponse> Request(HttpRequest request) override {
    Latest = request;
    HttpResponse response{.StatusCode = 200, .Body = Answer};
    return CompletedFuture(response);
  }
  HttpRequest Latest;
  std::string Answer = R"({"options": {"DataSharing": true}})";
};

class ComplianceTest : public testing::Test {
 protected:
  ComplianceService Start(const std::string& device = "DEVICE") {
    return ComplianceService({.Folder = Engine::Folder(_folder.Path()),
                              .Permissions = Permissions(ASSETS.Read("permissions.json")),
                              .AgeMap = AgeMap(ASSETS.Read("age-map.json")),
                              .CountryCode = [this] { return _country; },
                              .HttpService = _backend,
                              .ServiceUrl = "https://backend/v1",
                              .DeviceId = device,
                              .AnalyticsGameName = "fenrix",
                              .Identifiers = {{"AndroidId", "5"}, {"GoogleAdvertisingId", "AD"}}});
  }

  const Engine::TemporaryFolder _folder;
  const Engine::Ptr<Backend> _backend = Engine::New<Backend>();
  std::string _country = "US";
};

TEST_F(ComplianceTest, APlayerIsAskedOnceAndKeepsWhatHisAgeAllows) {
  struct Case {
    const char* Country;
    int32_t Age;
    AgeClass Class;
    PermissionValue Chat;
  };
  for (const Case& player : {Case{"US", 12, Child, Restricted}, Case{"US", 13, Teen, Conditional},
                             Case{"US", 18, Adult, Permitted}, Case{"DE", 15, Child, Restricted},
                             Case{"DE", 17, Teen, Conditional}, Case{"CA", 5, UnknownAge, Permitted}}) {
    SCOPED_TRACE(player.Country + std::to_string(player.Age));
    Engine::Folder(_folder.Path()).Delete("compliance.json");
    _country = player.Country;
    const bool isAsked = player.Class != UnknownAge;
    {
      ComplianceService service = Start();
      EXPECT_EQ(service.ShowAgeGate(), isAsked);
      service.SetAge(0);
      EXPECT_EQ(service.ShowAgeGate(), isAsked) << "that is no age";
      service.SetAge(player.Age);
    }
    ComplianceService service = Start();
    EXPECT_FALSE(service.ShowAgeGate());
    EXPECT_EQ(service.State().AgeClass, player.Class);
    EXPECT_EQ(service.PlayerPermission(PermissionName::Chat), player.Chat);
    service.ForgetAge();
    EXPECT_EQ(service.ShowAgeGate(), isAsked);
  }
}

// He is classified anew with each start, and isn't asked again.
TEST_F(ComplianceTest, WhoHasToldHisAgeGrowsOlderAndTravels) {
  Start().SetAge(9);
  Engine::Folder folder(_folder.Path());
  const auto after = [&](double years, const char* country, const char* told = "AgeTold") {
    _country = country;
    auto state = *Orvex::JsonValue::Parse(folder.Read("compliance.json")).As<Orvex::JsonValue::Object>();
    const Orvex::DateTime then = Orvex::DateTime::UtcNow() - Orvex::TimeSpan::FromDays(years * 365.25 + 1);
    state[told] = then.ToUnixMilliseconds();
    folder.Write("compliance.json", Orvex::JsonValue(state).ToJson());
    ComplianceService service = Start();
    service.AddMissingAge(9);
    EXPECT_FALSE(service.ShowAgeGate());
    return service.State().AgeClass;
  };
  EXPECT_EQ(after(3, "US"), Child);
  EXPECT_EQ(after(4, "US"), Teen);
  EXPECT_EQ(after(4, "DE"), Child);
  EXPECT_EQ(after(4, "CA"), Teen) << "also where nobody is asked";
  EXPECT_EQ(after(9, "US"), Adult);

  // Earlier versions didn't keep the age.
  folder.Write("compliance.json", R"({"AgeClass": "Child", "CountryCode": "US", "DeviceId": "DEVICE"})");
  EXPECT_EQ(after(5, "US", "Timestamp"), Teen);
}

TEST_F(ComplianceTest, WhoComesToAStricterCountryIsAskedThere) {
  _country = "CA";
  ComplianceService service = Start();
  EXPECT_FALSE(service.ShowAgeGate());
  _country = "DE";
  EXPECT_TRUE(service.ShowAgeGate());
}

// Both are children in one country, but not in the next.
TEST_F(ComplianceTest, ABoyInHisSistersGameIsNoOlderThanHeIs) {
  _country = "DE";
  ComplianceService service = Start();
  const auto sitDown = [&](int32_t age) {
    service.SetAccount(0);
    service.ForgetAge();
    service.SetAge(age);
    service.SetAccount(7);
  };
  for (const int32_t age : {14, 9, 14}) {
    sitDown(age);
    EXPECT_EQ(service.State().AgeClass, Child);
    EXPECT_EQ(service.State().Age, age);
  }
  _country = "US";
  EXPECT_FALSE(service.ShowAgeGate());
  EXPECT_EQ(service.State().AgeClass, Teen);
}

// He isn't asked where he sits down, but once he comes home.
TEST_F(ComplianceTest, WhoHasSatDownUnaskedGoesByHisOwnAgeLater) {
  struct Case {
    int32_t Owner, Age;
    AgeClass Class;
    bool IsAtOthersAccount;
  };
  for (const Case& player : {Case{35, 9, Child, true}, Case{35, 14, Teen, true}, Case{35, 35, Adult, false},
                             Case{9, 35, Child, false}, Case{12, 9, Child, true}}) {
    SCOPED_TRACE(std::to_string(player.Age) + " at " + std::to_string(player.Owner));
    Engine::Folder(_folder.Path()).Delete("compliance.json");
    _country = "US";
    {
      ComplianceService service = Start();
      service.SetAge(player.Owner);
      service.SetAccount(7);
      service.SetAccount(0);
      service.ForgetAge();
      _country = "CA";
      service.SetAccount(7);
      EXPECT_FALSE(service.ShowAgeGate());
      EXPECT_EQ(service.State().Age, player.Owner);
      EXPECT_FALSE(service.IsAtOthersAccount()) << "it may be his";
      _country = "US";
      EXPECT_TRUE(service.ShowAgeGate());
      service.SetAge(player.Age);
    }
    ComplianceService service = Start();
    EXPECT_FALSE(service.ShowAgeGate()) << "he has told it";
    EXPECT_EQ(service.State().AgeClass, player.Class);
    EXPECT_EQ(service.IsAtOthersAccount(), player.IsAtOthersAccount);
  }
}

// Whether he is asked before he comes to her game, or there.
TEST_F(ComplianceTest, AGrownUpsGameStaysHersThoughSomebodyYoungerIsAskedFirst) {
  struct Case {
    int32_t Age;
    AgeClass Class;
    bool IsAskedBefore;
  };
  for (const Case& he :
       {Case{9, Child, true}, Case{9, Child, false}, Case{14, Teen, true}, Case{14, Teen, false}}) {
    SCOPED_TRACE(he.Age);
    Engine::Folder(_folder.Path()).Delete("compliance.json");
    ComplianceService service = Start();
    if (he.IsAskedBefore) service.SetAge(he.Age);
    service.SetAccount(7, true);
    if (!he.IsAskedBefore) service.SetAge(he.Age);
    EXPECT_EQ(service.State().AgeClass, he.Class);
    service.SetAccount(0);
    service.ForgetAge();
    service.SetAge(35);
    service.SetAccount(7);
    EXPECT_EQ(service.State().AgeClass, Adult);
    EXPECT_EQ(service.State().Age, 35) << "from now on, her own word counts";
  }
}

// She has told her age there herself. He is asked in another game that she has taken on this device.
TEST_F(ComplianceTest, AGrownUpGetsBackToAGameOfHerOwn) {
  ComplianceService service = Start();
  service.SetAccount(7);
  service.LeaveToGrownUp();
  service.SetAge(35);
  service.SetAccount(8);
  service.SetAge(9);
  service.SetAccount(0);
  service.ForgetAge();
  service.SetAge(35);
  service.SetAccount(7);
  EXPECT_FALSE(service.IsAtOthersAccount());
}

// Earlier versions kept with the player's age that the server knows a grown-up there.
TEST_F(ComplianceTest, AGrownUpsGameStaysHersWithANewerVersion) {
  Engine::Folder(_folder.Path())
      .Write("compliance.json", R"({"DeviceId": "DEVICE", "Account": 7, "Player": {"Account": 7}})");
  ComplianceService service = Start();
  service.SetAge(9);
  EXPECT_EQ(service.State().AgeClass, Child);
  EXPECT_TRUE(service.IsAtOthersAccount());
}

TEST_F(ComplianceTest, TheBackendHearsWhetherDataIsShared) {
  ComplianceService service = Start();
  service.SetAge(30);
  const auto isPersonal = [&] {
    return service.PlayerPermission(PermissionName::BehavioralMarketingAdvertising) == Permitted;
  };
  EXPECT_TRUE(isPersonal());
  service.SetComplianceStatus(ComplianceOption::DataSharing, ComplianceStatus::OptIn).Get();
  EXPECT_TRUE(isPersonal());
  EXPECT_EQ(_backend->Latest.Method + " " + _backend->Latest.Uri,
            "PUT https://backend/v1/options/idType/Movo/id/DEVICE");
  EXPECT_EQ(
      _backend->Latest.Body,
      R"({"identifiers":[{"idType":"AndroidId","value":"5"},{"idType":"GoogleAdvertisingId","value":"AD"}],)"
      R"("gameName":"fenrix","options":{"DataSharing":true}})");

  _backend->Answer = R"({"options": {"DataSharing": false}})";
  service.SetComplianceStatus(ComplianceOption::DataSharing, ComplianceStatus::OptIn).Get();
  EXPECT_FALSE(isPersonal()) << "he has said otherwise elsewhere";
}

TEST_F(ComplianceTest, WhoPlaysOnAnewInstallationNeedNotChooseAgain) {
  ComplianceService service = Start();
  _backend->Answer = R"({"options": {"DataSharing": false}})";
  service.RefreshComplianceStatus().Get();
  EXPECT_EQ(_backend->Latest.Method, "POST");
  EXPECT_THAT(_backend->Latest.Body, testing::Not(testing::HasSubstr("AD"))) << "he may be a child";
  EXPECT_EQ(*service.State().ComplianceStatus.Find(ComplianceOption::DataSharing), Restricted);
}

TEST_F(ComplianceTest, WhoHasToldHisAgeToAnEarlierVersionIsntAskedAgain) {
  Engine::Folder folder(_folder.Path()), coppa(folder.PathOf("coppa")), ageGate(folder.PathOf("gate"));
  const auto start = [&] {
    OlderAges{coppa, StorageDictionaryFactory(Engine::Folder(folder.PathOf("kit"))), ageGate}.TakeOver(
        folder);
    return Start().State().AgeClass;
  };
  EXPECT_EQ(start(), UnknownAge);
  StorageDictionaryFactory(Engine::Folder(folder.PathOf("kit")))
      .Create("Kestova.CoppaSdk.CoppaPersist")
      .Set("state", R"({"Type": 2, "CoppaId": "x"})");
  EXPECT_EQ(start(), Adult);
  coppa.Write("coppa.json", R"({"Type": 1})");
  EXPECT_EQ(start(), Child);
  ageGate.Write("age-state.json", R"({"AgeClass": "Teen", "CountryCode": "US"})");
  EXPECT_EQ(start(), Teen);
  folder.Delete("compliance.json");
  EXPECT_EQ(start(), UnknownAge) << "each is taken over once";
  ageGate.Write("age-state.json", "?");
  EXPECT_EQ(start(), UnknownAge);
  EXPECT_TRUE(ageGate.ReadIfThere("age-state.json"));
}

TEST_F(ComplianceTest, NobodyHearsByWhichNameAdvertisersKnowAChild) {
  ComplianceService service = Start();
  service.SetAge(9);
  service.SetComplianceStatus(ComplianceOption::DataSharing, ComplianceStatus::OptOut).Get();
  EXPECT_THAT(_backend->Latest.Body, testing::HasSubstr(R"([{"idType":"AndroidId","value":"5"}])"));
}

TEST_F(ComplianceTest, ARefusalCountsWhateverIsKnownOfTheAge) {
  const Permissions permissions(R"({"Chat": {"ageGate": {}, "compliance": {"DataSharing": "Restricted"}}})");
  ComplianceState state;
  EXPECT_EQ(permissions.Evaluate(PermissionName::Chat, state), Conditional);
  state.ComplianceStatus[ComplianceOption::DataSharing] = Restricted;
  EXPECT_EQ(permissions.Evaluate(PermissionName::Chat, state), Restricted);
}

TEST_F(ComplianceTest, TheInstallationKeepsItsName) {
  Engine::Preferences preferences;
  const auto start = [&] { return MovoService(Engine::Folder(_folder.Path()), preferences); };
  const std::string name = start().GetIdentifier();
  EXPECT_THAT(name, testing::MatchesRegex("[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}"));
  EXPECT_EQ(start().GetIdentifier(), name);
  Engine::Folder(_folder.Path()).Delete("movo");
  preferences.SetText("zubro.movo", "older");
  EXPECT_EQ(start().GetIdentifier(), "older");
  preferences.Delete("zubro.movo");
  EXPECT_EQ(start().GetIdentifier(), "older");
}

}  // namespace
}  // namespace Kestova
