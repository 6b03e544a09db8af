#include "ui/shell/loading_screen_manager.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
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

// --- The template

void LoadingScreenManager::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas);
  fields("_loadingScreensParent", _loadingScreensParent);
  fields("_loadingScreens", _loadingScreens, Engine::Count{std::size(LOADING_SCREENS)});
  fields("_progressBar", _progressBar);
}

void LoadingScreenManager::ArrangeTemplate() {
  _canvas->Add<Engine::Canvas>().SetSortingLayer("MenuOverlay");
  _loadingScreensParent->SetParent(_canvas.Get());
  Engine::RectOf(*_loadingScreensParent).Stretch();
  for (size_t i = 0; i < _loadingScreens.size(); i++) {
    SceneObject& screen = *_loadingScreens[i];
    screen.SetParent(_loadingScreensParent.Get());
    screen.SetName(LOADING_SCREENS[i].Name);
    screen.Add<Engine::Image>().Colour = LOADING_SCREENS[i].Colour;
    Engine::RectOf(screen).Stretch();
    screen.AddChild("Title").Add<Engine::Text>().SetText(LOADING_SCREENS[i].Name);
  }
  _progressBar->Owner().SetParent(_canvas.Get());
}

// --- Showing and closing

void LoadingScreenManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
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
  for (size_t i = 0; i < _loadingScreens.size(); i++) {
    _loadingScreens[i]->SetActive(LOADING_SCREENS[i].State == state);
  }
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
