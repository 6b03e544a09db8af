// Reports of advertisements, and of where players come from.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

enum class AppAdTimeline { LoadStart, LoadEnd, Shown, Clicked };
std::span<const Engine::EnumerationName> NamesOf(AppAdTimeline);
enum class AdPlacement { PreGameBooster, OutOfLives, OutOfMoves, ExtraSpin, Interstitial, Other };
std::span<const Engine::EnumerationName> NamesOf(AdPlacement);
enum class AdProcessMediationLayer { Fyber, IronSource };
std::span<const Engine::EnumerationName> NamesOf(AdProcessMediationLayer);
enum class AdOpportunityTargetResult { Targeted, NotTargeted };
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityTargetResult);
enum class AdOpportunityTargetSource { Game, Config, Optimizer, AdNetwork, Custom };
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityTargetSource);
enum class AdProcessAdType { Rewarded, Interstitial, Banner };
std::span<const Engine::EnumerationName> NamesOf(AdProcessAdType);
enum class AdProcessTimeIntervalType { UTCDay, LocalTimeZoneDay, Session };
std::span<const Engine::EnumerationName> NamesOf(AdProcessTimeIntervalType);
enum class AdProcessRequestResult { Fill, NoFill, Failed };
std::span<const Engine::EnumerationName> NamesOf(AdProcessRequestResult);
enum class AdProcessLoadResult { Loaded, Failed };
std::span<const Engine::EnumerationName> NamesOf(AdProcessLoadResult);
enum class AdOpportunityActionResult { WatchAd, PlayOn, Exit };
std::span<const Engine::EnumerationName> NamesOf(AdOpportunityActionResult);
enum class AdProcessShowResult { Complete, Skipped, Failed };
std::span<const Engine::EnumerationName> NamesOf(AdProcessShowResult);
enum class CurrencyType {
  USD,
  EUR,
  GBP,
  AUD,
  NZD,
  INR,
  CAD,
  CNY,
  JPY,
  MXN,
  CHF,
  ZAR,
  AED,
  AFN,
  ALL,
  AMD,
  ANG,
  AOA,
  ARS,
  AWG,
  AZN,
  BAM,
  BBD,
  BDT,
  BGN,
  BHD,
  BIF,
  BMD,
  BND,
  BOB,
  BRL,
  BSD,
  BTN,
  BWP,
  BYR,
  BZD,
  CDF,
  CLP,
  COP,
  CRC,
  CUP,
  CVE,
  CZK,
  DJF,
  DKK,
  DOP,
  DZD,
  ECS,
  EGP,
  ERN,
  ETB,
  FJD,
  FKP,
  GEL,
  GGP,
  GHS,
  GIP,
  GMD,
  GNF,
  GWP,
  GYD,
  HKD,
  HNL,
  HRK,
  HTG,
  HUF,
  IDR,
  ILS,
  IQD,
  IRR,
  ISK,
  JMD,
  JOD,
  KES,
  KGS,
  KHR,
  KMF,
  KPW,
  KRW,
  KWD,
  KYD,
  KZT,
  LAK,
  LBP,
  LKR,
  LRD,
  LSL,
  LTL,
  LVL,
  LYD,
  MAD,
  MDL,
  MGF,
  MKD,
  MMK,
  MNT,
  MOP,
  MRO,
  MUR,
  MVR,
  MWK,
  MYR,
  MZN,
  NAD,
  NGN,
  NIO,
  NOK,
  NPR,
  OMR,
  PAB,
  PEN,
  PGK,
  PHP,
  PKR,
  PLN,
  PYG,
  QAR,
  QTQ,
  RON,
  RSD,
  RUB,
  RWF,
  SAR,
  SBD,
  SCR,
  SDG,
  SEK,
  SGD,
  SHP,
  SLL,
  SOS,
  SRD,
  SSP,
  STD,
  SVC,
  SYP,
  SZL,
  THB,
  TJS,
  TMT,
  TND,
  TOP,
  TRY,
  TTD,
  TWD,
  TZS,
  UAH,
  UGX,
  UYU,
  UZS,
  VEF,
  VND,
  VUV,
  WST,
  XAF,
  XCD,
  XOF,
  XPF,
  YER,
  ZMW,
  ZWD,
  Unknown
};
std::span<const Engine::EnumerationName> NamesOf(CurrencyType);
enum class AppleAdTrackingTransparencyStatus { NotDetermined, Restricted, Denied, Authorized };
std::span<const Engine::EnumerationName> NamesOf(AppleAdTrackingTransparencyStatus);
enum class AppleSkAdNetworkCallMethod { RegisterAppForAdNetworkAttribution, UpdateConversionScore };
std::span<const Engine::EnumerationName> NamesOf(AppleSkAdNetworkCallMethod);
enum class AppleSkAdNetworkConversionScoreUpdateReason { InAppPurchase, CvService };
std::span<const Engine::EnumerationName> NamesOf(AppleSkAdNetworkConversionScoreUpdateReason);

// A click on an advertisement.
struct AdClick {
  static constexpr int32_t SCHEMA_ID = 1204;

  EventHeader Header = {};
  std::string AdType = {};
  std::string CampaignId = {};
  std::optional<Game> PromotedGame = {};

  void Describe(Engine::Fields& fields);
};

// An advertisement was shown.
struct AdImpression {
  static constexpr int32_t SCHEMA_ID = 1205;

  EventHeader Header = {};
  std::string AdType = {};
  std::string CampaignId = {};
  Game PromotedGame = {};

  void Describe(Engine::Fields& fields);
};

// One moment in the life of an in-app advertisement.
struct AppAd {
  static constexpr int32_t SCHEMA_ID = 1209;

  EventHeader Header = {};
  std::optional<AppAdTimeline> Timeline = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<Uuid> GameBonusEventUUID = {};
  std::optional<AdPlacement> Placement = {};
  std::optional<std::string> CustomPlacement = {};
  std::optional<std::string> AdNetwork = {};
  std::optional<std::string> AdProvider = {};

  void Describe(Engine::Fields& fields);
};

// One targeting source and the predicate that it tested.
struct AdProcessTargetSource {
  AdOpportunityTargetSource TargetSource = {};
  std::optional<bool> SourceResult = {};
  std::optional<std::string> PredicateId = {};

  void Describe(Engine::Fields& fields);
};

// Whether the user was targeted for an advertisement, and the outcome of each targeting source.
struct AdProcessTargetStep {
  AdOpportunityTargetResult AdTargetResult = {};
  std::optional<std::vector<AdProcessTargetSource>> AdTargetSourceResults = {};

  void Describe(Engine::Fields& fields);
};

// An impression cap over a time interval.
struct AdProcessIntervalCap {
  AdProcessTimeIntervalType TimeIntervalType = {};
  std::optional<int32_t> ImpressionCount = {};
  int32_t ImpressionCap = 0;

  void Describe(Engine::Fields& fields);
};

// The in-game trigger point, its time, the mediation layer's placement, the ad type, the impression cap of the
// interval and the skip delay.
struct AdProcessTrigger {
  std::string TriggerId = {};
  std::optional<std::string> MediatorPlacementId = {};
  int64_t TriggerEpochMs = 0;
  std::optional<AdProcessAdType> AdType = {};
  std::optional<AdProcessIntervalCap> IntervalAdCap = {};
  std::optional<int32_t> AllowedSkipAfterSeconds = {};

  void Describe(Engine::Fields& fields);
};

// The outcome of asking the mediation layer for an advertisement, with what is known of the ad that came and its
// price.
struct AdProcessRequestStep {
  AdProcessRequestResult Result = {};
  std::optional<std::string> FailureCode = {};
  std::optional<std::string> AdNetwork = {};
  std::optional<std::string> AdvertiserCreativeId = {};
  std::optional<std::string> AdvertiserDomain = {};
  std::optional<std::string> AdvertiserCampaignId = {};
  std::optional<float> Price = {};
  std::optional<CurrencyType> PriceCurrency = {};

  void Describe(Engine::Fields& fields);
};

// The outcome and duration of loading the advertisement.
struct AdProcessLoadStep {
  AdProcessLoadResult Result = {};
  std::optional<std::string> FailureCode = {};
  std::optional<int64_t> StartEpochMs = {};
  std::optional<int64_t> EndEpochMs = {};

  void Describe(Engine::Fields& fields);
};

// What the user did with the popup that offered the advertisement.
struct AdProcessOpportunityStep {
  std::optional<AdOpportunityActionResult> UserActionResult = {};
  int64_t UserActionEpochMs = 0;
  std::optional<std::vector<AdOpportunityActionResult>> UserActionsAvailable = {};
  std::optional<Uuid> AppPopupEventUUID = {};

  void Describe(Engine::Fields& fields);
};

// The outcome of showing the advertisement, its start and end, and the user's clicks.
struct AdProcessShowStep {
  AdProcessShowResult Result = {};
  std::optional<std::string> FailureCode = {};
  std::optional<int64_t> StartEpochMs = {};
  std::optional<int64_t> EndEpochMs = {};
  std::optional<std::vector<int64_t>> ClicksEpochMs = {};

  void Describe(Engine::Fields& fields);
};

// When the reward for watching was given, and the item-action event that records it.
struct AdProcessRewardStep {
  int64_t RewardEpochMs = 0;
  std::optional<Uuid> ItemActionEventUUID = {};

  void Describe(Engine::Fields& fields);
};

// The whole course of one advertisement through a mediation layer, as one event.
struct AdProcess {
  static constexpr int32_t SCHEMA_ID = 1206;

  EventHeader Header = {};
  AdProcessMediationLayer AdMediation = {};
  std::optional<AdProcessTargetStep> TargetStep = {};
  AdProcessTrigger Trigger = {};
  std::optional<AdProcessRequestStep> RequestStep = {};
  std::optional<AdProcessLoadStep> LoadStep = {};
  std::optional<AdProcessOpportunityStep> OpportunityStep = {};
  std::optional<AdProcessShowStep> ShowStep = {};
  std::optional<AdProcessRewardStep> RewardStep = {};
  bool SuspectedCrash = false;

  void Describe(Engine::Fields& fields);
};

// The app-tracking authorisation status that the platform reports, with the device's advertising identifier.
struct AppleAdTrackingTransparency {
  static constexpr int32_t SCHEMA_ID = 1216;

  EventHeader Header = {};
  AppleAdTrackingTransparencyStatus AdTrackingStatus = {};
  std::string Idfa = {};

  void Describe(Engine::Fields& fields);
};

// A call of the platform's ad-network attribution interface.
struct AppleSkAdNetwork {
  static constexpr int32_t SCHEMA_ID = 1217;

  EventHeader Header = {};
  AppleSkAdNetworkCallMethod CallMethod = {};
  std::optional<int32_t> ConversionScoreUpdateValue = {};
  std::optional<AppleSkAdNetworkConversionScoreUpdateReason> ConversionScoreUpdateReason = {};

  void Describe(Engine::Fields& fields);
};

// An event of the attribution service.
struct AdjustEvent {
  static constexpr int32_t SCHEMA_ID = 688;

  int64_t ServerTimestamp = 0;
  std::string CollectorVersion = {};
  std::string CollectorId = {};
  std::string CollectorEnv = {};
  std::string ActionKind = {};
  std::string GameId = {};
  std::map<std::string, std::string> Parameters = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
