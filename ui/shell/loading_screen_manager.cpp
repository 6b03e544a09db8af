#include "ui/shell/loading_screen_manager.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

using Engine::SceneObject;

namespace {

struct LoadingScreen {
  GameState State;
  const char* Name;
  Engine::Colour Colour;
};
constexpr LoadingScreen LOADING_SCREENS[] = {
    {GameState::None, "Park", {0.10f, 0.30f, 0.22f}},
    {GameState::CharacterSheet, "Laboratory", {0.10f, 0.24f, 0.36f}},
    {GameState::Drone, "Drone", {0.20f, 0.22f, 0.40f}},
    {GameState::Battle, "Battle", {0.38f, 0.14f, 0.14f}},
    {GameState::Sanctuary, "Sanctuary", {0.16f, 0.34f, 0.14f}},
    {GameState::CampaignMap, "Campaign", {0.36f, 0.26f, 0.12f}},
    {GameState::IsleOfTrial, "Isle of trials", {0.12f, 0.30f, 0.34f}},
    {GameState::IsleOfTrialHard, "Isle of hard trials", {0.30f, 0.12f, 0.30f}},
    {GameState::IotDrone, "Trial of the drone", {0.22f, 0.18f, 0.36f}},
};

}  // namespace

void LoadingScreenManager::BuildScreens() {
  _canvas = Owner().AddChild("Loading");
  _canvas->Add<Engine::Canvas>().SetSortingLayer("MenuOverlay");
  _loadingScreensParent = _canvas->AddChild("Screens");
  Engine::RectOf(*_loadingScreensParent).Stretch();
  for (const LoadingScreen& look : LOADING_SCREENS) {
    SceneObject& screen = _loadingScreensParent->AddChild(look.Name);
    screen.Add<Engine::Image>().Colour = look.Colour;
    Engine::RectOf(screen).Stretch();
    auto& title = screen.AddChild("Title").Add<Engine::Text>();
    title.SetText(look.Name);
    title.FontSize = 80;
    title.Alignment = Engine::TextAlignment::Centre;
    title.Rect().Stretch();
    _loadingScreens[look.State] = screen;
  }
  _progressBar = Engine::Instantiate(Engine::Template<LoadingScreenProgressBar>(), _canvas.Get());
  _progressBar->Owner().SetName("Loading");
  Engine::RectOf(*_progressBar).SetAnchors({0.15f, 0.12f}, {0.85f, 0.15f});
  Engine::RectOf(*_progressBar).SetSizeDelta({});
}

// --- Showing and closing

void LoadingScreenManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  BuildScreens();
  _loadingScreensParent->SetActive(false);
  _progressBar->SetActive(false);
  _canvas->SetActive(false);
  ChangeLoadingScreen(GameState::None);
}

void LoadingScreenManager::OnEnabled() {
  _listeners.Add(EventDelegate::DownloadOperationPushedEvent, this,
                 &LoadingScreenManager::OnDownloadOperationPushed);
}

void LoadingScreenManager::ShowLoadingScreen(GameState nextState) {
  _loadingScreensParent->SetActive(true);
  ChangeLoadingScreen(nextState);
  const bool isDrone = nextState == GameState::Drone || nextState == GameState::IotDrone;
  ChangeSound(isDrone ? DroneScreenSound : nextState == GameState::CharacterSheet ? LabScreenSound : nullptr);
  UpdateCanvasActive();
  EventDelegate::FireLoadingScreenStarted(nextState);
}

void LoadingScreenManager::CloseLoadingScreen() {
  _loadingScreensParent->SetActive(false);
  _progressBar->SetActive(false);
  ChangeSound(nullptr);
  UpdateCanvasActive();
  EventDelegate::FireLoadingScreenCompleted();
}

void LoadingScreenManager::ChangeLoadingScreen(GameState state) {
  for (const auto& [shownFor, screen] : _loadingScreens) screen->SetActive(shownFor == state);
}

void LoadingScreenManager::ChangeSound(const Engine::Ptr<AudioEvent>& sound) {
  if (_soundId != 0) AudioManager::Instance().Stop(_soundId);
  _soundId = sound ? AudioManager::Instance().PlayAudioEventOneOff(sound) : 0;
}

void LoadingScreenManager::UpdateCanvasActive() {
  bool isAnyActive = false;
  for (const SceneObject* child : _canvas->Children()) isAnyActive |= child->IsActiveSelf();
  _canvas->SetActive(isAnyActive);
}

// --- Downloads

void LoadingScreenManager::OnDownloadOperationPushed() {
  if (_loadingScreensParent->IsActiveSelf()) _progressBar->SetActive(true);
}

void LoadingScreenManager::OnFrame() {
  if (!_progressBar->IsActive()) return;
  const Progress progress = AssetBundleManager::IsValid()
                                ? ProgressOf(AssetBundleManager::Instance().GetOperationsInProgress())
                                : Progress();
  if (progress.Total > 0) {
    _progressBar->UpdateBar(progress.Remaining, progress.Total);
  } else {
    _progressBar->PushStage();
  }
}

LoadingScreenManager::Progress LoadingScreenManager::ProgressOf(
    const std::vector<BundleOperation>& downloads) {
  constexpr int64_t UNKNOWN_SIZE = 1'000'000;
  Progress progress;
  for (const BundleOperation& download : downloads) {
    const bool isKnown = download.SizeBytes != 0;
    progress.Total += isKnown ? download.SizeBytes : UNKNOWN_SIZE;
    progress.Remaining += isKnown ? download.SizeBytes - download.DownloadedBytes
                                  : static_cast<int64_t>((1 - download.Progress) * UNKNOWN_SIZE);
  }
  return progress;
}

}  // namespace Zal
