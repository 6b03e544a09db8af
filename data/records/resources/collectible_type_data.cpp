/*
 * Pairs the fields common to collectibles with their data keys; "clid" and "clbt" also stand in
 * CollectibleParameters and must match.
 */
#include "data/records/resources/collectible_type_data.h"

namespace Zal {

void CollectibleTypeData::Describe(Fields& fields) {
  fields("clid", Id);
  fields("clbt", Type);
  fields("ua", IsUnlockAutomatically);
  fields("sp", SortingPriority);
  fields("hfr", HideForRelease);
  fields("devName", DevName);
  fields("altrew", AlternateReward);
}

}  // namespace Zal
