// What client and server say to one another about purchases for real money:
//
//   GetProductList               what can be bought, and for how much
//   RealMoneyPurchaseIntent      the player is about to pay; the server notes for which item
//   RegisterPayment              he has paid. Each transaction counts once, however often it is registered
//   PostTransaction              pushed: the goods
#pragma once
#include "commands/store/store_messages.h"

namespace Zal {

struct MoneyProduct {
  void Describe(Fields& fields);
  std::string ProductKey;  // as authored prices name it
  int64_t PriceInCent = 0;
  int64_t SubscriptionId = 0;  // above 0 for what is paid each month
  bool IsNonConsumable = false;
};

class GetProductList_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  int64_t ProductCount = 0;
  std::vector<MoneyProduct> Products;
};
class GetProductList_Request : public SfcRequestFor<GetProductList_Response> {
 public:
  static constexpr const char* STORE = "DEBUGSTORE";  // the one that charges nobody

  void Describe(Fields& fields) override;
  std::string Store = STORE;
};

class RealMoneyPurchaseIntent_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string ProductKey, StoreItemGuid;
};
class RealMoneyPurchaseIntent_Request
    : public OperationRequest<RealMoneyPurchaseIntent_Response,
                              CriticalRequest<RealMoneyPurchaseIntent_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string ProductKey, StoreItemGuid;
};

class RegisterPayment_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string StoreItemGuid;  // what he has paid for
  bool IsWorth = false;       // he gets its worth in gems, since it is over, or his already
  bool IsWelcomed = false;    // it was his first membership: some of what it brings is in the mailbox
  // Of a payment that the server knew already: what its first answer told analytics, unless that has come.
  Ptr<ToTrackData> LostReport;
};
class RegisterPayment_Request : public SfcRequestFor<RegisterPayment_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TransactionId, ProductKey;
  std::string StoreItemGuid;  // what he was about to buy
  // The player doesn't wait for the goods: they are among what he has yet to see (commands/rewards/missed_rewards.h).
  bool IsLate = false;
  bool IsReported = false;  // its first answer has come
};

class PostTransaction : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::optional<StorePurchase> Purchase;
};

}  // namespace Zal
