/*
 * Chooses the pictures of an icon by rank and tests whether a behaviour fits the conditions of a
 * run. The tests rest on GetPercentage, which each kind of behaviour defines for itself, and those
 * for damage add flags to it.
 */
#include "data/records/abilities/behavior_icon_data.h"

#include "data/records/abilities/behavior_hp_data.h"

namespace Zal {

void IconInfo::Describe(Fields& fields) {
  fields("RoundBackground", RoundBackground);
  fields("SquareBackground", SquareBackground);
  fields("MainIcon", MainIcon);
  fields("SubIcon1", SubIcon1);
  fields("SubIcon2", SubIcon2);
}

ImageLink IconInfo::GetSpriteWithRankingIndex(int32_t rankingIndex) const {
  switch (rankingIndex) {
    case 0:
      return MainIcon;
    case 1:
      return SubIcon1;
    case 2:
      return SubIcon2;
    default:
      // Ranks below 0 or above 2 end here, so callers need no range check of their own.
      return {};
  }
}

ImageLink IconInfo::GetBackground(int32_t rankingIndex, bool isPassive) const {
  // Only the main picture has a background; the smaller ones are drawn without.
  if (rankingIndex != 0) return {};
  return isPassive ? SquareBackground : RoundBackground;
}

void BehaviorDestroyShieldIconData::Describe(Fields& fields) {
  fields("DestroyShieldIconRound", DestroyShieldIconRound);
  fields("DestroyShieldIconSquare", DestroyShieldIconSquare);
  fields("DestroyShieldIconSingle", DestroyShieldIconSingle);
}

void IndividualBehaviorWithThresholdForPacket::Describe(Fields& fields) {
  fields("Behavior", Behavior);
  fields("MinimumThreshold", MinimumThreshold);
  fields("MaximumThreshold", MaximumThreshold);
}

// The lower bound belongs to the range and the upper doesn't: 0.5 to 1 takes 0.5 and 0.99 but not
// 1, so ranges that touch never share a value. With both bounds left at 0 nothing matches. The
// kind in Behavior isn't looked at here.
bool IndividualBehaviorWithThresholdForPacket::MatchWithConditions(const BehaviorData& behavior) const {
  const float percentage = behavior.GetPercentage();
  return MinimumThreshold <= percentage && percentage < MaximumThreshold;
}

void IndividualDamageBehaviorWithThresholdForPacket::Describe(Fields& fields) {
  fields("AutomaticCriticalHit", AutomaticCriticalHit);
  fields("DefenceBypass", DefenceBypass);
  fields("DodgeBypass", DodgeBypass);
  IndividualBehaviorWithThresholdForPacket::Describe(fields);
}

// Flags must be equal, so false means that the damage mustn't have the flag: with all three false,
// a hit that bypasses dodging is refused even if its percentage fits.
bool IndividualDamageBehaviorWithThresholdForPacket::MatchWithConditions(const BehaviorData& behavior) const {
  const auto* const damage = dynamic_cast<const BehaviorDamageBasicData*>(&behavior);
  // The null check comes first because the flags are read through the cast pointer.
  return damage && IndividualBehaviorWithThresholdForPacket::MatchWithConditions(behavior) &&
         damage->AutomaticCriticalHit == AutomaticCriticalHit && damage->DefenceBypass == DefenceBypass &&
         damage->DodgeBypass == DodgeBypass;
}

void BehaviorPacketIconData::Describe(Fields& fields) {
  fields("BehaviorSet", BehaviorSet);
  fields("IconInfo", IconInfo);
}

void AbilityIconConcatenationConfig::Describe(Fields& fields) {
  fields("IconRankingConfig", IconRankingConfig);
}

}  // namespace Zal
