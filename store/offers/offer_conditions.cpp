#include "store/offers/offer_conditions.h"

#include "base/values/numbers.h"
#include "base/values/units_of_time.h"
#include "commands/creatures/creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

bool Holds(ConditionOperator condition, int64_t measured, int64_t authored) {
  switch (condition) {
    case ConditionOperator::NotUsed:
      return true;
    case ConditionOperator::EqualTo:
      return measured == authored;
    case ConditionOperator::GreaterThan:
      return measured > authored;
    case ConditionOperator::LessThan:
      return measured < authored;
  }
  return false;
}
bool Holds(TernaryState condition, bool measured) {
  return condition == TernaryState::NotUsed || (condition == TernaryState::True) == measured;
}

// --- The player

bool FitsPlayer(const ContextualOfferTriggerData& trigger) {
  const auto session =
      OrvexNetWrapper::IsUsable() ? OrvexNetWrapper::GetService<OrvexNet::SessionInformation>() : nullptr;
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t cents = session ? session->TotalSpent().value_or(0) : 0;
  const int64_t lastLogin = session ? session->LastLoginDate().value_or(0) : 0;
  const auto resource = trigger.ResourceType.GetNoWarning();
  const int64_t amount = resource ? ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) : 0;
  return Holds(trigger.IsPayingUser, cents > 0) &&
         Holds(trigger.PlayerLevelOperator, status.Level, trigger.PlayerLevel) &&
         Holds(trigger.DaysSinceLastPurchaseOperator, (now - status.LastIapTimestamp) / Orvex::MS_PER_DAY,
               trigger.DaysSinceLastPurchase) &&
         Holds(trigger.DaysSinceLastLoginOperator, (now - lastLogin) / Orvex::MS_PER_DAY,
               trigger.DaysSinceLastLogin) &&
         Holds(trigger.PlayerTotalSpendOperator, int64_t(Orvex::RoundHalfToEven(double(cents) / 100)),
               trigger.PlayerTotalSpend) &&
         Holds(trigger.ResourceOperator, amount, trigger.ResourceValue);
}

// --- The creature that he looked at

bool IsMeant(const CreatureLabTriggerData& trigger, const Ptr<CreatureStaticData>& species) {
  if (const auto rarity = trigger.CreatureRarity.GetNoWarning())
    return species->Rarity() == rarity &&
           !Engine::Contains(trigger.CreatureBlacklist, species, &DataLink<CreatureStaticData>::GetNoWarning);
  return trigger.CreatureWhitelist.empty() ||
         Engine::Contains(trigger.CreatureWhitelist, species, &DataLink<CreatureStaticData>::GetNoWarning);
}

bool FitsCreature(const CreatureLabTriggerData& trigger, const OfferSituation& situation) {
  using State = CreatureLabTriggerData::State;
  const PlayerSave& save = PlayerSave::Instance();
  const CreatureStaticData& species = *situation.Creature;
  const auto creature = save.GetCreature(species);
  const bool isOwned = save.IsCreatureOwned(species);
  const bool countsLevel = trigger.CreatureLevel > 0 && (trigger.CreatureState == State::NotUsed ||
                                                         trigger.CreatureState == State::IsCreatedAndLevel);
  const bool fitsState =
      trigger.CreatureState == State::NotUsed || (trigger.CreatureState == State::IsNotCreated) != isOwned;
  const bool fitsLevel =
      !countsLevel || trigger.CreatureLevelOperator == ConditionOperator::NotUsed ||
      (isOwned && Holds(trigger.CreatureLevelOperator, creature->Level, trigger.CreatureLevel));
  return Holds(trigger.CreatureUnlockable, creature && save.IsUnlockable(*creature)) &&
         Holds(trigger.EvolvePerformed, situation.HasEvolved) &&
         Holds(trigger.FusePerformed, situation.HasFused) && fitsState && fitsLevel &&
         IsMeant(trigger, situation.Creature);
}

}  // namespace

bool Fits(const ContextualOfferData& offer, const OfferSituation& situation) {
  if (offer.TriggerType != situation.Way || !offer.Trigger) return false;
  if (situation.Creature) {
    const auto lab = offer.Trigger.As<CreatureLabTriggerData>();
    return lab && FitsCreature(*lab, situation) && FitsPlayer(*lab);
  }
  const auto shop = offer.Trigger.As<ShopTriggerData>();
  const bool fitsPrice =
      shop && (shop->PriceOperator == ConditionOperator::NotUsed ||
               (situation.InspectedPrice > 0 &&
                Holds(shop->PriceOperator, situation.InspectedPrice, shop->LastInspectedProductPrice)));
  return fitsPrice && FitsPlayer(*shop);
}

}  // namespace Zal
