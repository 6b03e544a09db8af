// Reports of purchases, subscriptions, and whatever changes what the player has.
#pragma once
#include "sdk/analytics/records/ad_events.h"
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

// Unknown comes last, so a value-initialised ExecutionEnvironment is Development. A caller that
// cannot tell has to say Unknown or leave an optional member empty.
enum class ExecutionEnvironment { Development, QA, Staging, Production, Unknown };
// Overloading on the enumeration's type finds the right list. The definition gives the names in
// the order of the enumerators, so both lists must change together.
std::span<const Engine::EnumerationName> NamesOf(ExecutionEnvironment);
enum class Action {
  BuyWithIAP,
  BuyWithGameCurrency,
  Bonus,
  AdsBonus,
  SocialGift,
  Trade,
  Use,
  Update,
  Sell,
  Activate,
  Deactivate,
  NoChange,
  // Its value is 12, apart from the other two BuyWith actions at 0 and 1. Avro writes an
  // enumeration as a zero-based position, so moving it next to them would renumber the actions in
  // between.
  BuyWithExternalPurchase
};
std::span<const Engine::EnumerationName> NamesOf(Action);
enum class ExternalPurchaseService { Xsolla, AppCharge };
std::span<const Engine::EnumerationName> NamesOf(ExternalPurchaseService);
enum class AppleSubscriptionNotificationType {
  InitialBuy,
  Cancel,
  Renewal,
  InteractiveRenewal,
  DidChangeRenewalPref
};
std::span<const Engine::EnumerationName> NamesOf(AppleSubscriptionNotificationType);

// Without a header and a SCHEMA_ID, a receipt is no event by itself but a part of Transaction. The
// other stores' receipts below work the same way.
struct AppleReceipt {
  std::string Receipt = {};

  void Describe(Engine::Fields& fields);
};

struct GoogleReceipt {
  std::string Receipt = {};
  std::string Signature = {};

  void Describe(Engine::Fields& fields);
};

struct AmazonReceipt {
  std::string User = {};
  std::string Receipt = {};

  void Describe(Engine::Fields& fields);
};

struct FacebookReceipt {
  std::string SignedRequest = {};

  void Describe(Engine::Fields& fields);
};

struct SamsungReceipt {
  std::string PurchaseId = {};

  void Describe(Engine::Fields& fields);
};

struct FlexionReceipt {
  std::string Receipt = {};
  std::string Signature = {};
  std::optional<std::string> Submarket = {};

  void Describe(Engine::Fields& fields);
};

// A purchase in an app store.
struct Transaction {
  // Binary Avro does not describe itself: a reader needs the schema with which the bytes were
  // written. This id and the fields listed in Describe therefore belong together.
  static constexpr int32_t SCHEMA_ID = 1250;

  EventHeader Header = {};
  std::optional<std::string> StoreTransactionId = {};
  // The type is qualified because the member has the same name and hides it inside the struct. The
  // six receipts are independent optionals and nothing here makes them exclusive; for
  // Market::Mint, which has no receipt type, they can all stay empty.
  std::optional<Analytics::AppleReceipt> AppleReceipt = {};
  std::optional<Analytics::GoogleReceipt> GoogleReceipt = {};
  std::optional<Analytics::AmazonReceipt> AmazonReceipt = {};
  std::optional<Analytics::FacebookReceipt> FacebookReceipt = {};
  std::optional<Analytics::SamsungReceipt> SamsungReceipt = {};
  std::optional<Analytics::FlexionReceipt> FlexionReceipt = {};
  std::optional<std::string> ProductId = {};
  // If it counts thousandths, as the name says, a price of 4.99 is 4990, and the largest value
  // that fits is 2,147,483.647.
  std::optional<int32_t> ExtendedPriceThousandth = {};
  std::optional<CurrencyType> IsoCurrencyCode = {};
  std::optional<std::string> IsoCountryCode = {};
  std::optional<std::vector<BalanceChange>> ProductDetails = {};
  std::optional<GameBalances> Balances = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  // It has three states: empty, false and true. In a condition the optional itself only tells
  // whether a value is present, so one that holds false counts as true.
  std::optional<bool> IsValid = {};
  std::optional<int64_t> ValidatedAt = {};
  std::optional<ExecutionEnvironment> Environment = {};
  std::optional<std::string> ProductBundleId = {};
  std::optional<Identifier> AdvertisingId = {};

  void Describe(Engine::Fields& fields);
};

// The service outside the app stores through which the items were bought, and the purchase's identifier.
struct ExternalPurchaseServiceRecord {
  ExternalPurchaseService Type = {};
  // Assign it before writing: the writer throws MissingValue for a Uuid that was never set.
  Uuid PurchaseUUID = {};

  void Describe(Engine::Fields& fields);
};

// A change of the player's items.
struct ItemAction {
  static constexpr int32_t SCHEMA_ID = 1263;

  EventHeader Header = {};
  // Set it explicitly, because value-initialisation gives BuyWithIAP, which cannot be told from a
  // deliberate choice.
  Analytics::Action Action = {};
  std::optional<std::vector<BalanceChange>> ItemDeltas = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<GameBalances> Balances = {};
  std::optional<Uuid> TransactionUUID = {};
  std::optional<Identifier> SenderId = {};
  std::optional<std::string> ReasonForBonus = {};
  std::optional<std::string> ProductBundleId = {};
  // Inside this struct the member hides the enumeration of the same name; the type of service is
  // in the record's Type.
  std::optional<ExternalPurchaseServiceRecord> ExternalPurchaseService = {};

  void Describe(Engine::Fields& fields);
};

// The entries of one receipt of the store.
struct AppleReceiptInfo {
  int32_t Quantity = 0;
  std::string TransactionId = {};
  std::string OriginalTransactionId = {};
  int64_t PurchaseDate = 0;
  int64_t OriginalPurchaseDate = 0;
  std::optional<int64_t> ExpiresDate = {};
  std::optional<int32_t> ExpirationIntent = {};
  std::optional<int32_t> IsInBillingRetryPeriod = {};
  bool IsTrialPeriod = false;
  bool IsInIntroOfferPeriod = false;
  std::optional<int64_t> CancellationDate = {};
  std::optional<int32_t> CancellationReason = {};
  std::optional<std::string> AppItemId = {};
  std::optional<std::string> ExternalVersionIdentifier = {};
  std::string WebOrderLineItemId = {};
  // An optional number here, but a plain bool in AppleSubscriptionNotification. ExpirationIntent
  // differs too: a number here, text there. Copying between the two structs needs a conversion.
  std::optional<int32_t> AutoRenewStatus = {};
  std::optional<std::string> AutoRenewProductId = {};
  std::optional<int32_t> PriceConsentStatus = {};
  std::optional<std::string> BundleId = {};
  std::optional<std::string> BundleVersion = {};
  std::optional<std::string> ProductId = {};
  std::optional<std::string> UniqueIdentifier = {};
  std::optional<std::string> UniqueVendorIdentifier = {};
  std::optional<std::string> ItemId = {};

  void Describe(Engine::Fields& fields);
};

// A notification that Apple's store sends about an auto-renewable subscription.
struct AppleSubscriptionNotification {
  static constexpr int32_t SCHEMA_ID = 1256;

  // This event has no EventHeader, so it names the game itself. The braces fill GameName and
  // Market in the order in which Game declares them.
  Analytics::Game Game = {"na", Market::Apple};
  // Text, not ExecutionEnvironment, so it is not limited to that enumeration's names.
  std::string Environment = {};
  AppleSubscriptionNotificationType NotificationType = {};
  std::string Password = {};
  std::optional<std::string> OriginalTransactionId = {};
  std::optional<int64_t> CancellationDate = {};
  std::optional<std::string> WebOrderLineItemId = {};
  // Held as Bytes, whereas AppleReceipt keeps its receipt in a std::string.
  std::optional<Bytes> LatestReceipt = {};
  std::optional<AppleReceiptInfo> LatestReceiptInfo = {};
  std::optional<Bytes> LatestExpiredReceipt = {};
  std::optional<AppleReceiptInfo> LatestExpiredReceiptInfo = {};
  bool AutoRenewStatus = false;
  std::optional<std::string> AutoRenewAdamId = {};
  std::string AutoRenewProductId = {};
  std::optional<std::string> ExpirationIntent = {};

  void Describe(Engine::Fields& fields);
};

// One published message.
struct GooglePubsubMessage {
  std::optional<std::string> Data = {};
  std::optional<std::map<std::string, std::string>> Attributes = {};
  std::string MessageId = {};
  std::string PublishTime = {};

  void Describe(Engine::Fields& fields);
};

// A notification of Google's store about a subscription, as a message service pushed it to one of its subscriptions.
struct GoogleSubscription {
  static constexpr int32_t SCHEMA_ID = 1257;

  // As in the Apple notification, the game replaces a header, here with Google as the market.
  Analytics::Game Game = {"na", Market::Google};
  GooglePubsubMessage Message = {};
  std::string Subscription = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
