/*
 * Names the days of the week and ties the shared settings to their data keys. The units differ
 * from field to field: seconds, milliseconds, days, hours or MiB. Whoever sets a value has to go
 * by the field's own comment, since a key such as "ttl" does not show the unit.
 */
#include "data/records/settings/game_settings_configuration.h"

namespace Zal {

// Days count from Monday as 0, unlike tm_wday in C, where Sunday is 0. (tm_wday + 6) % 7 converts:
// Sunday gives 6, and Monday (1 + 6) % 7 = 0. Each number has two rows, as 0 has "mo" and
// "Monday", so a number alone does not pick one name.
EnumerationNames NamesOf(WeekDayType) {
  // Data has the short names; the full ones are understood, too.
  static constexpr Engine::EnumerationName NAMES[] = {
      {0, "mo"},       {1, "tu"},     {2, "we"},       {3, "th"},      {4, "fr"},
      {5, "sa"},       {6, "su"},     {0, "Monday"},   {1, "Tuesday"}, {2, "Wednesday"},
      {3, "Thursday"}, {4, "Friday"}, {5, "Saturday"}, {6, "Sunday"}};
  return NAMES;
}

void GameSettingsConfiguration::Describe(Fields& fields) {
  fields("hsntiers", HelpshiftNormalTiers);
  fields("hsviptiers", HelpshiftVIPTiers);
  fields("dbiss", DailyBattleIncubatorStackSize);
  fields("dbict", DailyBattleIncubatorCooldonwTime);
  fields("dbirp", DailyBattleRequiredPoints);
  fields("etji", TapjoyIos);
  fields("etja", TapjoyAndroid);
  fields("hsaran", HelpshiftARAndroidDevicesPageID);
  fields("hsario", HelpshiftARIosDevicesPageID);
  fields("rclr", MaxResourceColor);
  fields("zerorclr", ZeroResourceColor);
  fields("mmmd", MatchMakingMaxDuration);
  fields("ttl", TimeToLive);
  fields("btttl", BattleTutorialTimeToLive);
  fields("pvecttl", PVEChallengeTimeToLive);
  // In milliseconds, while the three limits above are in seconds. With the defaults, 3 repeats of
  // 3000 ms come to 9 s, within the limit of 10 s.
  fields("rtms", RetryTimeMs);
  fields("mrc", MaxRetryCount);
  fields("fbe", FriendlyBattlesEnabled);
  fields("gba", BloodActive);
  fields("bci", BloodColorInsect);
  fields("elgd", EnableLegend);
  fields("eidfaf", EnableIDFAFlow);
  fields("ecsp", EnableCampaignShortcutPopup);
  fields("ecs", EnableCampaignShortcut);
  fields("eaeo", EnableArEnvironmentalOcclusion);
  fields("idfacond1", IDFACondition01Int);
  fields("idfacond2", IDFACondition02Int);
  fields("idfacond3", IDFACondition03Int);
  fields("labdcond1", LateABDownloadCondition01Int);
  fields("labdcond2", LateABDownloadCondition02Int);
  fields("amt", AdditionalMemoryThreshold);
  fields("dbc", DownloadBarCondition);
  fields("ddlr", DailyDroningLimitResetHourUtc);
  // Day and hour belong together: the defaults, Monday and 0, mean Monday at 00:00 in universal
  // time.
  fields("wdlrd", WeeklyDroningLimitResetDay);
  fields("wdlrh", WeeklyDroningLimitResetHour);
  fields("locl", LiveOpsCalendarAmountLimit);
  fields("pvrf", PowerVrFixFrameskip);
  fields("pvpd", PvpPlayReminderDelay);
  fields("cpgd", CampaignPlayReminderDelay);
  fields("esdc", EnableServerGlimraCache);
  fields("sdct", ServerGlimraCacheActiveAtThreshold);
}

}  // namespace Zal
