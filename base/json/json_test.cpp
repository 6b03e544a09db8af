#include <gtest/gtest.h>

#include "base/json/json_mapper.h"
#include "base/values/time.h"

namespace Orvex {
namespace {

TEST(JsonValueTest, KeepsWhatItReads) {
  const std::string text = R"({"b":[1,-2.5,null,true],"a":{"text":"\u00e9\n"},"big":-9223372036854775808})";
  const JsonValue value = JsonValue::Parse(text);
  EXPECT_EQ(JsonValue::Parse(value.ToJson()).ToJson(), value.ToJson());
  EXPECT_EQ(value.ToJson().substr(0, 26), R"({"b":[1,-2.5,null,true],"a)");
  EXPECT_EQ(value.Find("a")->Find("text")->ToText(), "\xC3\xA9\n");
  EXPECT_EQ(*value.Find("big")->As<int64_t>(), INT64_MIN);
  EXPECT_EQ(value.Find("b")->ToText(), "[1,-2.5,null,true]");
  EXPECT_EQ(JsonValue::Parse(R"({"a":1,"b":2,"a":3})").ToJson(), R"({"a":3,"b":2})");
}

TEST(JsonValueTest, RefusesWhatIsNotJson) {
  const std::string deep = std::string(5000, '[') + std::string(5000, ']');
  for (const std::string& text :
       {std::string(), std::string("{"), std::string("{} {}"), std::string("\"\xFF\""), deep}) {
    EXPECT_THROW(JsonValue::Parse(text), Engine::FormatError) << text.substr(0, 10);
  }
}

enum class Size { Small, Large = 5 };
enum class Age { Unknown, Adult };
constexpr std::array<Engine::EnumerationName, 2> AGES = {{{0, "N"}, {1, "O"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(Age) { return AGES; }

struct Pet : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    fields("name", Name);
    fields("size", PetSize);
  }
  std::string Name = "Rex";
  Size PetSize = Size::Small;
};
struct Player {
  void Describe(Engine::Fields& fields) {
    fields("age", PlayerAge);
    fields("born", Born);
    fields("pets", Pets);
    fields("scores", Scores);
    fields("rank", Rank);
  }
  Age PlayerAge = Age::Unknown;
  DateTime Born;
  std::vector<Engine::Ptr<Pet>> Pets;
  std::map<int32_t, double> Scores;
  std::optional<int8_t> Rank;
};

TEST(JsonMapperTest, RecordsComeBackAsTheyWere) {
  const std::string json = R"({"age":"O","born":"2024-01-02T03:04:05.0600000Z",)"
                           R"("pets":[{"name":"A","size":5},null],"scores":{"-3":1.5},"rank":null})";
  const auto player = JsonMapper::To<Player>(JsonValue::Parse(json));
  EXPECT_EQ(player.Born, DateTime(2024, 1, 2, 3, 4, 5) + TimeSpan::FromMilliseconds(60));
  EXPECT_EQ(player.Pets[0]->PetSize, Size::Large);
  EXPECT_EQ(JsonMapper::From(player).ToJson(), json);
}

TEST(JsonMapperTest, TakesWhatConvertsAndRefusesTheRest) {
  const auto player = JsonMapper::To<Player>(JsonValue::Parse(R"({"age":1,"pets":[{}],"rank":"12","x":1})"));
  EXPECT_EQ(player.PlayerAge, Age::Adult);
  EXPECT_EQ(player.Pets[0]->Name, "Rex");
  EXPECT_EQ(player.Rank, 12);
  for (const char* json : {R"({"rank":128})", R"({"rank":"much"})", R"({"age":"X"})", R"({"born":"soon"})",
                           R"({"pets":{}})", R"({"scores":{"x":1}})", R"([])", "1"}) {
    EXPECT_THROW(JsonMapper::To<Player>(JsonValue::Parse(json)), Engine::FormatError) << json;
  }
}

}  // namespace
}  // namespace Orvex
