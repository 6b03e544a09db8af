/*
 * Exercises the data framework on small made-up records: writing and reading JSON, type names,
 * links, holders and maps of records. The fixture registers the classes through MemoryData, which
 * also serves as the source of records and assets, and gathers log messages in _messages. Tests
 * can so check a failure both by what a call gives or throws and by what it logs.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/framework/authored_object.h"
#include "data/framework/content.h"
#include "data/framework/data_constants.h"
#include "data/framework/memory_data.h"
#include "engine/core/log.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Diet { Plants, Meat };
// NumberedNames gives the names to 0, 1 and so on, so Plants is "pl" and Meat is "mt".
EnumerationNames NamesOf(Diet) {
  static constexpr auto NAMES = NumberedNames("pl", "mt");
  return NAMES;
}

struct Toy : Record {
  void Describe(Fields& fields) override { fields("w", Weight); }
  float Weight = 1;
};
struct Ball : Toy {
  // Its own field comes first, so "r" stands before "w" in the text.
  void Describe(Fields& fields) override {
    fields("r", Radius);
    Toy::Describe(fields);
  }
  int16_t Radius = 0;
};
struct Animal : Record {
  // The name tells this record from a plain new one, which is "unnamed".
  static Ptr<Animal> GetDefault() {
    auto animal = New<Animal>();
    animal->Name = "default";
    return animal;
  }
  // IsLoaded isn't in Describe, so no text can set it and only this call does.
  void OnDataLoaded() override { IsLoaded = true; }
  void Describe(Fields& fields) override {
    fields("n", Name);
    fields("a", Age);
    fields("d", Food);
    fields("s", Speed);
    fields("c", Skin);
    fields("f", Friend);
    fields("t", Toys);
    fields("b", Best);
    fields("l", Names);
    fields("o", Odds);
    fields("i", Image);
  }
  std::string Name = "unnamed";
  int32_t Age = 3;
  Diet Food = Diet::Plants;
  double Speed = 0;
  Colour Skin;
  DataLink<Animal> Friend;
  std::vector<Ptr<Toy>> Toys;
  Toy Best;
  Orvex::Dictionary<std::string, std::string> Names;
  // Unlike Speed, an optional fraction is written plainly: 0.5 stays 0.5.
  std::optional<float> Odds;
  ImageLink Image;
  bool IsLoaded = false;
};
using AnimalWrapper = AuthoredObjectWrapper<Animal>;
struct Plant;  // declared only, and never registered

void RegisterAnimals(TypeTokens& tokens) {
  tokens.Add<Animal>("An");
  tokens.Add<Ball>("Ba");
  tokens.Add<Toy>("To");
}

class FrameworkTest : public testing::Test {
 protected:
  MemoryData _data{RegisterAnimals};
  // Declared before _log, so it outlives the sink that writes to it.
  std::string _messages;
  // Each message ends in a line break, so that tests can count messages by lines.
  Engine::LogSink _log{
      [this](const Engine::LogMessage& message) { _messages += std::string(message.Text) + "\n"; }};
};

TEST_F(FrameworkTest, ARecordIsWrittenInTheDialectAndReadBack) {
  Animal animal;
  animal.Name = "ox";
  animal.Food = Diet::Meat;
  animal.Speed = 0.1;
  animal.Skin = {1, 0.5f, 0, 1};
  animal.Friend.Guid = "guid-1";
  animal.Toys = {New<Ball>(), nullptr};
  animal.Names["en"] = "ox";
  animal.Odds = 0.5f;
  const std::string json = WriteRecord(animal);
  // 0.1 becomes 1000000, the colour's components stand in alphabetical order, and the link tells
  // its TypeName although only its GUID was set.
  EXPECT_EQ(json, R"({"$type":"An, x","n":"ox","a":3,"d":"mt","s":1000000,)"
                  R"("c":{"a":10000000,"b":0,"g":5000000,"r":10000000},)"
                  R"("f":{"$type":"[An]@, x","guid":"guid-1","TypeName":"An"},)"
                  R"("t":[{"$type":"Ba, x","r":0,"w":10000000},null],"b":{"$type":"To, x","w":10000000},)"
                  R"("l":{"$type":"[%|%]=, x","en":"ox"},"o":0.5,"i":null})");
  const auto read = ReadRecord<Animal>(json);
  ASSERT_TRUE(read);
  EXPECT_EQ(WriteRecord(*read), json);
  // The way back goes through a float, so 0.1 returns as 0.1f and not as the double 0.1.
  EXPECT_EQ(read->Speed, double(0.1f)) << "fractions have single precision";
}

TEST_F(FrameworkTest, WhatATextLeavesOutKeepsItsDefaultAndOrderDoesntMatter) {
  // Null isn't the same as leaving out: "n" becomes empty and not "unnamed", while the absent "a"
  // stays 3. The name "MT" fits in spite of its case, and the members stand in another order than
  // in Describe.
  const auto animal = ReadRecord<Animal>(
      R"({"c":{"r":0,"a":0,"b":0,"g":0},"d":"MT","unknown":[{}],"n":null,"f":{"guid":"x","TypeName":null}})");
  ASSERT_TRUE(animal);
  EXPECT_EQ(animal->Age, 3);
  EXPECT_EQ(animal->Name, "");
  EXPECT_EQ(animal->Food, Diet::Meat);
  EXPECT_EQ(animal->Skin, (Colour{0, 0, 0, 0}));
  EXPECT_EQ(animal->Friend.Type, nullptr);
}

TEST_F(FrameworkTest, OlderDataNamesItsClassesInFull) {
  // Both names lead to Animal, with and without an assembly's name behind the comma.
  for (const char* const name : {"Zal.Zoo.Animal, Game", "Zal.Animal"}) {
    const auto animal = ReadRecord<Animal>(R"({"$type":")" + std::string(name) + R"(","n":"ox"})");
    ASSERT_TRUE(animal) << name;
    EXPECT_EQ(animal->Name, "ox");
  }
  EXPECT_FALSE(ReadRecord<Animal>(R"({"$type":"Zal.Unicorn, Game"})"));
}

TEST_F(FrameworkTest, ATextThatDoesntFitIsLoggedOnceAndGivesNothing) {
  const struct {
    const char* Json;
    const char* Reason;
  } cases[] = {
      {R"({"$type":"Xx, x"})", "Unknown type name \"Xx\"."},
      {R"({"$type":"an, x"})", "Unknown type name \"an\"."},
      {R"({"$type":"An, y"})", "Unknown assembly name \"y\"."},
      {R"({"$type":"Ba, x"})", "Ball is no Animal"},
      {R"({"$type":"Sp, x"})", "Sprite is no record"},
      {R"({"$type":"[An, x"})", "expected '|' or ']'"},
      {R"({"t":[{"$type":"An, x"}]})", "Animal is no Toy (in t)"},
      {R"({"b":{"w":{}}})", "A number is missing (in b.w)"},
      {R"({"a":3000000000})", "out of range (in a)"},
      {R"({"d":"fish"})", "\"fish\" is no Diet"},
      {R"({"c":{"r":1}})", "A component is missing"},
      {R"({"f":{"$type":"[To]@, x","guid":"g"}})", "[To]@ is no [An]@"},
      {R"({"f":{"TypeName":"Xx"}})", "Unknown type name"},
      {R"(7)", "An object is missing"},
  };
  // The messages name the declared class even where the text names another, and 3000000000 fails
  // since an int32 ends at 2147483647.
  for (const auto& [json, reason] : cases) {
    // Emptied so that the count of lines below is of this case only.
    _messages.clear();
    EXPECT_FALSE(ReadRecord<Animal>(json, "ox")) << json;
    EXPECT_THAT(_messages, HasSubstr(reason)) << json;
    EXPECT_THAT(_messages, HasSubstr("Animal ox")) << json;
    EXPECT_EQ(std::ranges::count(_messages, '\n'), 1) << json;
  }
}

TEST_F(FrameworkTest, NoTextExhaustsStackOrMemory) {
  const std::string deep = std::string(100000, '[') + std::string(100000, ']');
  // Nesting beyond the reader's limit already fails in the parser, hence FormatError and not just
  // a message.
  EXPECT_THROW(ReadRecord<Animal>(R"({"t":)" + deep + "}"), Engine::FormatError);
  EXPECT_THROW(ReadRecord<Animal>(R"({"n":"broken off)"), Engine::FormatError);
  // These brackets are within a string, so the JSON is flat and the reading of type names has to
  // stop them.
  EXPECT_FALSE(ReadRecord<Animal>(R"({"$type":")" + std::string(100000, '[') + "\"}"));
  std::string many = "{}";
  // The text has 300010 characters, which allows 4096 + 300010 / 16 = 22846 records, far fewer
  // than the 100001 in it.
  for (int i = 0; i < 100000; i++) many += ",{}";
  EXPECT_FALSE(ReadRecord<Animal>(R"({"t":[)" + many + "]}"));
  EXPECT_THAT(_messages, HasSubstr("Too many records"));
  std::string numbers = "[0";  // more than the parser counts
  // That makes 16777217 numbers, two more than the count at which simdjson stops.
  for (int i = 0; i < 1 << 24; i++) numbers += ",0";
  EXPECT_THROW(ReadValue<std::vector<int8_t>>(numbers + "]"), AuthoredDataError);
}

TEST_F(FrameworkTest, NamesOfTypesAreCheckedAgainstTheirGrammar) {
  const TypeTokens& tokens = TypeTokens::Instance();
  EXPECT_EQ(&tokens.BindToType("An, x"), &AUTHORED_TYPE<Animal>);
  EXPECT_EQ(&tokens.BindToType("An, "), &AUTHORED_TYPE<Animal>);
  using Links = Orvex::Dictionary<std::string, DataLink<Animal>>;
  EXPECT_EQ(tokens.TypeToName(Engine::TypeOf<Links>()), "[%|[An]@]=");
  // The last name is sound in its grammar and fails only when Xx is looked up.
  const std::pair<const char*, const char*> cases[] = {
      {"", "Type string syntax error: expected '[' or name."},
      {"[]@", "Type string syntax error: expected '[' or name."},
      {"[An]", "Type string syntax error: expected name."},
      {"[An", "Type string syntax error: expected '|' or ']'."},
      {"An]", "Type string syntax error: expected EOF."},
      {"[%|[Xx]@]=", "Unknown type name \"Xx\"."},
  };
  for (const auto& [name, reason] : cases) {
    try {
      tokens.NameToType(name);
      ADD_FAILURE() << name;
    } catch (const Engine::InvalidOperation& error) {
      EXPECT_STREQ(error.what(), reason) << name;
    }
  }
  EXPECT_THROW(TypeTokens::Instance().Add<Ball>("An"), Engine::InvalidOperation) << "the token is taken";
}

TEST_F(FrameworkTest, FractionsBecomeWholeNumbers) {
  EXPECT_EQ(DataConstants::ToLong(1.5f), 15000000);
  // Both infinities give the smallest number, but 1e300 times ten million is 1e307, still finite
  // for a double, and so gives the largest.
  EXPECT_EQ(DataConstants::ToLong(std::numeric_limits<float>::infinity()),
            std::numeric_limits<int64_t>::min());
  EXPECT_EQ(DataConstants::ToLong(-std::numeric_limits<double>::infinity()),
            std::numeric_limits<int64_t>::min());
  EXPECT_EQ(DataConstants::ToLong(std::nan("")), 0);
  EXPECT_EQ(DataConstants::ToLong(1e300), std::numeric_limits<int64_t>::max());
  EXPECT_FLOAT_EQ(DataConstants::FromLong(12345678), 1.2345678f);
}

TEST_F(FrameworkTest, LinksLeadToTheSameRecordUntilItIsForgotten) {
  const auto ox = _data.AddText<Animal>("ox", R"({"n":"Ox"})");
  const DataLink<Animal> link("ox");
  EXPECT_EQ(link.Get()->Name, "Ox");
  EXPECT_TRUE(link.Get()->IsLoaded);
  EXPECT_EQ(link.Get(), link.Get());
  // Holding the old record keeps its address taken, so a different address proves that the record
  // was read anew.
  const auto before = link.Get();
  EXPECT_TRUE(AssetsManager::Instance().ClearDataObjects("ox"));
  EXPECT_NE(link.Get(), before);
  EXPECT_EQ(DataLink<Toy>("ox").Get(), nullptr) << "it is no toy";
}

TEST_F(FrameworkTest, ALinkToNothingAnswersTheDefaultAndSaysSo) {
  EXPECT_EQ(DataLink<Animal>().GetOrDefault()->Name, "default");
  EXPECT_EQ(_messages, "") << "an empty link is nothing unusual";
  EXPECT_EQ(DataLink<Animal>().Get(), nullptr);
  EXPECT_THAT(_messages, HasSubstr("GetData with null GUID."));
  EXPECT_EQ(DataLink<Animal>("lost").GetOrDefault()->Name, "default");
  EXPECT_THAT(_messages, HasSubstr("Exception with data guid = lost of type Animal"));
  EXPECT_THAT(_messages, HasSubstr("GUID \"lost\" not present in the DataDatabase."));
  _messages.clear();
  // A failed lookup is remembered and not logged again, until AddText supplies the record.
  EXPECT_EQ(DataLink<Animal>("lost").Get(), nullptr);
  EXPECT_EQ(_messages, "") << "once is enough";
  _data.AddText<Animal>("lost", R"({"n":"Ox"})");
  EXPECT_EQ(DataLink<Animal>("lost").Get()->Name, "Ox") << "it is there now";
  // The class matters even for an empty link, which otherwise gives none.
  EXPECT_THROW(DataLink<Plant>().Get(), Engine::InvalidOperation) << "a folder wasn't registered";
}

TEST_F(FrameworkTest, LinksAreToldApartByGuidWhateverItsCase) {
  const LinkComparer comparer;
  EXPECT_TRUE(comparer(DataLink<Animal>("AB"), DataLink<Toy>("ab")));
  // Equal links need equal hashes, or a hash table would miss them.
  EXPECT_EQ(comparer(DataLink<Animal>("AB")), comparer(DataLink<Toy>("ab")));
  EXPECT_FALSE(comparer(DataLink<Animal>("a"), DataLink<Animal>("b")));
}

TEST_F(FrameworkTest, AssetLinksNameAFileInABundle) {
  _data.AddAsset("img", "cow.png");
  _data.AddAsset("bad", "cow");
  const AssetIdentifier fallback("common", "none.png");
  EXPECT_EQ(ImageLink("img").Get(), AssetIdentifier("bundle", "cow.png", BundleSource::StreamingAssets));
  EXPECT_EQ(ImageLink("bad").Get(), std::nullopt);
  EXPECT_THAT(_messages, HasSubstr("\"cow\" does not include file extension."));
  EXPECT_EQ(ImageLink("lost").GetOr(fallback), fallback);
  EXPECT_THAT(_messages, HasSubstr("guid lost cannot be loaded"));
  _messages.clear();
  // An empty link takes the fallback silently, a lost one with a message.
  EXPECT_EQ(ImageLink().GetOr(fallback), fallback);
  EXPECT_EQ(_messages, "");
}

TEST_F(FrameworkTest, AHolderSharesItsRecordUntilItLoadsItAnew) {
  _data.AddText<Animal>("ox", R"({"n":"Ox"})");
  AnimalWrapper holder;
  EXPECT_FALSE(holder.Load()) << "without a GUID there is nothing to load";
  holder.GUID = "ox";
  // The first use looks the record up through AssetsManager, so holder and link share it; Load
  // then parses a copy of its own.
  EXPECT_EQ(holder.ContainedObject(), DataLink<Animal>("ox").Get());
  EXPECT_FALSE(holder.Initialize(true)) << "it holds a record already";
  EXPECT_TRUE(holder.Load());
  EXPECT_NE(holder.ContainedObject(), DataLink<Animal>("ox").Get());
  EXPECT_THROW(holder.SetContainedObject(New<Toy>()), Engine::InvalidCast);
}

TEST_F(FrameworkTest, RecordsBehindLinksComeAsAMap) {
  _data.Add("a", New<Animal>());
  _data.Add("b", New<Animal>());
  std::vector<DataLink<Animal>> links{DataLink<Animal>("b"), DataLink<Animal>("a")};
  // The map keeps the order of the links, so "b" comes before "a".
  EXPECT_EQ(CreateDict(links).begin()->first, "b");
  links.push_back(DataLink<Animal>("a"));
  EXPECT_THROW(CreateDict(links), Engine::InvalidOperation);
  EXPECT_THAT(_messages, HasSubstr("CreateDict error, there is an error around guid = a"));
}

}  // namespace
}  // namespace Zal
