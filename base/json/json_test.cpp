#include <gtest/gtest.h>

#include "base/json/json_value.h"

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

}  // namespace
}  // namespace Orvex
