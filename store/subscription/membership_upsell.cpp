#include "store/subscription/membership_upsell.h"

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/store/store_messages.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/store/vip_offers.h"
#include "events/drone_events.h"
#include "events/store_events.h"
#include "map/drone/drone_records.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/offers/offer_moments.h"
#include "store/subscription/popup_vip_subscription.h"
#include "store/subscription/subscription_manager.h"

namespace Zal {

namespace {

constexpr const char *AFTER_FLIGHT = "_TimestampDroneUpsell",
                     *BEFORE_NEST = "_TimestampDailyBattleIncubUpsell";

// How analytics call much that has to do with the membership, also elsewhere.
const PurchaseOrigin ON_MAP{TrackingContextType::Geoloc, TrackingSubContextType::GeolocationRadar};

std::string KeyOf(const char* place) { return std::to_string(RunningGame::Current().AccountId()) + place; }

void RememberRefusal(const char* place) {
  LocalDataManager::Instance().SaveSingleEntry(KeyOf(place), NetworkTimer::GetServerTime());
}

// None when he has never declined there.
std::optional<int64_t> DaysSinceRefusal(const char* place) {
  const int64_t refusal = LocalDataManager::Instance().LoadLongEntry(KeyOf(place), 0);
  if (refusal < 1) return std::nullopt;
  return (NetworkTimer::GetServerTime() - refusal) / Orvex::MS_PER_DAY;
}

// The DNA that he was promised stays promised on this device until he has it: the membership may come much later, when
// somebody else has to pay, or the game ends before.
constexpr const char* PROMISED_DNA = "_DnaPromisedWithMembership";

void Promise(const CreatureStaticData& species) {
  LocalDataManager::Instance().SaveSingleEntry(KeyOf(PROMISED_DNA), species.DnaResource()->TypeId);
}
void ForgetPromise() { LocalDataManager::Instance().DeleteStoredEntry(KeyOf(PROMISED_DNA)); }

Engine::Task<> KeepPromise() {
  GiveBonusDNAReward_Request request;
  request.ResourceType = LocalDataManager::Instance().LoadIntEntry(KeyOf(PROMISED_DNA), 0);
  const auto dna =
      DataManager::Instance().GetResource<CreatureDNAResource>(static_cast<int32_t>(request.ResourceType));
  const auto rules = GetConfiguration<DroneVIPUpsellConfig>();
  if (!dna || !rules) co_return;
  request.Amount = rules->GetBonusDNA(*dna->Creature()->Rarity());
  const auto answer = co_await Ask(request);
  // Who isn't due for it, as the server says, asks no more; what only failed there is asked for again.
  if (answer && answer->Ok) ForgetPromise();
}

bool IsDue(const DroneVIPUpsellConfig& rules, const char* place) {
  const auto days = DaysSinceRefusal(place);
  return PlayerSave::Instance().PlayerStatus->NumberOfActiveDay >= rules.NumberOfActiveDayBeforeProposing &&
         (!days || *days >= rules.NumberOfDayBetweenRefusal);
}

}  // namespace

void MembershipUpsell::OnEnabled() {
  _listeners.Add(EventDelegate::DroneEndEvent, [](const Engine::Ptr<DroneEndEventParameters>& flight) {
    const auto species = DataLink<CreatureStaticData>(flight->SpeciesGuid).GetNoWarning();
    if (species && IsDueAfterFlight(*species))
      OfferMoments::Instance().Open([species] { OfferAfterFlight(species); });
  });
  _listeners.Add(EventDelegate::SubscriptionStatusCheckDone, [](bool isSubscribed) {
    if (isSubscribed) KeepPromise().Forget();
  });
}

// --- After a flight

bool MembershipUpsell::IsDueAfterFlight(const CreatureStaticData& species) {
  const auto rules = GetConfiguration<DroneVIPUpsellConfig>();
  const auto rarity = species.Rarity();
  if (!rules || !rarity || !rules->IsEligible(*rarity) || !SubscriptionManager::HasNeverSubscribed() ||
      SubscriptionManager::IsSubscribed())
    return false;
  if (rarity == rules->AllTheTimeRarity.GetNoWarning()) return true;
  if (rarity == rules->SameDayRarity.GetNoWarning()) return DaysSinceRefusal(AFTER_FLIGHT).value_or(1) != 0;
  return IsDue(*rules, AFTER_FLIGHT);
}

void MembershipUpsell::OfferAfterFlight(const Engine::Ptr<CreatureStaticData>& species) {
  const int32_t bonus = GetConfiguration<DroneVIPUpsellConfig>()->GetBonusDNA(*species->Rarity());
  Promise(*species);
  PopupVipSubscription::Open(
      {.Leads = MembershipPerk::Drone,
       .TitleKey = "IDS_VIP_ONE_TIME_OFFER",
       .Special = Localize("IDS_VIP_BONUS_DNA", {bonus, Localize(species->LocalizedKeyName)}),
       .Context = TrackingContextType::Drone,
       .WhenDeclined = ON_MAP,
       .WhenTaken = {{TrackingContextType::Geoloc, TrackingSubContextType::Subscription}},
       .WhenMember = ON_MAP,
       .WhenDone = [](MembershipChoice choice) {
         if (choice == MembershipChoice::Declined) RememberRefusal(AFTER_FLIGHT);
         if (choice != MembershipChoice::Joined && !SubscriptionManager::IsPaymentUnderWay()) ForgetPromise();
       }});
}

// --- The nest of the day

void MembershipUpsell::OfferBeforeNest(const std::function<void()>& openNest) {
  const auto rules = GetConfiguration<DroneVIPUpsellConfig>();
  const bool isDue = rules && SubscriptionManager::HasNeverSubscribed() &&
                     !SubscriptionManager::IsSubscribed() && IsDue(*rules, BEFORE_NEST) &&
                     OfferMoments::MayOffer();
  if (!isDue) return openNest();
  OfferMoments::Remember();
  PopupVipSubscription::Open(
      {.Leads = MembershipPerk::Incubators,
       .TitleKey = "IDS_VIP_GET_MORE",
       .Context = TrackingContextType::DailyBattleIncubator,
       .WhenDeclined = ON_MAP,
       .WhenTaken = {{TrackingContextType::Market, TrackingSubContextType::Subscription}},
       .WhenMember = {{GameContext::Geoloc, GameSubcontext::MarketContainer}},
       .WhenDone = [openNest](MembershipChoice choice) {
         if (choice == MembershipChoice::Declined) RememberRefusal(BEFORE_NEST);
         openNest();
       }});
}

void MembershipUpsell::OfferForNest() {
  PopupVipSubscription::Open(
      {.Leads = MembershipPerk::Incubators,
       .TitleKey = "IDS_VIP_GET_MORE",
       .Context = TrackingContextType::Incubator_Popup,
       .WhenDeclined = {{TrackingContextType::Battle, TrackingSubContextType::BattleIncubator}},
       .WhenTaken = ON_MAP,
       .WhenMember = ON_MAP});
}

// --- The map

void MembershipUpsell::OfferForCreature() {
  PopupVipSubscription::Open({.Leads = MembershipPerk::Drone,
                              .Context = TrackingContextType::Radar_Creature,
                              .WhenDeclined = ON_MAP,
                              .WhenTaken = ON_MAP,
                              .WhenMember = ON_MAP});
}

void MembershipUpsell::OfferForSupplyDrop() {
  PopupVipSubscription::Open(
      {.Leads = MembershipPerk::Drone,
       .Context = TrackingContextType::Supply_Drop,
       .WhenDeclined = ON_MAP,
       .WhenTaken = {{TrackingContextType::Market, TrackingSubContextType::Subscription}},
       .WhenMember = ON_MAP});
}

bool MembershipUpsell::OfferAfterSupplyDrop() {
  constexpr const char* OPENED = "nbInKey";
  const auto rules = DataManager::Instance().Data.RadarSettings.Get();
  if (!rules || SubscriptionManager::IsSubscribed()) return false;
  LocalDataManager& device = LocalDataManager::Instance();
  const int32_t opened = device.LoadIntEntry(OPENED, 0) + 1;
  const bool isDue = opened >= rules->SupplyDropVipUpsellInteraction && OfferMoments::MayOffer();
  device.SaveSingleEntry(OPENED, isDue ? 0 : opened);
  if (!isDue) return false;
  OfferMoments::Remember();
  OfferForSupplyDrop();
  return true;
}

}  // namespace Zal
