#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_sounds.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/creatures/drone_creature_static_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CollectingTest : public testing::Test {
 protected:
  Engine::World _world;
  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterResourceRecords};
};

TEST_F(CollectingTest, ThePlayerGoesThroughTheDronesSettingsInACircle) {
  DroneConfigurationManager manager;
  EXPECT_EQ(manager.GetCurrentSetting(), nullptr) << "there are none";
  manager.DroneSettings.resize(3);
  _data.Add("mode", New<DroneConfigMode>())->SettingIndex = 2;
  _data.DroneMode = "mode";
  manager.DroneSettingSaveKey = "test";
  EXPECT_EQ(manager.GetCurrentSetting(), &manager.DroneSettings[2]) << "the default";
  EXPECT_EQ(manager.NextSetting(), &manager.DroneSettings[0]);
  EXPECT_EQ(manager.PreviousSetting(), &manager.DroneSettings[2]);
  EXPECT_EQ(manager.GetCurrentSettingIndex(), 2);
  manager.DroneSettings.resize(2);
  EXPECT_EQ(manager.GetCurrentSetting(), &manager.DroneSettings[1]) << "the list became shorter";
}

TEST_F(CollectingTest, TheFirstDronesOfTheTutorialAreUnlimited) {
  DroneConfigurationManager manager;
  EXPECT_FALSE(manager.IsInUnlimitedDrone());
  const auto rare = _data.Add("rare", New<RarityStaticData>());
  const auto epic = _data.Add("epic", New<RarityStaticData>());
  const auto mode = _data.Add("mode", New<DroneConfigMode>());
  mode->UnlimitedDroneConfigList.resize(2);
  mode->UnlimitedDroneConfigList[1].DnaCap = 80;
  mode->UnlimitedDroneConfigList[1].AllowedRarity.emplace_back("rare");
  _data.DroneMode = "mode";
  _data.DroneGames = 1;
  EXPECT_TRUE(manager.IsInUnlimitedDrone());
  EXPECT_EQ(manager.GetUnlimitedDroneDnaCap(), 80);
  EXPECT_TRUE(manager.IsCreatureAllowedForUnlimitedDrone(rare));
  EXPECT_FALSE(manager.IsCreatureAllowedForUnlimitedDrone(epic));
  _data.TutorialComplete = true;
  EXPECT_FALSE(manager.IsInUnlimitedDrone());
  _data.TutorialComplete = false;
  _data.DroneGames = 2;
  EXPECT_FALSE(manager.IsInUnlimitedDrone());
  EXPECT_EQ(manager.GetUnlimitedDroneDnaCap(), 50);
  EXPECT_TRUE(manager.IsCreatureAllowedForUnlimitedDrone(epic));
}

TEST_F(CollectingTest, DartsBringWhatThePlayersLevelAllows) {
  DroneRarityData rarity;
  EXPECT_EQ(rarity.GetDnaCapForLevel(1), 0);
  rarity.PlayerLevelDataList.resize(3);
  for (int32_t i = 0; i < 3; i++) rarity.PlayerLevelDataList[static_cast<size_t>(i)].DnaCap = 100 * (i + 1);
  EXPECT_EQ(rarity.GetDnaCapForLevel(0), 0);
  EXPECT_EQ(rarity.GetDnaCapForLevel(1), 100);
  EXPECT_EQ(rarity.GetDnaCapForLevel(7), 300);
  _data.Level = 2;
  EXPECT_EQ(rarity.DnaCap(), 200);
}

TEST_F(CollectingTest, TheLastEntryUpToThePlayersLevelLimitsTheCatch) {
  constexpr int32_t UNLIMITED = 2'147'483'647;
  DailyRarityLimiterData radar;
  EXPECT_EQ(radar.GetLimits("rare", 1), (RarityLimits{UNLIMITED, UNLIMITED, UNLIMITED, UNLIMITED}));
  RarityLimiterData& rare = radar.RarityLimiterList.emplace_back();
  rare.RarityData.Guid = "rare";
  rare.LevelDailyLimitList.resize(2);
  rare.LevelDailyLimitList[0].Level = 2;
  rare.LevelDailyLimitList[0].UseIndividualCreatureDailyLimit = true;
  rare.LevelDailyLimitList[1].Level = 4;
  rare.LevelDailyLimitList[1].DailyLimit = 3;
  rare.LevelDailyLimitList[1].WeeklyLimit = 9;
  EXPECT_EQ(radar.GetLimits("rare", 1), (RarityLimits{0, UNLIMITED, 0, UNLIMITED}));
  EXPECT_EQ(radar.GetLimits("rare", 3), (RarityLimits{0, 1, 0, UNLIMITED}));
  EXPECT_EQ(radar.GetLimits("rare", 4), (RarityLimits{3, 1, 9, UNLIMITED}));
}

TEST_F(CollectingTest, ACreaturePrefersTheCareWithTheHighestFactor) {
  SanctuaryCreatureStaticData creature;
  EXPECT_THAT(creature.GetHighestCaringPreference(), IsEmpty());
  const auto entry = [](CaringType type, float factor) {
    auto preference = New<CaringPreferenceEntryData>();
    preference->CaringType = type;
    preference->Factor = factor;
    return preference;
  };
  const auto prefer = [&](float food, float interaction, float play) {
    creature.CaringPreference = New<CaringPreferenceRowEntryData>();
    creature.CaringPreference->FoodPreference = entry(CaringType::Food, food);
    creature.CaringPreference->InteractionPreference = entry(CaringType::Interaction, interaction);
    creature.CaringPreference->PlayPreference = entry(CaringType::Play, play);
    return creature.GetHighestCaringPreference();
  };
  EXPECT_THAT(prefer(1.2f, 1.5f, 1.5f), ElementsAre(CaringType::Interaction, CaringType::Play));
  EXPECT_THAT(prefer(1, 1, 1), IsEmpty());
  EXPECT_THAT(prefer(-1, -2, -3), IsEmpty());
}

TEST_F(CollectingTest, CareWithoutAFactorCountsInFull) {
  const auto config = _data
                          .AddText<CaringDiminishingValuesConfig>("care", R"({"en": [{"$type": "CrDimVeEn, x",
    "nd": {"$type": "CrNdDa, x", "ct": "pl", "f": [2500000, 5000000]}}]})")
                          .Get();
  EXPECT_EQ(config->DefaultNeedLevel, 3);
  EXPECT_EQ(config->GetDiminishingValueAtLevel(CaringType::Play, 1), 0.5f);
  EXPECT_EQ(config->GetDiminishingValueAtLevel(CaringType::Play, 2), 1);
  EXPECT_EQ(config->GetDiminishingValueAtLevel(CaringType::Play, -1), 1);
  EXPECT_EQ(config->GetDiminishingValueAtLevel(CaringType::Food, 0), 1);
}

TEST_F(CollectingTest, TheTrackerLooksAtTheSunEveryFiveMinutes) {
  CreatureTrackerConfig tracker;
  tracker.NightActiveIcon.Guid = "moon";
  tracker.NightInactiveIcon.Guid = "grey moon";
  tracker.AllTimesIcon.Guid = "clock";
  _data.Time = 1'000'000'000;
  _data.Moment = DayMoment::Night;
  EXPECT_EQ(tracker.GetTimeActiveIcon(TimePeriodInGeo::Night).Guid, "moon");
  _data.Moment = DayMoment::Dusk;
  _data.Time += Orvex::MS_PER_MINUTE;
  EXPECT_EQ(tracker.ConvertCurrentDayMomentToTimePeriodInGeo(), TimePeriodInGeo::Night);
  _data.Time += 5 * Orvex::MS_PER_MINUTE;
  EXPECT_EQ(tracker.ConvertCurrentDayMomentToTimePeriodInGeo(), TimePeriodInGeo::DawnDusk);
  EXPECT_EQ(tracker.GetTimeActiveIcon(TimePeriodInGeo::Night).Guid, "grey moon");
  EXPECT_EQ(tracker.GetTimeActiveIcon(TimePeriodInGeo::AllTimes).Guid, "clock");
  EXPECT_TRUE(tracker.GetTimeActiveIcon(TimePeriodInGeo::Rarely).IsEmpty());
}

TEST_F(CollectingTest, WhatIsMissingHasAStandIn) {
  EXPECT_EQ(CreatureSkinData().GetRewardIconAssetId(), std::nullopt);
  EXPECT_EQ(DroneCreatureStaticData().DroneTemplate().BundleName(), "creature000fallbackdrone");
  CreatureSfxData sounds;
  sounds.BattleSpecialCast[0].Guid = "cast";
  sounds.BattleSpecialCast[2].Guid = "other cast";
  EXPECT_EQ(sounds.GetBattleSpecialCast(2).Guid, "other cast");
  EXPECT_EQ(sounds.GetBattleSpecialCast(7).Guid, "cast");
  EXPECT_EQ(sounds.GetBattleSpecialCast(-1).Guid, "cast");
}

}  // namespace
}  // namespace Zal
