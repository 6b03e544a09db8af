// The tips that the search for an opponent shows. Each group spreads its weight evenly over those of its tips that the player
// may see.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct LoadingTipsData : Record {
  std::string Body;  // a localisation key
  ImageLink Icon;

  void Describe(Fields& fields) override;
};
using LoadingTipsDataWrapper = AuthoredObjectWrapper<LoadingTipsData>;

struct TipsGroupTier : Record {
  std::vector<Ptr<LoadingTipsData>> TipList;

  virtual std::vector<Ptr<LoadingTipsData>> GetPlayerTips() const { return TipList; }

  void Describe(Fields& fields) override;
};
using TipsGroupTierWrapper = AuthoredObjectWrapper<TipsGroupTier>;

// For players whose highest number of trophies ever is within these bounds, both included.
struct TipsGroupTierTrophy : TipsGroupTier {
  int32_t MinVal = 0;
  int32_t MaxVal = 0;

  std::vector<Ptr<LoadingTipsData>> GetPlayerTips() const override;

  void Describe(Fields& fields) override;
};
using TipsGroupTierTrophyWrapper = AuthoredObjectWrapper<TipsGroupTierTrophy>;

struct TipsGroupData : Record {
  struct WeightedTip {
    Ptr<LoadingTipsData> Tip;
    float Weight;
  };

  float Weight = 0;
  std::vector<DataLink<TipsGroupTier>> GroupTiersList;

  std::vector<WeightedTip> GetPlayerWeightedTips() const;

  void Describe(Fields& fields) override;
};
using TipsGroupDataWrapper = AuthoredObjectWrapper<TipsGroupData>;

}  // namespace Zal
