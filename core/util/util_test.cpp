/*
 * Checks the helpers of core/util against fixed examples: searches below scene objects, bit flags,
 * enumerations, cut texts, dates, rich text, delayed calls, number texts, two-way stepping and
 * colours from the server. The hierarchy tests share a fixture that is built anew for each test;
 * its tree holds one name at two depths, so the order of a search shows in the result. Tests that
 * need frames or texts make a world of their own, and the delayed calls run only as the test steps
 * it. The rest work on plain values.
 */
#include "core/util/util.h"

#include <array>
#include <gtest/gtest.h>

#include "base/localisation/localization_manager.h"
#include "core/util/delayed_execution.h"
#include "core/util/layers.h"
#include "core/util/number_text.h"
#include "core/util/rich_text_util.h"
#include "core/util/server_colour.h"
#include "core/util/short_number.h"
#include "core/util/sprite_constant.h"
#include "core/util/two_way_enumerator.h"
#include "engine/core/error.h"
#include "engine/scene/world.h"
#include "engine/testing/expected_mistake.h"

namespace Zal {
namespace {

using Engine::SceneObject;

// In listed order the numbers run 1, 5, 3, so a successor found by adding one or by sorting would
// differ from the one the list gives.
enum class Corner { Left = 1, Right = 5, Middle = 3 };
constexpr std::array<Engine::EnumerationName, 3> CORNERS = {{{1, "Left"}, {5, "Right"}, {3, "Middle"}}};
// Util::Next calls NamesOf without a namespace, and the compiler finds this overload through the
// argument's type. It has to stay in the same namespace as Corner.
constexpr std::span<const Engine::EnumerationName> NamesOf(Corner) { return CORNERS; }

class Marker : public Engine::Component {};

class HierarchyTest : public testing::Test {
 protected:
  // Has to stay above the references: members are initialised in order of declaration, and each
  // object below is made from one before it.
  Engine::World _world;
  SceneObject& _root = _world.AddObject("Root");
  SceneObject& _first = _root.AddChild("First");
  SceneObject& _deep = _first.AddChild("Target");
  SceneObject& _second = _root.AddChild("Target");
};

TEST_F(HierarchyTest, SearchesDepthFirstBelowTheRoot) {
  // Only direct children count here, so the deeper Target below First is passed over. The
  // recursive search goes down into First before it reaches the second child, and so meets the
  // deeper one.
  EXPECT_EQ(Util::GetChildFrom(_root, "Target").Get(), &_second);
  EXPECT_EQ(Util::FindChildByNameRecursively(_root, "Target").Get(), &_deep);
  EXPECT_EQ(Util::FindChildByNameRecursively(_root, "Root"), nullptr);
  EXPECT_EQ(Util::FindChildByNameRecursively(_root, ""), nullptr);
  _second.Tag = "Player";
  EXPECT_EQ(Util::FindChildWithTag(_root, "Player").Get(), &_second);
  EXPECT_EQ(Util::FindChildWithTag(_root, "player"), nullptr);
}

TEST_F(HierarchyTest, FindsComponentsByTheNameOfTheirObject) {
  Marker& low = _second.AddChild("Low").Add<Marker>();
  // The direct child Target is _second, and Low lies below it. By the first name depth first, the
  // next line lands on _deep instead, which has no Marker, and the search doesn't go on to the
  // other Target.
  EXPECT_EQ(Util::GetComponentInChildrens<Marker>(_root, "Target").Get(), &low);
  EXPECT_EQ(Util::GetFirstComponentInChildrenByName<Marker>(_root, "Target"), nullptr);
  // First has nothing called Low below it, so the search moves on to Root. The path on the next
  // line fails below First in the same way.
  EXPECT_EQ(Util::GetFirstComponentInChildrenByName<Marker>({&_first, &_root}, "Low").Get(), &low);
  EXPECT_EQ(Util::GetFirstSceneObjectByName({&_first, &_root}, "Target/Low"), Engine::Ref(low.Owner()));
  EXPECT_EQ(Util::GetFirstSceneObjectByName({&_first, &_root}, "Root").Get(), &_root);
}

TEST_F(HierarchyTest, TellsPathsAndMovesWholeBranchesToALayer) {
  EXPECT_EQ(Util::GetFullPath(_deep), "Root/First/Target");
  EXPECT_EQ(Util::GetPath(_deep), "/Root/First/Target");
  EXPECT_EQ(Util::GetFullPath(nullptr), "Null");
  EXPECT_EQ(Util::GetPath(nullptr), "");

  // An inactive object has to change its layer along with its branch.
  _deep.SetActive(false);
  Util::ChangeLayerRecursively(_first, "Hidden");
  const Engine::ExpectedMistake mistake("There is no layer NoSuchLayer");
  Util::ChangeLayerRecursively(_first, "NoSuchLayer");
  // Still Hidden, so the unknown layer name changed nothing. _second lies beside the branch and
  // keeps its layer.
  EXPECT_EQ(_deep.Layer, Layers::Find("Hidden"));
  EXPECT_EQ(_second.Layer, Layers::Find("Default"));
}

TEST(UtilTest, FlagsRepeatAfterAWord) {
  uint32_t flags = 0;
  Util::writeUInt32FlagAt(flags, true, 33);
  Util::writeUInt32FlagAt(flags, true, 31);
  // Place 33 is 33 - 32 = 1 and gives 0x2; place 31 gives 0x80000000.
  EXPECT_EQ(flags, 0x80000002u);
  EXPECT_TRUE(Util::readUInt32FlagAt(flags, 63));
  Util::writeUInt32FlagAt(flags, false, 1);
  EXPECT_FALSE(Util::readUInt32FlagAt(flags, 33));
}

TEST(UtilTest, EnumerationsGoRoundInTheirListedOrder) {
  EXPECT_EQ(Util::Next(Corner::Left), Corner::Right);
  // Middle has the last place in the list, though not the highest number. The 9 on the next line
  // isn't listed at all, and also leads to the first.
  EXPECT_EQ(Util::Next(Corner::Middle), Corner::Left);
  EXPECT_EQ(Util::Next(static_cast<Corner>(9)), Corner::Left);
}

TEST(UtilTest, CutsTexts) {
  using Find = Util::Find;
  using Keep = Util::Keep;
  // From the left, place 2 is the "c". From the right it is counted back from the length, 6 - 2 =
  // 4, which is the "e"; the part to its left is "abcd".
  const struct {
    Find From;
    Keep Part;
    const char* Expected;
  } CASES[] = {{Find::FromLeft, Keep::LeftInclusive, "abc"},
               {Find::FromLeft, Keep::LeftExclusive, "ab"},
               {Find::FromLeft, Keep::RightInclusive, "cdef"},
               {Find::FromLeft, Keep::RightExclusive, "def"},
               {Find::FromRight, Keep::LeftExclusive, "abcd"}};
  for (const auto& [from, part, expected] : CASES) EXPECT_EQ(Util::Chop("abcdef", 2, from, part), expected);
  // 6 - 7 = -1 lies before the text, which stays whole. Place 6 from the left is already one past
  // the last letter.
  EXPECT_EQ(Util::Chop("abcdef", 7, Find::FromRight, Keep::LeftExclusive), "abcdef");
  EXPECT_THROW(Util::Chop("abcdef", 6, Find::FromLeft, Keep::LeftInclusive), Engine::RangeError);
  EXPECT_EQ(Util::Chop("name.tar.gz", '.', Find::FromRight, Keep::LeftExclusive), "name.tar");
  EXPECT_EQ(Util::Chop("name.tar.gz", '.', Find::FromLeft, Keep::RightExclusive), "tar.gz");
  EXPECT_EQ(Util::Chop("name", '.', Find::FromLeft, Keep::LeftExclusive), "name");
  EXPECT_EQ(Util::UnixSlashes("a\\b/c"), "a/b/c");
}

TEST(UtilTest, DatesCountFrom1970InWholeSeconds) {
  const Orvex::DateTime date(2021, 3, 4, 5, 6, 7, Orvex::DateKind::Local);
  EXPECT_EQ(Util::FormatTimeEpoch(date), 1614834367);
  // Part seconds are cut towards zero on both sides of 1970: -1999 milliseconds give -1, where
  // rounding down would give -2.
  EXPECT_EQ(Util::FormatTimeEpoch(Util::EpochToDateTime(1999)), 1);
  EXPECT_EQ(Util::FormatTimeEpoch(Util::EpochToDateTime(-1999)), -1);
  EXPECT_EQ(Util::FormatTimestamp(date), "2021-03-04 05:06:07");
  EXPECT_EQ(Util::FormatDate(date), "2021-03-04");
}

TEST(SpriteConstantTest, PutsTheIconBeforeTheAmount) {
  EXPECT_EQ(SpriteConstant::GetSpriteString(1, "150"), "<sprite=1> 150 ");
}

TEST(RichTextUtilTest, LeavesOutShortColourTags) {
  // Only the colour tags go; other tags and a lone "<" stay. A colour tag that is never closed is
  // dropped up to the end of the text.
  EXPECT_EQ(RichTextUtil::RemoveColorFromText("<#FF8800>Fire</color> <b>damage</b> < 3"),
            "Fire <b>damage</b> < 3");
  EXPECT_EQ(RichTextUtil::RemoveColorFromText("Fire <#FF"), "Fire ");
}

TEST(DelayedExecutionUtilTest, WaitsForFramesOrTime) {
  Engine::World world;
  std::string order;
  // Queued first but due last, so the result shows that the delay decides and not the order of the
  // calls. Without a number, the delay is one frame.
  DelayedExecutionUtil::ExecuteAfterFrame([&order] { order += "3"; }, 3);
  DelayedExecutionUtil::ExecuteAfterFrame([&order] { order += "1"; });
  DelayedExecutionUtil::ExecuteAfterSeconds([&order] { order += "s"; }, 1);
  EXPECT_EQ(order, "");
  world.Step(0.1f);
  EXPECT_EQ(order, "1");
  world.Step(2, 0.1f);
  EXPECT_EQ(order, "13");
  // The three steps so far add up to 0.3 seconds; this one passes the full second.
  world.Step(1.0f);
  EXPECT_EQ(order, "13s");
}

TEST(NumberTextTest, LargeNumbersAreReadInGroupsAsTheLanguageWritesThem) {
  Engine::World world;
  EXPECT_EQ(TextOfNumber(1'250'000), "1250000") << "before there are texts";
  world.AddObject("Texts").Add<Orvex::LocalizationManager>().Load(
      R"({"IDS_THOUSANDS_SEPARATOR": ".", "IDS_SHORT_THOUSANDS": "{0} Tsd.", "IDS_SHORT_MILLIONS": "{0} Mio."})");
  EXPECT_EQ(TextOfNumber(9'999), "9999");
  // Grouping begins at five digits, so 9999 above has no separator.
  EXPECT_EQ(TextOfNumber(10'000), "10.000");
  EXPECT_EQ(TextOfNumber(-1'250'000), "-1.250.000");
  // Short numbers are cut, not rounded: 999,999 stays at 999,9 thousand and doesn't turn into
  // 1000.
  for (const auto& [number, text] : std::map<int64_t, std::string>{{9'999, "9999"},
                                                                   {12'345, "12,3 Tsd."},
                                                                   {999'999, "999,9 Tsd."},
                                                                   {1'250'000, "1,25 Mio."},
                                                                   {3'000'000, "3 Mio."}})
    EXPECT_EQ(TextOfShortNumber(number), text);
}

TEST(TwoWayEnumeratorTest, ReadsItsSourceOnceHoweverOftenItStepsBack) {
  int read = 0;
  // The transform counts each value taken from the source, which shows whether stepping back reads
  // it again.
  TwoWayEnumerator numbers(std::views::iota(1, 4) | std::views::transform([&read](int number) {
                             read++;
                             return number;
                           }));
  EXPECT_THROW(numbers.Current(), Engine::InvalidOperation);
  for (int i = 0; i < 3; i++) EXPECT_TRUE(numbers.MoveNext());
  // Both calls have to fail, since the second runs only when the first returns false. The position
  // stays on the last value.
  EXPECT_FALSE(numbers.MoveNext() || numbers.MoveNext());
  EXPECT_EQ(numbers.Current(), 3);
  EXPECT_TRUE(numbers.MovePrevious() && numbers.MovePrevious());
  EXPECT_FALSE(numbers.MovePrevious());
  EXPECT_EQ(numbers.Current(), 1);
  EXPECT_TRUE(numbers.MoveNext());
  EXPECT_EQ(numbers.Current(), 2);
  // Three values and three reads: the steps back and forward again were answered from what had
  // been kept.
  EXPECT_EQ(read, 3);
}

TEST(ServerColourTest, EachPartIsAWholeNumber) {
  // A part of 10,000,000 stands for 1, so 5,000,000 becomes 0.5. All four parts are required, and
  // without "a" the call throws.
  OrvexNet::GameServerMap sent{{"r", int64_t{10'000'000}}, {"g", int64_t{5'000'000}}, {"b", int64_t{0}}};
  EXPECT_THROW(CreateColorFromGameServerMap(sent), Engine::ArgumentError);
  sent["a"] = int64_t{10'000'000};
  EXPECT_EQ(CreateColorFromGameServerMap(sent), Engine::Colour(1, 0.5f, 0, 1));
}

}  // namespace
}  // namespace Zal
