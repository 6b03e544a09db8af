// Settings that many features read.
#pragma once
#include "base/values/units_of_time.h"
#include "data/records/record.h"

namespace Zal {

enum class WeekDayType { Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };
EnumerationNames NamesOf(WeekDayType);

struct GameSettingsConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "GAME_SETTINGS_CFG";

  // The support desk
  std::vector<int32_t> HelpshiftNormalTiers;
  std::vector<int32_t> HelpshiftVIPTiers;
  // Pages that list the devices with augmented reality.
  std::string HelpshiftARAndroidDevicesPageID;
  std::string HelpshiftARIosDevicesPageID;

  // Battles
  int32_t DailyBattleIncubatorStackSize = 0;
  int64_t DailyBattleIncubatorCooldonwTime = 0;  // in seconds
  int32_t DailyBattleRequiredPoints = 0;
  int32_t MatchMakingMaxDuration = Orvex::SECONDS_PER_HOUR;  // in seconds
  bool FriendlyBattlesEnabled = true;
  int32_t PvpPlayReminderDelay = 0;  // days until a dot reminds the player; 0 for never
  int32_t CampaignPlayReminderDelay = 0;

  // Players' choices in battles: after how many seconds they are given up, and how they are repeated
  int32_t TimeToLive = 10;
  int32_t BattleTutorialTimeToLive = 10;
  int32_t PVEChallengeTimeToLive = 10;
  int32_t RetryTimeMs = 3000;
  int32_t MaxRetryCount = 3;

  // Looks
  Colour MaxResourceColor{1, 1, 1, 1};
  Colour ZeroResourceColor{1, 0, 0, 1};
  bool BloodActive = true;
  Colour BloodColorInsect{0, 0, 0, 0};

  // Features that can be switched off. Nobody reads TapjoyIos, nor the switches of the legend, the permission to
  // track and the cache of live events.
  bool TapjoyIos = true;  // the offerwall
  bool TapjoyAndroid = true;
  bool EnableLegend = true;
  bool EnableIDFAFlow = true;  // asks for the permission to track
  bool EnableCampaignShortcutPopup = true;
  bool EnableCampaignShortcut = true;
  bool EnableArEnvironmentalOcclusion = true;
  bool EnableServerGlimraCache = true;             // of live events
  int32_t ServerGlimraCacheActiveAtThreshold = 0;  // seconds by which an event's cached time may differ
  int32_t LiveOpsCalendarAmountLimit = 0;

  // When the player would be asked for the permission to track, which nobody does: after so many drone games, then
  // after so many days
  int32_t IDFACondition01Int = 8;
  int32_t IDFACondition02Int = 7;
  int32_t IDFACondition03Int = 7;

  // When late content is downloaded: after so many drone games, and from a player level on
  int32_t LateABDownloadCondition01Int = 3;
  int32_t LateABDownloadCondition02Int = 2;
  int32_t DownloadBarCondition = 20;  // in MiB: only larger downloads have a bar

  int32_t AdditionalMemoryThreshold = 200;
  int32_t PowerVrFixFrameskip = 1;  // nobody reads it

  // When the limits of drone games start anew, in universal time
  int32_t DailyDroningLimitResetHourUtc = 0;
  WeekDayType WeeklyDroningLimitResetDay = WeekDayType::Monday;
  int32_t WeeklyDroningLimitResetHour = 0;

  void Describe(Fields& fields) override;
};
using GameSettingsConfigurationWrapper = AuthoredObjectWrapper<GameSettingsConfiguration>;

}  // namespace Zal
