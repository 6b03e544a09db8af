/*
 * Works out what an expedition takes and brings: its time, price, DNA and permitted darts, and
 * what it costs to hurry it. Nearly all of it starts at Rules, which gives none unless both the
 * creature's rarity and the configuration are there; the results are then zero, empty or false.
 * The training's trip is handled before the ordinary sums, since it has fixed values and takes no
 * darts. An event may replace the usual time and price, and the reductions come from working out
 * the same trip with and without it.
 */
#include "commands/expeditions/expedition_rules.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/map/radar_bucket.h"
#include "data/records/resources/speed_up_resource.h"
#include "data/records/store/cost_object.h"

namespace Zal {

namespace {

int32_t ReductionInPercent(double before, double now) {
  // From 200 to 150 is 25; a rise from 100 to 120 gives -20. Halves go to the even number, so 8 to
  // 7, which is 12.5, gives 12. The check for 0 avoids a division by zero.
  return before == 0 ? 0 : static_cast<int32_t>(Orvex::RoundHalfToEven((1 - now / before) * 100));
}

}  // namespace

Ptr<RarityStaticData> ExpeditionTrip::Rarity() const {
  const auto species = DataLink<CreatureStaticData>(Creature).GetNoWarning();
  return species ? species->RarityData.GetNoWarning() : nullptr;
}

Ptr<ExpeditionDroneConfig> ExpeditionTrip::Rules() const {
  // The rarity is looked up first so that whoever gets rules may also use Rarity() without a
  // check, as the methods below do.
  return Rarity() ? GetConfiguration<ExpeditionDroneConfig>() : nullptr;
}

bool ExpeditionTrip::IsToTrainingCreature(const ExpeditionDroneConfig& rules) const {
  // Both are needed: later trips to the same creature are paid for and timed like any other.
  return IsTraining && Creature == rules.TrainingCreature.Guid;
}

int64_t ExpeditionTrip::DurationInSec() const {
  const auto rules = Rules();
  if (!rules) return 0;
  if (IsToTrainingCreature(*rules)) return rules->TrainingDroneReturnTimeInSec;
  const int64_t perDart = Event ? Event->GetReturnTimePerDartByRarityInSec(*Rarity()) : 0;
  // An event that gives 0 for this rarity leaves the usual time in force. Ten darts at 60 seconds
  // take 600; with an event's 30 they take 300.
  return Darts * (perDart != 0 ? perDart : rules->GetReturnTimePerDartByRarity(Rarity()));
}

std::vector<Ptr<ResourceCost>> ExpeditionTrip::Costs() const {
  const auto rules = Rules();
  if (!rules || IsToTrainingCreature(*rules)) return {};
  const auto costs = CostsOfEvent();
  // An event without costs for this trip doesn't make it free: the usual ones apply.
  return costs.empty() ? rules->GetTotalExpeditionDroneCostWithDartSpent(Darts, Rarity()) : costs;
}

std::vector<Ptr<ResourceCost>> ExpeditionTrip::CostsOfEvent() const {
  std::vector<Ptr<ResourceCost>> costs;
  if (!Event) return costs;
  // Rarity() is dereferenced here unchecked. Costs calls this only after it has got its rules, and
  // another caller would have to do the same.
  for (const auto& price : Event->GetTotalExpeditionDroneCostWithDartSpent(Darts, *Rarity())) {
    // The event's prices are of another type, so each is rebuilt as a cost with the same resource
    // and a fixed amount. Callers then needn't know where the costs came from.
    const auto cost = New<ResourceCost>();
    cost->ResourceData.Guid = price->ResourceTypeData.Guid;
    cost->Amount = New<FixedQuantity>(price->FixedQuantityValue);
    costs.push_back(cost);
  }
  return costs;
}

int32_t ExpeditionTrip::DurationReduction() const {
  // Only the copy loses its event, and this trip stays as it is. Without an event both durations
  // are equal and the result is 0.
  ExpeditionTrip usual = *this;
  usual.Event = nullptr;
  return ReductionInPercent(double(usual.DurationInSec()), double(DurationInSec()));
}

int32_t ExpeditionTrip::CostReduction() const {
  ExpeditionTrip usual = *this;
  usual.Event = nullptr;
  const auto before = usual.Costs(), now = Costs();
  // Only the first cost of each list is compared. A training trip has none, so its reduction is 0.
  return before.empty() || now.empty()
             ? 0
             : ReductionInPercent(before.front()->GetValue(0), now.front()->GetValue(0));
}

// Five darts at 10 each give 50. A member with a bonus of 25 percent gets 62.5, which is rounded
// to the even 62. The training's reward is fixed, and membership adds nothing to it.
int32_t ExpeditionTrip::Dna(int32_t perDart, const ExpeditionDroneConfig& rules) const {
  if (IsToTrainingCreature(rules)) return rules.TrainingDroneDNAReward;
  const int32_t amount = Orvex::MultiplyWrapping(static_cast<int32_t>(Darts), perDart);
  if (!IsVip) return amount;
  const float increased = (1 + static_cast<float>(rules.VipDnaBonus) / 100) * static_cast<float>(amount);
  return static_cast<int32_t>(Orvex::RoundHalfToEven(increased));
}

int32_t ExpeditionTrip::MinDna() const {
  const auto rules = Rules();
  return rules ? Dna(rules->GetDnaRewardMinAmountByRarity(Rarity()), *rules) : 0;
}

int32_t ExpeditionTrip::MaxDna() const {
  const auto rules = Rules();
  return rules ? Dna(rules->GetDnaRewardMaxAmountByRarity(Rarity()), *rules) : 0;
}

bool ExpeditionTrip::AreDartsValid() const {
  const auto rules = Rules();
  if (!rules) return false;
  if (IsToTrainingCreature(*rules)) return Darts == 0;
  // The check for more than 0 stands by itself, so that a rarity whose minimum is 0 still needs a
  // dart. Both limits are themselves permitted.
  return Darts > 0 && Darts >= rules->GetMinDartByRarity(Rarity()) &&
         Darts <= rules->GetMaxDartByRarity(Rarity());
}

Ptr<ResourceCost> SpeedUpCost(int64_t secondsLeft) {
  const auto offer = GetConfiguration<SpeedUpResource>();
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  // Null means that there is no price to show, not that hurrying is free, so callers must tell the
  // two apart.
  if (!offer || !offer->NeededResource || !rules) return nullptr;
  // The multiplier raises the finished price, not the seconds: a price of 20 with a multiplier of
  // 3 becomes 60. The product is 64 bits wide until it is converted for the quantity.
  const int64_t price = offer->PriceOf(secondsLeft) * rules->SpeedUpMultiplier;
  const auto cost = New<ResourceCost>();
  cost->ResourceData.Guid = offer->NeededResource->NeededCurrencyResource.Guid;
  cost->Amount = New<FixedQuantity>(Orvex::ToInteger<int32_t>(static_cast<double>(price)));
  return cost;
}

bool IsMetByExpeditions(const std::string& speciesGuid) {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  const auto species = DataLink<CreatureStaticData>(speciesGuid).GetNoWarning();
  // An unknown species has to leave here. Otherwise, null would equal the null of a weight that
  // has no creature.
  if (!rules || !species) return false;
  const auto isIt = [&](const Ptr<IBucketWeight>& weight) { return weight->GetDino() == species; };
  return std::ranges::any_of(rules->EligibleExpeditionBuckets, [&](const DataLink<RadarBucket>& link) {
    const Ptr<RadarBucket> bucket = link.Get();
    // A bucket that can't be found is passed over, and the search goes on with the next. It stops
    // at the first that has the species.
    return bucket && std::ranges::any_of(std::as_const(*bucket).GetBucketWeights(), isIt);
  });
}

}  // namespace Zal
