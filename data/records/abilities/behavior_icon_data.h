// The pictures of which ability icons are composed. Each record draws behaviours of one kind, or a run of several
// behaviours, and the configuration ranks them: the behaviour that an earlier record draws gets the larger
// picture. behavior_icon_kinds.h has the records for single kinds of behaviour.
#pragma once
#include "data/records/record.h"

namespace Zal {

// How one behaviour looks, by its rank in the icon: 0 is the main picture.
struct IconInfo : Record {
  ImageLink RoundBackground;
  ImageLink SquareBackground;  // for all that the player doesn't choose himself
  ImageLink MainIcon;
  ImageLink SubIcon1;
  ImageLink SubIcon2;

  // Both are empty links for a rank that has none.
  ImageLink GetSpriteWithRankingIndex(int32_t rankingIndex) const;
  ImageLink GetBackground(int32_t rankingIndex, bool isPassive) const;

  void Describe(Fields& fields) override;
};

struct BehaviorIconData : Record {
  // Whether the record draws this one behaviour.
  virtual bool FindMatchBehavior(const BehaviorData& behavior) const = 0;
  // How it looks; none where the record has no picture for it. Only for behaviours that match.
  virtual const IconInfo* FindIconInfo(const BehaviorData& /*behavior*/) const { return nullptr; }
};

struct IndividualBehaviorIconData : BehaviorIconData {};

// Draws no behaviour: its pictures lie over others, but for the one of an ability that does nothing else.
struct BehaviorDestroyShieldIconData : IndividualBehaviorIconData {
  ImageLink DestroyShieldIconRound;
  ImageLink DestroyShieldIconSquare;  // over the icons of passives
  ImageLink DestroyShieldIconSingle;

  bool FindMatchBehavior(const BehaviorData&) const override { return false; }

  void Describe(Fields& fields) override;
};

// One behaviour of a run: of the record's kind, and with a percentage in a range.
struct IndividualBehaviorWithThresholdForPacket : Record {
  DataLink<IndividualBehaviorIconData> Behavior;
  float MinimumThreshold = 0;
  float MaximumThreshold = 0;  // no longer in the range

  virtual bool MatchWithConditions(const BehaviorData& behavior) const;

  void Describe(Fields& fields) override;
};

// Damage that has just these flags.
struct IndividualDamageBehaviorWithThresholdForPacket : IndividualBehaviorWithThresholdForPacket {
  bool AutomaticCriticalHit = false;
  bool DefenceBypass = false;
  bool DodgeBypass = false;

  bool MatchWithConditions(const BehaviorData& behavior) const override;

  void Describe(Fields& fields) override;
};

// One picture for behaviours that follow each other.
struct BehaviorPacketIconData : BehaviorIconData {
  std::vector<Ptr<IndividualBehaviorWithThresholdForPacket>> BehaviorSet;
  Zal::IconInfo IconInfo;

  bool FindMatchBehavior(const BehaviorData&) const override { return false; }

  void Describe(Fields& fields) override;
};

struct AbilityIconConcatenationConfig : Record {
  std::vector<DataLink<BehaviorIconData>> IconRankingConfig;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
