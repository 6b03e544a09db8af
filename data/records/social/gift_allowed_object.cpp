/*
 * Two rules that decide whether a resource may be asked for, both behind IsResourceAllowed. One
 * looks the id up among all resource types and judges the creature behind it, the other compares
 * it with a single linked resource.
 */
#include "data/records/social/gift_allowed_object.h"

#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

void GiftAllowedRarity::Describe(Fields& fields) {
  fields("gara", Rarity);
  fields("hyb", RequireHybrid);
}

void GiftAllowedResoruce::Describe(Fields& fields) { fields("gare", Resources); }

bool GiftAllowedRarity::IsResourceAllowed(int64_t resourceId) const {
  // The table isn't searched by TypeId, so it is scanned, and the first DNA with this id decides.
  // Other kinds of resources with the same id are passed over.
  for (const auto& [guid, resource] : GetTable<ResourceTypeData>()) {
    const auto dna = resource->TypeId == resourceId ? resource.As<CreatureDNAResource>() : nullptr;
    if (!dna) continue;
    const Ptr<CreatureStaticData> creature = dna->Creature();
    return creature->RarityData.Guid == Rarity.Guid && creature->IsHybrid() == RequireHybrid;
  }
  return false;
}

bool GiftAllowedResoruce::IsResourceAllowed(int64_t resourceId) const {
  // A link that yields no resource allows nothing.
  const Ptr<ResourceTypeData> resource = Resources.GetNoWarning();
  return resource && resource->TypeId == resourceId;
}

}  // namespace Zal
