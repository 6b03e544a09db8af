// What client and server say to one another about the store: what can be had at the moment, and what was bought. The
// answers are taken over in store/purchases/.
#pragma once
#include "commands/rewards/reward_answer.h"

namespace Zal {

// How often the player has bought something of which he may have only so much.
struct StoreItemPurchaseLimitStatus {
  void Describe(Fields& fields);
  int32_t PurchaseCount = 0;
  int64_t ResetTimeUTC = 0;  // in milliseconds since 1970: from then on, it begins anew
};

// What the server keeps of the store for the player, by the items' GUIDs: PlayerSave::Instance().Get<StoreSave>().
struct StoreSave {
  void Describe(Fields& fields);
  std::map<std::string, int64_t> TimedStoreItems;  // when each can be had again, in milliseconds since 1970
  std::map<std::string, StoreItemPurchaseLimitStatus> StoreItemsPurchaseLimit;
};

class GetStoreItemsList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  StoreSave Save;
};
class GetStoreItemsList_Request : public SfcRequestFor<GetStoreItemsList_Response> {};

// What a purchase has brought, whichever way it was paid.
struct StorePurchase : RewardAnswer {
  void Describe(Fields& fields);

  std::string StoreItemId;  // its GUID
  std::map<std::string, int64_t> UpdatedTimedStoreItem;
  // These two as a whole.
  OrvexNet::GameServerMap SpecialOfferPurchases;
  std::map<std::string, StoreItemPurchaseLimitStatus> StoreItemsPurchaseLimit;
  int32_t LastConditionalOfferPlayerLevelUp = 0;
  std::string TransactionId, TransformationId;

  // --- The membership, which every answer tells
  int64_t NumberOfSubscription = 0;
  bool IsFirstTimeSubscription = false;
  bool IsSubscriptionRewardsGiven = false;
  bool IsWelcomed = false;  // by this purchase: what the first membership brings is in the mailbox

  bool IsWelcomeBackReturnerPass = false;
  bool IsWorth = false;  // in gems, of something that is over, or his already

  // --- After an advertisement: how many of its kind the player has seen today
  std::string AdPlacementName, AdPlacementKey;
  int64_t CurrentLimitCount = 0;
  bool DoesAdBonusBypassCap = false;
};

// For what is paid with resources, or is free.
class BuyStoreItem_Response : public Command_Response_Results, public StorePurchase {
 public:
  void Describe(Fields& fields) override;
};
class BuyStoreItem_Request
    : public OperationRequest<BuyStoreItem_Response, CriticalRequest<BuyStoreItem_Response>> {
 public:
  static constexpr const char* TRANSFORMATION = "ResourcesTransformation";

  void Describe(Fields& fields) override;
  std::string ItemId;  // its GUID
  std::string TransformationType = TRANSFORMATION;
  std::string Context, SubContext;  // analytics/hub/tracking_words.h
  bool AdBonusAwarded = false;      // the player has watched an advertisement for it
  int64_t AdRuntimePlatform = 0;    // AdPlacementData::Platform
  int64_t OnlineOptionVersion =
      0;  // the prices that the player sees are of these data; 0 when that isn't known
};

// For a player who has become a member because of a creature: the DNA that members would have had of it.
class GiveBonusDNAReward_Response : public Reward_Response {};
class GiveBonusDNAReward_Request : public OperationRequest<GiveBonusDNAReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t ResourceType = 0;  // the creature's DNA
  int32_t Amount = 0;        // as he was promised; the server knows better
};

// --- For developers

class DebugSetTimedStoreItemTimer_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string StoreItemId;
  int64_t Timestamp = 0;
};
// Moves the time at which an item can be had again, by milliseconds.
class DebugSetTimedStoreItemTimer_Request : public SfcRequestFor<DebugSetTimedStoreItemTimer_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string StoreItemId;
  int64_t Timestamp = 0;
};

class CheatStore_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::map<std::string, StoreItemPurchaseLimitStatus> StoreItemsPurchaseLimit;
};
struct StoreChanges {
  void Describe(Fields& fields);
  bool ResetsPurchaseLimits = false;
};
class CheatStore_Request : public SfcRequestFor<CheatStore_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<StoreChanges> Modifications;
};

}  // namespace Zal
