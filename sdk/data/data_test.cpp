#include <gtest/gtest.h>

#include "sdk/data/data_delta.h"
#include "sdk/data/data_overlay.h"
#include "sdk/data/data_path.h"
#include "sdk/data/fingerprint.h"
#include "sdk/data/gzip.h"
#include "sdk/data/json_text.h"
#include "sdk/data/letter_case.h"
#include "sdk/data/version.h"

namespace Kestova {
namespace {

using Orvex::JsonValue;

TEST(DataPathTest, ReachesIntoTrees) {
  JsonValue root = JsonValue::Parse(R"({"a":{"b.c":[1,{"d":5}]},"e":null})");
  EXPECT_EQ(Data::Get<int32_t>(root, "a.b\\.c[1].d"), 5);
  EXPECT_EQ(Data::Opt<int32_t>(root, "a.x[7]", 3), 3);
  EXPECT_TRUE(Data::Find(root, "e")->IsNull());
  EXPECT_THROW(Data::Get<int32_t>(root, "a.x"), DataError);
  EXPECT_THROW(Data::Get<int32_t>(root, "a"), DataError);
  Data::Set(root, "n[2].x", 1);
  Data::Set(root, "e.f", true);
  Data::Del(root, "a.b\\.c[1]");
  EXPECT_EQ(root.ToJson(), R"({"a":{"b.c":[1]},"e":{"f":true},"n":[null,null,{"x":1}]})");
  for (const char* path : {"a[", "a[x]", "a[-1]", "a[1]x", "a[99999999999]"}) {
    EXPECT_THROW(Data::Set(root, path, 1), DataError) << path;
  }
}

TEST(DataPathTest, OnlyObjectsAreWrittenTo) {
  JsonValue list = JsonValue::Parse("[1,2]");
  EXPECT_THROW(Data::Set(list, "a", 1), DataError);
  EXPECT_THROW(Data::Del(list, "a"), DataError);
  EXPECT_EQ(list.ToJson(), "[1,2]");
  const JsonValue numbers = JsonValue::Parse(R"({"a":"12","b":"x","c":null})");
  EXPECT_TRUE(Data::Has<int32_t>(numbers, "a") && Data::Has<int32_t>(numbers, "c"));
  EXPECT_FALSE(Data::Has<int32_t>(numbers, "b") || Data::Has<int32_t>(numbers, "d"));
}

TEST(LetterCaseTest, NamesAreWrittenInEachWay) {
  using enum StringCase;
  const std::vector<std::tuple<const char*, StringCase, const char*>> cases{
      {"SomeValue", LowerSnakeCase, "some_value"},  {"SomeValue", UpperSnakeCase, "SOME_VALUE"},
      {"some_value", LowerCamelCase, "someValue"},  {"SomeValue", CamelSnakeCase, "Some_Value"},
      {"HTTPServer", UpperCamelCase, "Httpserver"}, {"level 12up", LowerSnakeCase, "level_12_up"}};
  for (const auto& [text, letters, expected] : cases) EXPECT_EQ(ToCase(text, letters), expected) << text;
  EXPECT_EQ(StringCaseOf("foo_bar"), LowerSnakeCase);
  EXPECT_EQ(StringCaseOf("Foo_Bar"), CamelSnakeCase);
  EXPECT_EQ(StringCaseOf("fooBar"), LowerCamelCase);
  for (const char* text : {"foo", "FOO", "a1", "foo-bar", "__", "Foo_bar"})
    EXPECT_FALSE(StringCaseOf(text)) << text;
}

enum class Weather { Sunny, HeavyRain };
std::span<const Engine::EnumerationName> NamesOf(Weather) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Sunny"}, {1, "HeavyRain"}};
  return NAMES;
}

TEST(LetterCaseTest, EnumerationsTravelInAnyLetters) {
  using enum StringCase;
  EXPECT_EQ(JSON::FromEnumeration(Weather::HeavyRain, UpperSnakeCase).ToText(), "HEAVY_RAIN");
  for (const char* text : {"HEAVY_RAIN", "heavy_rain", "heavyRain", "HeavyRain"})
    EXPECT_EQ(JSON::ToEnumeration<Weather>(text), Weather::HeavyRain) << text;
  EXPECT_THROW(JSON::ToEnumeration<Weather>("heavy_snow"), Engine::FormatError);

  EXPECT_EQ(JSON::ToEnumeration<Weather>("heavy_rain", LowerSnakeCase), Weather::HeavyRain);
  for (const char* text : {"HeavyRain", "sunny"})  // a single word could be any of them
    EXPECT_THROW(JSON::ToEnumeration<Weather>(text, LowerSnakeCase), Engine::FormatError) << text;
}

TEST(GzipTest, BytesComeBackAndDamageIsNoticed) {
  std::string bytes(100'000, 'a');
  bytes[5] = 0;
  std::string compressed = Compress(bytes);
  EXPECT_LT(compressed.size(), 1000u);
  EXPECT_EQ(Decompress(compressed), bytes);
  compressed.pop_back();
  EXPECT_THROW(Decompress(compressed), Engine::FormatError);
}

// Pairs of objects between which nothing may be lost.
const std::vector<std::pair<const char*, const char*>> CHANGES{
    {R"({"a":1,"b":{"c":2,"d":3},"l":[1,2,3]})", R"({"a":1,"b":{"c":4,"d":3},"l":[1,5],"e":true})"},
    {R"({"x":5.4,"y":5,"z":"5"})", R"({"x":5,"y":5.0,"z":5})"},
    {R"({"a[0]":1,"b\\":1,"c.d":1,"e<<":1,"\\f":1,"-":1,"=g":1,"":1})",
     R"({"a[0]":2,"b\\":2,"c.d":2,"e<<":2,"-":2,"=g":{"h":2},"":2})"},
    {R"({"\\a":1,"-b":1,"=c":1,"d":null})", R"({"e":null})"},
    {R"({"":{"a":1,"":{"b":1}},"a":5})", R"({"":{"a":2,"":{"b":2}},"a":5})"},
    {R"({"o":{"long":"a text that stays","n":1},"p":1,"q":{"r":1}})",
     R"({"o":{"long":"a text that stays","n":2},"p":{"s":1},"q":[1]})"},
    {R"({"l":[[1,2],{"a":1,"b":[1,2,3,4,5,6,7,8,9]},3]})",
     R"({"l":[[1],{"a":2,"b":[1,2,3,4,5,6,7,8,9,10]},{"c":3},4]})"}};

TEST(DataChangesTest, DeltasAndOverlaysTurnTheOldIntoTheNew) {
  for (const auto& [old, now] : CHANGES) {
    for (const auto& [from, to] : {std::pair(old, now), std::pair(now, old), std::pair(old, old)}) {
      const JsonValue before = JsonValue::Parse(from), after = JsonValue::Parse(to);
      const auto delta = GetDelta(before, after);
      EXPECT_TRUE(Data::IsEqual(ApplyDelta(before, delta), after)) << JsonValue(delta).ToJson();
      const auto overlay =
          OverlayUtils::ConstructOverlay(*before.As<JsonValue::Object>(), *after.As<JsonValue::Object>());
      EXPECT_TRUE(Data::IsEqual(OverlayUtils::Apply(before, overlay), after)) << JsonValue(overlay).ToJson();
      if (from == to) EXPECT_TRUE(delta.empty() && overlay.empty());
    }
  }
}

TEST(DataPathTest, DefaultsStayAndObjectsAreMerged) {
  JsonValue root = JsonValue::Object();
  EXPECT_EQ(Data::GetOrSet<int32_t>(root, "a.b", 3), 3);
  EXPECT_EQ(Data::GetOrSet<int32_t>(root, "a.b", [] { return ADD_FAILURE() << "it is there", 4; }), 3);
  const auto object = [](const char* text) { return *JsonValue::Parse(text).As<JsonValue::Object>(); };
  const auto merged = Data::Merge(object(R"({"l":[3],"d":{"x":1},"s":"new","n":5,"o":1,"i":2})"),
                                  object(R"({"l":[1,2],"d":{"y":2},"s":"old","o":{"z":1},"i":null})"));
  EXPECT_EQ(JsonValue(merged).ToJson(), R"({"l":[1,2,3],"d":{"y":2,"x":1},"s":"old","o":1,"i":null,"n":5})");
}

TEST(DataChangesTest, DeltasSayWhatTheyTouch) {
  const JsonValue delta = JsonValue::Parse(R"([["a.b",1],["c"]])");
  EXPECT_TRUE(IsDelta(delta));
  EXPECT_EQ(GetKeys(delta), (std::vector<std::string>{"a.b", "c"}));
  EXPECT_FALSE(IsDelta(JsonValue::Parse(R"([["a",1,2]])")));
  EXPECT_TRUE(GetKeys(JsonValue::Parse("[1]")).empty());
  EXPECT_EQ(GetKeys(JsonValue::Parse(R"({"x":1})")), std::vector<std::string>{"x"});
  EXPECT_THROW(GetKeys(5), DataError);
}

TEST(DataChangesTest, TheyAreAsShortAsTheyCanBe) {
  const auto parse = [](const char* text) { return JsonValue::Parse(text); };
  const JsonValue before = parse(CHANGES[0].first), after = parse(CHANGES[0].second);
  EXPECT_EQ(JsonValue(GetDelta(before, after)).ToJson(), R"([["b.c",4],["l[1]",5],["l[2]"],["e",true]])");
  EXPECT_EQ(JsonValue(GetDelta(parse(R"({"x":{"p":1,"q":2}})"), parse(R"({"x":{"p":3,"q":4}})"))).ToJson(),
            R"([["x",{"p":3,"q":4}]])");
  EXPECT_EQ(
      ApplyDelta(parse(R"({"l":[1]})"), {JsonValue::Array{"l<<", 2}, JsonValue::Array{"m<<", 3}}).ToJson(),
      R"({"l":[1,2],"m":[3]})");
  EXPECT_THROW(ApplyDelta(before, {JsonValue::Array{1, 2}}), DataError);

  const JsonValue::Object long_{{"l", parse("[1,2,3,4,5,6,7,8,9]")}},
      longer{{"l", parse("[1,2,3,4,5,6,7,8,9,10]")}};
  const auto overlay = OverlayUtils::ConstructOverlay(long_, longer);
  EXPECT_EQ(JsonValue(overlay).ToJson(), R"({"l":{"+":[10]}})");
  EXPECT_THROW(OverlayUtils::Apply(long_, {{"l", JsonValue::Object{{"9", 1}}}}), DataError);
}

TEST(JsonTextTest, ReadsWhatIsWrittenByHand) {
  EXPECT_EQ(JSON::LaxParse("{t: 'x::y', list: [{b: 1, a: true}]}").ToJson(),
            R"({"t":"x:y","list":[{"b":1,"a":true}]})");
  EXPECT_EQ(JSON::StringifyWithOrder(JsonValue::Parse(R"({"b":[{"d":1,"c":2}],"a":1})")),
            R"({"a":1,"b":[{"c":2,"d":1}]})");
  EXPECT_THROW(JSON::LaxParse("{t: "), Engine::FormatError);
}

TEST(FingerprintTest, BytesAreOneLongPolynomialModuloAnother) {
  EXPECT_EQ(Fingerprint(""), 0);
  EXPECT_EQ(Fingerprint("abc"), 0x616263);
  // The polynomial itself leaves nothing.
  EXPECT_EQ(Fingerprint(std::string_view("\x25\x66\x8C\x26\x32\xE6\xDD", 7)), 0);

  const std::string text = "a text of more than seven bytes";
  RabinFingerprint pieces;
  for (const char byte : text) pieces.Push({&byte, 1});
  EXPECT_EQ(pieces.Value(), Fingerprint(text));

  Polynomial whole;
  for (const char byte : text) whole = (whole << 8) + Polynomial(uint8_t(byte));
  for (const uint64_t bits : {0x25668C2632E6DDull, 0x11Bull, 0x80000000000003ull}) {
    RabinFingerprint fingerprint{Polynomial(bits)};
    fingerprint.Push(text);
    EXPECT_EQ(fingerprint.Value(), int64_t((whole % Polynomial(bits)).ToBits())) << bits;
  }
  EXPECT_THROW(RabinFingerprint{Polynomial(0xFF)}, Engine::ArgumentError);
}

TEST(FingerprintTest, PolynomialsAreCalculatedWithoutCarrying) {
  const Polynomial a(0b1011), b(0b11);
  EXPECT_EQ(a.ToText(), "x^3 + x^1 + 1");
  EXPECT_EQ((b * b).ToText(), "x^2 + 1");
  EXPECT_EQ(Polynomial::GreatestCommonDivisor(a * b, b * b), b);
  EXPECT_EQ((a << 100).Degree(), 103);
  EXPECT_EQ((a << 100).ToHex(), "B" + std::string(25, '0'));
  EXPECT_EQ((a << 100) + (a << 100), Polynomial());
  EXPECT_EQ(Polynomial().ToHex() + std::to_string(Polynomial().Degree()), "0-1");
  EXPECT_LT(Polynomial(0b1001), Polynomial(0b1010));
  EXPECT_EQ((a & b) + (a | b), a + b);
}

TEST(VersionTest, VersionsHaveAnOrder) {
  const std::vector<std::string> ascending{"1.2.3-alpha",   "1.2.3-alpha.1", "1.2.3-beta.2",
                                           "1.2.3-beta.11", "1.2.3",         "1.2.3+build",
                                           "1.2.10",        "1.10.0",        "2.0.0"};
  for (size_t i = 0; i + 1 < ascending.size(); i++) {
    EXPECT_LT(Version::Parse(ascending[i]), Version::Parse(ascending[i + 1])) << ascending[i];
    EXPECT_EQ(Version::Parse(ascending[i]).ToText(), ascending[i]);
  }
  const Version lenient = Version::Parse(" v=01.2.03beta.01 ", Version::Grammar::Lenient);
  EXPECT_EQ(lenient.ToCleanText(), "1.2.3-beta.1");
  EXPECT_EQ(lenient.ToText(), " v=01.2.03beta.01 ");
  for (const char* text : {"1.2", "01.2.3", "1.2.3beta", "1.2.3-01", "99999999999.0.0", ""}) {
    EXPECT_THROW(Version::Parse(text), Engine::ArgumentError) << text;
  }
}

TEST(VersionTest, RangesSayWhichVersionsFit) {
  struct Case {
    const char *Range, *Fitting, *Others;
  };
  const std::vector<Case> cases{
      {"", "0.0.0 9.9.9", "1.0.0-beta"},
      {"~1.2.3", "1.2.3 1.2.9", "1.2.2 1.3.0"},
      {"~1", "1.0.0 1.9.0", "2.0.0"},
      {"^1.2.3", "1.2.3 1.9.0", "1.2.2 2.0.0"},
      {"^0.2.3", "0.2.3 0.2.9", "0.3.0"},
      {"^0.0.3", "0.0.3", "0.0.4"},
      {"^0.0", "0.0.9", "0.1.0"},
      {"1.2.3 - 2.3.4", "1.2.3 2.3.4", "1.2.2 2.3.5"},
      {"1.2 - 2.3", "1.2.0 2.3.9", "2.4.0"},
      {"1.2.x", "1.2.0 1.2.9", "1.3.0"},
      {"=1.2.3", "1.2.3", "1.2.4 1.2.3+build"},
      {">1.2 <=2", "1.3.0 2.9.9", "1.2.9 3.0.0"},
      {">*", "", "0.0.0 1.0.0"},
      {">1.2.3-beta.1", "1.2.3-beta.2 1.2.4", "1.2.4-beta.1"},
      {"<1.0.0 || >=2.0.0 <2.1.0", "0.9.0 2.0.5", "1.5.0 2.1.0"},
  };
  for (const Case& one : cases) {
    const VersionRange range(one.Range);
    for (const auto& [versions, fits] : {std::pair(one.Fitting, true), std::pair(one.Others, false)}) {
      std::istringstream list(versions);
      for (std::string version; list >> version;) {
        EXPECT_EQ(range.IsSatisfied(Version::Parse(version)), fits) << one.Range << " " << version;
      }
    }
  }
  for (const char* text : {"1.2.3 !", "=>1.2.3", "~a", "^1.2.99999999999"}) {
    EXPECT_THROW(VersionRange{text}, Engine::ArgumentError) << text;
  }
}

TEST(VersionTest, RangesChooseAmongVersionsAndHaveACommonPart) {
  const VersionRange range("^1.2");
  const std::vector<std::string> versions{"1.2.3", "none", "v1.10.0", "2.0.0", "1.10.0"};
  EXPECT_EQ(range.Satisfying(versions), (std::vector<std::string>{"1.2.3", "v1.10.0", "1.10.0"}));
  EXPECT_EQ(range.MaxSatisfying(versions), "v1.10.0") << "the first of equal ones, as it is written";
  EXPECT_EQ(range.MaxSatisfying({"none", "3.0.0"}), std::nullopt);

  const std::vector<std::array<const char*, 3>> cases{
      {">=1.0.0 <2.0.0", ">=1.5.0", ">=1.5.0 <2.0.0"},
      {">=2.0.0", "<1.0.0", "<0.0.0"},
      {"1.2.3", ">=1.0.0", "=1.2.3"},
      {"1.2.3", "1.2.4", "<0.0.0"},
      {">=1.0.0", ">1.0.0", ">1.0.0"},
      {">=1.0.0", "<=1.0.0", ">=1.0.0 <=1.0.0"},
      {">1.0.0", "<=1.0.0", "<0.0.0"},
      {"~1.2 || ^3", ">=1.2.5 <3.1.0", ">=1.2.5 <1.3.0 || >=3.0.0 <3.1.0"},
  };
  for (const auto& [one, other, common] : cases)
    EXPECT_EQ(VersionRange(one).Intersect(VersionRange(other)).ToText(), common) << one << " " << other;
  EXPECT_EQ(VersionRange(">=1.0.0 <2.0.0 || 3.0.0"), VersionRange("=3.0.0 || ^1"));
  EXPECT_FALSE(VersionRange("^1") == VersionRange("^2"));
}

}  // namespace
}  // namespace Kestova
