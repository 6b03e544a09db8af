/*
 * Checks settings records, corrections and map zones against small inputs. A test either adds JSON
 * texts to the fixture's MemoryData and reads the records back, or fills a record by hand and
 * calls it directly. The player's trophies and the moment of the day are set on the same
 * MemoryData, so a record that was fetched earlier answers differently after a change. Logged
 * errors are collected, which lets tests compare the exact messages.
 */
#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/map/location_zone.h"
#include "data/records/settings/game_settings_configuration.h"
#include "data/records/settings/geoloc_arena_data.h"
#include "data/records/settings/gps_less_data.h"
#include "data/records/settings/loading_tips_data.h"
#include "data/records/settings/server_corrections.h"
#include "data/records/settings/tracking_configuration.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class SettingsTest : public testing::Test {
 protected:
  SettingsTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
  }

  MemoryData _data{RegisterBattleRecords, RegisterMapRecords, RegisterSettingsRecords};
  std::vector<std::string> _errors;
  // Declared after _errors, which its handler writes to: members are destroyed in reverse order,
  // so the listeners go first.
  Engine::Listeners _listeners;
};

TEST_F(SettingsTest, AGroupSpreadsItsWeightOverThePlayersTips) {
  const auto group = _data
                         .AddText<TipsGroupData>("group", R"({"gwght": 10000000,
    "gtl": [{"guid": "all"}, {"guid": "masters"}]})")
                         .Get();
  // The group was fetched before its tiers were added, so its links have to be resolved when the
  // tips are asked for and not when the group is read.
  _data.AddText<TipsGroupTier>("all", R"({"tl": [{"t": "a"}, {"t": "b"}, {"t": "c"}]})");
  _data.AddText<TipsGroupTier>("masters", R"({"$type": "TpsGpTierTphy, x", "minVl": 100, "maxVl": 200,
    "tl": [{"t": "d"}]})");
  // The upper limit belongs to the tier. At 200 trophies the masters' tip joins the other three,
  // and a group weight of 10000000, read as 1, leaves it 1 / 4 = 0.25. At 201 the tier drops out
  // and three tips remain.
  _data.Trophies = 200;
  auto tips = group->GetPlayerWeightedTips();
  ASSERT_EQ(tips.size(), 4u);
  EXPECT_EQ(tips[3].Tip->Body, "d");
  EXPECT_FLOAT_EQ(tips[3].Weight, 0.25f);
  _data.Trophies = 201;
  EXPECT_EQ(group->GetPlayerWeightedTips().size(), 3u);
  EXPECT_TRUE(TipsGroupData().GetPlayerWeightedTips().empty());
}

TEST_F(SettingsTest, AnArenaLooksDifferentAtNight) {
  const auto arena = _data
                         .AddText<GeolocArenaData>("arena", R"({"an": "park", "gladsnd": "Day",
    "gladsnn": "Night", "gladssn": "Park"})")
                         .Get();
  // The two moments between day and night are the ones to pin down: dawn takes the scene of the
  // day, dusk that of the night.
  _data.Moment = DayMoment::Dawn;
  EXPECT_EQ(arena->GetArenaSceneName(), "Day");
  _data.Moment = DayMoment::Dusk;
  EXPECT_EQ(arena->GetArenaSceneName(), "Night");
  // The text names no icon, so a default is expected here. The single message below comes from
  // IsValid, which means that this call logs nothing.
  EXPECT_EQ(arena->GetArenaIconAssetId(), AssetIdentifier("global", "Icon_Arena_0.png"));
  EXPECT_FALSE(arena->IsValid("battle"));
  EXPECT_THAT(_errors, ElementsAre("battle GeolocArenaData: _arenaIcon is null."));
}

TEST_F(SettingsTest, APlaceNeedsItsPosition) {
  GpsLessLocationData place;
  place.Latitude = "48.85";
  place.Longitude = "east";
  EXPECT_FALSE(place.IsValid());
  // Both faults are reported by one call, so the check doesn't stop at the first. The latitude is
  // a readable number and gives no message.
  EXPECT_THAT(_errors,
              ElementsAre("GpsLessLocationData: Invalid DevName", "GpsLessLocationData: Invalid Longitude"));
  EXPECT_DOUBLE_EQ(place.GetLatitude(), 48.85);
  // Text that isn't a number reads as 0.
  EXPECT_EQ(place.GetLongitude(), 0);
  place.DevName = "Paris";
  // Zero is judged differently for the two: a longitude of "0" passes, while a latitude of "0.0"
  // makes the place invalid.
  place.Longitude = "0";
  EXPECT_TRUE(place.IsValid());
  place.Latitude = "0.0";
  EXPECT_FALSE(place.IsValid());
}

TEST_F(SettingsTest, SettingsReadNamesAndColours) {
  const auto settings = _data
                            .AddText<GameSettingsConfiguration>("settings", R"({"wdlrd": "Friday",
    "bci": {"r": 5000000, "g": 0, "b": 0, "a": 10000000}})")
                            .Get();
  EXPECT_EQ(settings->WeeklyDroningLimitResetDay, WeekDayType::Friday);
  // A weekday may also be shortened and written in lower case.
  const auto shortName = _data.AddText<GameSettingsConfiguration>("short", R"({"wdlrd": "we"})").Get();
  EXPECT_EQ(shortName->WeeklyDroningLimitResetDay, WeekDayType::Wednesday);
  // Fractions are authored as whole numbers in units of 1 / 10000000, so 5000000 is 0.5.
  EXPECT_FLOAT_EQ(settings->BloodColorInsect.R, 0.5f);
  // The text leaves this out, so the record's default has to survive reading.
  EXPECT_EQ(settings->RetryTimeMs, 3000);
}

TEST_F(SettingsTest, WhatTheDataLeavesOutIsNotTracked) {
  const auto tracking = _data
                            .AddText<TrackingConfiguration>("tracking", R"({"eLevelUp": {"n": "level_up"},
    "eBorn": {"r": {"geo": true}}, "pLevel": {"n": "level"}, "geo": [{"Name": "park", "ne": {"lat": 10000000}}]})")
                            .Get();
  EXPECT_EQ(tracking->LevelUp->Name, "level_up");
  EXPECT_EQ(tracking->LevelUp->LogConditions, nullptr);
  EXPECT_EQ(tracking->Born->Name, "undefined");
  EXPECT_TRUE(tracking->Born->LogConditions->Coordinate);
  EXPECT_EQ(tracking->Level->Name, "level");
  EXPECT_EQ(tracking->SessionStart, nullptr);
  EXPECT_EQ(tracking->LocationZones.size(), 1u);
}

TEST_F(SettingsTest, CorrectionsAreDeliveredByTheirNames) {
  AnniversaryBadgeGiveawayConfiguration badges;
  badges.Enabled = true;
  // Both new pairs have the day 0, which is why the first call throws. Moving the second to day 5
  // resolves the clash.
  badges.DateBadgeJsonPairs.resize(2);
  badges.DateBadgeJsonPairs[0].Collectible.Guid = "cake";
  EXPECT_THROW(badges.ToKeyContent(), Engine::InvalidOperation) << "two for one day";
  badges.DateBadgeJsonPairs[1].Date = 5;
  badges.DateBadgeJsonPairs[1].Collectible.Guid = "candle";
  EXPECT_THAT(badges.ToKeyContent(),
              ElementsAre(std::pair("ANNIVBADGEGIVEAWAY",
                                    R"({"Enabled":true,"BadgeJsonData":{"0":"cake","5":"candle"}})")));
  // The comparison is with the whole text, so it also fixes the order of the members and that an
  // empty list is written as [].
  EXPECT_THAT(
      AepResetConfiguration().ToKeyContent(),
      ElementsAre(std::pair("AEP_RESET", R"({"$type":"[%|o]=, x","Enabled":false,"TotalAepUsed":[],)"
                                         R"("DefaultAttack":0,"DefaultHealth":0,"DefaultSpeed":0})")));
}

TEST_F(SettingsTest, ZonesMayReachAroundTheEarth) {
  // The zone runs from 170 eastwards across the 180th meridian to -170, so its left longitude is
  // greater than its right one. 175 and -175 lie inside, 0 outside.
  LocationZone zone;
  zone.TopRight.Latitude = 50;
  zone.BottomLeft.Latitude = 40;
  zone.TopRight.Longitude = -170;
  zone.BottomLeft.Longitude = 170;
  EXPECT_TRUE(zone.Contains(45, 175));
  EXPECT_TRUE(zone.Contains(45, -175));
  EXPECT_FALSE(zone.Contains(45, 0));
  EXPECT_FALSE(zone.Contains(50, 175)) << "the border doesn't belong to it";
}

}  // namespace
}  // namespace Zal
