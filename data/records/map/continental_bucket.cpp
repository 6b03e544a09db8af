/*
 * Builds the weighted creature list of a continental bucket. The settings supply the creatures,
 * the optional filter removes some, and each one left is paired with the bucket's weights.
 */
#include "data/records/map/continental_bucket.h"

#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

void RarityFilter::Describe(Fields& fields) { fields("rsd", RarityData); }

void ContinentalBucket::Describe(Fields& fields) {
  fields("devName", DevName);
  fields("cf", CreatureFilter);
  // Called directly, so the weights' fields stand beside "devName" and "cf" and not under a key of
  // their own.
  Weights.Describe(fields);
}

// Creatures whose link leads to nothing are removed too. Rarities are compared by guid, so the
// filter's own rarity need not be looked up.
void RarityFilter::Filter(std::vector<DataLink<CreatureStaticData>>& creatures) const {
  std::erase_if(creatures, [this](const DataLink<CreatureStaticData>& link) {
    const Ptr<CreatureStaticData> creature = link.GetNoWarning();
    return !creature || creature->RarityData.Guid != RarityData.Guid;
  });
}

// The filters work on the same list one after another, so a creature must pass them all; without
// filters, all stay.
void CreatureFilterList::Filter(std::vector<DataLink<CreatureStaticData>>& creatures) const {
  for (const Ptr<CreatureFilter>& filter : Filters) filter->Filter(creatures);
}

namespace {

// The switch is read on each call; null tells both callers to answer with an empty list.
Ptr<ContinentSettings> GetContinentSettings() {
  const bool isOff = RunningGame::Current().IsSwitchedOff("continental_creatures");
  return isOff ? nullptr : GetConfiguration<ContinentSettings>();
}

}  // namespace

ContinentalBucket::CreatureWeights ContinentalBucket::GetCreaturesWeight(Continent continent) const {
  const Ptr<ContinentSettings> settings = GetContinentSettings();
  return settings ? WeighCreatures(settings->GetContinentalCreatures(continent)) : CreatureWeights();
}

ContinentalBucket::CreatureWeights ContinentalBucket::GetCreaturesWeight() const {
  const Ptr<ContinentSettings> settings = GetContinentSettings();
  return settings ? WeighCreatures(settings->GetAllContinentalCreatures()) : CreatureWeights();
}

// Takes its own copy of the list, because the filter erases from it and the loop moves the links
// out. A creature listed twice gets two weights.
ContinentalBucket::CreatureWeights ContinentalBucket::WeighCreatures(
    ContinentSettings::Creatures creatures) const {
  if (CreatureFilter) CreatureFilter->Filter(creatures);
  CreatureWeights weights;
  for (auto& creature : creatures) weights.push_back(New<BucketWeight>(std::move(creature), Weights));
  return weights;
}

}  // namespace Zal
