// The pictures of which ability icons are composed. Each record draws behaviours of one kind, and the
// configuration ranks them: the behaviour that an earlier record draws gets the larger picture.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct BehaviorIconData : Record {
  virtual bool FindMatchBehavior(const BehaviorData& behavior) const = 0;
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

struct AbilityIconConcatenationConfig : Record {
  std::vector<DataLink<BehaviorIconData>> IconRankingConfig;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
