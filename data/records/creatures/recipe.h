// The recipe of a hybrid, and its two ingredients. What a fusion takes depends on the result's rarity, and what it brings
// on the WinTierTableData: the levels, costs and tiers that stand here aren't in use.
#pragma once
#include "data/records/creatures/win_tier_table.h"
#include "data/records/record.h"

namespace Zal {

struct Recipe : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_RECIPES";

  DataLink<CreatureStaticData> Result;
  DataLink<CreatureStaticData> Ingredient1;
  int32_t RequiredLevel1 = 0;
  DataLink<CreatureStaticData> Ingredient2;
  int32_t RequiredLevel2 = 0;
  DataLink<CurrencyResourceData> CashCurrency;
  int32_t BigWinCostDna1 = 0;
  int32_t BigWinCostDna2 = 0;
  int32_t BigWinCostCash = 0;
  std::vector<Zal::WinTierTable> WinTierTable;

  // 0 when the creature is no ingredient for this rarity, or the result is unknown.
  int32_t GetDnaCostToUseCreatureInFusion(const CreatureStaticData& creature) const;
  int32_t GetRequiredLevelForFusion() const;
  bool IsLevelHighEnoughForFusion(int32_t creatureLevel) const {
    return creatureLevel >= GetRequiredLevelForFusion();
  }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
