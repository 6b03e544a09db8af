// The developers' menus. The numbers travel in the parameters of the events that open them.
#pragma once
#include <cstdint>
#include <string_view>

namespace Zal {

enum class DebugMenuId : int32_t {
  Tools,
  Battle,
  Currencies,
  Drone,
  Radar,
  Fusion,
  BattleMain,
  VaVezerode,
  GlimraEvents,
  Tapjoy,
  Store,
  Analytics,
  Gtss,
  Subscription,
  Social,
  Ui,
  Inventory,
  Roster,
  Cheat,
  Gifting,
  Profile,
  GuildMission,
  MultiFusion,
  AEPs,
  Core,
  Caring,
  CampaignMode,
  Lobby,
  BattleAbility,
  Raid,
  Combat,
  Vote,
  LoadingTips,
  AchievementsV2,
  NewsCenter,
  DroneScore,
  WelcomeBack,
  DailyLogin,
  DailyAdsLimits,
  SpecialObjectives,
  BattlePass,
  MissionV2,
  Tour,
  Popups,
  AbilityDescriptions,
  LoginCalendar,
  ContextualOffers,
  GpsLess,
  GrowthGuide,
  ExpeditionDrone,
  CommunityEvents,
  Ftci,
  IsleOfTrials,
  SpeedTies,
  Tournaments,
  DailyIncubator
};

// As the list of all menus shows it.
std::string_view NameOf(DebugMenuId menu);

}  // namespace Zal
