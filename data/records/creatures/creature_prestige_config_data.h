// The prestige levels of a species: what each costs and the one benefit that it brings. Prestige level n
// means that the first n entries are reached.
#pragma once
#include <utility>

#include "data/records/resources/resource_cost.h"

namespace Zal {

struct PrestigeBenefitData : Record {
  // As the player reads it.
  virtual std::string GetBenefitValue() const = 0;
  virtual std::optional<AssetIdentifier> GetBenefitIcon() const = 0;
};

struct CreaturePrestigeLevelData : Record {
  int32_t UnlockLevel = 0;  // the creature level that it takes
  std::vector<Ptr<ResourceCost>> UnlockCost;
  int32_t DnaCostAmount = 0;  // of the creature's own species
  Ptr<Zal::PrestigeBenefitData> PrestigeBenefitData;

  // The DNA and its amount; none and 0 when the level takes none.
  std::pair<Ptr<CreatureDNAResource>, int32_t> GetDnaResourceCost(const CreatureStaticData& creature) const;

  void Describe(Fields& fields) override;
};
using CreaturePrestigeLevelDataWrapper = AuthoredObjectWrapper<CreaturePrestigeLevelData>;

struct CreaturePrestigeConfigData : Record {
  int32_t PrestigeUnlockLevel = 0;  // the creature level from which prestige opens
  std::vector<DataLink<CreaturePrestigeLevelData>> PrestigeLevelList;

  // Those that exist, in order.
  std::vector<Ptr<CreaturePrestigeLevelData>> GetCreaturePrestigeLevelDatas() const;

  void Describe(Fields& fields) override;
};
using CreaturePrestigeConfigDataWrapper = AuthoredObjectWrapper<CreaturePrestigeConfigData>;

}  // namespace Zal
