/*
 * Supplies the names of the advertising enumerations and lists the fields of the advertising
 * records. A NamesOf overload is chosen by type alone and returns a view of a static table.
 * Describe passes members with their keys to the Fields object; whole events begin with their
 * header, except AdjustEvent, while the parts of an ad process list only their own values. The
 * keys are literals, so renaming a member leaves them as they are, and changing a key changes what
 * readers of the record see.
 */
#include "sdk/analytics/records/ad_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(AppAdTimeline) {
  // Only names are given, so position alone ties them to the enumerators: LoadStart is 0 and
  // Clicked is 3. A name put in the middle shifts all that follow.
  static constexpr auto NAMES = NamesInOrder({"LoadStart", "LoadEnd", "Shown", "Clicked"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdPlacement) {
  // Interstitial is a placement here, at position 4; the ad type of the same name further down is
  // at position 1. The two numbers must not be mixed.
  static constexpr auto NAMES =
      NamesInOrder({"PreGameBooster", "OutOfLives", "OutOfMoves", "ExtraSpin", "Interstitial", "Other"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessMediationLayer) {
  static constexpr auto NAMES = NamesInOrder({"Fyber", "IronSource"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityTargetResult) {
  static constexpr auto NAMES = NamesInOrder({"Targeted", "NotTargeted"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityTargetSource) {
  static constexpr auto NAMES = NamesInOrder({"Game", "Config", "Optimizer", "AdNetwork", "Custom"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessAdType) {
  static constexpr auto NAMES = NamesInOrder({"Rewarded", "Interstitial", "Banner"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessTimeIntervalType) {
  static constexpr auto NAMES = NamesInOrder({"UTCDay", "LocalTimeZoneDay", "Session"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessRequestResult) {
  // Failed is at position 2 here and among the show results, but at position 1 among the load
  // results, so a number has a meaning only together with its enumeration.
  static constexpr auto NAMES = NamesInOrder({"Fill", "NoFill", "Failed"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessLoadResult) {
  static constexpr auto NAMES = NamesInOrder({"Loaded", "Failed"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityActionResult) {
  static constexpr auto NAMES = NamesInOrder({"WatchAd", "PlayOn", "Exit"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AdProcessShowResult) {
  static constexpr auto NAMES = NamesInOrder({"Complete", "Skipped", "Failed"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(CurrencyType) {
  // The first twelve, USD to ZAR, stand out of alphabetical order; from AED, at position 12, the
  // codes are sorted, and Unknown closes the list. Sorting the whole, or slipping a new code into
  // its alphabetical place, would give later codes other positions. Codes of withdrawn currencies,
  // such as LTL and LVL, hold their places as well.
  static constexpr auto NAMES = NamesInOrder(
      {"USD", "EUR", "GBP", "AUD", "NZD", "INR", "CAD", "CNY",    "JPY", "MXN", "CHF", "ZAR", "AED", "AFN",
       "ALL", "AMD", "ANG", "AOA", "ARS", "AWG", "AZN", "BAM",    "BBD", "BDT", "BGN", "BHD", "BIF", "BMD",
       "BND", "BOB", "BRL", "BSD", "BTN", "BWP", "BYR", "BZD",    "CDF", "CLP", "COP", "CRC", "CUP", "CVE",
       "CZK", "DJF", "DKK", "DOP", "DZD", "ECS", "EGP", "ERN",    "ETB", "FJD", "FKP", "GEL", "GGP", "GHS",
       "GIP", "GMD", "GNF", "GWP", "GYD", "HKD", "HNL", "HRK",    "HTG", "HUF", "IDR", "ILS", "IQD", "IRR",
       "ISK", "JMD", "JOD", "KES", "KGS", "KHR", "KMF", "KPW",    "KRW", "KWD", "KYD", "KZT", "LAK", "LBP",
       "LKR", "LRD", "LSL", "LTL", "LVL", "LYD", "MAD", "MDL",    "MGF", "MKD", "MMK", "MNT", "MOP", "MRO",
       "MUR", "MVR", "MWK", "MYR", "MZN", "NAD", "NGN", "NIO",    "NOK", "NPR", "OMR", "PAB", "PEN", "PGK",
       "PHP", "PKR", "PLN", "PYG", "QAR", "QTQ", "RON", "RSD",    "RUB", "RWF", "SAR", "SBD", "SCR", "SDG",
       "SEK", "SGD", "SHP", "SLL", "SOS", "SRD", "SSP", "STD",    "SVC", "SYP", "SZL", "THB", "TJS", "TMT",
       "TND", "TOP", "TRY", "TTD", "TWD", "TZS", "UAH", "UGX",    "UYU", "UZS", "VEF", "VND", "VUV", "WST",
       "XAF", "XCD", "XOF", "XPF", "YER", "ZMW", "ZWD", "Unknown"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppleAdTrackingTransparencyStatus) {
  // The same order as the statuses of Apple's ATTrackingManager, which run from 0 for not
  // determined to 3 for authorized.
  static constexpr auto NAMES = NamesInOrder({"NotDetermined", "Restricted", "Denied", "Authorized"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppleSkAdNetworkCallMethod) {
  static constexpr auto NAMES = NamesInOrder({"RegisterAppForAdNetworkAttribution", "UpdateConversionScore"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppleSkAdNetworkConversionScoreUpdateReason) {
  static constexpr auto NAMES = NamesInOrder({"InAppPurchase", "CvService"});
  return NAMES;
}

void AdClick::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // The same three keys in the same order as in AdImpression, so nothing in these fields tells a
  // click from an impression; the type of the record has to.
  fields("adType", AdType);
  fields("campaignId", CampaignId);
  fields("promotedGame", PromotedGame);
}

void AdImpression::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("adType", AdType);
  fields("campaignId", CampaignId);
  fields("promotedGame", PromotedGame);
}

void AppAd::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("timeline", Timeline);
  fields("playerState", PlayerState);
  fields("gameBonusEventUUID", GameBonusEventUUID);
  fields("placement", Placement);
  fields("customPlacement", CustomPlacement);
  fields("adNetwork", AdNetwork);
  fields("adProvider", AdProvider);
}

void AdProcessTargetSource::Describe(Engine::Fields& fields) {
  // No header in this record or in the other parts up to AdProcessRewardStep; AdProcess describes
  // one for the whole.
  fields("targetSource", TargetSource);
  fields("sourceResult", SourceResult);
  fields("predicateId", PredicateId);
}

void AdProcessTargetStep::Describe(Engine::Fields& fields) {
  fields("adTargetResult", AdTargetResult);
  fields("adTargetSourceResults", AdTargetSourceResults);
}

void AdProcessIntervalCap::Describe(Engine::Fields& fields) {
  fields("timeIntervalType", TimeIntervalType);
  // Count and cap are to be read against the interval named here: 3 of 5 in a Session says
  // something else than 3 of 5 in a UTCDay.
  fields("impressionCount", ImpressionCount);
  fields("impressionCap", ImpressionCap);
}

void AdProcessTrigger::Describe(Engine::Fields& fields) {
  fields("triggerId", TriggerId);
  fields("mediatorPlacementId", MediatorPlacementId);
  fields("triggerEpochMs", TriggerEpochMs);
  fields("adType", AdType);
  fields("intervalAdCap", IntervalAdCap);
  // This one is in seconds, while the moment of the trigger above is in milliseconds: a delay of 5
  // here spans 5000 there.
  fields("allowedSkipAfterSeconds", AllowedSkipAfterSeconds);
}

void AdProcessRequestStep::Describe(Engine::Fields& fields) {
  // The request, load and show steps all use the keys result and failureCode. What tells them
  // apart is the key under which AdProcess places each step, so the parts must not be flattened
  // into one record.
  fields("result", Result);
  fields("failureCode", FailureCode);
  fields("adNetwork", AdNetwork);
  fields("advertiserCreativeId", AdvertiserCreativeId);
  fields("advertiserDomain", AdvertiserDomain);
  fields("advertiserCampaignId", AdvertiserCampaignId);
  fields("price", Price);
  // Belongs to the price above, which is only an amount: 100 JPY and 100 USD are far apart.
  fields("priceCurrency", PriceCurrency);
}

void AdProcessLoadStep::Describe(Engine::Fields& fields) {
  fields("result", Result);
  fields("failureCode", FailureCode);
  // Start and end are moments and not a length, so the time taken is their difference: 1500 and
  // 4000 make 2500 ms. The show step uses the same two keys.
  fields("startEpochMs", StartEpochMs);
  fields("endEpochMs", EndEpochMs);
}

void AdProcessOpportunityStep::Describe(Engine::Fields& fields) {
  fields("userActionResult", UserActionResult);
  fields("userActionEpochMs", UserActionEpochMs);
  fields("userActionsAvailable", UserActionsAvailable);
  fields("appPopupEventUUID", AppPopupEventUUID);
}

void AdProcessShowStep::Describe(Engine::Fields& fields) {
  fields("result", Result);
  fields("failureCode", FailureCode);
  fields("startEpochMs", StartEpochMs);
  fields("endEpochMs", EndEpochMs);
  fields("clicksEpochMs", ClicksEpochMs);
}

void AdProcessRewardStep::Describe(Engine::Fields& fields) {
  fields("rewardEpochMs", RewardEpochMs);
  fields("itemActionEventUUID", ItemActionEventUUID);
}

void AdProcess::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("adMediation", AdMediation);
  // The parts follow the course of an ad, from the choice of target through request, load and
  // showing to the reward. Each goes under a key of its own, which keeps equal keys inside them
  // apart.
  fields("targetStep", TargetStep);
  fields("trigger", Trigger);
  fields("requestStep", RequestStep);
  fields("loadStep", LoadStep);
  fields("opportunityStep", OpportunityStep);
  fields("showStep", ShowStep);
  fields("rewardStep", RewardStep);
  // The one field here that is passed with the Optional marker; it has to keep it when fields are
  // moved or copied.
  fields("suspectedCrash", SuspectedCrash, Engine::Optional{});
}

void AppleAdTrackingTransparency::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("adTrackingStatus", AdTrackingStatus);
  fields("idfa", Idfa);
}

void AppleSkAdNetwork::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("callMethod", CallMethod);
  // Value and reason concern a score update. Apple's registerAppForAdNetworkAttribution takes no
  // value, so for that call method they have nothing to tell.
  fields("conversionScoreUpdateValue", ConversionScoreUpdateValue);
  fields("conversionScoreUpdateReason", ConversionScoreUpdateReason);
}

void AdjustEvent::Describe(Engine::Fields& fields) {
  // No header is described here; the record names its own time, collector and game instead. Code
  // that expects the header fields of the other events will not find them in this one.
  fields("serverTimestamp", ServerTimestamp);
  fields("collectorVersion", CollectorVersion);
  fields("collectorId", CollectorId);
  fields("collectorEnv", CollectorEnv);
  fields("actionKind", ActionKind);
  fields("gameId", GameId);
  fields("parameters", Parameters);
}

}  // namespace Kestova::Analytics
