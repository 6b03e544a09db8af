#include "analytics/performance/performance_monitor.h"

#include <algorithm>

#include "analytics/hub/analytics_manager.h"
#include "analytics/service/av2_analytics_service.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "engine/device/device.h"
#include "engine/rendering/frame_figures.h"
#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/start_up_events.h"
#include "features/settings/graphics_tier.h"
#include "sdk/analytics/records/game_events.h"

namespace Zal {

namespace {

constexpr double SAMPLE_SECONDS = 0.1;
constexpr double FRAME_WEIGHT = 0.1, RATE_WEIGHT = 0.04;  // of a new frame in what is smoothed
constexpr const char* SECTIONS[] = {"Bootstrap", "Map", "Drone", "Lab", "Store", "Battle", "IOT"};
constexpr const char* TIERS[] = {"High", "Medium", "Low", "VeryLow"};

Engine::Device& Device() { return Engine::World::Current().Get<Engine::Device>(); }

int32_t TargetFramesPerSecond() {
  constexpr int32_t USUAL = 60;
  const int32_t target = Device().Screen.TargetFrameRate;
  return target > 0 ? target : USUAL;
}

double InGigabytes(uint64_t bytes) { return double(bytes) / double(uint64_t{1} << 30); }

}  // namespace

void Samples::Add(double value) {
  _least = std::min(_least, value);
  _most = std::max(_most, value);
  _total += value;
  _count++;
}

// --- Where the player is

void PerformanceMonitor::OnCreated() {
  _framesPerSecond = TargetFramesPerSecond();
  _listeners.Add(EventDelegate::BootstrapStartEvent,
                 [this](auto&&...) { StartSection(GameSection::Bootstrap); });
  _listeners.Add(EventDelegate::LastChanceBeforeExitGame, this, &PerformanceMonitor::EndSection);
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent,
                 [this](GameState, GameState next) { FollowState(next); });
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    const bool isInStore = _metrics && _metrics->Section == GameSection::Store;
    if (page == MainMenuScene::Store && !isInStore) StartSection(GameSection::Store);
    if (page == MainMenuScene::Radar && isInStore) StartSection(GameSection::Map);
  });
}

void PerformanceMonitor::FollowState(GameState next) {
  switch (next) {
    case GameState::MainMenu:
      return StartSection(GameSection::Map);
    case GameState::Drone:
    case GameState::IotDrone:
      return StartSection(GameSection::Drone);
    case GameState::CharacterSheet:
      return StartSection(GameSection::Lab);
    case GameState::Battle:
      return StartSection(GameSection::Battle);
    case GameState::IsleOfTrial:
    case GameState::IsleOfTrialHard:
      return StartSection(GameSection::IOT);
    default:
      return;
  }
}

void PerformanceMonitor::StartSection(GameSection section) {
  EndSection();
  _metrics = SectionMetrics{section};
  _sinceSample = 0;
}

void PerformanceMonitor::OnPauseChanged(bool isPaused) {
  if (isPaused) EndSection();
}

// --- What is measured

void PerformanceMonitor::OnFrame() {
  const double seconds = GetWorld().Clock.UnscaledDelta();
  if (!_metrics || seconds <= 0) return;
  _metrics->Seconds += seconds;
  _frameSeconds += (seconds - _frameSeconds) * FRAME_WEIGHT;
  _framesPerSecond += (1 / _frameSeconds - _framesPerSecond) * RATE_WEIGHT;
  _sinceSample += seconds;
  if (_sinceSample < SAMPLE_SECONDS) return;
  _sinceSample = 0;
  TakeSample();
}

void PerformanceMonitor::TakeSample() {
  _metrics->FramesPerSecond.Add(_framesPerSecond);
  _metrics->AppMemory.Add(InGigabytes(Engine::Memory::AllocatedBytes()));
  _metrics->SystemMemory.Add(InGigabytes(Engine::Memory::ProcessBytes()));
  _metrics->DrawCalls.Add(double(GetWorld().Get<Engine::FrameFigures>().DrawCalls));
}

// --- What analytics get

std::map<std::string, std::string> PerformanceMonitor::TextsOf(const SectionMetrics& metrics) {
  using Orvex::Format;
  const Engine::Device& device = Device();
  const auto tier = size_t(device.Screen.QualityLevel);
  std::map<std::string, std::string> texts = {
      {"section", SECTIONS[size_t(metrics.Section)]},
      {"deviceModel", device.Identity.Model},
      {"graphicsDevice", device.Identity.GraphicsDevice},
      {"deviceFingerprint", device.Identity.Model + "_" + device.Identity.GraphicsDevice},
      {"maxRAM", std::to_string(device.Memory.Figures().Total >> 20)},
      {"graphicsTier", tier < std::size(TIERS) ? TIERS[tier] : "Unknown"},
      {"sectionDuration", Format("{0:F1}", metrics.Seconds)},
      {"fpsSamples", std::to_string(metrics.FramesPerSecond.Count())},
      {"targetFPS", std::to_string(TargetFramesPerSecond())}};
  const auto add = [&texts](const char* name, const Samples& samples, const char* format) {
    texts[std::string("avg") + name] = Format(format, samples.Average());
    texts[std::string("min") + name] = Format(format, samples.Least());
    texts[std::string("max") + name] = Format(format, samples.Most());
  };
  add("FPS", metrics.FramesPerSecond, "{0:F1}");
  add("AppMemory", metrics.AppMemory, "{0:F2}");
  add("SysMemory", metrics.SystemMemory, "{0:F2}");
  add("DrawCalls", metrics.DrawCalls, "{0:F0}");
  return texts;
}

// A part that was left at once says nothing.
void PerformanceMonitor::EndSection() {
  const std::optional<SectionMetrics> ended = std::exchange(_metrics, std::nullopt);
  if (!ended || ended->FramesPerSecond.Count() == 0 || !AnalyticsManager::IsValid()) return;
  const auto service =
      AnalyticsManager::Instance().GetAnalyticsService(ServiceKind::AV2).As<AV2AnalyticsService>();
  if (!service) return LogWrapper::LogWarning("PerformanceMonitor: AV2AnalyticsService not available");
  service->Send(Kestova::Analytics::GameCustom{.EventName = EVENT}, TextsOf(*ended));
}

}  // namespace Zal
