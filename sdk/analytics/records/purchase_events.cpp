/*
 * Turns purchase and subscription records into named fields, and their enumerations into lists of
 * names. A record's Describe hands its members one after another to the Engine::Fields it is
 * given. Transaction and ItemAction first pass that same object to their header, so the header's
 * fields stand in front of their own and at the same level. Avro's binary form holds values in
 * schema order without their names, so the order of the calls is part of the format, as are the
 * key strings.
 */
#include "sdk/analytics/records/purchase_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

// The argument only selects the overload; its value is not read. The span points into a static
// array and so stays valid after the return, whereas an ordinary local array would leave it
// dangling.
std::span<const Engine::EnumerationName> NamesOf(ExecutionEnvironment) {
  static constexpr auto NAMES = NamesInOrder({"Development", "QA", "Staging", "Production", "Unknown"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(Action) {
  // Position ties a name to its enumerator: "Trade" is the sixth name and Action::Trade has the
  // value 5, which Avro writes as 0A. A name inserted before it would move Trade to 6 and shift
  // those behind it.
  static constexpr auto NAMES =
      NamesInOrder({"BuyWithIAP", "BuyWithGameCurrency", "Bonus", "AdsBonus", "SocialGift", "Trade", "Use",
                    "Update", "Sell", "Activate", "Deactivate", "NoChange", "BuyWithExternalPurchase"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ExternalPurchaseService) {
  // The first name is in lower case although the enumerator is Xsolla. Names are matched by
  // position, so the two spellings may differ, and this is the one that goes out.
  static constexpr auto NAMES = NamesInOrder({"xsolla", "AppCharge"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppleSubscriptionNotificationType) {
  static constexpr auto NAMES =
      NamesInOrder({"InitialBuy", "Cancel", "Renewal", "InteractiveRenewal", "DidChangeRenewalPref"});
  return NAMES;
}

// The receipt passes through as the text it holds; it is neither parsed nor checked here.
void AppleReceipt::Describe(Engine::Fields& fields) { fields("receipt", Receipt); }

void GoogleReceipt::Describe(Engine::Fields& fields) {
  fields("receipt", Receipt);
  fields("signature", Signature);
}

void AmazonReceipt::Describe(Engine::Fields& fields) {
  fields("user", User);
  fields("receipt", Receipt);
}

void FacebookReceipt::Describe(Engine::Fields& fields) { fields("signedRequest", SignedRequest); }

void SamsungReceipt::Describe(Engine::Fields& fields) { fields("purchaseId", PurchaseId); }

void FlexionReceipt::Describe(Engine::Fields& fields) {
  fields("receipt", Receipt);
  fields("signature", Signature);
  // Unlike the other receipt fields, this one has a std::optional member, so a Flexion receipt can
  // do without it.
  fields("submarket", Submarket);
}

void Transaction::Describe(Engine::Fields& fields) {
  // A direct call, because fields("header", Header) would nest a record instead of merging the
  // fields. It has to come first: a reader that knows only the header can then decode the start of
  // the event and stop.
  Header.Describe(fields);
  fields("storeTransactionId", StoreTransactionId);
  // An empty receipt still has its place in the record. Avro writes the null branch as the single
  // byte 00 and a present value as 02 followed by its contents.
  fields("appleReceipt", AppleReceipt);
  fields("googleReceipt", GoogleReceipt);
  fields("amazonReceipt", AmazonReceipt);
  fields("facebookReceipt", FacebookReceipt);
  fields("samsungReceipt", SamsungReceipt);
  fields("flexionReceipt", FlexionReceipt);
  fields("productId", ProductId);
  fields("extendedPriceThousandth", ExtendedPriceThousandth);
  fields("isoCurrencyCode", IsoCurrencyCode);
  fields("isoCountryCode", IsoCountryCode);
  fields("productDetails", ProductDetails);
  fields("balances", Balances);
  fields("playerState", PlayerState);
  fields("isValid", IsValid);
  fields("validatedAt", ValidatedAt);
  fields("environment", Environment);
  fields("productBundleId", ProductBundleId);
  fields("advertisingId", AdvertisingId);
}

void ExternalPurchaseServiceRecord::Describe(Engine::Fields& fields) {
  fields("type", Type);
  fields("purchaseUUID", PurchaseUUID);
}

void ItemAction::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("action", Action);
  fields("itemDeltas", ItemDeltas);
  fields("playerState", PlayerState);
  // Balances is a std::optional like its neighbours, yet it alone in this method gets
  // Engine::Required. The tag does not fill the member, which can still be empty when this runs.
  fields("balances", Balances, Engine::Required{});
  fields("transactionUUID", TransactionUUID);
  fields("senderId", SenderId);
  fields("reasonForBonus", ReasonForBonus);
  fields("productBundleId", ProductBundleId);
  fields("externalPurchaseService", ExternalPurchaseService);
}

void AppleReceiptInfo::Describe(Engine::Fields& fields) {
  fields("quantity", Quantity);
  fields("transactionId", TransactionId);
  fields("originalTransactionId", OriginalTransactionId);
  fields("purchaseDate", PurchaseDate);
  fields("originalPurchaseDate", OriginalPurchaseDate);
  // In this method the std::optional members carry Engine::Required and the plain ones carry no
  // tag. Keep to that split when adding a field.
  fields("expiresDate", ExpiresDate, Engine::Required{});
  fields("expirationIntent", ExpirationIntent, Engine::Required{});
  fields("isInBillingRetryPeriod", IsInBillingRetryPeriod, Engine::Required{});
  fields("isTrialPeriod", IsTrialPeriod);
  fields("isInIntroOfferPeriod", IsInIntroOfferPeriod);
  fields("cancellationDate", CancellationDate, Engine::Required{});
  fields("cancellationReason", CancellationReason, Engine::Required{});
  fields("appItemId", AppItemId, Engine::Required{});
  fields("externalVersionIdentifier", ExternalVersionIdentifier, Engine::Required{});
  fields("webOrderLineItemId", WebOrderLineItemId);
  fields("autoRenewStatus", AutoRenewStatus, Engine::Required{});
  fields("autoRenewProductId", AutoRenewProductId, Engine::Required{});
  fields("priceConsentStatus", PriceConsentStatus, Engine::Required{});
  fields("bundleId", BundleId, Engine::Required{});
  fields("bundleVersion", BundleVersion, Engine::Required{});
  fields("productId", ProductId, Engine::Required{});
  fields("uniqueIdentifier", UniqueIdentifier, Engine::Required{});
  fields("uniqueVendorIdentifier", UniqueVendorIdentifier, Engine::Required{});
  fields("itemId", ItemId, Engine::Required{});
}

void AppleSubscriptionNotification::Describe(Engine::Fields& fields) {
  // The opposite of the tagged fields below: a plain member, which holds a value from the start,
  // passed as Engine::Optional.
  fields("game", Game, Engine::Optional{});
  fields("environment", Environment);
  fields("notificationType", NotificationType);
  fields("password", Password);
  fields("originalTransactionId", OriginalTransactionId, Engine::Required{});
  fields("cancellationDate", CancellationDate, Engine::Required{});
  fields("webOrderLineItemId", WebOrderLineItemId, Engine::Required{});
  fields("latestReceipt", LatestReceipt, Engine::Required{});
  fields("latestReceiptInfo", LatestReceiptInfo, Engine::Required{});
  fields("latestExpiredReceipt", LatestExpiredReceipt, Engine::Required{});
  fields("latestExpiredReceiptInfo", LatestExpiredReceiptInfo, Engine::Required{});
  fields("autoRenewStatus", AutoRenewStatus);
  fields("autoRenewAdamId", AutoRenewAdamId, Engine::Required{});
  fields("autoRenewProductId", AutoRenewProductId);
  fields("expirationIntent", ExpirationIntent, Engine::Required{});
}

void GooglePubsubMessage::Describe(Engine::Fields& fields) {
  // Data and PublishTime go out as text; nothing here decodes the payload or parses the time.
  fields("data", Data);
  fields("attributes", Attributes);
  fields("messageId", MessageId);
  fields("publishTime", PublishTime);
}

void GoogleSubscription::Describe(Engine::Fields& fields) {
  fields("game", Game, Engine::Optional{});
  fields("message", Message);
  fields("subscription", Subscription);
}

}  // namespace Kestova::Analytics
