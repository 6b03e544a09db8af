/*
 * Binds the members of the older achievements to the short keys of their records. Each level adds
 * its own keys and then calls its parent, so that an evolve step passes through "lv", "ak", "mp",
 * "rd" and "ud" in turn.
 */
#include "data/records/achievements/legacy_achievements.h"

namespace Zal {

void AbstractAchievement::Describe(Fields& fields) {
  fields("mp", CompletionCap);
  fields("rd", Reward);
  fields("ud", UniqueDescription);
}

void AchievementStaticData::Describe(Fields& fields) {
  fields("ak", AchievementKey);
  AbstractAchievement::Describe(fields);
}

void EvolveDinosAchievementData::Describe(Fields& fields) {
  fields("lv", Level);
  AchievementStaticData::Describe(fields);
}

void AchievementGroupStaticData::Describe(Fields& fields) {
  fields("dn", DevName);
  fields("lkt", LocalizedKeyTitle);
  fields("lkd", LocalizedKeyDescription);
  fields("acl", AchievementList);
  fields("ad", IsDisabled);
}

}  // namespace Zal
