#include "backend/tracking/change_reasons.h"

#include <algorithm>

#include "analytics/hub/tracking_words.h"
#include "commands/framework/command_ids.h"
#include "commands/live_events/community_messages.h"
#include "commands/rewards/redeem_reward.h"
#include "commands/store/advertisement_messages.h"
#include "net/protocol/message_registry.h"

namespace Backend {

using namespace Zal;

namespace {

namespace In = TrackingContextType;
namespace By = TrackingSubContextType;

struct KnownReason {
  const char* Command;
  const char* Context;
  const char* SubContext;
  const char* Api = nullptr;  // the command, when there is none
};

// Those of other commands are missing data.
const KnownReason REASONS[] = {
    // Creatures
    {CommandIds::EVOLVE_CREATURE, In::Lab, By::CharacterSheetEvolve},
    {CommandIds::UNLOCK_CREATURE, In::Lab, By::CharacterSheetUnlock},
    {CommandIds::FUSION_CREATURE, In::Lab, By::CharacterSheetFuse},
    {CommandIds::MULTI_FUSION_CREATURE, In::Lab, By::CharacterSheetFuse},
    {CommandIds::SPEND_AEP_ON_CREATURE, In::Lab, By::CharacterSheetAep, "SpendAEPListener"},
    {CommandIds::REFUND_AEP_FROM_CREATURE, In::Lab, By::CharacterSheetAep, "RefundAEPFromCreatureListener"},
    {CommandIds::RESET_CREATURE_STAT_LEVELS, In::Lab, By::OmegaStatsReset},
    {CommandIds::PURCHASE_CREATURE_MILESTONE, In::Lab, By::OmegaUnlockingMilestone},
    {CommandIds::CONVERT_GENERIC_DNA, In::Lab, By::GENERIC_DNA},
    {CommandIds::PURCHASE_PRESTIGE_LEVEL, In::Prestige, By::Prestige},
    {CommandIds::RECYCLING, In::Recycling, By::Exchange},
    {CommandIds::BUY_EXTRA_RECYCLING, In::Recycling, By::ExtraRecycling},
    // Battles
    {CommandIds::OPEN_BATTLE_INCUBATOR, In::Battle, By::BattleIncubator},
    {CommandIds::OPEN_DAILY_BATTLE_INCUBATOR, In::Battle, By::DailyBattleIncubator},
    {CommandIds::GET_ARENA_UNLOCKED_REWARD, In::Battle, By::BattleArenaUnlock},
    {CommandIds::SUBSCRIBE_TO_TOURNAMENT, In::Tournament, By::MissingData},
    {CommandIds::END_TOURNAMENT, In::Tournament, By::TournamentEnd},
    {CommandIds::BRAWL_CREST_CONVERSION, In::BrawlBattle, By::SeasonalCurrencyConversion},
    {CommandIds::BUY_ENTER, In::Challenge, By::GeolocationPvE},
    {CommandIds::BUY_CONTINUE, In::Challenge, By::ChallengeContinue},
    {CommandIds::TOUR_RESTORE_CREATURE, In::TTE, By::TteCreatureRevive},
    {CommandIds::REPLAY_TOUR, In::TTE, By::Replay},
    // The map
    {CommandIds::DRONE_START, In::Geoloc, By::GeolocationDrone},
    {CommandIds::DRONE_COMPLETED, In::Geoloc, By::GeolocationDrone},
    {CommandIds::DRONE_EXITED, In::Geoloc, By::GeolocationDrone},
    {CommandIds::CONSUME_PHEROMONE, In::Geoloc, By::GeolocationRadar},
    {CommandIds::SUPPLY_DROP_COLLECT, In::Geoloc, By::GeolocationGeoObject},
    {CommandIds::SEND_EXPEDITION_DRONE, In::ExpeditionDrone, By::SendExpeditionDrone},
    {CommandIds::COLLECT_EXPEDITION_DRONE, In::ExpeditionDrone, By::CollectExpeditionDrone},
    {CommandIds::PURCHASE_ED_SLOT, In::ExpeditionDrone, By::UnlockingSlot},
    {CommandIds::PURCHASE_CREATURE_TRACKER_SLOT, In::CreatureTracker, By::UnlockingSlot},
    {CommandIds::IOT_DRONE_COMPLETED, In::IOT, By::IOT_DRONE},
    {CommandIds::IOT_DRONE_START, In::IOT, By::ConsumeIOTTicketResource},
    {CommandIds::IOT_RESTORE_CREATURE, In::IOT, By::ConsumeIOTTicketResource},
    // Days and seasons
    {CommandIds::CLAIM_MISSIONV2_REWARD, In::Dpg, By::TimePeriodMissionV2Reward},
    {CommandIds::CLAIM_MISSIONV2_ALL_REWARDS, In::Dpg, By::TimePeriodMissionV2Reward},
    {CommandIds::CLAIM_MISSIONV2_BONUS, In::Dpg, By::TimePeriodBonusReward},
    {CommandIds::REROLL_MISSIONV2, In::Dpg, By::MissionReroll},
    {CommandIds::COLLECT_BATTLE_PASS_REWARD, In::BattlePass, By::BattlePassReward},
    {CommandIds::GET_BATTLE_PASS_SAVE, In::BattlePass, By::MissedRewards},  // of a season that is over
    {CommandIds::SETUP_BATTLE_PASS, In::BattlePass, By::MissedRewards},     // the same
    {CommandIds::PURCHASE_BATTLE_PASS_STEP, In::BattlePass, By::UpsellBattlePassStep},
    {CommandIds::DAILY_LOGIN_REWARD_COLLECT, In::DailyLogin, By::DailyLoginDailyGift},
    {CommandIds::CLAIM_LOGIN_CALENDAR_REWARD, In::LoginCalendar, By::Gift},
    {CommandIds::COLLECT_GROWTH_GUIDE_MILESTONE_REWARD, In::GrowthGuide, By::MilestoneReward},
    {CommandIds::COLLECT_GROWTH_GUIDE_MISSION_REWARD, In::GrowthGuide, By::MissionReward},
    {CommandIds::COLLECT_RETURNER_PASS_REWARD, In::WelcomeBack, By::ReturnerPass,
     "CollectReturnerPassRewardListener"},
    {CommandIds::PURCHASE_RETURNER_PASS_STEP, In::WelcomeBack, By::ReturnerPass},
    {CommandIds::WELCOMEBACK_BOOTSTRAP, In::WelcomeBack, By::MissedRewards},  // of a pass that is over
    {CommandIds::COLLECT_FTCI_GIFT_REWARD, In::Ftci, By::FtciCollect},
    {CommandIds::CLAIM_ACHIEVEMENT, In::Misc, By::Achievement},
    {CommandIds::CLAIM_ACHIEVEMENTV2, In::Misc, By::AchievementV2},
    {CommandIds::REWARD_FTUE_GIFT, In::Tutorial, By::Gift},
    // People
    {CommandIds::CLAIM_REFERRED_FRIEND_REWARD, In::Social, By::Gift},
    {CommandIds::ACQUIRE_SOCIAL_RESOURCE, In::Social, By::SocialGamerId},
    {CommandIds::DONATE_GIFT, In::Social, By::GiftingDonate},
    {CommandIds::COLLECT_GIFT, In::Social, By::GiftingCollect},
    {CommandIds::CLAIM_GUILD_MISSION, In::Social, By::GuildMission},
    {CommandIds::CLAIM_GUILD_MISSION_TIER, In::Social, By::GuildMission},
    {CommandIds::CLAIM_GUILD_MISSION_TIER_UPGRADE, In::Social, By::GuildMission},
    {CommandIds::COLLECT_ALLIANCE_REWARD, In::AllianceChampionship, By::ChampionshipRewardEnd},
    {CommandIds::SANCTUARY_TAKE_CARE_CREATURE, In::Social, By::TakeCareCreature},
    {CommandIds::SANCTUARY_ADD_DINO_SEND, In::Social, By::SanctuaryAddDino},
    {CommandIds::SANCTUARY_COLLECT_RETURNED_DINOS, In::Social, By::SanctuaryCollectReturnedDino},
    {CommandIds::FACEBOOK_CONNECT, In::Misc, By::FacebookConnect},
    {CommandIds::PROCESS_MAIL, In::Misc, By::Mail},
    {CommandIds::REDEEM_REWARD, In::RewardableLink, By::MissingData},
    // The store
    {CommandIds::GET_WEBSTORE_PURCHASES, In::Xsolla, By::XsollaRegularPurchase},
    {CommandIds::UPDATE_AD_LIMIT, In::AdCompleted, By::MissingData},
    {CommandIds::GIVE_VIP_BONUS_DNA, In::Misc, By::Subscription},
};

template <class Request>
bool Is(const std::string& commandId) {
  return OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id == commandId;
}

}  // namespace

ChangeReason ReasonOfPayment(const std::string& productKey) {
  return {In::Market, By::MissingData, "PostTransactionLogic", productKey,
          TrackingEconomicChangeType::Monetization};
}

ChangeReason ReasonOf(const std::string& commandId, const GameServerMap& request) {
  if (Is<FinishOfferwallTask_Request>(commandId))
    return {In::AdCompleted, By::OfferWall, commandId, "na", TrackingEconomicChangeType::Monetization};
  if (Is<CommunityEventCollectReward_Request>(commandId))
    return {In::CommunityEvent, By::CommunityEventCollectReward, commandId, "na",
            TrackingEconomicChangeType::Gameplay};
  // Where the player was, only his client knows.
  if (commandId == CommandIds::BUY_STORE_ITEM) {
    const bool isForAd = request.Get<bool>("aba");
    return {isForAd ? In::AdCompleted : request.Get<std::string>("ctx"), request.Get<std::string>("sctx"),
            "PurchaseItemListener", request.Get<std::string>("id"), TrackingEconomicChangeType::Monetization};
  }
  const auto* const known = std::ranges::find(REASONS, commandId, &KnownReason::Command);
  if (known == std::end(REASONS))
    return {In::MissingData, By::MissingData, commandId, "na", TrackingEconomicChangeType::Gameplay};
  const std::string product = commandId == CommandIds::END_TOURNAMENT ? request.Get<std::string>("id") : "na";
  return {known->Context, known->SubContext, known->Api ? known->Api : commandId, product,
          TrackingEconomicChangeType::Gameplay};
}

}  // namespace Backend
