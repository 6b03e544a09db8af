/*
 * Tests weekly windows, the search for gift rules, and emotes against game data held in memory.
 * The fixture's MemoryData stands in for the running game: its Time is the server's clock and its
 * Species are the creatures that the player owns. Tests set these and add records by id, so that
 * links between records can be resolved.
 */
#include <cstdlib>
#include <gtest/gtest.h>

#include "base/values/units_of_time.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/social/emote_data.h"
#include "data/records/social/gift_allowed_object.h"
#include "data/records/social/social_gifting.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

using Orvex::DateKind;
using Orvex::DateTime;

class SocialTest : public testing::Test {
 protected:
  // By the clock of this device. The 4th of January 2026 is a Sunday.
  void SetTime(int day, int hour, int minute = 0) {
    // The window turns the server's time back into local time, so the cases hold in the time zone
    // of the machine that runs them.
    _data.Time = DateTime(2026, 1, day, hour, minute, 0, DateKind::Local).ToUniversal().ToUnixMilliseconds();
  }

  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords,   RegisterCreatureRecords,
                   RegisterMapRecords,     RegisterResourceRecords, RegisterSocialRecords};
};

TEST_F(SocialTest, WeeklyGiftsAreOpenInTheirWindow) {
  using enum SocialGiftDateType;
  // The 7th is a Wednesday. The first four cases stand on both sides of each edge: 12:00 opens the
  // window and 12:00 a day later closes it. From Friday to Sunday is never open, because that
  // Sunday is the one that began the week, before the Friday.
  const struct {
    SocialGiftDateType StartDay;
    int StartHour;
    SocialGiftDateType EndDay;
    int EndHour, Day, Hour, Minute;
    bool IsOpen;
  } CASES[] = {
      {Wednesday, 12, Thursday, 12, 7, 11, 59, false}, {Wednesday, 12, Thursday, 12, 7, 12, 0, true},
      {Wednesday, 12, Thursday, 12, 8, 11, 59, true},  {Wednesday, 12, Thursday, 12, 8, 12, 0, false},
      {Monday, 0, Saturday, 23, 4, 23, 0, false},      {Friday, 18, Sunday, 10, 10, 12, 0, false},
      {None, 0, Saturday, 23, 6, 12, 0, false}};
  for (const auto& [startDay, startHour, endDay, endHour, day, hour, minute, isOpen] : CASES) {
    GiftingTimeWindow window;
    window.StartDate = startDay;
    window.StartTime = startHour;
    window.EndDate = endDay;
    window.EndTime = endHour;
    SetTime(day, hour, minute);
    EXPECT_EQ(window.PassWeeklyGiftTimeWindowCheck(), isOpen) << day << ". " << hour << ":" << minute;
  }
  // The clock still shows the last case, Tuesday the 6th at 12:00. Hour 17 is thus five hours
  // away, while hour 12 has just come and leads to the next week.
  GiftingTimeWindow window;
  window.StartDate = Tuesday;
  EXPECT_EQ(window.GetNextAdmissibleTimeInLocal().ToText(), "2026-01-13 00:00:00");
  EXPECT_EQ(window.SecondsUntilNext(17), 5 * Orvex::SECONDS_PER_HOUR);
  EXPECT_EQ(window.SecondsUntilNext(12), Orvex::SECONDS_PER_WEEK);
  EXPECT_EQ(GiftingTimeWindow::GetStringFromDayOfWeek(6), "SATURDAY");
  EXPECT_EQ(GiftingTimeWindow::GetStringFromDayOfWeek(7), "MONDAY");
}

TEST_F(SocialTest, AWeekInWhichTheClocksChangeHasItsOwnLength) {
  const char* const home = std::getenv("TZ");
  // A copy, because setenv may overwrite or free the text that getenv points to.
  const std::string former = home ? home : "";
  // One hour ahead of UTC in winter and two in summer, changing on the last Sundays of March and
  // October.
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  GiftingTimeWindow window;
  window.StartDate = SocialGiftDateType::Friday;
  // The times are in UTC, and each is 18:00 on a local Friday: 17 + 1 in winter, 16 + 2 in summer.
  // The next Friday at 18:00 is 168 hours away, one less across the change in March and one more
  // across that in October.
  for (const auto& [friday, hours] : {std::pair(DateTime(2027, 3, 19, 17), 168),
                                      {DateTime(2027, 3, 26, 17), 167},
                                      {DateTime(2027, 10, 29, 16), 169}}) {
    _data.Time = friday.ToUnixMilliseconds();
    EXPECT_EQ(window.SecondsUntilNext(18), hours * Orvex::SECONDS_PER_HOUR) << friday.ToText();
  }
  // Later tests in this process need the former time zone. A variable that wasn't set is removed,
  // since an empty one isn't the same.
  home ? setenv("TZ", former.c_str(), 1) : unsetenv("TZ");
}

TEST_F(SocialTest, TheFirstRuleForAResourceCounts) {
  const auto rex = _data.Add("rex", New<CreatureStaticData>());
  rex->RarityData.Guid = "rare";
  const auto dna = _data.Add("dna", New<CreatureDNAResource>());
  dna->TypeId = 900;
  dna->CreatureData.Guid = "rex";

  const auto rule = _data.Add("rule", New<SocialGifting>());
  const auto rares = New<GiftAllowedRarity>();
  rares->Rarity.Guid = "rare";
  rule->AllowedObject = rares;
  // This rule has no AllowedObject, so it must be passed over in favour of the one after it.
  _data.Add("empty", New<SocialGifting>());
  SocialGiftingConfig config;
  // The weekly configuration is only reached past a daily one without rules and an empty entry.
  config.SocialGiftingConfigList = {New<DailyGiftingConfig>(), nullptr, New<WeeklyGiftingConfig>()};
  config.SocialGiftingConfigList[2]->DefaulGifts = {DataLink<SocialGifting>("empty"),
                                                    DataLink<SocialGifting>("rule")};
  EXPECT_EQ(config.GetDefaultGiftConfigForResource(900), rule);
  EXPECT_EQ(config.GetGiftRequestTypeForResouce(900), SocialGiftType::WeeklyGift);
  EXPECT_EQ(config.GetGiftRequestTypeForResouce(901), SocialGiftType::Invalid);
  // The configuration is found by its type but has no window, so it is closed.
  EXPECT_FALSE(config.GetGiftingConfigByType(SocialGiftType::WeeklyGift)->PassGiftTimeWindowCheck());
  // The rule shares this object, so the change takes effect at once: rex is no hybrid, and its DNA
  // is no longer covered.
  rares->RequireHybrid = true;
  EXPECT_FALSE(config.IsResourceLegalToShow(900));

  // The player has no creatures yet. Once rex is owned its DNA may be requested, but a currency
  // still may not, as it isn't DNA.
  EXPECT_FALSE(SocialGiftingConfig::IsResourceLegalToRequestOrDonate(dna));
  _data.Species = {"rex"};
  EXPECT_TRUE(SocialGiftingConfig::IsResourceLegalToRequestOrDonate(dna));
  EXPECT_FALSE(SocialGiftingConfig::IsResourceLegalToRequestOrDonate(New<CurrencyResourceData>()));
}

TEST_F(SocialTest, EmotesAreNamedForAnalyticsAndCheckedByKind) {
  const auto emote = _data.AddText<EmoteData>("hello", R"({"msn":"Hello","msc":"Greet","tem":"t"})").Get();
  EXPECT_EQ(emote->GetDevName(), "emt_Hello_Greet_Text");
  EXPECT_EQ(emote->GetTrackingTheme(), "Hello");
  EXPECT_TRUE(emote->IsValid());
  // With a DevName, the theme is expected to be its part before the first underscore, no longer
  // the one from the data.
  emote->DevName = "fun_laugh_01";
  EXPECT_EQ(emote->GetTrackingTheme(), "fun");
  emote->TypeEmote = TypeEmote::Image;
  emote->Texture.Guid = "sheet";
  emote->Rows = emote->Columns = emote->RowHeight = emote->ColumnWidth = 1;
  // The sheet has its grid and sizes but no frames yet, and one frame is enough to make it valid.
  EXPECT_FALSE(emote->IsValid());
  emote->FrameCount = 1;
  EXPECT_TRUE(emote->IsValid());
}

}  // namespace
}  // namespace Zal
