/*
 * Checks the codec byte by byte in both directions, then its refusals, and then the map of session
 * values: conversions, lookup at many sizes, removal and its text. The bytes are written out by
 * hand, so a change of the layout shows up here even if reader and writer still agree with each
 * other.
 */
#include "net/protocol/codec.h"

#include <gtest/gtest.h>

#include "net/protocol/errors.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {
namespace {

using Bytes = std::vector<uint8_t>;

Bytes Encoded(const SessionValue& value) {
  Bytes bytes;
  SfcWriter(bytes).WriteValue(value);
  return bytes;
}

TEST(CodecTest, ValuesHaveTheirFixedBytes) {
  const struct {
    SessionValue Value;
    Bytes Encoding;
  } CASES[] = {
      {nullptr, {0}},
      {true, {1, 1}},
      {uint8_t(200), {2, 200}},
      {int16_t(-2), {3, 0xFF, 0xFE}},
      {7, {4, 0, 0, 0, 7}},
      {int64_t(1'700'000'000'000), {5, 0, 0, 1, 0x8B, 0xCF, 0xE5, 0x68, 0}},
      {"", {8, 0, 0}},
      {"\u00e9", {8, 0, 2, 0xC3, 0xA9}},
      {SessionList{1 == 1, "b"}, {17, 0, 2, 1, 1, 8, 0, 1, 'b'}},
      {Engine::New<GameServerMap>(), {18, 0, 0}},
      {Engine::New<GameServerMap>(GameServerMap{{"a", true}}), {18, 0, 1, 0, 1, 'a', 1, 1}},
  };
  for (const auto& [value, encoding] : CASES) {
    EXPECT_EQ(Encoded(value), encoding);
    const SessionValue decoded = SfcReader(encoding).ReadValue();
    EXPECT_EQ(decoded.Type(), value.Type());
    // Encoding the decoded value again compares nested contents as well.
    EXPECT_EQ(Encoded(decoded), encoding);
  }
  EXPECT_TRUE(SfcReader(Bytes{1, 2}).ReadValue().To<bool>()) << "any byte but 0 is true";
}

TEST(CodecTest, TheLastOfEqualKeysWins) {
  // Three entries: a = 1, b = 2, a = 3.
  const Bytes twice = {18, 0, 3, 0, 1, 'a', 2, 1, 0, 1, 'b', 2, 2, 0, 1, 'a', 2, 3};
  const auto map = SfcReader(twice).ReadValue().ToMap();
  EXPECT_EQ(map->size(), 2u);
  EXPECT_EQ(map->Get<int>("a"), 3);
}

TEST(CodecTest, BrokenBytesEndTheReading) {
  // 65 lists, one inside the other, each with the bytes 17, 0, 1: one level more than the default
  // limit of 64.
  Bytes deep(3 * 65, 0);
  for (size_t i = 0; i < deep.size(); i += 3) {
    deep[i] = 17;
    deep[i + 2] = 1;
  }
  EXPECT_THROW(SfcReader(deep).ReadValue(), MalformedDataException);
  EXPECT_THROW(SfcReader(Bytes{}).ReadValue(), MalformedDataException);
  // Announces 10 bytes of text and has 9.
  EXPECT_THROW(SfcReader(Bytes{8, 0, 10, 1, 2, 3, 4, 5, 6, 7, 8, 9}).ReadValue(), MalformedDataException);
  EXPECT_THROW(SfcReader(Bytes{18, 0xFF, 0xFF}).ReadValue(), MalformedDataException);
  // The list and its three nulls make 4 values.
  EXPECT_THROW(SfcReader(Bytes{17, 0, 3, 0, 0, 0}, {.MaximumValues = 3}).ReadValue(), MalformedDataException);
  // 0xC3 opens a sequence of two bytes, which 0x28 can't continue.
  EXPECT_THROW(SfcReader(Bytes{8, 0, 2, 0xC3, 0x28}).ReadValue(), Engine::FormatError);
  try {
    SfcReader(Bytes{17, 0, 1, 17, 0, 1, 6}).ReadValue();
    FAIL();
  } catch (const UnsupportedDataTypeException& error) {
    EXPECT_STREQ(error.what(), "Attempted to deserialize a \"6\", which is not supported.");
  }
}

TEST(CodecTest, WhatDoesntFitIsRefused) {
  // One byte of tag, two of length and the text: 1 + 2 + 65,535 = 65,538.
  EXPECT_EQ(Encoded(std::string(65'535, 'x')).size(), 65'538u);
  EXPECT_THROW(Encoded(std::string(65'536, 'x')), Engine::ArgumentError);
  EXPECT_THROW(Encoded(SessionList(65'536)), Engine::ArgumentError);
  // These bytes would stand for U+D800, a surrogate, which UTF-8 doesn't allow.
  EXPECT_THROW(Encoded("\xED\xA0\x80"), Engine::FormatError) << "half a surrogate pair";
}

TEST(GameServerMapTest, ValuesConvertOrSayWhyNot) {
  const GameServerMap map = {
      {"long", int64_t(5)}, {"large", int64_t(5'000'000'000)}, {"text", "12"}, {"word", "x"}, {"yes", true},
      {"null", nullptr},    {"list", SessionList{1, "2"}}};
  EXPECT_EQ(map.Get<int32_t>("long"), 5);
  // 5,000,000,000 is beyond 2,147,483,647, the largest 32-bit number.
  EXPECT_THROW(map.Get<int32_t>("large"), Engine::RangeError);
  EXPECT_EQ(map.Get<int64_t>("text"), 12);
  EXPECT_THROW(map.Get<int64_t>("word"), Engine::FormatError);
  EXPECT_EQ(map.Get<double>("yes"), 1.0);
  EXPECT_EQ(map.Get<std::string>("large"), "5000000000");
  EXPECT_EQ(map.Get<std::vector<int64_t>>("list"), (std::vector<int64_t>{1, 2}));
  EXPECT_THROW(map.Get<int32_t>("list"), Engine::InvalidCast);
  EXPECT_THROW(map.Get<Engine::Ptr<GameServerMap>>("text"), Engine::InvalidCast);

  int32_t number = 9;
  // Read leaves the target alone when the key is absent; TryGetValue sets it to 0 for a null
  // value.
  EXPECT_FALSE(map.Read("absent", number));
  EXPECT_EQ(number, 9);
  EXPECT_FALSE(map.TryGetValue("null", number));
  EXPECT_EQ(number, 0);
}

// Large maps are found by hash, small ones by search: both must agree, also across the border and after
// removals.
TEST(GameServerMapTest, KeysAreFoundInMapsOfEverySize) {
  GameServerMap map;
  for (int i = 0; i < 200; i++) {
    map[std::to_string(i)] = i;
    ASSERT_EQ(map.size(), size_t(i + 1));
    // Looks up the earlier keys after every insertion, so an error shows at the size where it
    // begins. The -1 is what a missing key gives.
    for (int j = 0; j <= i; j++) ASSERT_EQ(map.Get<int>(std::to_string(j), -1), j);
    ASSERT_FALSE(map.Contains("x"));
  }
  for (int i = 0; i < 200; i += 2) ASSERT_TRUE(map.Remove(std::to_string(i)));
  for (int i = 0; i < 200; i++) ASSERT_EQ(map.Get<int>(std::to_string(i), -1), i % 2 ? i : -1);
  // With "0" removed, "1" has to come first: removals keep the oldest remaining entry in front.
  EXPECT_EQ(map.begin()->first, "1");
}

TEST(GameServerMapTest, ItsTextIsJson) {
  // The text keeps the order of the entries, indents by two blanks a level and escapes the quote.
  const GameServerMap map = {{"n", 1}, {"l", SessionList{nullptr, "a\"b"}}};
  EXPECT_EQ(map.ToString(), "{\n  \"n\": 1,\n  \"l\": [\n    null,\n    \"a\\\"b\"\n  ]\n}");
}

}  // namespace
}  // namespace OrvexNet
