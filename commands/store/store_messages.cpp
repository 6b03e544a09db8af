/*
 * Gives the store's messages their wire form and ties each request type to its command id. A
 * Describe pairs short keys with members, then calls the Describe of its base, so that the base's
 * fields go into the same Fields. StoreSave and StorePurchase are no messages themselves: the
 * responses that contain or inherit them fold them in the same way. A key must therefore be unique
 * across all the parts that one message brings together.
 */
#include "commands/store/store_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetStoreItemsList_Request> GET_ITEMS(CommandIds::GET_STORES_ITEMS);
const SfcCommand<BuyStoreItem_Request> BUY(CommandIds::BUY_STORE_ITEM, {.Critical = CriticalLevel::Low});
const SfcCommand<GiveBonusDNAReward_Request> BONUS_DNA(CommandIds::GIVE_VIP_BONUS_DNA,
                                                       {.Critical = CriticalLevel::High});
const SfcCommand<DebugSetTimedStoreItemTimer_Request> SET_TIMER(CommandIds::SET_TIMER_TIME);
const SfcCommand<CheatStore_Request> CHEAT(CommandIds::CHEAT_STORE);

}  // namespace

void StoreItemPurchaseLimitStatus::Describe(Fields& fields) {
  fields("pc", PurchaseCount, Optional{});
  fields("rt", ResetTimeUTC, Optional{});
}

void StoreSave::Describe(Fields& fields) {
  fields("tsi", TimedStoreItems, Optional{});
  fields("sipls", StoreItemsPurchaseLimit, Optional{});
}

void GetStoreItemsList_Response::Describe(Fields& fields) {
  // Called directly instead of being given a key, so tsi and sipls stand beside the fields of the
  // results, not in an object of their own.
  Save.Describe(fields);
  Command_Response_Results::Describe(fields);
}

void StorePurchase::Describe(Fields& fields) {
  fields("id", StoreItemId, Optional{});
  // The same key as in StoreSave, but here it carries UpdatedTimedStoreItem. sipls below, by
  // contrast, is the whole map.
  fields("tsi", UpdatedTimedStoreItem, Optional{});
  fields("sop", SpecialOfferPurchases, Optional{});
  fields("sipls", StoreItemsPurchaseLimit, Optional{});
  fields("lcoplu", LastConditionalOfferPlayerLevelUp, Optional{});
  fields("ti", TransactionId, Optional{});
  fields("tri", TransformationId, Optional{});
  fields("ntsb", NumberOfSubscription, Optional{});
  fields("ftsub", IsFirstTimeSubscription, Optional{});
  fields("subrg", IsSubscriptionRewardsGiven, Optional{});
  fields("wel", IsWelcomed, Optional{});
  fields("wbrp", IsWelcomeBackReturnerPass, Optional{});
  fields("worth", IsWorth, Optional{});
  fields("apn", AdPlacementName, Optional{});
  fields("apk", AdPlacementKey, Optional{});
  fields("clc", CurrentLimitCount, Optional{});
  fields("dabbc", DoesAdBonusBypassCap, Optional{});
  // The qualification is needed: a bare Describe(fields) would find this method again and never
  // return.
  RewardAnswer::Describe(fields);
}

void BuyStoreItem_Response::Describe(Fields& fields) {
  // Both bases have a Describe, and neither calls the other, so both must be called here or half
  // of the answer is lost.
  StorePurchase::Describe(fields);
  Command_Response_Results::Describe(fields);
}

void BuyStoreItem_Request::Describe(Fields& fields) {
  fields("id", ItemId);
  fields("t", TransformationType);
  fields("ctx", Context);
  fields("sctx", SubContext);
  fields("aba", AdBonusAwarded, Optional{});
  fields("arp", AdRuntimePlatform, Optional{});
  // Not marked optional, although 0 stands for a version that isn't known.
  fields("oov", OnlineOptionVersion);
  OperationRequest::Describe(fields);
}

void GiveBonusDNAReward_Request::Describe(Fields& fields) {
  fields("rt", ResourceType);
  fields("a", Amount);
  OperationRequest::Describe(fields);
}

void DebugSetTimedStoreItemTimer_Response::Describe(Fields& fields) {
  fields("id", StoreItemId, Optional{});
  fields("ts", Timestamp, Optional{});
  Command_Response_Results::Describe(fields);
}

void DebugSetTimedStoreItemTimer_Request::Describe(Fields& fields) {
  fields("id", StoreItemId);
  fields("ts", Timestamp);
  SfcRequestFor::Describe(fields);
}

void CheatStore_Response::Describe(Fields& fields) {
  fields("sipls", StoreItemsPurchaseLimit, Optional{});
  Command_Response_Results::Describe(fields);
}

void StoreChanges::Describe(Fields& fields) { fields("rppl", ResetsPurchaseLimits, Optional{}); }

void CheatStore_Request::Describe(Fields& fields) {
  // An unset Modifications is a state of its own, distinct from a StoreChanges whose
  // ResetsPurchaseLimits is false.
  fields("mod", Modifications, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
