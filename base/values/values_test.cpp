#include <gtest/gtest.h>

#include "base/values/dictionary.h"
#include "base/values/numbers.h"
#include "base/values/seeded_random.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/error.h"

namespace Orvex {
namespace {

TEST(NumbersTest, AnswerWhereTheLanguageDoesnt) {
  EXPECT_EQ(AddWrapping<int32_t>(INT32_MAX, 1), INT32_MIN);
  EXPECT_EQ(MultiplyWrapping<int64_t>(INT64_MAX, 2), -2);
  EXPECT_EQ(ToInteger<int64_t>(1e30), INT64_MAX);
  EXPECT_EQ(ToInteger<int32_t>(-2147483649.0), INT32_MIN);
  EXPECT_EQ(ToInteger<int32_t>(NAN), 0);
  EXPECT_EQ(ToInteger<int32_t>(-1.9f), -1);
  for (const auto& [value, rounded] :
       {std::pair{0.5, 0.0}, {1.5, 2.0}, {2.5, 2.0}, {-0.5, 0.0}, {-1.5, -2.0}}) {
    EXPECT_EQ(RoundHalfToEven(value), rounded) << value;
  }
  EXPECT_EQ(ParseInteger(" -12 "), -12);
  for (const char* text : {"", "1.5", "12x", "99999999999999999999", "+-1"})
    EXPECT_FALSE(ParseInteger(text)) << text;
}

TEST(FormatTest, ShapesNumbersTheSameEverywhere) {
  EXPECT_EQ(Format("{1}-{0} {{}}", "a", 2), "2-a {}");
  EXPECT_EQ(Format("{0:N0} {0:D10} {0:#,##0.0#}", 1234567), "1,234,567 0001234567 1,234,567.0");
  EXPECT_EQ(Format("{0:F1} {0:0.00} {0:0.##} {0:P0} {0}", 0.125), "0.1 0.13 0.13 13 % 0.125");
  EXPECT_EQ(Format("{0:00}:{1:00} {2,4}|{2,-4}|", 7, 30, "ab"), "07:30   ab|ab  |");
  EXPECT_EQ(Format("{0} {1} {2}", 0.1f, 1e20, true), "0.1 1E+20 True");
  EXPECT_EQ(Format("{0} {0:D21} {0:X}", UINT64_MAX),
            "18446744073709551615 018446744073709551615 FFFFFFFFFFFFFFFF");
  for (const char* pattern : {"{1}", "{", "}", "{x}", "{0"})
    EXPECT_THROW(Format(pattern, 1), Engine::FormatError) << pattern;
}

TEST(TextTest, LengthsCountSixteenBitUnits) {
  const std::string text = "a\xC3\xA9\xF0\x9F\xA6\x95z";  // a, e with an accent, a dinosaur, z
  EXPECT_EQ(Utf16Length(text), 5);
  EXPECT_EQ(Utf16Prefix(text, 3), "a\xC3\xA9") << "a character is never cut in two";
  EXPECT_EQ(ToValidUtf8("a\xFF\xED\xA0\x80"), "a\xEF\xBF\xBD\xEF\xBF\xBD\xEF\xBF\xBD\xEF\xBF\xBD");
  EXPECT_EQ(Split("a;;b;", ';'), (std::vector<std::string>{"a", "", "b", ""}));
}

TEST(TimeTest, CountsAsTheBackendDoes) {
  const DateTime date(2021, 3, 4, 5, 6, 7, DateKind::Utc);
  EXPECT_EQ(date.ToText(), "2021-03-04 05:06:07");
  EXPECT_EQ(date.ToUnixSeconds(), 1614834367);
  EXPECT_EQ(DateTime::FromUnixMilliseconds(1614834367000), date);
  const auto first = DateTime::FromUnixMilliseconds(std::numeric_limits<int64_t>::min());
  const auto last = DateTime::FromUnixMilliseconds(std::numeric_limits<int64_t>::max());
  EXPECT_EQ(std::pair(first.Year(), last.Year()), std::pair(1, 9999));
  EXPECT_GT((last - first).TotalDays(), 3'650'000);
  EXPECT_EQ(date.DayOfWeek(), 4);
  EXPECT_EQ(DateTime::Parse("2021-03-04T07:06:07+02:00"), date);
  EXPECT_EQ(DateTime::Parse("2021-03-04"), date.Date());
  for (const char* text : {"2021-02-30", "", "2021-03-04Tx", "2021-03-04T25:00:00"}) {
    EXPECT_FALSE(DateTime::Parse(text)) << text;
  }
  EXPECT_EQ(date.ToLocal().ToUniversal(), date);
  EXPECT_EQ((TimeSpan::FromDays(-1) - TimeSpan{500'000}).ToText(), "-1.00:00:00.0500000");
  EXPECT_EQ(TimeSpan::FromSeconds(3723).ToText(), "01:02:03");
  EXPECT_GT(TimeSpan::FromDays(1e9), TimeSpan::FromDays(1e6)) << "as long as a length of time can be";
}

TEST(TimeTest, LocalTimeFollowsADeviceThatTravels) {
  const char* const home = std::getenv("TZ");
  const std::string former = home ? home : "";
  const DateTime date(2027, 3, 28, 0, 30, 0, DateKind::Utc);
  for (const auto& [zone, local] :
       {std::pair("HST10", "2027-03-27 14:30:00"), {"<+13>-13", "2027-03-28 13:30:00"}}) {
    setenv("TZ", zone, 1);
    EXPECT_EQ(date.ToLocal().ToText(), local);
  }
  home ? setenv("TZ", former.c_str(), 1) : unsetenv("TZ");
}

TEST(DictionaryTest, KeepsTheOrderOfItsEntries) {
  Dictionary<std::string, int> ages{{"b", 1}, {"a", 2}, {"c", 3}};
  EXPECT_FALSE(ages.Add("a", 9));
  EXPECT_TRUE(ages.Remove("b"));
  ages["c"]++;
  ages["b"] = 5;
  std::string order;
  for (const auto& [name, age] : ages) order += name + std::to_string(age);
  EXPECT_EQ(order, "a2c4b5");
  EXPECT_THROW(ages.At("x"), Engine::RangeError);
}

TEST(SortingKeyTest, OrdersNamesAsReadersExpect) {
  std::vector<std::string> names = {"Donner", "Dämmer", "dachs", "Dame", "Dammer", "Dam", "Ölkrebs", "Zahn"};
  std::ranges::sort(names, {}, &SortingKey);
  EXPECT_EQ(Join(names, " "), "dachs Dam Dame Dammer Dämmer Donner Ölkrebs Zahn");
}

TEST(SeededRandomTest, DrawsTheSameOnEveryDevice) {
  static constexpr struct {
    int32_t Seed, Numbers[6];
    double First;
  } CASES[] = {{0, {73, 82, 77, 56, 21, 56}, 0.7262432699679598},
               {-42, {67, 15, 13, 53, 17, 27}, 0.6681064659115423},
               {1999999999, {59, 71, 3, 52, 29, 6}, 0.5820837857118266},
               {INT32_MIN, {73, 82, 77, 56, 21, 56}, 0.7262432699679598}};
  for (const auto& [seed, numbers, first] : CASES) {
    SeededRandom random(seed);
    for (const int32_t number : numbers) EXPECT_EQ(random.Next(1, 101), number) << "seed " << seed;
    EXPECT_EQ(SeededRandom(seed).NextDouble(), first);
  }
  EXPECT_EQ(SeededRandom(1).Next(7, 7), 7);
  EXPECT_THROW(SeededRandom(1).Next(2, 1), Engine::ArgumentError);
}

}  // namespace
}  // namespace Orvex
