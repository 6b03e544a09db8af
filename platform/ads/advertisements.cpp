#include "platform/ads/advertisements.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/new_day/daily_limits.h"
#include "commands/store/advertisement_messages.h"
#include "content/audio/global_music_player.h"
#include "core/device/low_memory_handler.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/ads_config_override_event.h"
#include "data/records/store/ads_configuration.h"
#include "data/records/store/product_data.h"
#include "data/records/store/store_item_data.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/advertisement_events.h"
#include "features/live_events/live_events.h"
#include "net/protocol/sfc_limiter.h"
#include "platform/ads/advertiser.h"
#include "platform/consent/privacy_settings.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* VIDEO = "reward_video";
constexpr const char* OFFERWALL = "offerwall";

Ptr<AdPlacementData> RulesOf(const std::string& placement) {
  const auto all = GetConfiguration<AdsConfiguration>();
  return all ? all->Find(placement, AdPlacementData::ANDROID_PLATFORM) : nullptr;
}

int32_t LimitOf(const AdPlacementData& placement) {
  for (const auto& event : LiveEvents<AdsConfigOverrideEvent>::Running())
    if (const auto limit = event->GetLimitOverridedValue(placement.Id)) return *limit;
  return placement.DailyLimit;
}

// None is left of what the player watched on another day.
bool IsOfToday(const DailyLimitsSave& limits) {
  return NetworkTimer::GetServerTime() < limits.GetNextResetTimeInMillisec();
}

// The game is silent meanwhile, and its session waits.
class Pause {
 public:
  Pause() { SetPlaying(false); }
  ~Pause() {
    // Who closes the game meanwhile has no music left to go on.
    if (Engine::World::Exists() && Engine::World::Current().IsRunning()) SetPlaying(true);
  }
  Pause(const Pause&) = delete;
  Pause& operator=(const Pause&) = delete;

 private:
  static void SetPlaying(bool isPlaying) {
    GlobalMusicPlayer& music = GlobalMusicPlayer::Instance();
    music.EnableMusic(isPlaying);
    if (LoginManager::IsValid()) LoginManager::Instance().ShouldDisconnectUponBackground = isPlaying;
  }
};

// What the store's item of this place gives beside the reward; the last one counts. Without any, the placement's own amount.
int32_t ReportedAmount(const AdPlacementData& placement) {
  int32_t amount = placement.RewardAmount;
  for (const auto& [_, item] : GetTable<StoreItemData>()) {
    const auto& ad = item->AdPlacementData;
    const auto bonus = ad && ad->AdPlacementName == placement.Id
                           ? ad->AdPlacementBonusReward.As<ResourceProduct>()
                           : nullptr;
    if (bonus) amount = bonus->Amount;
  }
  return amount;
}

void ReportRequest(const AdPlacementData& placement, const char* type, bool isAvailable) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::AdRequested,
                               {{"context", placement.AnalyticsContext},
                                {"resource_type", placement.RewardName},
                                {"resource_amount", ReportedAmount(placement)},
                                {"ad_id", std::string(NOT_AVAILABLE)},
                                {"ad_type", std::string(type)},
                                {"ad_available", isAvailable}});
  EventDelegate::FireAdRequested(placement.AnalyticsContext, NOT_AVAILABLE, type);
}

void ReportEnd(const AdPlacementData& placement, const char* type, bool hasStayed) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::AdCompleted,
                               {{"context", placement.AnalyticsContext},
                                {"resource_type", placement.RewardName},
                                {"resource_amount", hasStayed ? ReportedAmount(placement) : 0},
                                {"ad_id", std::string(NOT_AVAILABLE)},
                                {"ad_type", std::string(type)},
                                {"reward_collected", hasStayed}});
  EventDelegate::FireAdCompleted(hasStayed);
}

// Whether it may suit him; he sees one whatever he says. None when he goes back without an answer.
Engine::Task<std::optional<bool>> AskForConsent() {
  Advertiser& advertiser = Engine::World::Current().Get<Advertiser>();
  if (!advertiser.WantsToKnowPlayer || !PrivacySettings::IsValid()) co_return false;
  constexpr PrivacyChoice CHOICE = PrivacyChoice::Advertising;
  if (PrivacySettings::Instance().IsQuestionOpen(CHOICE)) {
    const Engine::TaskSource<bool> answered;
    PrivacySettings::Instance().AskPlayer(CHOICE, [answered](bool has) { answered.SetResult(has); });
    const bool hasAnswered = co_await answered.GetTask();
    if (!hasAnswered) co_return std::nullopt;
  }
  co_return PrivacySettings::IsValid() && PrivacySettings::Instance().Allows(CHOICE);
}

Engine::Task<bool> Show(std::string placement, Advertiser::Kind kind) {
  const char* const type = kind == Advertiser::Kind::Video ? VIDEO : OFFERWALL;
  const auto rules = RulesOf(placement);
  const bool canWatch = Advertisements::CanWatch(placement);
  if (rules) ReportRequest(*rules, type, canWatch);
  bool hasStayed = false;
  if (canWatch) {
    const std::optional<bool> mayKnowPlayer = co_await AskForConsent();
    if (!mayKnowPlayer) co_return false;
    const Pause pause;
    Advertiser& advertiser = Engine::World::Current().Get<Advertiser>();
    advertiser.MayKnowPlayer = *mayKnowPlayer;
    hasStayed = co_await advertiser.Show(kind);
    ReportEnd(*rules, type, hasStayed);
  }
  if (!hasStayed)
    ToasterNotificationCenter::Instance().Post(canWatch ? "IDS_AD_LEFT_EARLY" : "IDS_AD_FAILED_BODY",
                                               ToasterLevel::Error);
  co_return hasStayed;
}

}  // namespace

bool Advertisements::IsSwitchedOff(const std::string& placement) {
  const char* const supplier = placement == AdPlacementName::OFFERWALL ? "TAPJOY" : "IRONSOURCE";
  return OrvexNetWrapper::IsUsable() &&
         OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled(supplier);
}

bool Advertisements::CanWatch(const std::string& placement) {
  const auto rules = RulesOf(placement);
  if (!rules || !rules->Enabled || RunningGame::Current().IsChild() || IsSwitchedOff(placement)) return false;
  if (LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsLowMemory()) return false;
  return WatchedToday(placement) < LimitOf(*rules);
}

int64_t Advertisements::WatchedToday(const std::string& placement) {
  const auto& today = PlayerSave::Instance().Get<DailyLimitsSave>();
  return IsOfToday(today) ? today.AdsWatchedAt(placement) : 0;
}

int32_t Advertisements::DailyLimitOf(const std::string& placement) {
  const auto rules = RulesOf(placement);
  return rules ? LimitOf(*rules) : 0;
}

Engine::Task<bool> Advertisements::Watch(std::string placement) {
  return Show(std::move(placement), Advertiser::Kind::Video);
}

void Advertisements::Count(const std::string& placement, const std::string& purpose, int64_t watchedToday) {
  auto& today = PlayerSave::Instance().Get<DailyLimitsSave>();
  // All that is limited has begun anew, and the server knows how far it is.
  if (!IsOfToday(today)) return FetchCounts();
  today.AdsWatchedFor(placement, purpose) = watchedToday;
  if (!CanWatch(placement)) EventDelegate::FireDailyAdsLimitReached(placement);
}

void Advertisements::FetchCounts() { Ask(GetDailyLimits_Request()).Forget(); }

Engine::Task<bool> Advertisements::DoTask() {
  const bool isDone = co_await Show(AdPlacementName::OFFERWALL, Advertiser::Kind::Task);
  if (!isDone) co_return false;
  const auto answer = co_await Ask(FinishOfferwallTask_Request());
  co_return HasSucceeded(answer);
}

}  // namespace Zal
