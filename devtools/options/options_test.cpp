// How game data becomes online options, and what travels.
#include <gmock/gmock.h>

#include "base/support/guid.h"
#include "base/values/time.h"
#include "data/framework/online_option_compression.h"
#include "data/manager/data_files.h"
#include "data/manager/option_data.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/achievements/requirement_triggers.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/tokens.h"
#include "devtools/options/derived_definitions.h"
#include "devtools/options/local_data_list.h"
#include "devtools/options/options_tool.h"
#include "devtools/options/type_helper.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"

namespace Zal {
namespace {

using Orvex::JsonValue;
using Orvex::RestHelper;
using Orvex::ToLiteral;
using Orvex::TypeHelper;
using testing::ElementsAre;

// The constructor runs before each test, so both registrations must bear being repeated in one
// process.
class OptionDefinitionsTest : public testing::Test {
 protected:
  OptionDefinitionsTest() {
    RegisterAllRecords();
    RegisterOptionDefinitions();
  }
  // The game's own data. Tests rely on records in it, such as "common", "rare" and
  // "mission_win_battles".
  const Engine::Folder Assets{"assets"};
};

// Sets nothing but the prerequisites, which may name achievements that don't exist.
Ptr<AchievementV2Data> AchievementAfter(std::initializer_list<const char*> prerequisites) {
  const auto achievement = New<AchievementV2Data>();
  for (const char* guid : prerequisites) achievement->PrerequisiteAchievements.emplace_back(guid);
  return achievement;
}

// Keeps order and repeats, so that tests can see a link that was added twice.
std::vector<std::string> Unlocks(const DataDictionary& records, const std::string& guid) {
  std::vector<std::string> unlocked;
  for (const auto& link : records.At(guid).As<AchievementV2Data>()->AchievementsToUnlock)
    unlocked.push_back(link.Guid);
  return unlocked;
}

TEST_F(OptionDefinitionsTest, AllDataCanBePublishedAndTakesThePlaceOfWhatShips) {
  const DataFiles files(Assets);
  OnlineOptionsPayload all;
  const auto definitions = OptionsTool::AllDefinitions(Assets);
  EXPECT_GT(definitions.size(), 100u);
  // All definitions share one payload, so two that claim the same key make Add throw and the test
  // fail.
  for (const auto& definition : definitions) definition->FillOnlineOption(files, all);
  // Contents has the compressed forms as well, so these are checked under their own keys.
  for (const auto& [key, content] : all.Contents) EXPECT_NO_THROW(OptionData::Check(key, content)) << key;
  // A price of -5 would pay the player.
  const auto check = [](const std::string& amounts) {
    return OptionData::Check("DB_BY_LEVEL_TABLE",
                             R"({"price": {"$type": "ByPlLe", "ql": [)" + amounts + "]}}");
  };
  // Zero is still allowed, which places the border between 0 and -5.
  EXPECT_TRUE(check("5, 0"));
  EXPECT_THROW(check("5, -5"), AuthoredDataError);
  // Holds because each Add writes a plain and a compressed content but one checksum. A correction
  // among the definitions would upset the sum, since it adds a content without a checksum.
  EXPECT_EQ(all.Contents.size(), 2 * all.Checksums.size());
  EXPECT_TRUE(all.Contents.Contains("DB_RARITY"));
  EXPECT_TRUE(all.Contents.Contains("E2_RARITY"));
}

TEST_F(OptionDefinitionsTest, ALargeRecordHasAChunkOfItsOwn) {
  DataDictionary records;
  for (const std::string guid : {"a", "b", "large", "c"}) {
    const auto achievement = New<AchievementV2Data>();
    // The limit below is 2 KB, or 2048 bytes: 3000 characters exceed it alone, while the three
    // short records would fit together.
    achievement->DescriptionKey = std::string(guid == "large" ? 3000 : 100, 'x');
    records[guid] = achievement;
  }
  OnlineOptionsPayload payload;
  DictionaryDefinition::AddAsChunksToPayload(payload, "DB", 2, records);
  std::vector<std::string> chunks;
  // The count says which chunk keys to ask for, just as a reader of the options has to.
  const int64_t count = *JsonValue::Parse(payload.Contents.At("DB_CHKS_CFG")).Find("cc")->As<int64_t>();
  for (int64_t number = 1; number <= count; number++) {
    std::string& guids = chunks.emplace_back();
    const JsonValue chunk = JsonValue::Parse(payload.Contents.At(OptionData::ChunkKey("DB", number)));
    for (const auto& [guid, _] : *chunk.As<JsonValue::Object>()) guids += guid + " ";
  }
  // "c" would have fitted beside "a" and "b", but their chunk was closed when "large" came.
  EXPECT_THAT(chunks, ElementsAre("a b ", "large ", "c "));
  // The first chunk's key is taken by now, so the payload refuses the same table a second time.
  EXPECT_THROW(DictionaryDefinition::AddAsChunksToPayload(payload, "DB", 2, records),
               Engine::InvalidOperation);
}

TEST_F(OptionDefinitionsTest, AchievementsKnowWhatTheyUnlock) {
  // "nowhere" isn't in the dictionary and must be passed over. "d" names "b" twice, and both links
  // are kept.
  const DataDictionary records{{"a", AchievementAfter({"b", "c", "nowhere"})},
                               {"b", AchievementAfter({})},
                               {"c", AchievementAfter({})},
                               {"d", AchievementAfter({"b", "b"})}};
  // The second round shows that old links are cleared. Otherwise "b" would end up with a, d, d, a,
  // d, d.
  for (int times = 0; times < 2; times++) AchievementV2Definition::InjectAchievementsToUnlockData(records);
  EXPECT_THAT(Unlocks(records, "b"), ElementsAre("a", "d", "d"));
  EXPECT_THAT(Unlocks(records, "c"), ElementsAre("a"));
  EXPECT_THAT(Unlocks(records, "a"), ElementsAre());
}

TEST_F(OptionDefinitionsTest, AnIncubatorIsOfTheFirstRarityThatShowsItsModel) {
  const auto rarity = New<RarityStaticData>();
  rarity->RewardIncubatorModel.Guid = "egg.object";
  // "plain" has no model, and neither has the rarity "none" below. The two must not be matched for
  // that.
  const auto incubator = New<RewardIncubatorV2Data>(), plain = New<RewardIncubatorV2Data>();
  incubator->Model.Guid = "egg.object";
  IncubatorRarityDefinition::Rarities found;
  IncubatorRarityDefinition::GetModelRarity(
      {{"gift", incubator}, {"plain", plain}},
      {{"none", New<RarityStaticData>()}, {"rare", rarity}, {"epic", rarity}}, found);
  // "rare" and "epic" are the same object under two GUIDs, so only their order can decide. The
  // exact text also shows that "plain" has no entry.
  EXPECT_EQ(TypeHelper::Serialize(found).ToJson(), R"({"gift":"rare"})");
}

TEST_F(OptionDefinitionsTest, ATriggerListNamesTheRecordsThatReact) {
  // TypeName stays empty: filling the option uses the class that MissionV2Definition fixes itself.
  MissionV2Definition missions;
  missions.Name = "DB_MISSIONS_V2";
  missions.FolderName = "MissionV2Data";
  const auto contents = missions.ToKeyContent(DataFiles(Assets));
  const JsonValue triggers = JsonValue::Parse(contents.At("DB_MISSIONS_V2_TRIGGERS"));
  const JsonValue* const battles = triggers.Find(std::string(RequirementTriggers::EndMatch));
  ASSERT_TRUE(battles);
  // The quotes belong to what is searched for, so a longer GUID that merely contains this one
  // doesn't pass.
  EXPECT_THAT(battles->ToJson(), testing::HasSubstr("\"mission_win_battles\""));
}

TEST_F(OptionDefinitionsTest, DefinitionsCanBeWrittenDown) {
  const auto contentsOf = [&](const char* json) {
    return ReadRecord<OnlineOptionDefinition>(json)->ToKeyContent(DataFiles(Assets));
  };
  const auto reference =
      contentsOf(R"({"$type": "SingleObjectReference", "n": "FIRST", "data": {"guid": "common"}})");
  EXPECT_EQ(reference.At("FIRST"), "common");
  // The compressed form is an object whose "data" is an array of texts. This short content needs
  // just the first.
  const JsonValue compressed = JsonValue::Parse(reference.At("E2FIRST"));
  EXPECT_EQ(OnlineOptionCompression::Uncompress(
                {compressed.Find("data")->As<JsonValue::Array>()->front().ToText()}),
            "common");
  const auto some = contentsOf(
      R"({"$type": "MultipleObjectDefinition", "n": "SOME", "list": [{"guid": "rare"}, {"guid": "common"}]})");
  const JsonValue records = JsonValue::Parse(some.At("SOME"));
  // The table follows the order of the list, not that of the alphabet, which would put "common"
  // first.
  EXPECT_EQ(records.As<JsonValue::Object>()->begin()->first, "rare");
  EXPECT_EQ(records.As<JsonValue::Object>()->size(), 2u);
  // The definition itself is well formed; it is the record it links to that doesn't exist.
  EXPECT_THROW(contentsOf(R"({"$type": "SingleObjectDefinition", "n": "X", "data": {"guid": "nothing"}})"),
               Engine::InvalidOperation);
}

TEST_F(OptionDefinitionsTest, ADataSetsListSaysWhatTheDefinitionsSay) {
  const auto listOf = [&](const char* definition) {
    return MakeLocalDataList({ReadRecord<OnlineOptionDefinition>(definition)}, DataFiles(Assets));
  };
  const JsonValue list = JsonValue::Parse(
      listOf(R"({"$type": "MultipleObjectDefinition", "n": "DB_RARITY", "list": [{"guid": "rare"}]})"));
  const JsonValue& data = *list.Find("ldata");
  // One record replaces all that the table had, and is still written as an array because DB_RARITY
  // is a table.
  EXPECT_EQ(data.Find("DB_RARITY")->ToJson(), R"([{"guid":"rare"}])");
  EXPECT_GT(data.Find("DB_CREATURE")->As<JsonValue::Array>()->size(), 1u) << "the others stay";
  // The name is right but the record is missing. SingleObjectReference takes RecordsOf from
  // SingleObjectDefinition, which checks for it.
  EXPECT_THROW(listOf(R"({"$type": "SingleObjectReference", "n": "DB_RARITY", "data": {"guid": "nobody"}})"),
               Engine::InvalidOperation);
  // Here the record exists but the name is neither a table's nor a configuration's.
  EXPECT_THROW(listOf(R"({"$type": "SingleObjectReference", "n": "NOTHING", "data": {"guid": "rare"}})"),
               Engine::InvalidOperation);
}

TEST_F(OptionDefinitionsTest, CorrectionsAreOneOptionEach) {
  const Engine::TemporaryFolder folder;
  const std::string file = Engine::Folder(folder).PathOf("fix.json");
  // Each call overwrites the same file, as ReadDefinition takes a path and not a text.
  const auto read = [&file](const char* json) {
    Engine::WriteFileAtomically(file, json);
    return ReadDefinition(file);
  };
  const auto reset = read(R"({"$type": "AepResetConfiguration", "Enabled": true, "TotalAepUsed": [20]})");
  // The JSON gives no "n", so this name can only come from the key of the correction's content.
  EXPECT_EQ(reset->Name, "AEP_RESET");
  const auto contents = reset->ToKeyContent(DataFiles(Assets));
  // One entry and not two: corrections have no compressed form.
  ASSERT_EQ(contents.size(), 1u);
  EXPECT_THAT(contents.At("AEP_RESET"), testing::HasSubstr(R"("TotalAepUsed":[20])"));
  // A definition without "data" can be read, since its link is followed only when the option is
  // filled.
  EXPECT_EQ(read(R"({"$type": "SingleObjectReference", "n": "FIRST"})")->Name, "FIRST");
  EXPECT_THROW(read(R"({"$type": "AepRP2R"})"), Engine::InvalidOperation) << "says nothing of publishing";
}

TEST(OptionValuesTest, ValuesTravelAsOptionsHoldThem) {
  // Fractions travel as whole numbers, multiplied by 10,000,000.
  EXPECT_EQ(TypeHelper::Serialize(1.5f).ToJson(), "15000000");
  // The product is -1.5 and gives -1, so digits beyond the seventh are cut off toward zero, not
  // rounded.
  EXPECT_EQ(TypeHelper::Serialize(-0.00000015).ToJson(), "-1");
  EXPECT_EQ(TypeHelper::Serialize(Engine::Vector2{1.5f, 2}).ToText(), "{x:15000000,y:20000000}");
  // One second after the start of 1970 is 1000, so times are counted in milliseconds.
  EXPECT_EQ(TypeHelper::Serialize(Orvex::DateTime(1970, 1, 1, 0, 0, 1, Orvex::DateKind::Utc)).ToJson(),
            "1000");
  // An absent value is the text "null" in quotes, not the null of JSON.
  EXPECT_EQ(TypeHelper::Serialize(std::optional<int32_t>()).ToJson(), "\"null\"");
  EXPECT_EQ(TypeHelper::Serialize(Orvex::Dictionary<std::string, std::vector<float>>{{"a", {1, 2}}}).ToJson(),
            R"({"a":[10000000,20000000]})");
  EXPECT_THROW(TypeHelper::Serialize(uint32_t(1)), Engine::NotSupported);
  EXPECT_EQ(TypeHelper::FromLongFloating<double>(-15'000'000), -1.5);
  // 0.25 becomes 2,500,000 and comes back exactly.
  EXPECT_EQ(TypeHelper::FromLongFloating<float>(TypeHelper::ToLongFloating(0.25f)), 0.25f);
}

TEST(OptionValuesTest, ValuesComeBackInTheTypeOfTheirName) {
  // The name is found in capitals too. One that isn't known gives null rather than an error.
  EXPECT_EQ(TypeHelper::GetType("INT"), &Engine::TypeOf<int32_t>());
  EXPECT_EQ(TypeHelper::GetType("uint"), nullptr);
  EXPECT_TRUE(TypeHelper::IsEngineBasicType(*TypeHelper::GetType("Color")));
  EXPECT_TRUE(TypeHelper::IsCommonType(*TypeHelper::GetType("DateTime")));
  EXPECT_FALSE(TypeHelper::IsPrimitiveType(Engine::TypeOf<uint32_t>()));
  float number = 0;
  int8_t small = 0;
  // Divides by 10,000,000 again and writes the result through the address, into number.
  TypeHelper::PrimitiveFrom(JsonValue(int64_t(15'000'000)), {&number, *TypeHelper::GetType("float")});
  EXPECT_EQ(number, 1.5f);
  const Engine::Value byte{&small, *TypeHelper::GetType("byte")};
  // The target is an int8_t, which ends at 127, so 300 is refused instead of being cut to fit. A
  // text is refused as well, even if it spells a number.
  EXPECT_THROW(TypeHelper::PrimitiveFrom(JsonValue(int64_t(300)), byte), Engine::FormatError);
  EXPECT_THROW(TypeHelper::PrimitiveFrom(JsonValue("5"), byte), Engine::FormatError);
}

TEST(OptionValuesTest, TextsCantEndWhatTheyStandIn) {
  // Without quotes, an empty text would vanish from the command line.
  EXPECT_EQ(ToLiteral(""), R"("")");
  EXPECT_EQ(ToLiteral("a b"), R"("a b")");
  // With no space there are no quotes around it, so the backslash has nothing to escape and stays
  // single.
  EXPECT_EQ(ToLiteral(R"(a\)"), R"(a\)");
  // The space calls for quotes, and a single backslash at the end would escape the closing one. It
  // is therefore doubled.
  EXPECT_EQ(ToLiteral(R"(a b\)"), R"("a b\\")");
  // Only a backslash before a quote is doubled, and the quote gets one of its own. The one before
  // "a" stays as it is.
  EXPECT_EQ(ToLiteral(R"(\"\a)"), R"(\\\"\a)");
  EXPECT_EQ(RestHelper::WriteJson(
                JsonValue::Object{{"a", "<\"\\\n\x01\u2028ä"}, {"b", JsonValue::Array{1, nullptr}}}),
            "{\"a\":\"\\u003c\\u0022\\\\\\n\\u0001\\u2028ä\",\"b\":[1,null]}");
  const Orvex::AdministrationHosts hosts{"game", "dev", "local", "example.com", ""};
  // "&", "=" and the space are percent-encoded in the value. Left as they are, "&" would start
  // another parameter.
  EXPECT_EQ(Orvex::UrlHelper::GetUrl(hosts, "ga", "options", {{"accountId", "5"}, {"optionKey", "a&b= c"}}),
            "https://game-ga-dev-local.example.com/command/options?accountId=5&optionKey=a%26b%3D%20c");
}

}  // namespace
}  // namespace Zal
