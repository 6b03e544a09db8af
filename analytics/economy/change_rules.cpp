#include "analytics/economy/change_rules.h"

#include <algorithm>

#include "analytics/hub/tracking_words.h"
#include "base/values/text.h"
#include "commands/tournaments/tournament_event.h"
#include "core/logging/log_wrapper.h"
#include "features/tournaments/tournament_event_manager.h"

namespace Zal {

using Kestova::Analytics::Action;

namespace {

namespace In = TrackingContextType;
namespace By = TrackingSubContextType;

constexpr const char* ANY = nullptr;
constexpr const char* NO_BONUS = nullptr;
// Parts of the server that sell.
constexpr const char* SOLD = "PurchaseItemListener";
constexpr const char* PAID = "PostTransactionLogic";

enum class Flow { Any, In, Out };
enum class Price { Any, Free, Paid };

struct Conditions {
  const char* Api = ANY;
  Zal::Price Price = Price::Any;
  Zal::Flow Flow = Flow::Any;
  bool HasSpent = false;    // coins, gems or brawl coins
  bool IsGameplay = false;  // and no purchase
  TournamentType Tournament = TournamentType::Invalid;
};
struct Rule {
  const char* Context;
  const char* SubContext;
  Kestova::Analytics::Action Action;
  const char* ReasonForBonus = NO_BONUS;
  Conditions Only = {};
};

// The first one that fits counts.
const Rule RULES[] = {
    {In::ExpeditionDrone, By::SendExpeditionDrone, Action::Use},
    {In::TTE, By::TteCreatureRevive, Action::Use},
    {In::Lab, By::GENERIC_DNA, Action::Use},
    {In::IOT, By::ConsumeIOTTicketResource, Action::Use},
    // What is paid with play money, whatever for
    {ANY, ANY, Action::BuyWithGameCurrency, NO_BONUS, {.HasSpent = true}},
    {In::AdCompleted, ANY, Action::AdsBonus},
    {In::DailyLogin, ANY, Action::Bonus, "Daily Login Calendar"},
    // The store
    {In::Market, ANY, Action::BuyWithIAP, NO_BONUS, {.Flow = Flow::Out}},
    {In::Market, By::MarketContainer, Action::Bonus, "Free Incubator", {.Price = Price::Free}},
    {In::Market, ANY, Action::BuyWithGameCurrency, NO_BONUS, {.Api = SOLD}},
    {In::Market, ANY, Action::BuyWithIAP, NO_BONUS, {.Api = PAID}},
    // Battles
    {In::Battle, By::BattleIncubator, Action::Bonus, "PVP Incubator", {.Flow = Flow::In}},
    {In::Battle, By::DailyBattleIncubator, Action::Bonus, "Daily Battle Incubator"},
    {In::Battle, By::BattleEnd, Action::Bonus, "PVP Legacy Battle"},
    {In::Battle, By::CampaignMode, Action::Bonus, "Campaign Mode"},
    {In::Battle, By::UpsellArenaUp, Action::BuyWithIAP},
    {In::Battle, By::BattleArenaUnlock, Action::Bonus, "New Arena Unlock"},
    {In::Tournament, By::SeasonalBattleEnd, Action::Bonus, "Seasonal League Battle"},
    {In::Tournament, By::LiveOpsTournamentBattleEnd, Action::Bonus, "LOT Battle"},
    {In::Tournament,
     By::TournamentEnd,
     Action::Bonus,
     "Seasonal League Reward",
     {.Tournament = TournamentType::Seasonal}},
    {In::Tournament,
     By::TournamentEnd,
     Action::Bonus,
     "LOT Reward",
     {.Tournament = TournamentType::SpecialEvent}},
    {In::BrawlBattle, By::BrawlBattleEnd, Action::Bonus, "4v4_battle"},
    {In::BrawlBattle, By::SeasonalCurrencyConversion, Action::Trade},
    // The map
    {In::Geoloc, By::GeolocationDrone, Action::Use},
    {In::Geoloc, By::GeolocationGeoObject, Action::Bonus, "Supply Drop"},
    {In::Geoloc, By::GeolocationRadar, Action::BuyWithIAP, NO_BONUS, {.Api = PAID}},
    {In::Geoloc, By::GeolocationRadar, Action::BuyWithGameCurrency, NO_BONUS, {.Api = SOLD}},
    {In::Geoloc, By::GeolocationRadar, Action::Use, NO_BONUS, {.Flow = Flow::Out}},
    {In::Geoloc, By::GeolocationPvE, Action::BuyWithIAP, NO_BONUS, {.Api = PAID}},
    // Passes and missions
    {In::BattlePass, By::BattlePassReward, Action::Bonus, "Battle Pass"},
    {In::BattlePass, By::BattlePassUI, Action::BuyWithIAP},
    {In::BattlePass, By::OutroPopup, Action::BuyWithIAP},
    {In::BattlePass, By::UpsellBattlePassStep, Action::BuyWithIAP},
    {In::BattlePass, By::MissedRewards, Action::Bonus, "Battle Pass missed rewards"},
    {In::Dpg, By::TimePeriodMissionV2Reward, Action::Bonus, "Daily Missions"},
    {In::Dpg, By::TimePeriodBonusReward, Action::Bonus, "Daily Missions"},
    // Creatures
    {In::Lab, By::CharacterSheetEvolve, Action::Use, NO_BONUS, {.IsGameplay = true}},
    {In::Lab, By::CharacterSheetUnlock, Action::Use, NO_BONUS, {.IsGameplay = true}},
    {In::Lab, By::CharacterSheetFuse, Action::Use, NO_BONUS, {.IsGameplay = true}},
    {In::Lab, By::CharacterSheetAep, Action::Use, NO_BONUS, {.Api = "SpendAEPListener", .IsGameplay = true}},
    {In::Lab,
     By::CharacterSheetAep,
     Action::Use,
     NO_BONUS,
     {.Api = "RefundAEPFromCreatureListener", .Flow = Flow::Out, .IsGameplay = true}},
    {In::Lab,
     By::CharacterSheetAep,
     Action::Bonus,
     "Refund Stat Boost",
     {.Api = "RefundAEPFromCreatureListener", .IsGameplay = true}},
    {In::Lab, By::OmegaStatsReset, Action::BuyWithGameCurrency, NO_BONUS, {.IsGameplay = true}},
    {In::Lab, By::OmegaUnlockingMilestone, Action::Use, NO_BONUS, {.IsGameplay = true}},
    {In::Lab, By::LevelUp, Action::BuyWithIAP},
    // Gifts
    {In::Misc, By::AchievementV2, Action::Bonus, "Achievement"},
    {In::Misc, By::Achievement, Action::Bonus, "Achievement"},
    {In::Misc, By::Subscription, Action::Bonus, "Subscription"},
    {In::Misc, By::Mail, Action::Bonus, "Support"},
    {In::Misc, By::FacebookConnect, Action::Bonus, "Social Connect"},
    {In::Social, By::GiftingDonate, Action::Trade},
    {In::Social, By::GiftingCollect, Action::SocialGift},
    {In::Social, By::Gift, Action::Bonus, "Referral"},
    {In::Challenge, By::BattleEnd, Action::Bonus, "PVE"},
    {In::TTE, By::TrackBattle, Action::Bonus, "TTE Battle"},
    {In::TTE, By::TrackBattleRaid, Action::Bonus, "TTE Battle"},
    {In::WelcomeBack,
     By::ReturnerPass,
     Action::Bonus,
     "Returner Pass",
     {.Api = "CollectReturnerPassRewardListener"}},
    {In::WelcomeBack,
     By::ExculsiveOffer,
     Action::BuyWithIAP,
     NO_BONUS,
     {.Price = Price::Paid, .Flow = Flow::Out}},
    {In::WelcomeBack, By::ExculsiveOffer, Action::Bonus, "Returner Pass"},
    {In::WelcomeBack, By::Gift, Action::Bonus, "Welcome back gift"},
    {In::Tutorial, By::Gift, Action::Bonus, "FTUE"},
    {In::LoginCalendar, By::Gift, Action::Bonus, "LiveOPs Calendar"},
    {In::GrowthGuide, By::MilestoneReward, Action::Bonus, "Growth Guide Milestone"},
    {In::GrowthGuide, By::OfferPurchase, Action::BuyWithGameCurrency},
    {In::GrowthGuide, By::OfferPurchaseIap, Action::BuyWithIAP},
    {In::GrowthGuide, By::MissionReward, Action::Bonus, "Growth Guide Mission"},
    {In::ExpeditionDrone, By::CollectExpeditionDrone, Action::Bonus, "Expedition Drone"},
    {In::ExpeditionDrone, By::SpeedupExpeditionDrone, Action::BuyWithGameCurrency},
    {In::IOT, By::UpsellIOTTicket, Action::BuyWithGameCurrency, "Isle of trials"},
    {In::IOT, By::IOT_BATTLES, Action::Bonus, "IoT Battle"},
    {In::IOT, By::IOT_DRONE, Action::Bonus, "IoT Drone"},
    // Whatever part of the game
    {ANY, By::GuildMission, Action::Bonus, "Alliance Missions"},
    {ANY, By::TakeCareCreature, Action::Use},
    {ANY, By::SanctuaryCollectReturnedDino, Action::Bonus, "Sanctuary Creature Return"},
    {ANY, By::RaidEnd, Action::Bonus, "Raid"},
    {ANY, By::NewAccount, Action::Bonus, "New Account"},
    {ANY, By::ChampionshipRewardEnd, Action::Bonus, "Alliance Championship"},
    {ANY, By::Exchange, Action::BuyWithGameCurrency},
    {ANY, By::Prestige, Action::Trade},
    {ANY, By::HardcashUpsell, Action::BuyWithIAP},
    {ANY, By::UpsellDart, Action::BuyWithGameCurrency},
    {ANY, By::UpsellSoftcash, Action::BuyWithGameCurrency},
    {ANY, By::ContextualOfferPopup, Action::BuyWithIAP},
    {ANY, By::CommunityEventCollectReward, Action::Bonus, "Community Challenge"},
    {In::Ftci, By::FtciCollect, Action::Bonus, "FTCI Collect"},
    {In::MissingData, ANY, Action::BuyWithIAP, NO_BONUS, {.Api = PAID}},
    {In::RewardableLink, ANY, Action::Bonus, "Rewardable Link"},
};

bool Fits(const char* asked, const Properties& change, const std::string& name) {
  return !asked || Orvex::EqualsIgnoringCase(asked, TextOf(change, name));
}

bool HasSpentPlayMoney(const Properties& change) {
  return std::ranges::any_of(
      std::array{"delta_coins", "delta_hardcash", "delta_brawl_coins"}, [&](const char* delta) {
        return change.Find(delta) && GetProperty<int64_t>(change, delta).value_or(0) < 0;
      });
}

TournamentType TournamentOf(const Properties& change) {
  const auto tournament =
      TournamentEventManager::IsValid()
          ? TournamentEventManager::Instance().GetTournament(TextOf(change, "reward_id_name"))
          : nullptr;
  return tournament ? tournament->GetType() : TournamentType::Invalid;
}

bool AreMet(const Conditions& only, const Properties& change) {
  const auto is = [&](const char* name, const char* value) { return Fits(value, change, name); };
  if (only.Price != Price::Any && is("resource_change_category", "free") != (only.Price == Price::Free))
    return false;
  if (only.Flow != Flow::Any && is("flow", "Out") != (only.Flow == Flow::Out)) return false;
  return is("server_api", only.Api) && (!only.HasSpent || HasSpentPlayMoney(change)) &&
         (!only.IsGameplay || is("economic_change_type", TrackingEconomicChangeType::Gameplay)) &&
         (only.Tournament == TournamentType::Invalid || only.Tournament == TournamentOf(change));
}

}  // namespace

ChangeAction ActionOf(const Properties& change) {
  const auto* const rule = std::ranges::find_if(RULES, [&](const Rule& one) {
    return Fits(one.Context, change, "transformation_context") &&
           Fits(one.SubContext, change, "transformation_subcontext") && AreMet(one.Only, change);
  });
  if (rule == std::end(RULES)) {
    LogWrapper::LogError(Orvex::Format(
        "Nobody knows why resources change: {0}, {1}, by {2}", TextOf(change, "transformation_context"),
        TextOf(change, "transformation_subcontext"), TextOf(change, "server_api")));
    return {};
  }
  return {rule->Action,
          rule->ReasonForBonus ? std::optional<std::string>(rule->ReasonForBonus) : std::nullopt};
}

}  // namespace Zal
