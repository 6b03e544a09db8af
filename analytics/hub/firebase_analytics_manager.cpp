#include "analytics/hub/firebase_analytics_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/player/player_status.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/fields/enumeration_names.h"
#include "engine/scene/world.h"
#include "events/advertisement_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "events/store_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

using Engine::PlatformAnalytics;

PlatformAnalytics* Platform() {
  return Engine::World::Exists() ? &Engine::World::Current().Get<PlatformAnalytics>() : nullptr;
}

// How much more of a resource the player has by the new totals.
int64_t Gain(const std::vector<TypeAmount>& totals, int32_t resourceType) {
  const auto total = std::ranges::find(totals, resourceType, &TypeAmount::ResourceType);
  if (total == totals.end()) return 0;
  return total->ResourceAmount - ResourceManager::Instance().GetCurrencyAmount(resourceType);
}

}  // namespace

void FirebaseAnalyticsManager::Initialize() {
  if (auto* const platform = Platform()) platform->Start();
}

void FirebaseAnalyticsManager::SetUserProperty(const std::string& name, const std::string& value) {
  if (auto* const platform = Platform()) platform->SetUserProperty(name, value);
}

void FirebaseAnalyticsManager::SetUserProperty(Ptr<UserProperty> TrackingConfiguration::* property,
                                               const std::string& value) {
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  const Ptr<UserProperty> entry = configuration ? (*configuration).*property : nullptr;
  if (entry) SetUserProperty(entry->Name, value);
}

void FirebaseAnalyticsManager::LogEvent(const std::string& name,
                                        const PlatformAnalytics::Parameters& parameters) {
  if (auto* const platform = Platform()) platform->LogEvent(name, parameters);
}

void FirebaseAnalyticsManager::TrackSelectContent(const std::string& contentType,
                                                  const std::string& contentId) {
  LogEvent("select_content", {{"content_type", contentType}, {"content", Orvex::ToLower(contentId)}});
}

void FirebaseAnalyticsManager::TrackHardCashSpent(const std::vector<TypeAmount>& newResourceValues,
                                                  const std::vector<std::string>& items) {
  const int64_t spent = -Gain(newResourceValues, static_cast<int32_t>(SorvelResourceType::Hardcash));
  if (spent <= 0) return;
  PlatformAnalytics::Parameters report = {{"virtual_currency_name", "hardcash"}, {"value", spent}};
  for (const std::string& item : items) report.emplace_back("item_name", item);
  LogEvent("spend_virtual_currency", report);
}

void FirebaseAnalyticsManager::OnEnabled() {
  _listeners.Add(EventDelegate::UserLoggedIn, [](bool success) {
    if (success) SetUserProperty("is_banned", "false");
  });
  _listeners.Add(EventDelegate::UserConnected, [] {
    Initialize();
    LogEvent("bootstrap_completed");
  });
  ListenToProgress();
  ListenToScreens();
  ListenToStore();
}

void FirebaseAnalyticsManager::ListenToProgress() {
  _listeners.Add(EventDelegate::LevelUpOccurred, [](int32_t, int64_t) {
    const int32_t level = RunningGame::Current().PlayerLevel();
    LogEvent("level_up", {{"character", "PlayerLevel"}, {"level", level}});
    SetUserProperty(&TrackingConfiguration::Level, level);
  });
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, this,
                 &FirebaseAnalyticsManager::OnPlayerTrophiesChanged);
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { OnCurrenciesChanged(); });
}

void FirebaseAnalyticsManager::ListenToScreens() {
  _listeners.Add(EventDelegate::OpenPopup,
                 [](const std::string& id) { LogEvent("open_popup", {{"popup_id", id}}); });
  _listeners.Add(EventDelegate::ClosePopup,
                 [](const std::string& id) { LogEvent("close_popup", {{"popup_id", id}}); });
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene scene, bool, const std::string& entryPoint) {
    LogEvent("mainmenu_scene_selected", {{"scene", Engine::NameOf(scene)}, {"entrypoint", entryPoint}});
  });
}

void FirebaseAnalyticsManager::ListenToStore() {
  _listeners.Add(EventDelegate::AdRequested, [](const std::string& context, const std::string& platformId,
                                                const std::string& type) {
    LogEvent("ad_requested", {{"context", context}, {"ad_platform_id", platformId}, {"type", type}});
  });
  _listeners.Add(EventDelegate::AdCompleted,
                 [](bool completed) { LogEvent("ad_completed", {{"completed", int64_t(completed)}}); });
  _listeners.Add(EventDelegate::PurchaseRequested, [] { LogEvent("purchase_requested"); });
  _listeners.Add(EventDelegate::PurchaseGiven, [] { LogEvent("purchase_given"); });
}

// The first totals of a session are no gain.
void FirebaseAnalyticsManager::OnCurrenciesChanged() {
  using enum SorvelResourceType;
  const bool areFirst = _previousTotals.empty();
  for (const auto& [type, name] : {std::pair(Softcash, "softcash"), std::pair(Hardcash, "hardcash")}) {
    const int64_t total = ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
    const int64_t gain = total - std::exchange(_previousTotals[type], total);
    if (gain <= 0 || areFirst) continue;
    LogEvent("earn_virtual_currency", {{"virtual_currency_name", name}, {"value", gain}});
  }
}

// The first number comes with the start-up, and is no score.
void FirebaseAnalyticsManager::OnPlayerTrophiesChanged() {
  const int32_t trophies = PlayerSave::Instance().PlayerStatus->Trophies;
  const int32_t previous = std::exchange(_previousPlayerTrophies, trophies);
  if (previous == -1 || previous == trophies) return;
  LogEvent("post_score", {{"level", RunningGame::Current().PlayerLevel()},
                          {"character", RunningGame::Current().AccountId()},
                          {"score", trophies}});
}

}  // namespace Zal
