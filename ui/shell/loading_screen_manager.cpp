#include "ui/shell/loading_screen_manager.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/bundles/asset_bundle_manager.h"
#include "engine/device/afterimage.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "ui/shell/loading_screen.h"

namespace Zal {

// --- Showing and closing

void LoadingScreenManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  _screen = Engine::Instantiate(Engine::Template<LoadingScreen>(), &Owner());
  _screen->Owner().SetActive(false);
  DroneScreenSound = MakeScreenSound("Sfx_Drone_Launch");
  LabScreenSound = MakeScreenSound("Sfx_Laboratory_Suspense");
}

void LoadingScreenManager::OnEnabled() {
  _listeners.Add(EventDelegate::DownloadOperationPushedEvent, this,
                 &LoadingScreenManager::OnDownloadOperationPushed);
}

// It fades in and out: where there is little to load, it would only flash, and so would a page that rewards cover next.
void LoadingScreenManager::ShowLoadingScreen(GameState nextState) {
  _showings++;
  if (!IsLoadingScreenActive()) GetWorld().Get<Engine::Afterimage>().Leave();
  _screen->ShowWayTo(nextState);
  _screen->Owner().SetActive(true);
  const bool isDrone = nextState == GameState::Drone || nextState == GameState::IotDrone;
  ChangeSound(isDrone ? DroneScreenSound : nextState == GameState::CharacterSheet ? LabScreenSound : nullptr);
  EventDelegate::FireLoadingScreenStarted(nextState);
}

bool LoadingScreenManager::IsLoadingScreenActive() const { return _screen && _screen->Owner().IsActive(); }

void LoadingScreenManager::CloseLoadingScreen() {
  if (IsLoadingScreenActive()) GetWorld().Get<Engine::Afterimage>().Leave();
  _screen->Owner().SetActive(false);
  _screen->ProgressBar().SetActive(false);
  ChangeSound(nullptr);
  EventDelegate::FireLoadingScreenCompleted();
}

LoadingCover::LoadingCover(GameState nextState)
    : _showing((LoadingScreenManager::Instance().ShowLoadingScreen(nextState),
                LoadingScreenManager::Instance().Showings())) {}

LoadingCover::~LoadingCover() {
  if (!LoadingScreenManager::IsValid()) return;
  LoadingScreenManager& manager = LoadingScreenManager::Instance();
  if (manager.Showings() == _showing && manager.IsLoadingScreenActive()) manager.CloseLoadingScreen();
}

void LoadingScreenManager::ChangeSound(const Engine::Ptr<AudioEvent>& sound) {
  if (AudioManager::IsIdValid(_soundId)) AudioManager::Stop(_soundId);
  _soundId = sound ? AudioManager::Instance().PlayAudioEventOneOff(sound) : 0;
}

// --- Downloads

void LoadingScreenManager::OnDownloadOperationPushed() {
  if (_screen->Owner().IsActiveSelf()) _screen->ProgressBar().SetActive(true);
}

void LoadingScreenManager::OnFrame() {
  LoadingScreenProgressBar& bar = _screen->ProgressBar();
  if (!bar.IsActive()) return;
  const Progress progress = AssetBundleManager::IsValid()
                                ? ProgressOf(AssetBundleManager::Instance().GetOperationsInProgress())
                                : Progress();
  if (progress.Total > 0) {
    bar.UpdateBar(progress.Remaining, progress.Total);
  } else {
    bar.PushStage();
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
