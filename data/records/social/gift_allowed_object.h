// Which resources members of an alliance may ask each other for.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct GiftAllowedObject : Record {
  // Resources are given by the backend's ids.
  virtual bool IsResourceAllowed(int64_t resourceId) const = 0;
};

// The DNA of creatures of one rarity: either all hybrids or all others.
struct GiftAllowedRarity : GiftAllowedObject {
  DataLink<RarityStaticData> Rarity;
  bool RequireHybrid = false;

  bool IsResourceAllowed(int64_t resourceId) const override;

  void Describe(Fields& fields) override;
};

struct GiftAllowedResoruce : GiftAllowedObject {
  DataLink<ResourceTypeData> Resources;

  bool IsResourceAllowed(int64_t resourceId) const override;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
