// Developers change the game's data on a running server.
#include <filesystem>
#include <gmock/gmock.h>
#include <set>

#include "backend/administration/administration.h"
#include "backend/framework/operators.h"
#include "backend/framework/switches.h"
#include "backend/package_check.h"
#include "backend/test_client.h"
#include "commands/session/authored_data.h"
#include "data/framework/authored_json.h"
#include "data/manager/option_data.h"
#include "devtools/options/options_tool.h"
#include "engine/core/contains.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/testing/expected_mistake.h"
#include "net/protocol/sfc_limiter.h"

namespace Backend {
namespace {

using Engine::New;
using Orvex::SorvelConnectionInfo;
using Orvex::SorvelOnlineOptionsAccessor;
using testing::HasSubstr;
using Zal::OptionsTool;

constexpr const char* KEY = "CML_CONFIG";
const std::string LEVEL_12 = R"({"$type": "CMLCfg", "cml": 12})",
                  LEVEL_15 = R"({"$type": "CMLCfg", "cml": 15})";

class OptionsTest : public testing::Test {
 protected:
  void Start(bool isForDevelopers = true) {
    _servers.reset();
    Settings settings{_folder};
    settings.RequestHashWord = "fable";
    settings.RequestSigningWord = "quill";
    settings.IsForDevelopers = isForDevelopers;
    _servers.emplace(settings);
  }
  std::string AccessFile() const { return _folder.PathOf(Administration::ACCESS); }
  OptionsTool Tool(std::optional<int64_t> account = {}) const {
    return OptionsTool(SorvelConnectionInfo::SignIn(AccessFile()), account);
  }
  // A player starts his game. Answers the checksum of what he gets, which tells one content from another.
  std::string Play(const Engine::Folder& home, const std::string& unit = "cmlcfg") {
    TestClient client(home, *_servers);
    EXPECT_EQ(client.LogIn(), "in");
    _account = client.Ping();
    const auto request = New<Zal::AuthoredData_Request>();
    request->RequestAuthoredDataUnitNames = {unit};
    const auto answer = client.Send(request);
    return answer && !answer->AuthoredDataUnits.empty() ? answer->AuthoredDataUnits[0].Checksum : "";
  }

  const Engine::TemporaryFolder _folder, _ann, _bob;
  std::optional<Servers> _servers;
  int64_t _account = 0;  // of who played last
};

TEST_F(OptionsTest, AnOptionHoldsForAllButThoseWhoHaveTheirOwn) {
  Start();
  const std::string packaged = Play(_bob);
  const OptionsTool everybody = Tool(), forBob = Tool(_account);
  everybody.Set(KEY, LEVEL_12);
  forBob.Set(KEY, LEVEL_15);
  EXPECT_EQ(forBob.Get(KEY), LEVEL_15);
  EXPECT_EQ(everybody.Get(KEY), LEVEL_12);
  const std::string changed = Play(_ann), bobs = Play(_bob);
  EXPECT_EQ(std::set({packaged, changed, bobs}).size(), 3u);
  forBob.Delete(KEY);
  EXPECT_EQ(Play(_bob), changed);
  everybody.Delete(KEY);
  EXPECT_EQ(Play(_bob), packaged);
  EXPECT_EQ(everybody.Delete(KEY), 0u);
}

TEST_F(OptionsTest, WhatIsPublishedIsThereAfterARestartAndGoesAsAWhole) {
  Start();
  const Engine::Folder assets("assets");
  Zal::DictionaryDefinition rewards;
  rewards.Name = "DB_REWARDS";
  rewards.FolderName = rewards.TypeName = "RewardData";
  const std::string packaged = Play(_ann, "rew");
  for (const int32_t kilobytes : {8, 16, 0}) {
    rewards.MaxChunkSizeInKb = kilobytes;
    Tool().Publish(rewards, assets);
  }
  EXPECT_EQ(Tool().List().size(), 2u) << "no chunk is left over";
  const std::string whole = *Tool().Get("DB_REWARDS");
  EXPECT_GT(whole.size(), 20'000u) << "lists cut it short";
  rewards.MaxChunkSizeInKb = 8;
  Tool().Publish(rewards, assets);
  EXPECT_GT(Tool().List().size(), 8u);

  Start();
  const std::string published = Play(_ann, "rew");
  EXPECT_NE(published, "");
  EXPECT_NE(published, packaged) << "records are written in another way";
  Tool(_account).Publish(rewards, assets);
  EXPECT_EQ(Tool(_account).List().size(), Tool().List().size());
  Tool(_account).Delete("DB_REWARDS");
  EXPECT_GT(Tool().Delete("DB_REWARDS"), 8u);
  EXPECT_TRUE(Tool().List().empty());
  EXPECT_EQ(Play(_ann, "rew"), packaged);
}

TEST_F(OptionsTest, WhatDoesntFitIsRefused) {
  Start();
  const OptionsTool tool = Tool();
  const SorvelOnlineOptionsAccessor accessor(SorvelConnectionInfo::SignIn(AccessFile()));
  EXPECT_THROW(tool.Set(KEY, "{}}"), Engine::Error);
  EXPECT_THROW(tool.Set("DB_RARITY", R"({"common": 5})"), Engine::Error);
  EXPECT_THROW(tool.Set("DB_RARITY", "{}"), Engine::Error) << "games would go by their own";
  EXPECT_THROW(accessor.SetOnlineOption(KEY, "{}}"), Orvex::RestError) << "the server looks, too";
  EXPECT_THROW(accessor.SetOverride(KEY, LEVEL_12, 404), Orvex::RestError) << "there is no such player";
  EXPECT_THROW(accessor.SetOnlineOption(std::string(256, 'k'), "text"), Engine::ArgumentError);
  accessor.SetOnlineOption(std::string(255, 'k'), "any text");
  EXPECT_EQ(tool.List().size(), 1u);
}

// What is refused isn't kept.
TEST_F(OptionsTest, ARecordStandsInOneChunkOfItsTable) {
  using Zal::OptionData;
  Start();
  const OptionsTool tool = Tool();
  const std::string table = "DB_BY_LEVEL_TABLE", second = OptionData::ChunkKey(table, 2),
                    count = table + std::string(OptionData::CHUNK_COUNT);
  const auto chunk = [](const std::string& guid) {
    return R"({")" + guid + R"(": {"$type": "ByPlLe", "ql": [5]}})";
  };
  tool.Set(OptionData::ChunkKey(table, 1), chunk("price"));
  tool.Set(second, chunk("price"));
  EXPECT_THROW(tool.Set(count, OptionData::WriteChunkCount(2)), Orvex::RestError);
  tool.Set(second, chunk("reward"));
  tool.Set(count, OptionData::WriteChunkCount(2));
  EXPECT_THROW(tool.Set(second, chunk("price")), Orvex::RestError);
  EXPECT_EQ(tool.Get(second), chunk("reward"));
}

TEST_F(OptionsTest, TheCommandLineTellsWhatWentWrong) {
  Start();
  Engine::TemporaryFolder files;
  const std::string access = AccessFile(), stranger = files.PathOf("access.json"),
                    torn = files.PathOf("torn.json");
  Orvex::JsonValue password = Orvex::JsonValue::Parse(_folder.Read(Administration::ACCESS));
  (*password.As<Orvex::JsonValue::Object>())["Password"] = "guess";
  files.Write("access.json", password.ToJson());
  files.Write("torn.json", "{\"Pre");
  const std::pair<std::vector<std::string>, std::string> CASES[] = {
      {{"list", "--access", access}, ""},
      {{"set", KEY, LEVEL_12, "--access", access}, ""},
      {{"delete", KEY, "DB_NOTHING", "--access", access}, "Nothing stands under DB_NOTHING."},
      {{"get", KEY, "--access", access}, "Nothing stands under " + std::string(KEY)},
      {{"set", "", "text", "--access", access}, "An option needs a key."},
      {{"list", "--account", "F404", "--access", access}, "The server has no account F404."},
      {{"list", "--access", stranger}, "The server doesn't take the name and the password in " + stranger},
      {{"list", "--access", torn}, torn + " can't be read: "},
      {{"lst", "--access", access}, "tools/options COMMAND"},
  };
  for (const auto& [arguments, message] : CASES) {
    testing::internal::CaptureStderr();
    const int code = Zal::RunOptionsTool(arguments);
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(code, message.empty() ? 0 : 1) << told;
    EXPECT_TRUE(Engine::Contains(told, message)) << told;
  }
  _servers.reset();
  EXPECT_EQ(Zal::RunOptionsTool({"list", "--access", access}), 1);
}

TEST_F(OptionsTest, WhoIsBannedIsSentAwayAndComesBackWhenItIsOver) {
  Start();
  TestClient client(_ann, *_servers);
  ASSERT_EQ(client.LogIn(), "in");
  const OptionsTool forAnn = Tool(client.Ping());
  EXPECT_THROW(forAnn.Set(Ban::OPTION, R"({"untill": "2028-02-29"})"), Orvex::RestError) << "for good?";
  EXPECT_THROW(Tool().Set(Ban::OPTION, "{}"), Orvex::RestError) << "that would be everybody";
  EXPECT_TRUE(client.IsConnected());
  const Orvex::DateTime end = Orvex::DateTime::UtcNow() + Orvex::TimeSpan::FromHours(1);
  forAnn.Set(Ban::OPTION, R"({"until": ")" + end.ToText("yyyy-MM-ddTHH:mm:ssZ") + "\"}");
  EXPECT_TRUE(client.RunUntil([&client] { return !client.IsConnected(); }));
  EXPECT_THAT(client.LogIn(), HasSubstr("banned"));
  _servers->Advance(Orvex::TimeSpan::FromHours(2));
  EXPECT_EQ(client.LogIn(), "in");
}

TEST_F(OptionsTest, OperatorsCloseTheServersAndSwitchServicesOffWhileTheyRun) {
  Start();
  TestClient client(_ann, *_servers);
  const OptionsTool tool = Tool();
  tool.Set(ServiceNotice::OPTION, R"({"online": false, "message": "Back at noon."})");
  EXPECT_THAT(client.LogIn(), HasSubstr("Back at noon."));
  tool.Set(ServiceNotice::OPTION, R"({"retired": true})");
  EXPECT_THAT(client.LogIn(), HasSubstr("retired"));
  tool.Set(ServiceNotice::OPTION, R"({"disabled": ["TAPJOY"]})");
  EXPECT_EQ(client.LogIn(), "in");
  EXPECT_TRUE(client.Get<OrvexNet::IDisabledServices>()->IsDisabled("TAPJOY"));
  EXPECT_NO_THROW(tool.Set(Switches::OPTION, R"({"tour_tab": true, "growth_guide": false})"));
  EXPECT_THROW(tool.Set(Switches::OPTION, R"({"tour_tabs": true})"), Orvex::RestError)
      << "nothing would be switched off";
}

TEST_F(OptionsTest, OnlyWhoKnowsThePasswordGetsIn) {
  Start();
  namespace files = std::filesystem;
  EXPECT_EQ(files::status(AccessFile()).permissions(), files::perms::owner_read | files::perms::owner_write);
  SorvelConnectionInfo info = SorvelConnectionInfo::SignIn(AccessFile());
  EXPECT_THROW(SorvelConnectionInfo::SignIn(info.Hosts, info.Username, "guess"), Orvex::RestError);
  info.Token = info.RefreshToken().value();
  EXPECT_NO_THROW(SorvelOnlineOptionsAccessor(info).GetAllOnlineOptions());
  SorvelConnectionInfo other = info;
  other.Username = "somebody";
  EXPECT_THROW(SorvelOnlineOptionsAccessor(other).GetAllOnlineOptions(), Orvex::RestError);
  _servers->Advance(Orvex::TimeSpan::FromHours(2));
  EXPECT_THROW(SorvelOnlineOptionsAccessor(info).GetAllOnlineOptions(), Orvex::RestError);
}

TEST_F(OptionsTest, OptionsHoldOnEveryServerWithThatHome) {
  Start();
  TestClient client(_ann, *_servers);
  ASSERT_EQ(client.LogIn(), "in");
  const int64_t ann = client.Ping();
  Tool(ann).Set(Ban::OPTION, "{}");
  for (const bool isForDevelopers : {false, true}) {
    Start(isForDevelopers);
    TestClient again(_ann, *_servers);
    EXPECT_THAT(again.LogIn(), HasSubstr("banned"));
  }
  Start(false);
  Tool(ann).Delete(Ban::OPTION);
  EXPECT_EQ(TestClient(_ann, *_servers).LogIn(), "in");
}

TEST_F(OptionsTest, PublishedDataAreCheckedAsFilesAre) {
  Start();
  // The server's own judgement, of which the operator is told.
  const auto refusalOf = [this](const std::string& key, const std::string& content) -> std::string {
    try {
      SorvelOnlineOptionsAccessor(SorvelConnectionInfo::SignIn(AccessFile())).SetOnlineOption(key, content);
      return "";
    } catch (const Orvex::RestError& error) {
      return error.Reason;
    }
  };
  EXPECT_THAT(refusalOf(KEY, R"({"$type": "CMLCfg", "clm": 12})"), HasSubstr("clm is no member"));
  const auto store = [](const std::string& resource, int price) {
    return R"({"new": {"$type": "StItDa", "cost": {"$type": "ResCo", "rt": {"guid": ")" + resource +
           R"("}, "a": {"$type": "FiQu", "v": )" + std::to_string(price) + "}}}}";
  };
  EXPECT_THAT(refusalOf("DB_STR", store("gems", -5)), HasSubstr("below 0"));
  EXPECT_THAT(refusalOf("DB_STR", store("gmes", 5)), HasSubstr("there is no \"gmes\""));
  EXPECT_EQ(refusalOf("DB_STR", store("gems", 5)), "");
}

// Whoever edits files while the server runs keeps nobody out.
TEST_F(OptionsTest, ASlipInAFileIsToldAndCostsNobodyAnything) {
  Engine::TemporaryFolder package;
  for (const std::string& file : Engine::Folder("assets").List())
    Engine::WriteFileAtomically(package.PathOf(file), Engine::ReadFile("assets/" + file),
                                Engine::Flush::Later);
  EXPECT_THAT(FindPackageFaults(package), testing::IsEmpty());
  Settings settings{_folder, package};
  settings.RequestHashWord = "fable";
  settings.RequestSigningWord = "quill";
  settings.CopiesPackage = true;
  _servers.emplace(settings);
  // An editor has left its own file beside the one that it has open.
  package.Write("Localization/English/.store.json.swp", "b0VIM 8.2");
  package.Write("mails/everybody/.#hello.json", "");
  EXPECT_THAT(FindPackageFaults(package), testing::IsEmpty());
  const char *const texts = "Localization/English/store.json", *const size = "data/Size/size_small.json",
                    *const event = "live_events/season.json";
  package.Write(texts, "{\n  \"IDS_A\": \"a\"\n  \"IDS_B\": \"b\"\n}");
  package.Write(size, "{\n  \"$type\": \"Si\",\n  \"nme\": 1\n}");
  package.Write("data/Size/common.json", package.Read("data/RarityStaticData/common.json"));
  EXPECT_NE(Play(_ann), "");
  EXPECT_THAT(FindPackageFaults(package),
              testing::IsSupersetOf({HasSubstr(std::string(texts) + ", line 3"), HasSubstr("same GUID")}));
  package.Delete("data/Size/common.json");
  const char* const ages = "consent/age-map.json";
  const std::string sound = package.Read(ages);
  package.Write(ages, "{}");
  EXPECT_THAT(FindPackageFaults(package), testing::Contains(HasSubstr("lacks a list of regions")));
  package.Write(ages, sound);
  const Engine::ExpectedMistake mistake("It ends before it begins");
  package.Write(event, Orvex::Replace(package.Read(event), "\"lastsHours\": 144", "\"lastsHours\": -1"));
  EXPECT_THAT(FindPackageFaults(package), testing::IsSupersetOf({HasSubstr(std::string(size) + ", line"),
                                                                 HasSubstr("ends before it begins")}));
}

}  // namespace
}  // namespace Backend
