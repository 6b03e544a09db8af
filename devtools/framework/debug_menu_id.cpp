#include "devtools/framework/debug_menu_id.h"

#include <array>

namespace Zal {

std::string_view NameOf(DebugMenuId menu) {
  constexpr auto NAMES = std::to_array<std::string_view>({"Tools",
                                                          "Battle",
                                                          "Currencies",
                                                          "Drone",
                                                          "Radar",
                                                          "Fusion",
                                                          "BattleMain",
                                                          "VaVezerode",
                                                          "GlimraEvents",
                                                          "Tapjoy",
                                                          "Store",
                                                          "Analytics",
                                                          "Gtss",
                                                          "Subscription",
                                                          "Social",
                                                          "Ui",
                                                          "Inventory",
                                                          "Roster",
                                                          "Cheat",
                                                          "Gifting",
                                                          "Profile",
                                                          "GuildMission",
                                                          "MultiFusion",
                                                          "AEPs",
                                                          "Core",
                                                          "Caring",
                                                          "CampaignMode",
                                                          "Lobby",
                                                          "BattleAbility",
                                                          "Raid",
                                                          "Combat",
                                                          "Vote",
                                                          "LoadingTips",
                                                          "AchievementsV2",
                                                          "NewsCenter",
                                                          "DroneScore",
                                                          "WelcomeBack",
                                                          "DailyLogin",
                                                          "DailyAdsLimits",
                                                          "SpecialObjectives",
                                                          "BattlePass",
                                                          "MissionV2",
                                                          "Tour",
                                                          "Popups",
                                                          "AbilityDescriptions",
                                                          "LoginCalendar",
                                                          "ContextualOffers",
                                                          "GpsLess",
                                                          "GrowthGuide",
                                                          "ExpeditionDrone",
                                                          "CommunityEvents",
                                                          "Ftci",
                                                          "IsleOfTrials",
                                                          "SpeedTies",
                                                          "Tournaments",
                                                          "DailyIncubator"});
  static_assert(NAMES.size() == size_t(DebugMenuId::DailyIncubator) + 1);
  return NAMES.at(size_t(menu));
}

}  // namespace Zal
