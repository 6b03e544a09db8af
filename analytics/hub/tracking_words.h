// The words by which reports say where in the game something happened, and what became of resources. Analysts count by
// them: they are sent as they stand here.
//
//   AnalyticsUtilities::LogEvent(&TrackingConfiguration::ResourceChanged,
//                                {{"transformation_context", TrackingContextType::Drone},
//                                 {"resource_change_reason", TrackingTransactionType::Collect}});
#pragma once

namespace Zal {

// The part of the game.
namespace TrackingContextType {
inline constexpr const char* MissingData = "md";
inline constexpr const char* NewAccount = "new_account";
inline constexpr const char* Battle = "battle";
inline constexpr const char* Challenge = "challenge";
inline constexpr const char* Lab = "lab";
inline constexpr const char* Geoloc = "geoloc";
inline constexpr const char* Market = "market";
inline constexpr const char* Offerwall = "offerwall";
inline constexpr const char* Mail = "mail";
inline constexpr const char* Misc = "misc";
inline constexpr const char* Tournament = "tournament";
inline constexpr const char* Debug = "Debug";
inline constexpr const char* Tutorial = "tutorial";
inline constexpr const char* Social = "social";
inline constexpr const char* Dpg = "dpg";
inline constexpr const char* AllianceChampionship = "alliance_championship";
inline constexpr const char* WelcomeBack = "welcome_back";
inline constexpr const char* TTE = "TTE";
inline constexpr const char* DailyLogin = "daily_login_calendar";
inline constexpr const char* AdCompleted = "ad_completed";
inline constexpr const char* BattlePass = "battle_pass";
inline constexpr const char* PlayerProfile = "player_profile";
inline constexpr const char* Supply_Drop = "supply_drop_focus_view";
inline constexpr const char* Radar_Creature = "radar_creature_focus_view";
inline constexpr const char* Radar_Boss = "radar_boss_focus_view";
inline constexpr const char* Incubator_Popup = "incubator_popup";
inline constexpr const char* Drone = "drone";
inline constexpr const char* DailyBattleIncubator = "daily_battle_incubator";
inline constexpr const char* CreatureTracker = "creature_tracker";
inline constexpr const char* Recycling = "DNA_recombination";
inline constexpr const char* Prestige = "Prestige";
inline constexpr const char* DailyFirstLogin = "FirstLogin";
inline constexpr const char* LoginCalendar = "liveops_calendar";
inline constexpr const char* Xsolla = "xsolla_market";
inline constexpr const char* BrawlBattle = "4v4_battle";
inline constexpr const char* GrowthGuide = "Growth_Guide";
inline constexpr const char* Ftci = "Ftci";
inline constexpr const char* ExpeditionDrone = "expedition_drone";
inline constexpr const char* RewardableLink = "rewardable_link";
inline constexpr const char* CommunityEvent = "community_challenge";
inline constexpr const char* IOT = "iot";
}  // namespace TrackingContextType

// What the player did there, or what he was shown.
namespace TrackingSubContextType {
inline constexpr const char* MissingData = "md";
inline constexpr const char* NewAccount = "new_account";
inline constexpr const char* BattleEnd = "battle_end";
inline constexpr const char* TournamentEnd = "tournament_end";
inline constexpr const char* RaidEnd = "raid_end";
inline constexpr const char* LiveOpsTournamentBattleEnd = "live_ops_tournament_battle_end";
inline constexpr const char* CharacterSheetUnlock = "character_sheet_unlock";
inline constexpr const char* CharacterSheetEvolve = "character_sheet_evolve";
inline constexpr const char* CharacterSheetAep = "character_sheet_aep";
inline constexpr const char* UpsaleAep = "upsell_aep";
inline constexpr const char* CharacterSheetFuse = "character_sheet_fuse";
inline constexpr const char* LevelUp = "upsell_level_up";
inline constexpr const char* UpsellArenaUp = "upsell_arena_up";
inline constexpr const char* BattleIncubator = "battle_incubator";
inline constexpr const char* DailyBattleIncubator = "daily_battle_incubator";
inline constexpr const char* ChallengeContinue = "Challenge_Continue";
inline constexpr const char* SeasonalBattleEnd = "seasonal_battle_end";
inline constexpr const char* GeolocationRadar = "geolocation_radar";
inline constexpr const char* GeolocationDrone = "geolocation_drone";
inline constexpr const char* GeolocationPvE = "geolocation_pve";
inline constexpr const char* GeolocationGeoObject = "geolocation_geo_object";
inline constexpr const char* MarketCoins = "market_coins";
inline constexpr const char* MarketHardcash = "market_hardcash";
inline constexpr const char* MarketAEPs = "market_aep";
inline constexpr const char* MarketEquipment = "market_equipment";
inline constexpr const char* MarketBundles = "market_bundles";
inline constexpr const char* MarketContainer = "market_container";
inline constexpr const char* Darts = "darts";
inline constexpr const char* DailyIncubator = "daily_incubator";
inline constexpr const char* TimePeriodMissionV2Reward = "regular_mission";
inline constexpr const char* TimePeriodBonusReward = "Bonus_regular_mission";
inline constexpr const char* MissionReroll = "regular_mission_reroll";
inline constexpr const char* MarketAep = "market_aep";
inline constexpr const char* MarketCarrousel = "market_carrousel";
inline constexpr const char* MarketEmotes = "market_emotes";
inline constexpr const char* OfferWall = "offerwall";
inline constexpr const char* Settings = "settings";
inline constexpr const char* Mail = "Mail";
inline constexpr const char* Achievement = "achievement";
inline constexpr const char* AchievementV2 = "achievement_v2";
inline constexpr const char* FacebookConnect = "facebook_connect";
inline constexpr const char* SocialGamerId = "social_gamer_id";
inline constexpr const char* Subscription = "subscription";
inline constexpr const char* FTUE = "ftue";
inline constexpr const char* PlayerProfile = "player_profile";
inline constexpr const char* GuildCreation = "guild_creation";
inline constexpr const char* GiftingDonate = "guild_gifting_donation";
inline constexpr const char* GiftingCollect = "guild_gifting_collection";
inline constexpr const char* GuildMission = "guild_mission";
inline constexpr const char* SanctuaryPassiveReward = "passive_rewarding";
inline constexpr const char* SanctuaryAddDino = "sanctuary_add_dino";
inline constexpr const char* SanctuaryCollectReturnedDino = "Sanctuary_Collect_Returned_Dinos";
inline constexpr const char* SanctuaryCaring = "caring";
inline constexpr const char* TakeCareCreature = "take_care_creature";
inline constexpr const char* FreeTrialSubscription = "free_trial_subscription";
inline constexpr const char* CampaignMode = "campaign_mode";
inline constexpr const char* ChampionshipRewardEnd = "championship_reward_end";
inline constexpr const char* Gift = "gift";
inline constexpr const char* ExculsiveOffer = "exclusive_offer";
inline constexpr const char* ReturnerPass = "returner_pass";
inline constexpr const char* DailyLoginDailyGift = "daily_gift";
inline constexpr const char* DailyLoginBigGift = "big_gift";
inline constexpr const char* BattlePassReward = "battle_pass_rewards";
inline constexpr const char* NodeUnlock = "node_unlock";
inline constexpr const char* MissedRewards = "missed_rewards";
inline constexpr const char* UpsellBattlePassStep = "upsell_battle_pass_step";
inline constexpr const char* UpsellBattlePass = "upsell_battlepass";
inline constexpr const char* BattlePassUI = "battle_pass_ui";
inline constexpr const char* OutroPopup = "outro_popup";
inline constexpr const char* UnlockingSlot = "unlocking_slot";
inline constexpr const char* Replay = "replay";
inline constexpr const char* TrackBattle = "track_battle";
inline constexpr const char* TrackBattleRaid = "track_battle_raid";
inline constexpr const char* Exchange = "Exchange";
inline constexpr const char* ExtraRecycling = "daily_limit_increase";
inline constexpr const char* Prestige = "level_up";
inline constexpr const char* HardcashUpsell = "hardcash_upsell";
inline constexpr const char* ResourceBalance = "resource_balance";
inline constexpr const char* OmegaStatsReset = "omega_stats_reset";
inline constexpr const char* OmegaUnlockingMilestone = "unlocking_milestone";
inline constexpr const char* ContextualOfferPopup = "contextual_offer_popup";
inline constexpr const char* ContextualOfferMarket = "contextual_offer_market";
inline constexpr const char* ContextualOfferPopupUpsell = "contextual_offer_popup_upsell";
inline constexpr const char* ContextualOfferMarketUpsell = "contextual_offer_market_upsell";
inline constexpr const char* XsollaRegularPurchase = "regular_purchase";
inline constexpr const char* BrawlBattleEnd = "BrawlEvent";
inline constexpr const char* SeasonalCurrencyConversion = "seasonal_currency_conversion";
inline constexpr const char* MilestoneReward = "milestone_reward";
inline constexpr const char* OfferPurchase = "offer_purchase";
inline constexpr const char* OfferPurchaseIap = "offer_purchase_iap";
inline constexpr const char* MissionReward = "mission_reward";
inline constexpr const char* SpeedupExpeditionDrone = "speedup_expedition_drone";
inline constexpr const char* CollectExpeditionDrone = "collect_reward";
inline constexpr const char* SendExpeditionDrone = "send_drone";
inline constexpr const char* ExpeditionDroneBonusReward = "expedition_drone_bonus_reward";
inline constexpr const char* UpsellDart = "upsell_dart";
inline constexpr const char* UpsellSoftcash = "upsell_softcash";
inline constexpr const char* RewardNodePreview = "reward_node_preview";
inline constexpr const char* TteCreatureRevive = "tte_creature_revive";
inline constexpr const char* CommunityEventCollectReward = "community_challenge_collect_reward";
inline constexpr const char* GENERIC_DNA = "generic_dna_allocation";
inline constexpr const char* FtciCollect = "ftci_collect";
inline constexpr const char* UpsellIOTTicket = "upsell_iot_ticket";
inline constexpr const char* IOT_BATTLES = "iot_battles";
inline constexpr const char* IOT_DRONE = "iot_drone";
inline constexpr const char* UpsellIOTDarts = "upsell_iot_darts";
inline constexpr const char* ConsumeIOTTicketResource = "consume_iot_ticket_resource";
inline constexpr const char* BattleArenaUnlock = "battle_arena_unlock";
}  // namespace TrackingSubContextType

// Why resources change.
namespace TrackingEconomicChangeType {
inline constexpr const char* Gameplay = "gameplay";
inline constexpr const char* Monetization = "monetization";
inline constexpr const char* Support = "support";
}  // namespace TrackingEconomicChangeType

// How they do.
namespace TrackingTransactionType {
inline constexpr const char* Consume = "consume";
inline constexpr const char* Collect = "collect";
inline constexpr const char* SpeedUp = "speed_up";
inline constexpr const char* PurchaseRealMoney = "purchase_with_real_money";
inline constexpr const char* PurchaseRessource = "purchase_with_resource";
inline constexpr const char* Lose = "lose";
inline constexpr const char* Init = "init";
inline constexpr const char* Refund = "refund";
}  // namespace TrackingTransactionType

// From where a player came to the store or a popup of it.
namespace GameContext {
inline constexpr const char* Battle = "battle";
inline constexpr const char* Geoloc = "geoloc";
inline constexpr const char* Market = "market";
inline constexpr const char* Settings = "settings";
inline constexpr const char* Debug = "debug";
inline constexpr const char* GrowthGuide = "growth_guide";
}  // namespace GameContext

// The part of it that he saw there. Sections of the store have names of their own.
namespace GameSubcontext {
inline constexpr const char* Settings = "settings";
inline constexpr const char* Top = "market_top";
inline constexpr const char* MarketContainer = "market_container";
inline constexpr const char* MarketHardcash = "market_hardcash";
inline constexpr const char* MarketCoins = "market_coins";
inline constexpr const char* MarketSpecial = "market_special";
inline constexpr const char* MarketEquipment = "market_equipment";
inline constexpr const char* MarketAep = "market_aep";
inline constexpr const char* GeolocationRadar = "geolocation_radar";
inline constexpr const char* Debug = "debug";
inline constexpr const char* MarketNA = "market_na";
inline constexpr const char* FreeTrial = "free_trial_subscription";
inline constexpr const char* OfferPurchase = "offer_purchased";
}  // namespace GameSubcontext

}  // namespace Zal
