#include "features/augmented_reality/interface/ar_navigation.h"

#include <cmath>

#include "core/util/localize.h"
#include "core/util/percent.h"
#include "events/game_state_events.h"
#include "features/augmented_reality/interface/va_vezerode_state.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

using Stage = CaptureControls::Stage;

namespace {

constexpr float SCALE_TIME = 1.5f, FADING = 0.4f;  // seconds

}  // namespace

void ARNavigation::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_scanning", _scanning);
  fields("_caring", _caring);
  fields("_capture", _capture);
  fields("_gestureHints", _gestureHints);
  fields("_scaleText", _scaleText);
  fields("_exitButton", _exitButton);
  fields("_rescanButton", _rescanButton);
  fields("_settingsButton", _settingsButton);
  fields("_options", _options);
  fields("_preview", _preview);
}

void ARNavigation::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudMiddle");
  for (Engine::SceneObject* part :
       {&_scanning->Owner(), &_caring->Owner(), &_capture->Owner(), &_options->Owner(), &_preview->Owner()}) {
    FillParent(*part);
    part->SetActive(false);
  }
  PutAt(_exitButton->Owner(), {0, 1}, {100, -110}, {120, 120});
  PutAt(_settingsButton->Owner(), {1, 1}, {-100, -110}, {120, 120});
  PutAt(_rescanButton->Owner(), {1, 1}, {-250, -110}, {120, 120});
  PutAt(_gestureHints->Owner(), {0.5f, 1}, {0, -245}, {940, 150});
  PutAt(_scaleText->Owner(), {0.5f, 0.5f}, {0, 420}, {500, 130});
  StyleLabel(*_gestureHints, 38, Engine::TextAlignment::Centre);
  _gestureHints->Wraps = true;
  TextPlate::PutBehind(*_gestureHints);
  StyleLabel(*_scaleText, 96, Engine::TextAlignment::Centre);
}

void ARNavigation::OnEnabled() {
  GameSceneManager& scene = GameSceneManager::Instance();
  _gestureHints->SetText(Localize("IDS_AR_GESTURES"));
  _listeners.Add(scene.Changed, [this] {
    _hintsShownFor = FADING;
    _areHintsRead = false;
    ShowParts();
  });
  _listeners.Add(_capture->StageChanged, this, &ARNavigation::ShowParts);
  _listeners.Add(_capture->Captured,
                 [this](const CaptureControls::Capture& capture) { _preview->Show(capture); });
  _listeners.Add(_preview->Closed, [this] { _capture->OnPreviewClosed(); });
  _listeners.Add(scene.Interaction().ScaleChanged, this, &ARNavigation::ShowScale);
  _listeners.Add(_exitButton->Clicked, &ARNavigation::BackToCharacterSheet);
  _listeners.Add(_rescanButton->Clicked, [&scene] { scene.ResetScene(); });
  _listeners.Add(_settingsButton->Clicked,
                 [this] { _options->Owner().SetActive(!_options->Owner().IsActiveSelf()); });
  _listeners.Add(EventDelegate::ArBackButtonPressedEvent, this, &ARNavigation::OnArBackButtonPressed);
  ShowParts();
}

void ARNavigation::ShowParts() {
  const GameSceneManager& scene = GameSceneManager::Instance();
  const Stage stage = _capture->CurrentStage();
  const bool isIdle = scene.IsConnected() && stage == Stage::Idle,
             isSet = scene.IsConnected() && !scene.IsScanning();
  _exitButton->Owner().SetActive(isIdle);
  _rescanButton->Owner().SetActive(isIdle && isSet);
  _settingsButton->Owner().SetActive(isIdle);
  if (!isIdle) _options->Owner().SetActive(false);
  _options->ApplyOcclusion();
  _scanning->Owner().SetActive(scene.IsScanning());
  _caring->Owner().SetActive(isSet && (isIdle || stage == Stage::Recording));
  _capture->Owner().SetActive(isSet);
  ARInteraction& interaction = scene.Interaction();
  interaction.TranslationEnabled = interaction.ScaleEnabled = isIdle;
  // Only what was captured is to be seen and heard then.
  if (const auto& stand = scene.Spawner().Stand()) stand->SetActive(stage != Stage::Preview);
}

void ARNavigation::ShowScale() {
  _scaleShownFor = SCALE_TIME;
  const float percents = std::floor(GameSceneManager::Instance().Spawner().ShownScale() * 100 + 0.5f);
  _scaleText->SetText(InPercent(int64_t(percents)));
}

void ARNavigation::OnFrame() {
  const float passed = GetWorld().Clock.UnscaledDelta();
  const GameSceneManager& scene = GameSceneManager::Instance();
  const bool isFree = scene.IsConnected() && !scene.IsScanning() && _capture->CurrentStage() == Stage::Idle;
  _scaleShownFor = std::max(_scaleShownFor - passed, 0.0f);
  _areHintsRead |= isFree && Engine::Touches::Of(GetWorld()).Count() > 0;
  if (_areHintsRead) _hintsShownFor = std::max(_hintsShownFor - passed, 0.0f);
  _scaleText->SetAlpha(isFree ? std::min(_scaleShownFor / FADING, 1.0f) : 0);
  _gestureHints->SetAlpha(isFree ? std::min(_hintsShownFor / FADING, 1.0f) : 0);
}

// --- Out again

void ARNavigation::OnArBackButtonPressed() {
  if (_capture->CurrentStage() == Stage::Idle) return BackToCharacterSheet();
  _capture->InterruptVideo();
}

void ARNavigation::BackToCharacterSheet() {
  const GameSceneManager& scene = GameSceneManager::Instance();
  if (scene.IsConnected()) VaVezerode_State::LeaveTo(scene.Spawner().Species());
}

}  // namespace Zal
