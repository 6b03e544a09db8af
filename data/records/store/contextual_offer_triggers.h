// When a contextual offer shows: on the way into or out of a place of the game, to players and visits that
// meet its conditions. A condition whose operator is NotUsed is ignored, and its number is then -1 as a rule;
// GreaterThan holds when the player's number is greater than the record's.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class ConditionOperator { NotUsed, EqualTo, GreaterThan, LessThan };
EnumerationNames NamesOf(ConditionOperator);

enum class TernaryState { NotUsed, True, False };
EnumerationNames NamesOf(TernaryState);

struct ContextualOfferTriggerData : Record {
  TernaryState IsPayingUser = TernaryState::NotUsed;
  int32_t PlayerLevel = -1;
  ConditionOperator PlayerLevelOperator = ConditionOperator::NotUsed;
  int32_t DaysSinceLastPurchase = -1;
  ConditionOperator DaysSinceLastPurchaseOperator = ConditionOperator::NotUsed;
  int32_t DaysSinceLastLogin = -1;
  ConditionOperator DaysSinceLastLoginOperator = ConditionOperator::NotUsed;
  int32_t PlayerTotalSpend = -1;  // in dollars
  ConditionOperator PlayerTotalSpendOperator = ConditionOperator::NotUsed;
  DataLink<ResourceTypeData> ResourceType;
  int32_t ResourceValue = 0;  // the player's amount is compared with it
  ConditionOperator ResourceOperator = ConditionOperator::NotUsed;

  void Describe(Fields& fields) override;

 protected:
  ContextualOfferTriggerData() = default;
};

// The creature lab, where the creature that is looked at counts, too.
struct CreatureLabTriggerData : ContextualOfferTriggerData {
  enum class State { NotUsed, IsCreated, IsNotCreated, IsCreatedAndLevel };

  DataLink<RarityStaticData> CreatureRarity;
  std::vector<DataLink<CreatureStaticData>> CreatureBlacklist;  // exceptions to the rarity
  std::vector<DataLink<CreatureStaticData>> CreatureWhitelist;  // in place of a rarity
  State CreatureState = State::NotUsed;
  int32_t CreatureLevel = -1;  // counts with IsCreatedAndLevel and NotUsed
  ConditionOperator CreatureLevelOperator = ConditionOperator::NotUsed;
  TernaryState CreatureUnlockable = TernaryState::NotUsed;
  TernaryState EvolvePerformed = TernaryState::NotUsed;  // during the visit, like the next one
  TernaryState FusePerformed = TernaryState::NotUsed;

  void Describe(Fields& fields) override;
};

struct ShopTriggerData : ContextualOfferTriggerData {
  int32_t LastInspectedProductPrice = 0;  // in dollars
  ConditionOperator PriceOperator = ConditionOperator::EqualTo;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
