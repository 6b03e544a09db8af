// Perks: advantages that something brings along, such as more experience in the battle pass for subscribers.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct PerkData : Record {
  std::string Desc_Loc;  // a localisation key

  virtual std::string GetLocalizedDescription() const;

  void Describe(Fields& fields) override;
};

struct BattlePassBonusExperiencePerkData : PerkData {
  int32_t PercentageBonus = 0;  // on top of an experience reward

  std::string GetLocalizedDescription() const override;

  void Describe(Fields& fields) override;
};
using BattlePassBonusExperiencePerkDataWrapper = AuthoredObjectWrapper<BattlePassBonusExperiencePerkData>;

}  // namespace Zal
