#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "net/runtime/configuration.h"
#include "net/runtime/deep_link.h"
#include "net/runtime/device_information.h"
#include "net/runtime/directory_manager.h"
#include "net/runtime/interval.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/network_time.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {
namespace {

using testing::ElementsAre;

Engine::Ptr<PlatformInformation> Platform(OperatingSystem system, Language language = Language::English,
                                          AndroidEnvironment environment = AndroidEnvironment::Google) {
  return Engine::New<PlatformInformation>(system, environment, language);
}

Engine::Ptr<Configuration> Document(std::string_view json) {
  return Engine::New<Configuration>(*Orvex::JsonValue::Parse(json).As<Orvex::JsonValue::Object>());
}

// The names that are announced while this lives.
class Announced : public std::vector<std::string> {
 public:
  explicit Announced(Orvex::NotifyPropertyChanged& source) : _source(source) {
    _source.PropertyChanged.Add({this, &Announced::Note});
  }
  ~Announced() { _source.PropertyChanged.Remove({this, &Announced::Note}); }

 private:
  void Note(Orvex::NotifyPropertyChanged&, const std::string& name) { push_back(name); }
  Orvex::NotifyPropertyChanged& _source;
};

TEST(LanguageInformationTest, NamesThePlayersLanguageAsTheServersExpect) {
  const struct {
    std::optional<Language> Chosen;
    Language Device;
    const char *Iso, *Tag, *Country;
  } cases[] = {
      {{}, Language::German, "de", "de-DE", "de"},
      {{}, Language::Hindi, "en", "en-US", "en"},
      {Language::Hindi, Language::French, "en", "en-US", "en"},
      {Language::Japanese, Language::French, "ja", "jp-JP", "jp"},
      {Language::ChineseTraditional, Language::French, "zh", "zh-HANT", "zh-Hant"},
  };
  for (const auto& [chosen, device, iso, tag, country] : cases) {
    LanguageInformation information(Platform(OperatingSystem::Android, device));
    information.UpdateLanguage(chosen);
    EXPECT_EQ(information.GetISO639_1(), iso);
    EXPECT_EQ(information.GetLanguageTag(), tag);
    EXPECT_EQ(information.GetLoginCountryCode(), country);
  }
  EXPECT_EQ(LanguageHelper::GetLanguageTag(Language::English, CountryLanguageVariation::GB), "en-UK");
  EXPECT_EQ(LanguageHelper::GetISO639_1(Language::Zulu), "zu");
  EXPECT_THROW(LanguageHelper::GetLanguageTag(Language::Hindi), Engine::NotSupported);
  EXPECT_THROW(LanguageHelper::GetISO639_1(Language(186)), Engine::RangeError);
  EXPECT_EQ(ToLanguage(Engine::SystemLanguage::SerboCroatian), Language::Croatian);
  EXPECT_EQ(ToLanguage(Engine::SystemLanguage::ChineseTraditional), Language::ChineseTraditional);
  EXPECT_EQ(ToLanguage(Engine::SystemLanguage::Unknown), Language::English);
}

TEST(DeviceInformationTest, TellsWhatTheDeviceIsNow) {
  Engine::World world;
  auto& device = world.Get<Engine::Device>();
  device.Identity.OperatingSystem = "Android OS 13 / API-33 (TP1A)";
  const DeviceInformation information;
  EXPECT_EQ(information.OperatingSystem(), "Android OS 13 / API-");
  device.Reachability = Engine::Reachability::ReachableViaCarrierDataNetwork;
  EXPECT_EQ(information.NetworkProvider(), "MOBILE");
  device.Identity.Platform = Engine::Platform::MacOs;
  EXPECT_EQ(PlatformInformation().ToConfigSuffix(), "MacOs");
}

TEST(AccountInformationTest, TheFirstKnownAccountIsTheMainOne) {
  const auto main = Engine::New<MainAccountInformation>();
  AccountInformation account(main);
  const Announced ofMain(*main), ofAccount(account);
  account.Update(7);
  account.Update(7);
  main->Update(Backend::Sorvel2, "other");
  EXPECT_EQ(main->Identifier(), "7");
  account.Update(std::nullopt);
  EXPECT_EQ(main->Identifier(), "other");
  EXPECT_EQ(account.IdentifierToString(), "0");
  account.Update(8);
  EXPECT_EQ(main->Identifier(), "other");
  main->Update(Backend::Sorvel2, std::nullopt);
  EXPECT_EQ(main->Identifier(), "8");
  EXPECT_THAT(ofAccount, ElementsAre("Identifier", "Identifier", "Identifier"));
  EXPECT_THAT(ofMain, ElementsAre("Backend", "Identifier", "Backend", "Identifier", "Backend", "Identifier"));
}

TEST(SessionInformationTest, AnnouncesWhatChanged) {
  const auto account = Engine::New<AccountInformation>(Engine::New<MainAccountInformation>());
  SessionInformation session(account);
  const Announced announced(session);
  UpdateSessionInformation facts;
  session.Update(facts);
  facts.TotalSpent = 5;
  session.Update(facts);
  facts.Salt = "s";
  facts.CustomerId = "c";
  session.Update(facts);
  session.UpdateTotalSpent(5);
  session.UpdateTotalSpent(6);
  account->Update(1);
  EXPECT_THAT(announced, ElementsAre("TotalSpent", "", "TotalSpent", "AccountId"));
  EXPECT_EQ(session.CustomerId(), "c");
}

TEST(NetworkTimeTest, MovesOnFromWhatTheBackendTold) {
  NetworkTimeProvider provider;
  NetworkTime& time = provider.GetNetworkTime(Backend::Sorvel1);
  EXPECT_EQ(time.CurrentUnixTimestamp(), 0);
  EXPECT_GT(time.GetCurrentOrDefault().Year(), 2020);
  time.Update(Orvex::DateTime::FromUnixMilliseconds(1'000'000));
  Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(250));
  EXPECT_NEAR(time.CurrentUnixTimestamp(), 1'250'000, 5'000);
  Orvex::MonotonicTime::LetSleep(Orvex::TimeSpan::FromSeconds(1000));
  EXPECT_NEAR(time.CurrentUnixTimestamp(), 2'250'000, 5'000);
  EXPECT_FALSE(provider.GetNetworkTime(Backend::Sorvel2).Current());
  time.Update(std::nullopt);
  EXPECT_FALSE(time.Current());
}

constexpr const char* PRODUCTION =
    R"({"Environment":"dev","GamePrefix":"abc","GameVersion":"1.2.3","GameKey":"key","BackendDomain":"x.org"})";

TEST(BuildInformationTest, SaysWhichBuildThisIs) {
  const BuildInformation build(Document(PRODUCTION), Platform(OperatingSystem::Android));
  EXPECT_FALSE(build.IsDevelopment) << "only \"Dev\" is";
  EXPECT_EQ(build.CompositeVersion, "1.2.3 (" + build.FrameworkVersion + ")");
  EXPECT_EQ(build.SubGameKey, "afree");
  try {
    BuildInformation(Document(R"({"Environment":"Dev","GamePrefix":"abc","GameVersion":""})"),
                     Platform(OperatingSystem::Android));
    ADD_FAILURE();
  } catch (const Engine::FormatError& error) {
    EXPECT_STREQ(error.what(), "GameVersion is undefined");
  }
}

NetworkInformation Network(const std::string& furtherSettings) {
  const std::string json = PRODUCTION;
  const auto document = Document(json.substr(0, json.size() - 1) + furtherSettings + "}");
  const auto platform = Platform(OperatingSystem::Android);
  return {Engine::New<BuildInformation>(document, platform), document, platform};
}

TEST(NetworkInformationTest, FindsTheServers) {
  NetworkInformation assigned = Network("");
  EXPECT_EQ(assigned.BuildCode, "1.2.3.pag");
  EXPECT_EQ(assigned.RootUrl, "https://abc-1-2-3-pag.x.org:9443/");
  EXPECT_EQ(assigned.ManifestUrl, assigned.RootUrl + "assets/1.0/key/1.2.3.pag/ANDROIDBASELINE");
  EXPECT_FALSE(assigned.GameServer());
  assigned.SetGameServer(AddressInformation{"a.org", 5, false});
  EXPECT_EQ(assigned.GameServer(), (AddressInformation{"a.org", 5, false}));
  assigned.SetEnvironmentUrl("e.org");
  EXPECT_EQ(assigned.EnvironmentUrl(), "https://e.org");

  NetworkInformation fixed = Network(
      R"(,"GameServerUrl":"b.org","GameServerPort":"6","EnvironmentUrl":"https://f.org","ManifestUrl":"m")");
  EXPECT_EQ(fixed.GameServer(), (AddressInformation{"b.org", 6, true})) << "secure unless it says otherwise";
  fixed.SetEnvironmentUrl("e.org");
  EXPECT_EQ(fixed.EnvironmentUrl(), "https://f.org");
  EXPECT_TRUE(fixed.UsingLocalAssetServer);
  EXPECT_FALSE(Network(R"(,"GameServerPort":6)").GameServer()) << "a port alone is no address";
  EXPECT_EQ((AddressInformation{"a", 65535}.ToText()), "https://a:65535");
  EXPECT_EQ((AddressInformation{"a", 65536}.ToText()), "");
}

struct Limits {
  static constexpr const char* SECTION = "Limits";
  void Describe(Engine::Fields& fields) { fields("Most", Most); }
  int32_t Most = 36;
};

TEST(ConfigurationTest, ReadsValuesThatCanBeReadAndNoOthers) {
  const auto document = Document(
      R"({"a":" 12 ","b":1.5,"c":true,"d":null,"e":[],"f":"abc","g":9223372036854775807,"Limits":{"Most":5}})");
  EXPECT_EQ(document->TryGetDuration("a"), Orvex::TimeSpan::FromMilliseconds(12));
  for (const char* key : {"b", "d", "f", "g", "missing"}) EXPECT_FALSE(document->TryGetDuration(key)) << key;
  EXPECT_EQ(document->GetString("b"), "1.5");
  EXPECT_EQ(document->GetString("d", "other"), "other");
  EXPECT_EQ(document->TryGetBoolean("c"), true);
  EXPECT_THROW(document->GetString("e"), Engine::InvalidOperation);
  EXPECT_EQ(document->GetObjectOrDefault<Limits>().Most, 5);
  EXPECT_EQ(Document(R"({"Limits":{"Most":"x"}})")->GetObjectOrDefault<Limits>().Most, 36);
}

TEST(ConfigurationTest, TheClientsOwnDocumentIsComplete) {
  const auto directories = Engine::New<DirectoryManager>(Engine::Directories());
  const auto overrides = Engine::New<ConfigurationOverrides>(ConfigurationOverrides{{{"GameServerPort", 5}}});
  for (const OperatingSystem system : {OperatingSystem::Android, OperatingSystem::Linux}) {
    const auto platform = Platform(system);
    const auto document = Engine::New<Configuration>(directories, platform, overrides);
    const auto build = Engine::New<BuildInformation>(document, platform);
    EXPECT_EQ(NetworkInformation(build, document, platform).GameServer()->Port, 5);
  }
  EXPECT_THROW(Configuration(directories, Platform(OperatingSystem::iOS), nullptr),
               MissingConfigurationException);
}

TEST(IntervalTest, ReadsWhatItWrites) {
  const auto interval = Interval::Parse("2024-01-02T03:04:05+01:00/2024-01-03");
  EXPECT_EQ(interval.ToText(), "2024-01-02T02:04:05.0000000Z/2024-01-03T00:00:00.0000000Z");
  EXPECT_EQ(Interval::Parse(interval.ToText()), interval);
  for (const char* text :
       {"", "2024-01-02", "2024-01-02/x", "2024-01-03/2024-01-02", "2024-01-02/2024-01-03/"})
    EXPECT_THROW(Interval::Parse(text), Engine::FormatError) << text;
}

TEST(DeepLinkTest, IsTakenOnceAndParsed) {
  Engine::World world;
  world.Get<Engine::Device>().OpenedByUrl = "fenrix://open/shop?a=1&b=x+y&a=2&word&A=%26#end";
  const DeepLinkInfos link = DeepLink::Consume();
  EXPECT_EQ(
      link.ToText(),
      "url:\"fenrix://open/shop?a=1&b=x+y&a=2&word&A=%26#end\", sourceApplication:\"\", annotation:\"\", "
      "params:[{a=1,2},{b=x y},{A=&}]");
  EXPECT_EQ(DeepLink::Consume().RawUrl, "");
  const DeepLinkInfos broken("shop?a=1");
  EXPECT_EQ(broken.RawUrl, "shop?a=1");
  EXPECT_EQ(broken.Url, "");
  EXPECT_TRUE(broken.Params.empty());
}

}  // namespace
}  // namespace OrvexNet
